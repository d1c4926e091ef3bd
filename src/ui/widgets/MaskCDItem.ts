import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { nextHashCode } from '#platform/core/hash';
import { TimerManager } from '#platform/core/TimerManager';
import type { Shape } from '#platform/engine/Shape';
import { FontMerge } from '../FontMerge';

/** Milliseconds between two updates. */
const INTERVAL = 250;
/** Corners of a square of side 1, clockwise from the upper right one. */
const CORNERS = [
  [1, 0],
  [1, 1],
  [0, 1],
  [0, 0],
] as const;
const EIGHTH = Math.PI / 4;

/** Covers a button during its cooldown. The cover shrinks clockwise, and a label counts the seconds. */
export class MaskCDItem {
  readonly hashCode = nextHashCode();
  #total = 0;
  #endTime = 0;

  constructor(
    private shape: Shape | undefined,
    private readonly side: number,
    private label?: { text: string } | null,
    private readonly decimals = 1,
    private readonly format = '',
  ) {}

  /**
   * `total` is the length of the cooldown, `endTime` the time of the engine's clock at which the cooldown ends.
   * Both are in milliseconds.
   */
  start(total: number, endTime: number): void {
    this.end();
    if (!this.shape || !(total > 0) || !(endTime > engineTime())) return;
    this.#total = total;
    this.#endTime = endTime;
    TimerManager.addCycleTask(INTERVAL, this.#tick, this);
    this.#tick();
  }

  end(): void {
    TimerManager.removeTask(this.hashCode);
    this.shape?.clear();
    if (this.label) this.label.text = '';
  }

  /** Later calls of `start` have no effect. Unused in this project, but kept for extensions. */
  dispose(): void {
    this.end();
    this.shape = this.label = undefined;
  }

  #tick(): void {
    const left = this.#endTime - engineTime();
    if (left <= 0) {
      this.end();
      return;
    }
    this.#cover(Math.max(0, 1 - left / this.#total) * 2 * Math.PI);
    if (!this.label) return;
    // Rounds up to tenths of a second first.
    const seconds = (Math.ceil(left / 100) / 10).toFixed(this.decimals);
    this.label.text = FontMerge.getKey('vip_5', this.format ? PHE.format(this.format, [seconds]) : seconds);
  }

  /** Draws the cover between `angle` and a full turn. Angles are in radians, clockwise from the top. */
  #cover(angle: number): void {
    const { side } = this;
    // Rounds down to whole pixels.
    const half = side >> 1;
    const across = Math.sin(angle);
    const up = Math.cos(angle);
    const edge = (offset: number) => (offset > 0 ? side : 0);
    const points = [half, 0, half, half];
    if (Math.abs(across) > Math.abs(up)) points.push(edge(across), half - (half * up) / Math.abs(across));
    else points.push(half + (half * across) / Math.abs(up), edge(-up));
    for (const [index, [x, y]] of CORNERS.entries()) {
      if (angle < EIGHTH * (2 * index + 1)) points.push(x * side, y * side);
    }
    this.shape?.clear();
    this.shape?.beginFill(0).drawPolygon(points);
  }
}

classes.register('MaskCDItem', MaskCDItem);
