import { classes } from '#platform/core/classes';
import { Shape } from '#platform/engine/Shape';
import { Group } from '#platform/kit/Group';

interface PathPoint {
  readonly x: number;
  readonly y: number;
  color: number;
  alpha: number;
  /** Set if the point starts a new line. Otherwise, a line connects the previous point with this one. */
  readonly isMove: boolean;
}

/**
 * Lines that a skin describes, for example those between the opponents of a tournament. Each segment can have
 * its own colour.
 */
export class PathGraph extends Group {
  #thickness = 10;
  #color = 0;
  #paths = '';
  #segments: PathPoint[][] = [];
  readonly #shape = new Shape();
  #isDrawn = false;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.addChild(this.#shape);
  }

  /** Segments in the form "([x,y,colour,alpha,isMove],[x,y])|(…)". Only x and y are required. */
  get paths(): string {
    return this.#paths;
  }
  set paths(value: string) {
    this.#paths = value;
    this.#segments = parse(value, this.#color);
  }

  /** Colour of the points that have no colour of their own. Skins contain the number as text. */
  get textColor(): number | string {
    return this.#color;
  }
  set textColor(value: number | string) {
    this.#color = toWhole(value);
    this.paths = this.#paths;
  }

  get strokeWeight(): number | string {
    return this.#thickness;
  }
  set strokeWeight(value: number | string) {
    this.#thickness = Number(value);
  }

  /** Number of segments. Unused in this project, but kept for extensions. */
  get size(): number {
    return this.#segments.length;
  }

  /** Unused in this project, but kept for extensions. */
  updateSegmentColor(index: number, color: number): void {
    for (const point of this.#segments[index] ?? []) point.color = color;
  }

  /** Sets the colour of the first `count` segments to `color`, and of all others to `defColor`. */
  updateAllSegmentColor(color: number, alpha: number, count: number, defColor: number): void {
    for (const [index, segment] of this.#segments.entries()) {
      for (const point of segment) {
        point.color = index < count ? color : defColor;
        point.alpha = alpha;
      }
    }
  }

  /**
   * Draws the segments from `from` up to, but not including, `to`. Must be called after changes. A line connects two
   * segments, unless `isMove` is set for the first point of the second segment.
   */
  draw(from = 0, to?: number): void {
    const points = this.#segments.slice(from, to).flat();
    const shape = this.#shape;
    if (!points.length) return;
    shape.clear();
    for (const [index, { x, y, color, alpha, isMove }] of points.entries()) {
      shape.lineStyle(this.#thickness, color, alpha);
      if (isMove || !index) shape.moveTo(x, y);
      else shape.lineTo(x, y);
    }
  }

  /** Unused in this project, but kept for extensions. */
  dispose(): void {
    this.#shape.clear();
    this.removeChildren();
    this.#segments = [];
  }

  protected override onAddedToStage(): void {
    super.onAddedToStage();
    if (!this.#isDrawn) this.draw();
    this.#isDrawn = true;
  }
}

const toWhole = (value: unknown): number => Math.trunc(Number(value)) || 0;

/** Reads the points of `paths` up to the first segment without brackets. */
function parse(paths: string, defaultColor: number): PathPoint[][] {
  const segments = paths.split('|');
  const end = segments.findIndex(segment => !/[()]/.test(segment));
  return segments.slice(0, end < 0 ? undefined : end).map(segment => {
    const points = segment.slice(segment.indexOf('(') + 1, segment.lastIndexOf(')')).split('],');
    return points.map(point => {
      const [x, y, color, alpha, isMove] = point.replace(/^\s*\[|\]\s*$/g, '').split(',');
      return {
        x: Number(x),
        y: Number(y),
        // The values are combined bit by bit. A missing colour becomes the default colour, a missing alpha becomes 1.
        color: toWhole(color) | defaultColor,
        alpha: 1 | toWhole(alpha),
        isMove: isMove?.trim() === 'true',
      };
    });
  });
}

classes.register('com.PathGraph', PathGraph);
