import { ConstD } from '#data/ConstD';
import { BOUND_INGOT, CurrencyConstD, GOLD, INGOT } from '#data/CurrencyConstD';
import { Item } from '#data/items';
import { use } from '#platform/core/classes';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import type { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { moneyParts } from './skins';

const AMOUNTS = { [INGOT]: 'ingotNum', [BOUND_INGOT]: 'bindingIngotNum', [GOLD]: 'goldNum' } as const;

const GOLD_RED_POINT = 110_000;
const FADE_OUT = 1500;
/** Width between the coin and the plus sign. Longer amounts are condensed. */
const ROOM = 72;

interface MoneyBarParts extends PartsOf<{ parts: typeof moneyParts }> {}

/** Currencies at the top of a screen, with buttons to get more. Gained gold floats up from there. */
export class MoneyBar {
  readonly #gain = new EffectSlot();

  constructor(private readonly view: Pick<View, 'onTap' | 'bindItem'> & MoneyBarParts) {}

  /** Called each time the screen is added to the stage. */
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

  /** Called when a currency has changed. */
  onChange({ currencyType, addValue }: { currencyType: number; addValue: number }): void {
    this.#show(currencyType);
    if (currencyType === GOLD && addValue > 0) this.#celebrate(addValue);
  }

  dispose(): void {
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
    // `bounds` avoids a layout of the whole interface, which `width` would cause.
    const { width } = label.bounds;
    label.origin.x = width / 2;
    label.scaleX = Math.min(1, ROOM / width);
  }

  #celebrate(gain: number): void {
    const { effect, goldContainer, goldTxt } = this.view;
    this.#gain.show(effect, ConstD.getUIEffect('jingyantiao/'), 'jb', false);
    goldTxt.text = `+${gain}`;
    floatOff(goldContainer);
  }
}

/** Shows a container and fades it out. Restarts if it is still fading. */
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
