import type { Container } from 'pixi.js';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { type Hashed, nextHashCode } from '#platform/core/hash';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { PlotScript } from '#platform/core/PlotScript';
import type { PointLike } from '#platform/core/Random';
import type { DisplayObject } from '#platform/engine/displayed';
import { Point } from '#platform/engine/geometry';
import { screen as engine } from '#platform/engine/screen';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { FLOWING, isOnRoad, isQuestioned, isQuiet, isSettled, noteHint, seesFight } from '#ui/inTurn';
import { RedMarker } from '#ui/red/RedMarker';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import type { Callback } from '../events';
import { GuideManager } from '../GuideManager';
import { shownControl } from '../shownControl';
import type { GuideSymbol } from './symbols';

/** Windows over the screens, and what is celebrated over all of them. */
const COVERING = [Layer.DIALOG, Layer.FLOAT_PROMPT];
const ORIGIN = { x: 0, y: 0 };
const WAY_OUT = 'GBAN';
const MENU = 'HomeView';
/** Who hasn't touched anything for so long has seen what there is in a window. */
const REST = 4000;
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
  /** Its control shows; the guide may still wait for its turn. */
  #isDue = false;
  /** The windows in which the player was when it began. */
  readonly #first: ReadonlySet<unknown> = new Set(UI.in.opened);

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
      if (!this.#isDue) return false;
      this.#isDue = false;
      this.hide();
      return this.onHide();
    }
    this.#isDue = true;
    // What the player has gained comes first, and what he is tapping now.
    const isTime = isSettled() && !engine.stage?.touch.isDown;
    if (!this.#layer && !isTime) return false;
    const layer = screen.parent!;
    const symbol = this.guideSymbol!;
    // It stays where it is: should its control go meanwhile, its step has to hear of it. One that he reads bears a line
    // about what he has won.
    const isRead = !!this.#layer && symbol.visible;
    const isFree = (isRead ? isQuiet(...FLOWING) : isTime) && !isCovered(screen);
    const isUseful = !this.isIdle(control) && GuideManager.isInTime(control, isRead);
    symbol.visible = isFree && isUseful && !isBeside(screen) && !this.#isHasty(screen);
    if (symbol.visible) noteHint(!isRead);
    this.updatePos(control, guideLayer);
    if (layer !== this.#layer) this.show(layer);
    // A window that is opened again comes to the front.
    else if (layer.children.indexOf(symbol) < layer.children.indexOf(screen)) layer.addChild(symbol);
    return false;
  }

  /**
   * Tasks lead to the main pages, and out of the one in which they were met, but not while he is busy there. All other
   * windows he has opened himself, for what is in them.
   */
  #isHasty(screen: Container): boolean {
    if (this.relateUI !== WAY_OUT || !(screen instanceof UIView)) return false;
    const leadsOut = this.#first.has(screen) && UI.isMainPanel(screen.className);
    return !leadsOut || engineTime() - engine.stage!.touch.beganAt < (hasRed(screen) ? 4 * REST : REST);
  }

  protected isIdle(control: DisplayObject): boolean {
    return GuideManager.isIdle(control);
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

/**
 * While he uses a window, nobody calls him away from it to the main interface; nor to its menu while he is in the city,
 * in a dungeon or before a boss.
 */
function isBeside(screen: Container): boolean {
  const name = screen instanceof UIView ? screen.className : '';
  if (name === MENU) return !seesFight() || !isOnRoad();
  return !UI.in.isFree && (!name || UI.in.isExcludeUI(name));
}

/** There is something left for him to do. */
const hasRed = (part: Container): boolean =>
  part.visible && (part instanceof RedMarker || part.children.some(hasRed));

/** Whether a window has been opened over the control, or a question: only a hint in that window helps. */
function isCovered(screen: Container): boolean {
  if (isQuestioned()) return true;
  return COVERING.map(LayerManager.getLayer).some(
    layer => screen.parent !== layer && layer.children.some(view => view instanceof UIView && view.modal),
  );
}

/** What holds the control and lies right in a layer. */
function screenOf(control: Container, anyLayer: Container): Container | undefined {
  for (let at = control; at.parent; at = at.parent) if (at.parent.parent === anyLayer.parent) return at;
  return undefined;
}

classes.register('GuideBase', GuideBase);
