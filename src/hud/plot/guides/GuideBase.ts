import type { Container } from 'pixi.js';
import { classes } from '#platform/core/classes';
import { type Hashed, nextHashCode } from '#platform/core/hash';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { PlotScript } from '#platform/core/PlotScript';
import type { PointLike } from '#platform/core/Random';
import type { DisplayObject } from '#platform/engine/displayed';
import { Point } from '#platform/engine/geometry';
import { UI } from '#ui/UI';
import type { Callback } from '../events';
import { shownControl } from '../shownControl';
import type { GuideSymbol } from './symbols';

const ORIGIN = { x: 0, y: 0 };
const corner = new Point();

/**
 * Base class for guides. Shows a symbol at the control with the name `relateUI` while the control is visible.
 * The symbol is in the same layer as the control, so that a window in front covers both.
 */
export abstract class GuideBase<S extends GuideSymbol = GuideSymbol> implements Hashed {
  readonly hashCode = nextHashCode();
  /** Kind of the guide. 1: frame around the control, 4: text, 8: arrow. */
  abstract readonly typeFlag: number;
  /** Set when the player has tapped the guide. The next call of `checkGuide` returns true then. */
  closing = false;
  /** Called after `closing` was set. Starts the next call of `checkGuide`. */
  onClosing: (() => void) | undefined;
  removed = false;
  guideSymbol: S | undefined;
  /** Position of the symbol in pixels, relative to the upper left corner of the control. */
  showPos: PointLike = ORIGIN;
  /** Layer that contains the symbol. Undefined while the symbol is hidden. */
  #layer: Container | undefined;

  constructor(
    readonly relateUI: string,
    private readonly onHide: () => boolean,
    public callback: Callback | undefined,
    readonly script: PlotScript,
    readonly index: number,
  ) {}

  /** Returns whether the symbol has to appear, because its control has become visible. */
  isDue(guideLayer: Container): boolean {
    const control = this.#layer ? undefined : shownControl(this.relateUI);
    return control !== undefined && screenOf(control, guideLayer) !== undefined;
  }

  /** Shows, moves or hides the symbol. Returns whether the guide must be removed. */
  checkGuide(guideLayer: Container): boolean {
    if (this.closing) return true;
    const control = shownControl(this.relateUI);
    const screen = control && screenOf(control, guideLayer);
    if (!control || !screen) {
      if (!this.#layer) return false;
      this.hide();
      return this.onHide();
    }
    const layer = screen.parent!;
    const symbol = this.guideSymbol!;
    this.updatePos(control, guideLayer);
    if (layer !== this.#layer) this.show(layer);
    // If the control's window was moved to the front, the symbol must be moved in front of the window again.
    else if (layer.children.indexOf(symbol) < layer.children.indexOf(screen)) layer.addChild(symbol);
    return false;
  }

  protected show(layer: Container): void {
    this.#layer = layer;
    layer.addChild(this.guideSymbol!);
  }

  protected hide(): void {
    this.#layer?.removeChild(this.guideSymbol!);
    this.#layer = undefined;
  }

  protected updatePos(control: DisplayObject, guideLayer: Container): void {
    const { x, y } = guideLayer.toLocal(ORIGIN, control, corner);
    this.guideSymbol!.position.set(x + this.showPos.x, y + this.showPos.y);
  }

  /**
   * Removes the symbol and calls `callback`, which ends the step. `callback` is undefined if the step must
   * not end. Also closes the window with the offline rewards, which could cover the control of the next guide.
   */
  close(): void {
    const { callback } = this;
    this.hide();
    ObjectPool.push(this.guideSymbol);
    this.guideSymbol = this.callback = undefined;
    callback?.();
    UI.in.closeUI('OfflineRewardsView');
  }
}

/** Returns the window that contains the control. The window is a direct child of a layer. */
function screenOf(control: Container, anyLayer: Container): Container | undefined {
  for (let at = control; at.parent; at = at.parent) if (at.parent.parent === anyLayer.parent) return at;
  return undefined;
}

classes.register('GuideBase', GuideBase);
