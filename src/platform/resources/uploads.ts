import type { WebGLRenderer } from 'pixi.js';
import { framePace } from '../core/frame';
import { GameLog } from '../core/log';
import type { Picture } from './Picture';

/**
 * Pixels that go to the graphics card in one task. So many fit into the memory that the browser keeps for the way
 * there; for more it takes new memory each time, and a sheet of 1,000 by 2,000 then stops the game for 20 ms and longer.
 */
const PORTION = 128 * 1024;
/**
 * Where frames take this long, they leave room for hardly one task each: loading would take as many frames as strips.
 * One slow frame is no reason: the large portion would make the next one slow too, and so on.
 */
const SLOW_FRAME = 25;
const SLOW_PORTION = 32 * PORTION;
/** So many portions are unpacked ahead. Many pixels at once make the browser stop the game to collect its garbage. */
const PORTIONS_AHEAD = 8;

interface Upload {
  readonly picture: Picture;
  /** From shortly before its turn. None if the file is broken. */
  pixels?: Promise<ImageBitmap | undefined>;
  /** Rows that are there. */
  top: number;
  readonly done: Promise<void>;
  readonly finish: () => void;
}

/** None before the engine has started, and outside a browser. */
export const graphicsCard: { renderer: WebGLRenderer | undefined } = { renderer: undefined };

/** The smallest first: an icon doesn't wait for the figures of a whole scene. */
const uploads: Upload[] = [];

const portion = () => (framePace() > SLOW_FRAME ? SLOW_PORTION : PORTION);

/** Whether drawing the picture now would have to bring it to the graphics card first. */
export function needsUpload(picture: Picture): boolean {
  const { renderer } = graphicsCard;
  if (!renderer) return false;
  return !picture._gpuData[renderer.uid] || uploads.some(upload => upload.picture === picture);
}

/** Brings a loaded picture to the graphics card in strips, between the frames. It never fails. */
export function uploadAhead(picture: Picture): Promise<void> {
  const known = uploads.find(upload => upload.picture === picture);
  if (known) return known.done;
  let finish!: () => void;
  const done = new Promise<void>(resolve => {
    finish = resolve;
  });
  uploads.push({ picture, top: 0, done, finish });
  uploads.sort((a, b) => a.picture.area - b.picture.area);
  if (uploads.length === 1) void work(graphicsCard.renderer!);
  return done;
}

async function work(renderer: WebGLRenderer): Promise<void> {
  for (let room = 0; uploads.length; ) {
    unpackNext();
    const [upload] = uploads;
    const { picture } = upload;
    const pixels = await upload.pixels;
    if (room <= 0) {
      // A hidden page has no frames to spare, and its timers come once a second.
      if (!document.hidden) await new Promise(resolve => setTimeout(resolve));
      room = portion();
    }
    const rows = Math.min(picture.pixelHeight - upload.top, Math.ceil(room / picture.pixelWidth));
    room -= rows * picture.pixelWidth;
    try {
      if (!pixels) throw new Error("It can't be unpacked");
      await sendStrip(renderer, upload, pixels, rows);
      if (upload.top < picture.pixelHeight) continue;
    } catch (failure) {
      GameLog.warning('A picture goes to the graphics card whole, when it is drawn', failure);
      picture.unload();
    }
    pixels?.close();
    uploads.splice(uploads.indexOf(upload), 1);
    upload.finish();
  }
}

function unpackNext(): void {
  let room = PORTIONS_AHEAD * portion();
  for (const upload of uploads) {
    if (room <= 0) return;
    upload.pixels ??= upload.picture.unpack().catch(() => undefined);
    room -= (upload.picture.pixelHeight - upload.top) * upload.picture.pixelWidth;
  }
}

async function sendStrip(
  { gl, texture }: WebGLRenderer,
  upload: Upload,
  pixels: ImageBitmap,
  rows: number,
): Promise<void> {
  const { picture, top } = upload;
  const strip = rows < pixels.height ? await createImageBitmap(pixels, 0, top, pixels.width, rows) : pixels;
  // Without a way to upload, PixiJS only makes room. Room that was lost since the first strip, it fills by itself.
  const { uploadMethodId } = picture;
  if (!top) picture.uploadMethodId = 'unknown';
  // What is bound already would not become the active texture.
  texture.unbind(picture);
  texture.bindSource(picture);
  picture.uploadMethodId = uploadMethodId;
  gl.texSubImage2D(gl.TEXTURE_2D, 0, 0, top, gl.RGBA, gl.UNSIGNED_BYTE, strip);
  // Or the strips would pile up until the next frame, and need that new memory after all.
  gl.flush();
  strip.close();
  upload.top += rows;
}
