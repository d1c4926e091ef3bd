import type { TextureSource, WebGLRenderer } from 'pixi.js';
import { framePace } from '../core/frame';
import { GameLog } from '../core/log';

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

interface Upload {
  readonly picture: TextureSource;
  /** Rows that are there. */
  top: number;
  readonly done: Promise<void>;
  readonly finish: () => void;
}

/** None before the engine has started, and outside a browser. */
export const graphicsCard: { renderer: WebGLRenderer | undefined } = { renderer: undefined };

/** The smallest first: an icon doesn't wait for the figures of a whole scene. */
const uploads: Upload[] = [];

const pixelsOf = ({ pixelWidth, pixelHeight }: TextureSource) => pixelWidth * pixelHeight;

/** Whether drawing the picture now would have to bring it to the graphics card first. */
export function needsUpload(picture: TextureSource): boolean {
  const { renderer } = graphicsCard;
  if (!renderer) return false;
  return !picture._gpuData[renderer.uid] || uploads.some(upload => upload.picture === picture);
}

/** Brings a loaded picture to the graphics card in strips, between the frames. It never fails. */
export function uploadAhead(picture: TextureSource): Promise<void> {
  const known = uploads.find(upload => upload.picture === picture);
  if (known) return known.done;
  let finish!: () => void;
  const done = new Promise<void>(resolve => {
    finish = resolve;
  });
  uploads.push({ picture, top: 0, done, finish });
  uploads.sort((a, b) => pixelsOf(a.picture) - pixelsOf(b.picture));
  if (uploads.length === 1) void work(graphicsCard.renderer!);
  return done;
}

async function work(renderer: WebGLRenderer): Promise<void> {
  for (let room = 0; uploads.length; ) {
    const [upload] = uploads;
    const { picture } = upload;
    if (room <= 0) {
      // A hidden page has no frames to spare, and its timers come once a second.
      if (!document.hidden) await new Promise(resolve => setTimeout(resolve));
      room = framePace() > SLOW_FRAME ? SLOW_PORTION : PORTION;
    }
    const rows = Math.min(picture.pixelHeight - upload.top, Math.ceil(room / picture.pixelWidth));
    room -= rows * picture.pixelWidth;
    try {
      if (rows === picture.pixelHeight) renderer.texture.initSource(picture);
      else {
        await sendStrip(renderer, upload, rows);
        if (upload.top < picture.pixelHeight) continue;
      }
    } catch (failure) {
      GameLog.warning('A picture goes to the graphics card whole, when it is drawn', failure);
      picture.unload();
    }
    uploads.splice(uploads.indexOf(upload), 1);
    upload.finish();
  }
}

async function sendStrip({ gl, texture }: WebGLRenderer, upload: Upload, rows: number): Promise<void> {
  const { picture, top } = upload;
  const strip = await createImageBitmap(picture.resource, 0, top, picture.pixelWidth, rows);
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
