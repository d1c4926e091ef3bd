import type { Canvas } from '@napi-rs/canvas';
import { figureArt } from './figures';
import { fontArt } from './fonts';
import type { FontName } from './fonts/styles';
import { type Brush, newBrush } from './paint';
import { pictureArt } from './pictures';
import { plainPath } from './plainPath';
import { sceneryArt, type TileDescription } from './scenery';
import { soundArt } from './sounds';

export interface Art {
  type: string;
  body: Buffer;
}

/** Draws the picture, sound or description file with this path, in the current thread. */
export async function draw(path: string): Promise<Art | undefined> {
  const plain = plainPath(path);
  if (!plain) return undefined;
  const figure = await figureArt(plain);
  if (figure) return figure;
  const ending = plain.slice(plain.lastIndexOf('.') + 1).toLowerCase();
  if (ending === 'mp3' || ending === 'wav') return { type: 'audio/wav', body: soundArt(plain) };
  const font = /(font_(?:merge|damage_1|combo_1)_fnt)\.(fnt|png)$/.exec(plain);
  if (font) return encode(fontArt(font[1] as FontName, font[2]), ending);
  const map = /(?:^|\/)map\/(.+)$/.exec(plain);
  if (map) return encode(sceneryArt(map[1]), ending);
  return ending === 'json' || ending === 'fnt' ? undefined : encode(pictureArt(plain), ending);
}

/**
 * Quality of WebP pictures from 0 to 100. WebP needs only a third to a twentieth of the bytes of PNG. Paths still end
 * with ".png": browsers recognise the format by the content.
 */
const QUALITY = 95;

async function encode(
  drawn: Brush | string | TileDescription | undefined,
  ending: string,
): Promise<Art | undefined> {
  if (!drawn) return undefined;
  if (typeof drawn === 'string') return { type: 'text/plain; charset=utf-8', body: Buffer.from(drawn) };
  if (!('canvas' in drawn)) return { type: 'application/json', body: Buffer.from(JSON.stringify(drawn)) };
  const canvas = drawn.canvas as Canvas;
  if (ending === 'png') return { type: 'image/webp', body: await canvas.encode('webp', QUALITY) };
  const opaque = newBrush(canvas.width, canvas.height);
  opaque.fillStyle = '#141c2b';
  opaque.fillRect(0, 0, canvas.width, canvas.height);
  opaque.drawImage(canvas, 0, 0);
  return { type: 'image/jpeg', body: await opaque.canvas.encode('jpeg', 90) };
}
