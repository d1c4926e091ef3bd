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
 * Keeps a symbol at a named control, for as long as that shows. The symbol lies in the control's own layer, so
 * that a window which covers the one covers the other.
 */
export abstract class GuideBase<S extends GuideSymbol = GuideSymbol> implements Hashed {
  readonly hashCode = nextHashCode();
  /** Its kind as a bit: 1 focus, 4 text, 8 arrow. */
  abstract readonly typeFlag: number;
  /** Done with; the next check takes it away. */
  closing = false;
  /** Asks for that check. */
  onClosing: (() => void) | undefined = undefined;
  removed = false;
  guideSymbol: S | undefined = undefined;
  /** From the control's upper left corner. */
  showPos: PointLike = ORIGIN;
  /** None while it is hidden. */
  #layer: Container | undefined = undefined;

  constructor(
    readonly relateUI: string,
    private readonly onHide: () => boolean,
    public callback: Callback | undefined,
    readonly script: PlotScript,
    readonly index: number,
  ) {}

  /** Tells whether it must go. */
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
    // A window that is opened again comes to the front.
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

  /** Ends its step, unless the callback was taken from it. */
  close(): void {
    const { callback } = this;
    this.hide();
    ObjectPool.push(this.guideSymbol);
    this.guideSymbol = this.callback = undefined;
    callback?.();
    UI.in.closeUI('OfflineRewardsView');
  }
}

/** What holds the control and lies right in a layer. */
function screenOf(control: Container, anyLayer: Container): Container | undefined {
  for (let at = control; at.parent; at = at.parent) if (at.parent.parent === anyLayer.parent) return at;
  return undefined;
}

classes.register('GuideBase', GuideBase);
