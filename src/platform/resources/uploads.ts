import { ExtensionType, extensions, type GlTexture, type WebGLRenderer } from 'pixi.js';
import { framePace } from '../core/frame';
import { GameLog } from '../core/log';
import type { Turn } from './LoadQueue';
import { Picture, SMALL } from './Picture';
import { hasRoomFor, makeRoom } from './textureRoom';

/**
 * Pixels that go to the graphics card in one task. So many fit into the memory that the browser keeps for the way
 * there; for more it takes new memory each time, and a sheet of 1,000 by 2,000 then stops the game for 20 ms and longer.
 */
const PORTION = SMALL;
/**
 * Where frames take this long, they leave room for hardly one task each: loading would take as many frames as strips.
 * One slow frame is no reason: the large portion would make the next one slow too, and so on.
 */
const SLOW_FRAME = 25;
const SLOW_PORTION = 32 * PORTION;

/**
 * Pixels for which a picture lets others by in a millisecond: an icon doesn't wait for the figures of a whole scene,
 * nor its ground for ever for the icons that keep coming.
 */
const COURTESY = 500;

interface Upload {
  readonly picture: Picture;
  /** Somebody draws it, or will in a moment. */
  isSeen: boolean;
  readonly due: number;
  turn: Turn;
  /** Rows that are there. */
  top: number;
  readonly done: Promise<void>;
  readonly finish: () => void;
}

/** None before the engine has started, and outside a browser. */
export const graphicsCard: { renderer: WebGLRenderer | undefined } = { renderer: undefined };

const uploads: Upload[] = [];

const uploadOf = (picture: Picture) => uploads.find(upload => upload.picture === picture);

export const isUploading = () => uploads.length > 0;

/** Whether the picture isn't on the graphics card, or not yet whole. */
export function needsUpload(picture: Picture): boolean {
  const { renderer } = graphicsCard;
  if (!renderer) return false;
  return !picture._gpuData[renderer.uid] || !!uploadOf(picture);
}

/**
 * Brings a loaded picture to the graphics card in strips, between the frames. It never fails. One that nobody sees yet
 * stays behind where there is no room, and comes when it is drawn. The highest priority goes first.
 */
export function uploadAhead(
  picture: Picture,
  isSeen = true,
  // What is on the screen and has left the card comes back before what a fight will need.
  turn: Turn = { priority: Number(isSeen) },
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
  for (let room = 0; uploads.length; ) {
    const upload = uploads.reduce((first, next) => (inOrder(first, next) > 0 ? next : first));
    const { picture } = upload;
    if (room <= 0) {
      // A hidden page has no frames to spare, and its timers come once a second.
      if (!document.hidden) await new Promise(resolve => setTimeout(resolve));
      isSlow = framePace() > SLOW_FRAME;
      room = isSlow ? SLOW_PORTION : PORTION;
      unpackAhead(room);
    }
    const mayWait = !upload.isSeen && !upload.top && !picture.isSmall && !picture.isBackdrop;
    if (mayWait && !hasRoomFor(picture, renderer)) {
      picture.pack();
      uploads.splice(uploads.indexOf(upload), 1);
      upload.finish();
      continue;
    }
    try {
      if (picture.isSmall) {
        room -= picture.area;
        renderer.texture.initSource(picture);
      } else {
        const left = picture.pixelHeight - upload.top;
        // Cut in two, it would take one slow frame more.
        const rows = isSlow ? left : Math.min(left, Math.ceil(room / picture.pixelWidth));
        room -= rows * picture.pixelWidth;
        await sendStrip(renderer, upload, rows);
        if (upload.top < picture.pixelHeight) continue;
      }
    } catch (failure) {
      GameLog.warning("A picture can't go to the graphics card", failure);
    }
    picture.sentAt = picture._gcLastUsed;
    picture.pack();
    makeRoom(renderer);
    uploads.splice(uploads.indexOf(upload), 1);
    upload.finish();
  }
}

/** All that this task has room for, side by side: where frames are slow, each answer of the browser takes one. */
function unpackAhead(room: number): void {
  let left = room;
  for (const { picture } of uploads.toSorted(inOrder)) {
    // Whoever sends it hears of a failure.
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
  // What is bound already would not become the active texture.
  texture.unbind(picture);
  texture.bindSource(picture);
  gl.texSubImage2D(gl.TEXTURE_2D, 0, 0, top, gl.RGBA, gl.UNSIGNED_BYTE, strip);
  // Or the strips would pile up until the next frame, and need that new memory after all.
  gl.flush();
  if (!isWhole) strip.close();
  // Unless its room is new since the last strip.
  if (upload.top === top) upload.top += rows;
}

/** Where PixiJS would upload a large picture, it only makes room, and the strips begin at the top. */
extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: Picture.UPLOAD_METHOD },
  upload(picture: Picture, room: GlTexture, gl: WebGL2RenderingContext): void {
    const { target, internalFormat, format, type } = room;
    room.width = picture.pixelWidth;
    room.height = picture.pixelHeight;
    gl.texImage2D(target, 0, internalFormat, room.width, room.height, 0, format, type, null);
    const upload = uploadOf(picture);
    if (upload) upload.top = 0;
    else void uploadAhead(picture);
  },
});
