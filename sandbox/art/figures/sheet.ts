import { createCanvas } from '@napi-rs/canvas';
import { finish } from './finish';
import type { Act, Figure, Picture } from './motion/figure';
import { Pen } from './Pen';
import { png } from './png';

/** Content of an animation's description file. */
export interface Description {
  isNew?: true;
  frameRate: number;
  mc: Record<string, ActionRecord>;
}

export interface ActionRecord {
  points?: Act['points'];
  frames: {
    cut: [number, number, number, number];
    at: [number, number];
    hold: number;
    move?: readonly [number, number];
    events?: readonly (readonly [string, string])[];
    sound?: string;
  }[];
}

interface Cell {
  picture: Picture;
  x: number;
  y: number;
  width: number;
  height: number;
  /** Horizontal position of the picture's left edge, relative to the point between the figure's feet. */
  left: number;
  top: number;
}

/** Free pixels on each side of a picture, as space for its outline. */
const MARGIN = 4;
const LARGEST = 2048;

/**
 * Picture sheet. The constructor calculates the positions of all pictures. The pictures are painted only when the sheet
 * is requested.
 */
export class Sheet {
  readonly cells = new Map<Picture, Cell>();
  width = 1;
  height = 1;

  constructor(
    acts: readonly Act[],
    private readonly look: Figure['finish'],
  ) {
    for (const { frames } of acts)
      for (const { picture } of frames) {
        if (this.cells.has(picture)) continue;
        const pen = new Pen();
        picture(pen);
        const empty = pen.left > pen.right;
        const left = empty ? 0 : Math.floor(pen.left) - MARGIN;
        const top = empty ? 0 : Math.floor(pen.top) - MARGIN;
        const width = empty ? 1 : Math.ceil(pen.right) + MARGIN - left;
        const height = empty ? 1 : Math.ceil(pen.bottom) + MARGIN - top;
        this.cells.set(picture, { picture, x: 0, y: 0, width, height, left, top });
      }
    this.#pack();
  }

  /**
   * Arranges the pictures in rows, starting with the highest ones. Chooses the width of the sheet that leaves the least
   * empty space.
   */
  #pack(): void {
    const cells = [...this.cells.values()].sort((a, b) => b.height - a.height);
    const widest = Math.max(...cells.map(cell => cell.width));
    const area = cells.reduce((sum, cell) => sum + cell.width * cell.height, 0);
    const place = (limit: number) => {
      let x = 0;
      let y = 0;
      let row = 0;
      let right = 0;
      for (const cell of cells) {
        if (x + cell.width > limit) {
          x = 0;
          y += row;
          row = 0;
        }
        cell.x = x;
        cell.y = y;
        x += cell.width;
        row = Math.max(row, cell.height);
        right = Math.max(right, x);
      }
      return [right, y + row] as const;
    };
    let best = widest;
    let least = Infinity;
    for (let share = 0.8; share < 3; share += 0.1) {
      const limit = Math.min(LARGEST, Math.max(widest, Math.round(Math.sqrt(area) * share)));
      const [width, height] = place(limit);
      if (height <= LARGEST && width * height < least) {
        least = width * height;
        best = limit;
      }
    }
    [this.width, this.height] = place(best);
  }

  record(act: Act): ActionRecord {
    return {
      points: act.points,
      frames: act.frames.map(({ picture, hold, move, events, sound }) => {
        const { x, y, width, height, left, top } = this.cells.get(picture)!;
        return { cut: [x, y, width, height], at: [left, top], hold, move, events, sound };
      }),
    };
  }

  async paint(): Promise<Buffer> {
    const { width, height } = this;
    const canvas = createCanvas(width, height);
    const context = canvas.getContext('2d');
    for (const { picture, x, y, left, top } of this.cells.values()) {
      const pen = new Pen(context);
      pen.within(x - left, y - top, 0, 1, () => picture(pen));
    }
    const pixels = new Uint32Array(context.getImageData(0, 0, width, height).data.buffer);
    if (this.look) finish(pixels, width, height, this.look);
    return png(pixels, width, height);
  }
}
