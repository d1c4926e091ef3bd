import { classes } from '#platform/core/classes';
import type { PointLike } from '#platform/core/Random';

export interface RectLike extends PointLike {
  width: number;
  height: number;
}

/** Reads and writes points and rectangles as in plots: "12,40" and "0,0,750,300". */
export class PlotConstD {
  static parsePoint(text: string): PointLike {
    const [x, y] = numbersOf(text);
    return { x, y };
  }

  /** Unused in this project, but kept for extensions. */
  static pointString({ x, y }: PointLike): string {
    return `${x},${y}`;
  }

  static parseRect(text: string): RectLike {
    const [x, y, width, height] = numbersOf(text);
    return { x, y, width, height };
  }

  /** Unused in this project, but kept for extensions. */
  static rectString({ x, y, width, height }: RectLike): string {
    return `${x},${y},${width},${height}`;
  }
}

/** Returns the numbers of a comma-separated list. Missing or invalid numbers count as 0. */
function numbersOf(text: string): number[] {
  const parts = (text ?? '').split(',');
  return Array.from({ length: 4 }, (_, index) => Number.parseInt(parts[index], 10) || 0);
}

classes.register('com.PlotConstD', PlotConstD);
