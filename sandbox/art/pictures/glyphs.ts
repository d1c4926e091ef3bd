import { createRequire } from 'node:module';
import { Path2D } from '@napi-rs/canvas';
import type { Brush } from '../paint';
import { hashOf, speaksOf } from '../random';
import { anything, subjects } from './subjects';

export interface Glyph {
  drawing: string;
  /** The light that the thing gives, when it is known for one. */
  tint?: string;
}

const icons = () => createRequire(import.meta.url)('@iconify-json/game-icons/icons.json').icons;
const outlines = new Map<string, Path2D>();

const wordsOf = subjects.map(([words]) => words.split(' '));

/** Whether a name speaks of something that can be drawn. */
export const hasSubject = (name: string) => wordsOf.some(words => speaksOf(name, words));

/** The drawing that fits a name best; equal names give equal drawings. */
export function glyphOf(name: string, kind: keyof typeof anything): Glyph {
  const row = wordsOf.findIndex(words => speaksOf(name, words));
  const [, drawings, tint] = subjects[row] ?? ['', anything[kind]];
  const choice = drawings.split(' ');
  return { drawing: choice[hashOf(name) % choice.length], tint };
}

export function paintGlyph(
  brush: Brush,
  drawing: string,
  x: number,
  y: number,
  size: number,
  colour: string | CanvasGradient,
): void {
  let outline = outlines.get(drawing);
  if (!outline) {
    outline = new Path2D(/ d="([^"]+)"/.exec(icons()[drawing].body)![1]);
    outlines.set(drawing, outline);
  }
  brush.save();
  brush.translate(x - size / 2, y - size / 2);
  brush.scale(size / 512, size / 512);
  brush.fillStyle = colour;
  brush.fill(outline);
  brush.restore();
}
