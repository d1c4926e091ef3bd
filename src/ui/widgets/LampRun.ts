import { MathUtils } from '#data/MathUtils';
import { Tween } from '#platform/engine/tween/Tween';
import type { List } from '#platform/kit/List';

const NONE = -1;
/** Milliseconds for which the running light stays on each cell. */
const STEP = 50;
/** Milliseconds for which the running light stops on the cell of a prize that the player has won. */
const HOLD = 750;

/**
 * Animation for a prize draw. A light runs over the cells of a list, and stops on the cell of each prize that the
 * player has won.
 */
export class LampRun {
  isPlaying = false;

  constructor(
    private readonly cells: List,
    private readonly onEnd: () => void,
    /**
     * Called for each prize when its animation has ended. `place` is the index of the cell, or -1 for a prize
     * without a cell.
     */
    private readonly onHit?: (place: number) => void,
  ) {}

  /**
   * `hits` contains the index of the cell for each prize that the player has won. For a prize without a cell, the
   * index is -1, and the light runs one more round without stopping.
   */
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

  /** Skips the rest of the animation and calls `onEnd`. */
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
