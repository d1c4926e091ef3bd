import { createRequire } from 'node:module';
import { Path2D } from '@napi-rs/canvas';
import type { Brush } from '../paint';
import { hashOf, speaksOf } from '../random';
import { anything, subjects } from './subjects';
import { thingOf } from './things';

export interface Glyph {
  drawing: string;
  /** Typical colour of the object that is drawn. */
  tint?: string;
}

/** SVG paths of drawings that the icon set doesn't contain. */
const ownDrawings: Record<string, string> = {
  'red-packet':
    'M124 44h264v104q-132 84-264 0zM124 186q132 84 264 0v282H124zM256 268a58 58 0 1 0 0 116a58 58 0 1 0 0-116zM236 306h40v40h-40z',
};

let set: Record<string, { body: string }> | undefined;
const icons = () => (set ??= createRequire(import.meta.url)('@iconify-json/game-icons/icons.json').icons!);
const isDrawing = (name: string) => name in ownDrawings || name in icons();
/** Removes the words "func" and "btn" from the start of a name, and the words for a button's state from its end. */
const bare = (name: string) => name.replace(/^(?:func|btn)_|_(?:down|select)$/g, '');
const outlines = new Map<string, Path2D>();

const wordsOf = subjects.map(([words]) => words.split(' '));

/** Returns whether a suitable drawing for the name exists. */
export const hasSubject = (name: string) =>
  Boolean(thingOf(bare(name))) || isDrawing(bare(name)) || wordsOf.some(words => speaksOf(name, words));

/** Returns the drawing that fits a name best. The same name and `kind` always have the same drawing. */
export function glyphOf(name: string, kind: keyof typeof anything): Glyph {
  const thing = thingOf(bare(name));
  if (thing) return thing;
  const row = wordsOf.findIndex(words => speaksOf(name, words));
  const [, drawings, tint] = subjects[row] ?? ['', anything[kind]];
  // A known word can have a different meaning in the icon set: its "crane" is a machine, not a bird. So the drawing
  // with the same name is only used for names without a known word, names with a hyphen, and icons of game features.
  if (isDrawing(bare(name)) && (row < 0 || kind === 'function' || name.includes('-')))
    return { drawing: bare(name), tint };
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
    outline = new Path2D(ownDrawings[drawing] ?? / d="([^"]+)"/.exec(icons()[drawing].body)![1]);
    outlines.set(drawing, outline);
  }
  brush.save();
  brush.translate(x - size / 2, y - size / 2);
  brush.scale(size / 512, size / 512);
  brush.fillStyle = colour;
  brush.fill(outline);
  brush.restore();
}
