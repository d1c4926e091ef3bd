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
 * Shows a symbol at a named control while the control is visible. The symbol is in the control's layer, so that windows
 * cover both or neither.
 */
export abstract class GuideBase<S extends GuideSymbol = GuideSymbol> implements Hashed {
  readonly hashCode = nextHashCode();
  /** Kind as a bit: 1 focus, 4 text, 8 arrow. */
  abstract readonly typeFlag: number;
  /** Set when the guide is done. The next check removes it. */
  closing = false;
  /** Requests the check after `closing` was set. */
  onClosing: (() => void) | undefined = undefined;
  removed = false;
  guideSymbol: S | undefined = undefined;
  /** Offset from the control's upper left corner. */
  showPos: PointLike = ORIGIN;
  /** Undefined while the symbol is hidden. */
  #layer: Container | undefined = undefined;

  constructor(
    readonly relateUI: string,
    private readonly onHide: () => boolean,
    public callback: Callback | undefined,
    readonly script: PlotScript,
    readonly index: number,
  ) {}

  /** Updates the symbol. Returns whether the guide has to be removed. */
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
    // Keeps the symbol in front if its window has moved to the front.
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

  /** Removes the symbol, and calls the callback if there still is one. */
  close(): void {
    const { callback } = this;
    this.hide();
    ObjectPool.push(this.guideSymbol);
    this.guideSymbol = this.callback = undefined;
    callback?.();
    UI.in.closeUI('OfflineRewardsView');
  }
}

/** Returns the ancestor of the control that is a direct child of a layer. */
function screenOf(control: Container, anyLayer: Container): Container | undefined {
  for (let at = control; at.parent; at = at.parent) if (at.parent.parent === anyLayer.parent) return at;
  return undefined;
}

classes.register('GuideBase', GuideBase);
