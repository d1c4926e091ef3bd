import { MathUtils } from '#data/MathUtils';
import { Tween } from '#platform/engine/tween/Tween';
import type { List } from '#platform/kit/List';

const NONE = -1;
/** Milliseconds for which the light stays on a cell on its way, and on one that was hit. */
const STEP = 50;
const HOLD = 750;

/** A light that runs around the cells of a list, and stops on each of those that were hit. */
export class LampRun {
  isPlaying = false;

  constructor(
    private readonly cells: List,
    private readonly onEnd: () => void,
    /** After it has stood on a cell that was hit. */
    private readonly onHit?: (place: number) => void,
  ) {}

  /** The places of the cells in the list. −1, for what has no cell, gets a lap more. */
  start(hits: readonly number[]): void {
    this.stop();
    this.isPlaying = true;
    const { cells } = this;
    const last = cells.elementCount - 1;
    cells.selectedIndex = 0;
    const light = Tween.on(cells);
    const lap = (from: number) =>
      light
        .to({ selectedIndex: last }, (last + 1 - from) * STEP)
        .wait(STEP)
        .set({ selectedIndex: 0 });
    for (let laps = MathUtils.randInt(1, 2); laps > 0; laps--) lap(0);
    let at = 0;
    for (const hit of hits) {
      lap(at);
      if (hit >= 0) light.to({ selectedIndex: hit }, hit * STEP);
      else lap(0).set({ selectedIndex: NONE });
      light.wait(HOLD).call(() => this.onHit?.(hit));
      at = hit;
    }
    light.call(this.finish, this);
  }

  /** Ends it at once, as if it had run. */
  finish(): void {
    this.stop();
    this.onEnd();
  }

  stop(): void {
    Tween.stop(this.cells);
    this.cells.selectedIndex = NONE;
    this.isPlaying = false;
  }
}
