import { Path2D } from '@napi-rs/canvas';
import type { Brush } from './paint';

const known = new Map<string, Path2D>();

/** Returns the path object for an outline in SVG notation. Parsed outlines are cached. */
export function shape(outline: string): Path2D {
  let found = known.get(outline);
  if (!found) {
    found = new Path2D(outline);
    known.set(outline, found);
  }
  return found;
}

type Fill = string | CanvasGradient;

export function fill(brush: Brush, outline: string, colour: Fill): void {
  brush.fillStyle = colour;
  brush.fill(shape(outline));
}

export function stroke(brush: Brush, outline: string, colour: Fill, width: number): void {
  brush.strokeStyle = colour;
  brush.lineWidth = width;
  brush.lineCap = 'round';
  brush.lineJoin = 'round';
  brush.stroke(shape(outline));
}

/** Runs `draw`, and cuts off everything that it paints outside the outline. */
export function inside(brush: Brush, outline: string, draw: () => void): void {
  brush.save();
  brush.clip(shape(outline));
  draw();
  brush.restore();
}

/** Calls `draw` twice. The second drawing is mirrored. */
export function twice(brush: Brush, draw: (side: 1 | -1) => void): void {
  for (const side of [1, -1] as const) {
    brush.save();
    brush.scale(side, 1);
    draw(side);
    brush.restore();
  }
}
