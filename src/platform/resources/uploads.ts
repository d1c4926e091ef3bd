import { ExtensionType, extensions, type GlTexture, type WebGLRenderer } from 'pixi.js';
import { framePace } from '../core/frame';
import { GameLog } from '../core/log';
import type { Turn } from './LoadQueue';
import { Picture, SMALL } from './Picture';
import { freeMemory, hasMemoryFor } from './textureMemory';

/**
 * Pixels that are uploaded to the graphics card in one task. They fit into the browser's transfer buffer. For more
 * pixels the browser allocates memory each time: a sheet of 1,000 × 2,000 pixels then blocks the game for 20 ms.
 */
const PORTION = SMALL;
/**
 * If frames take longer than this number of milliseconds on average, `SLOW_PORTION` is used. On such slow devices there
 * is hardly more than one task for each frame, and small portions would take too many frames.
 */
const SLOW_FRAME = 25;
const SLOW_PORTION = 32 * PORTION;

/**
 * A picture may wait one millisecond for each 500 of its pixels, while smaller pictures are uploaded first. So icons
 * don't have to wait for all pictures of a scene, and large pictures don't wait forever.
 */
const COURTESY = 500;

interface Upload {
  readonly picture: Picture;
  /** True if the picture is visible, or will be in a moment. */
  isSeen: boolean;
  /** Time by which the picture should be uploaded. Sorts uploads of the same priority. */
  readonly due: number;
  turn: Turn;
  /** Number of rows of the picture that have been uploaded. */
  top: number;
  readonly done: Promise<void>;
  readonly finish: () => void;
}

/**
 * The renderer. Undefined before the engine has started, and outside a browser. The engine has the same value in
 * `screen`, which files in this folder can't import.
 */
export const graphicsCard: { renderer: WebGLRenderer | undefined } = { renderer: undefined };

const uploads: Upload[] = [];

const uploadOf = (picture: Picture) => uploads.find(upload => upload.picture === picture);

export const isUploading = () => uploads.length > 0;

/** Returns true if the picture isn't completely on the graphics card. */
export function needsUpload(picture: Picture): boolean {
  const { renderer } = graphicsCard;
  if (!renderer) return false;
  return !picture._gpuData[renderer.uid] || !!uploadOf(picture);
}

/**
 * Uploads a loaded picture to the graphics card in strips, between the frames. Never rejects. If there isn't enough
 * memory, a picture that isn't visible yet is skipped, and uploaded when it is drawn. The highest priority goes first.
 */
export function uploadAhead(
  picture: Picture,
  isSeen = true,
  // Visible pictures that were removed from the card come before those that a fight will need.
  turn: Turn = { priority: isSeen ? 1 : 0 },
): Promise<void> {
  const known = uploadOf(picture);
  if (known) {
    known.isSeen ||= isSeen;
    if (turn.priority > known.turn.priority) known.turn = turn;
    return known.done;
  }
  let finish!: () => void;
  const done = new Promise<void>(resolve => {
    finish = resolve;
  });
  const due = performance.now() + picture.area / COURTESY;
  uploads.push({ picture, isSeen, due, turn, top: 0, done, finish });
  if (uploads.length === 1) void work(graphicsCard.renderer!);
  return done;
}

const inOrder = (a: Upload, b: Upload) => b.turn.priority - a.turn.priority || a.due - b.due;

async function work(renderer: WebGLRenderer): Promise<void> {
  let isSlow = false;
  let portion = 0;
  while (uploads.length) {
    const upload = uploads.reduce((first, next) => (inOrder(first, next) > 0 ? next : first));
    const { picture } = upload;
    if (portion <= 0) {
      // Lets the next frame run first. Doesn't wait on a hidden page, which draws no frames and runs timers only once a
      // second.
      if (!document.hidden) await new Promise(resolve => setTimeout(resolve));
      isSlow = framePace() > SLOW_FRAME;
      portion = isSlow ? SLOW_PORTION : PORTION;
      unpackAhead(portion);
    }
    const mayWait = !upload.isSeen && !upload.top && !picture.isSmall && !picture.isBackdrop;
    if (mayWait && !hasMemoryFor(picture, renderer)) {
      picture.pack();
      uploads.splice(uploads.indexOf(upload), 1);
      upload.finish();
      continue;
    }
    try {
      if (picture.isSmall) {
        portion -= picture.area;
        renderer.texture.initSource(picture);
      } else {
        const left = picture.pixelHeight - upload.top;
        // On slow devices the picture isn't split, because each strip would take another slow frame.
        const rows = isSlow ? left : Math.min(left, Math.ceil(portion / picture.pixelWidth));
        portion -= rows * picture.pixelWidth;
        await sendStrip(renderer, upload, rows);
        if (upload.top < picture.pixelHeight) continue;
      }
    } catch (failure) {
      GameLog.warning(`Failed to upload ${picture.label} to the graphics card`, failure);
    }
    picture.sentAt = picture._gcLastUsed;
    picture.pack();
    freeMemory(renderer);
    uploads.splice(uploads.indexOf(upload), 1);
    upload.finish();
  }
}

/** Starts decoding all pictures of the next task in parallel, because each decoding may take a whole slow frame. */
function unpackAhead(portion: number): void {
  let left = portion;
  for (const { picture } of uploads.toSorted(inOrder)) {
    // Ignores a failure of the decoding here, because `work` logs it later.
    picture.unpack().catch(() => {});
    left -= picture.area;
    if (left <= 0) return;
  }
}

async function sendStrip({ gl, texture }: WebGLRenderer, upload: Upload, rows: number): Promise<void> {
  const { picture, top } = upload;
  const pixels = await picture.unpack();
  const isWhole = rows === picture.pixelHeight;
  const strip = isWhole ? pixels : await createImageBitmap(pixels, 0, top, picture.pixelWidth, rows);
  // Without `unbind`, a texture that is already bound would not become the active one.
  texture.unbind(picture);
  texture.bindSource(picture);
  gl.texSubImage2D(gl.TEXTURE_2D, 0, 0, top, gl.RGBA, gl.UNSIGNED_BYTE, strip);
  // Sends the strip to the graphics card immediately. Otherwise the browser would collect all strips until the next
  // frame, and they would exceed the transfer buffer.
  gl.flush();
  if (!isWhole) strip.close();
  // `top` has changed if the texture was allocated again in the meantime.
  if (upload.top === top) upload.top += rows;
}

/** Used by PixiJS for large pictures: only allocates the texture, which is then uploaded in strips. */
extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: Picture.UPLOAD_METHOD },
  upload(picture: Picture, glTexture: GlTexture, gl: WebGL2RenderingContext): void {
    const { target, internalFormat, format, type } = glTexture;
    glTexture.width = picture.pixelWidth;
    glTexture.height = picture.pixelHeight;
    gl.texImage2D(target, 0, internalFormat, glTexture.width, glTexture.height, 0, format, type, null);
    const upload = uploadOf(picture);
    if (upload) upload.top = 0;
    else void uploadAhead(picture);
  },
});
