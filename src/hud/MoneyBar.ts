import { ConstD } from '#data/ConstD';
import { BOUND_INGOT, CurrencyConstD, GOLD, INGOT } from '#data/CurrencyConstD';
import { Item } from '#data/items';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { RED_EXCHANGE } from '#player/purchases/GoldExchangeView';
import { UI } from '#ui/UI';
import type { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { moneyParts } from './skins';

/** Names of the labels that show the currencies. */
const LABELS: Readonly<Record<number, 'ingotNum' | 'bindingIngotNum' | 'goldNum' | undefined>> = {
  [INGOT]: 'ingotNum',
  [BOUND_INGOT]: 'bindingIngotNum',
  [GOLD]: 'goldNum',
};

const FADE_TIME = 1500;
/** Maximum width of a currency amount in pixels. Wider texts are scaled down horizontally. */
const MAX_WIDTH = 72;

interface MoneyBarParts extends PartsOf<{ parts: typeof moneyParts }> {}

/**
 * Shows the player's gold and ingots, with a button for each currency. When the player gains gold, the gain
 * is shown for a moment.
 */
export class MoneyBar {
  readonly #gain = new EffectSlot();

  constructor(private readonly view: Pick<View, 'onTap' | 'bindItem'> & MoneyBarParts) {}

  /** Adds the listeners and the red point of the buttons. Called each time the view is added to the stage. */
  bind(): void {
    const { view } = this;
    view.onTap(view.goldBtn, openExchange);
    view.onTap(view.bindingIngotBtn, openPurchase);
    view.onTap(view.ingotBtn, openPayment);
    view.bindItem(view.goldBtn, RED_EXCHANGE);
  }

  update(): void {
    for (const type of [GOLD, INGOT, BOUND_INGOT]) this.#show(type);
  }

  /** Called when the amount of a currency has changed. */
  onChange({ currencyType, addValue }: { currencyType: number; addValue: number }): void {
    this.#show(currencyType);
    if (currencyType === GOLD && addValue > 0) this.#showGain(addValue);
  }

  dispose(): void {
    this.#gain.dispose();
    Tween.stop(this.view.goldContainer);
    this.view.goldContainer.visible = false;
  }

  #show(currencyType: number): void {
    const name = LABELS[currencyType];
    if (!name) return;
    const label = this.view[name];
    label.text = CurrencyConstD.formatMoney(Player.in?.ownCurrencyNum(currencyType) ?? 0);
    // Reading `width` would start a layout of the whole interface. `bounds` doesn't.
    const { width } = label.bounds;
    label.origin.x = width / 2;
    label.scaleX = Math.min(1, MAX_WIDTH / width);
  }

  #showGain(gain: number): void {
    const { effect, goldContainer, goldTxt } = this.view;
    this.#gain.playOnce(effect, ConstD.getUIEffect('jingyantiao/'), 'jb');
    goldTxt.text = `+${gain}`;
    fadeOut(goldContainer);
  }
}

/** Shows the container and fades it out. If the container is already fading, the animation restarts. */
export function fadeOut(container: MoneyBarParts['goldContainer']): void {
  Tween.stop(container);
  container.visible = true;
  container.alpha = 1;
  Tween.on(container).to({ alpha: 0 }, FADE_TIME).set({ visible: false });
}

const openExchange = () => UI.in.openUI('GoldExchangeView');
const openPayment = () => PlatformUtils.openPay();

function openPurchase(): void {
  const item = Item.getItemObject(0, CurrencyConstD.getCurrencyItemId(BOUND_INGOT));
  UI.in.openUI('BuyMaterialWindow', { item });
}
