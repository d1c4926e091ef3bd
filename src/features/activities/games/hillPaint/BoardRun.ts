import { ConstD } from '#data/ConstD';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { DisplayObject } from '#platform/engine/displayed';
import { Tween } from '#platform/engine/tween/Tween';
import { RenderUtils } from '#platform/views/RenderUtils';
import { EffectSlot } from '#ui/widgets/EffectSlot';

/** Milliseconds that the token needs for a step to the next cell. */
const STEP = 300;
/** Milliseconds between two throws of the die. */
const PAUSE = 300;

interface Cell {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  /** Whether the token stands on the cell. */
  hasToken: boolean;
}

interface Board {
  /**
   * The cells in the order in which the token visits them. Position 1 is the first cell; position 0 is the start,
   * before the first cell.
   */
  readonly cells: readonly Cell[];
  readonly token: DisplayObject;
  readonly spinner: DisplayContainer;
  showFace(steps: number): void;
  /** Called when the token has reached its cell after a throw of the die. */
  arrived(): void;
  ended(): void;
}

/**
 * Animates throws of the die one after another. The die spins and shows a number, then the token moves forward by this
 * number of cells.
 */
export class BoardRun {
  isPlaying = false;
  position = 0;
  #targets: readonly number[] = [];
  readonly #spin = new EffectSlot();

  constructor(private readonly board: Board) {}

  stepsTo(target: number, from = this.position): number {
    return target >= from ? target - from : target + this.board.cells.length - from;
  }

  /** Puts the token on a cell. At position 0 the token stays where it is. */
  stand(position: number): void {
    const { cells, token } = this.board;
    this.position = position;
    for (const [index, cell] of cells.entries()) cell.hasToken = index + 1 === position;
    const cell = cells[position - 1];
    if (cell) Object.assign(token, placeOn(cell));
  }

  /** Animates the throws that move the token to these positions. Starts when the earlier throws have ended. */
  add(targets: readonly number[]): void {
    this.#targets = [...this.#targets, ...targets];
    if (this.isPlaying) return;
    this.isPlaying = true;
    this.#next();
  }

  /**
   * Shows the result of the throws without an animation: the last number of the die, and the token on its final cell.
   */
  skip(targets: readonly number[]): void {
    this.stop();
    const target = targets.at(-1);
    if (target === undefined) return;
    this.board.showFace(this.stepsTo(target, targets.at(-2)));
    this.stand(target);
  }

  stop(): void {
    Tween.stop(this.board.token);
    this.#spin.hide()?.removeListener(RenderEvent.RENDER_PLAY_END, this.#walk, this);
    this.board.spinner.visible = false;
    this.#targets = [];
    this.isPlaying = false;
  }

  dispose(): void {
    this.stop();
    this.#spin.dispose();
  }

  #next(): void {
    if (!this.#targets.length) {
      this.isPlaying = false;
      this.board.ended();
      return;
    }
    const { spinner } = this.board;
    this.board.showFace(0);
    spinner.visible = true;
    const effect = this.#spin.show(spinner, ConstD.getUIEffect('touzixuanzhuan/'), 'idle', false);
    // Devices with `runtimeType` 1 play no effects, so the token walks immediately.
    if (effect && RenderUtils.runtimeType !== 1)
      effect.addOnceListener(RenderEvent.RENDER_PLAY_END, this.#walk, this);
    else this.#walk();
  }

  #walk(): void {
    const { cells, token, spinner } = this.board;
    const [target, ...rest] = this.#targets;
    const steps = this.stepsTo(target);
    this.#targets = rest;
    spinner.visible = false;
    this.board.showFace(steps);
    const tween = Tween.on(token);
    for (let step = 1, at = this.position; step <= steps; step++) {
      const left = cells[at - 1];
      at = (at % cells.length) + 1;
      tween
        .call(() => {
          if (left) left.hasToken = false;
        })
        .to(placeOn(cells[at - 1]), STEP);
    }
    tween.call(() => {
      this.stand(target);
      this.board.arrived();
    });
    if (rest.length) tween.wait(PAUSE);
    tween.call(this.#next, this);
  }
}

const placeOn = ({ x, y, width }: Cell) => ({ x: x + width / 2, y });
