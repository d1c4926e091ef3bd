import { ConstD } from '#data/ConstD';
import { BOUND_INGOT, CurrencyConstD, GOLD, INGOT } from '#data/CurrencyConstD';
import { Item } from '#data/items';
import { use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { DisplayObjectUtils } from '#platform/views/DisplayObjectUtils';
import { beginShow, COINS, endShow, FLOWING, inTurn, isAsked, isQuiet, isSeen, NEWS, When } from '#ui/inTurn';
import { UI } from '#ui/UI';
import type { View } from '#ui/View';
import { topOfWindow } from '#ui/widgets/alerts/places';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { moneyParts } from './skins';

const AMOUNTS = { [INGOT]: 'ingotNum', [BOUND_INGOT]: 'bindingIngotNum', [GOLD]: 'goldNum' } as const;

const GOLD_RED_POINT = 110_000;
const FADE_OUT = 1500;
/** The height of the sum that floats. */
const LINE = 30;
/** What comes more often than this, and by itself, keeps nothing else waiting. */
const FLOWS = 2 * FADE_OUT;
/** Between the coin and the plus; a longer amount is written narrower. */
const ROOM = 72;

interface MoneyBarParts extends PartsOf<{ parts: typeof moneyParts }> {}

/** Currencies that a screen shows at its top, with the ways to get more. A gain of gold floats up there. */
export class MoneyBar {
  readonly #gain = new EffectSlot();
  /** Gold that hasn't floated up yet, until when it is news, and when some did. */
  #gained = 0;
  #until = 0;
  #since = Number.NEGATIVE_INFINITY;

  constructor(private readonly view: Pick<View, 'onTap' | 'bindItem'> & MoneyBarParts) {}

  /** Each time the screen comes to the stage. */
  bind(): void {
    const { view } = this;
    for (const [button, onTap] of [
      [view.goldBtn, openExchange],
      [view.bindingIngotBtn, openPurchase],
      [view.ingotBtn, openPayment],
    ] as const) {
      view.onTap(button, onTap);
    }
    view.bindItem(view.goldBtn, GOLD_RED_POINT);
  }

  update(): void {
    for (const type of [GOLD, INGOT, BOUND_INGOT]) this.#show(type);
  }

  /** "c11". */
  onChange({ currencyType, addValue }: { currencyType: number; addValue: number }): void {
    this.#show(currencyType);
    if (currencyType !== GOLD || !(addValue > 0) || !DisplayObjectUtils.isVisible(this.view.effect)) return;
    this.#await(addValue);
  }

  dispose(): void {
    this.#gained = 0;
    this.#end();
  }

  /** Nobody sees it in the dark behind a window: it comes when that has closed. */
  giveWay(): void {
    const { effect, goldContainer, goldTxt } = this.view;
    if (!goldContainer.visible || isSeen(effect)) return;
    if (engineTime() - this.#since < FADE_OUT / 2) this.#await(Number(goldTxt.text));
    this.#end();
    endShow(COINS);
  }

  #await(gain: number): void {
    const now = engineTime();
    this.#gained = gain + (now < this.#until ? this.#gained : 0);
    this.#until = now + NEWS;
    const { effect } = this.view;
    // Lines tell of the rest that he has gained with it.
    if (isSeen(effect) && isQuiet(...FLOWING)) this.#celebrate();
    else inTurn(this.#celebrate, When.SOON, NEWS, effect);
  }

  #end(): void {
    this.#gain.dispose();
    Tween.stop(this.view.goldContainer);
    this.view.goldContainer.visible = false;
  }

  #show(currencyType: number): void {
    const name = AMOUNTS[currencyType as typeof GOLD];
    const amount = use('Player')?.ownCurrencyNum(currencyType) ?? 0;
    if (!name) return;
    const label = this.view[name];
    label.text = CurrencyConstD.formatMoney(amount);
    // Its `width` would have the whole interface laid out for the answer.
    const { width } = label.bounds;
    label.origin.x = width / 2;
    label.scaleX = Math.min(1, ROOM / width);
  }

  readonly #celebrate = () => {
    const { effect, goldContainer, goldTxt } = this.view;
    if (!this.#gained) return;
    this.#gain.show(effect, ConstD.getUIEffect('jingyantiao/'), 'jb', false);
    goldTxt.text = `+${this.#gained}`;
    this.#gained = 0;
    // A window may reach up to its purse: there the amount itself tells.
    const { y = 0 } = goldContainer.stage?.toLocal({ x: 0, y: LINE }, goldContainer) ?? {};
    if (y > topOfWindow()) return;
    floatOff(goldContainer);
    const now = engineTime();
    if (isAsked() || now - this.#since > FLOWS) beginShow(FADE_OUT, COINS);
    this.#since = now;
  };
}

/** Shows something and lets it fade; a new gain takes the place of the last one. */
export function floatOff(container: MoneyBarParts['goldContainer']): void {
  Tween.stop(container);
  container.visible = true;
  container.alpha = 1;
  Tween.on(container).to({ alpha: 0 }, FADE_OUT).set({ visible: false });
}

const openExchange = () => UI.in.openUI('GoldExchangeView');
const openPayment = () => use('PlatformUtils')?.openPay();

function openPurchase(): void {
  const item = Item.getItemObject(0, CurrencyConstD.getCurrencyItemId(BOUND_INGOT));
  UI.in.openUI('BuyMaterialWindow', { item });
}
