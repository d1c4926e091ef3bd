import type { Container } from 'pixi.js';
import type { RectLike } from '#data/PlotConstD';
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { PointLike } from '#platform/core/Random';
import type { DisplayObject } from '#platform/engine/displayed';
import type { TouchEvent } from '#platform/engine/events';
import { GameStatic } from '#ui/GameStatic';
import { GuideBase } from './GuideBase';
import { Arrow, BustHint, FocusRect } from './symbols';

const ZOOM_MS = 200;

/** Returns the touch event that ends a guide with a frame. Undefined if only a later step ends the guide. */
function endingTouch(pressMode: number): 'tap' | 'touchBegin' | undefined {
  if (pressMode === 2) return undefined;
  return pressMode === 1 ? 'touchBegin' : 'tap';
}

/** Frame in front of a control. The frame receives the touches instead of the control. */
export class GuideFocusRect extends GuideBase<FocusRect> {
  readonly typeFlag = 1;
  #followsSize = true;
  #still = false;
  #endingTouch: ReturnType<typeof endingTouch> = 'tap';

  /** If `rect` is undefined, the frame is as large as the control and shows a hand. */
  init(rect: RectLike | undefined, still: boolean, pressMode: number, halo: number): void {
    const symbol = (this.guideSymbol ??= ObjectPool.pop(FocusRect));
    this.#followsSize = !rect;
    this.#still = still;
    this.#endingTouch = endingTouch(pressMode);
    symbol.setImage(rect ? halo : 0);
    if (!rect) return;
    symbol.setSize(rect.width, rect.height);
    this.showPos = rect;
  }

  protected override show(layer: Container): void {
    super.show(layer);
    if (this.#endingTouch) this.guideSymbol!.addListener(this.#endingTouch, this.#onTouch, this, true);
    if (this.#still) return;
    this.guideSymbol!.zoomIn(ZOOM_MS);
    GameStatic.lockControl(ZOOM_MS);
  }

  protected override hide(): void {
    if (this.#endingTouch) this.guideSymbol?.removeListener(this.#endingTouch, this.#onTouch, this, true);
    super.hide();
  }

  protected override updatePos(control: DisplayObject, guideLayer: Container): void {
    super.updatePos(control, guideLayer);
    const symbol = this.guideSymbol!;
    if (this.#followsSize) symbol.setSize(control.width, control.height);
    symbol.fitHand(guideLayer.height);
  }

  /** Called for each touch on the frame or the hand. Ignores touches on the hand outside the frame. */
  #onTouch(event: TouchEvent): void {
    const { x, y } = event.localTo(this.guideSymbol!);
    if (!this.guideSymbol!.hits(x, y)) return;
    this.closing = true;
    this.onClosing?.();
  }
}

/** Arrow that points at a control. It ignores touches. A later step removes it. */
export class GuideArrow extends GuideBase<Arrow> {
  readonly typeFlag = 8;

  /** `direction` is the rotation in steps of 90 degrees. */
  init(showPos: PointLike, direction: number): void {
    this.guideSymbol ??= ObjectPool.pop(Arrow);
    this.guideSymbol.rotation = 90 * direction;
    this.showPos = showPos;
  }
}

export class GuideText extends GuideBase<BustHint> {
  readonly typeFlag = 4;

  init(text: string, image: string | undefined, actor: number, showPos: PointLike): void {
    this.guideSymbol ??= ObjectPool.pop(BustHint);
    this.guideSymbol.updateText(text, image, actor);
    this.showPos = showPos;
  }
}

classes.register('GuideFocusRect', GuideFocusRect);
classes.register('GuideArrow', GuideArrow);
classes.register('GuideText', GuideText);
