/*
 * Displays how much of three currencies the player owns and connects each amount to a way to get
 * more. `update` fills all three labels, and afterwards a `moneyChanged` event refreshes at most
 * the one label of the currency it names. Both paths end in `#show`, which reads the current
 * amount from the player instead of taking it from the event.
 */
import { BOUND_INGOT, CurrencyConstD, GOLD, INGOT } from '#data/CurrencyConstD';
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import type { TopMenuViewSkin } from './skins';

const LABELS = { [INGOT]: 'ingotNum', [BOUND_INGOT]: 'bindingIngotNum', [GOLD]: 'goldNum' } as const;

export interface TopMenuView extends PartsOf<typeof TopMenuViewSkin> {}

/** Amounts of the player's three main currencies. Each has a button for getting more of this currency. */
export class TopMenuView extends View {
  override commands = [Events.moneyChanged];

  constructor(skinName = 'TopMenuViewSkin') {
    super();
    this.skinName = skinName;
  }

  protected override addUI(): void {
    super.addUI();
    const { goldBtn, bindingIngotBtn, ingotBtn } = this;
    // Stays disabled if `PlatformUtils` isn't available. `canPay` is read once here, so a later
    // change of its result doesn't reach the button.
    ingotBtn.enabled = use('PlatformUtils')?.canPay(false) ?? false;
    this.onTap(goldBtn, () => UI.in.openUI('GoldExchangeView'));
    this.onTap(bindingIngotBtn, () => {
      const item = Item.getItemObject(0, CurrencyConstD.getCurrencyItemId(BOUND_INGOT));
      UI.in.openUI('BuyMaterialWindow', { item });
    });
    this.onTap(ingotBtn, () => use('PlatformUtils')?.openPay());
  }

  override update(): void {
    for (const kind of [INGOT, BOUND_INGOT, GOLD] as const) this.#show(kind);
  }

  override command(...[, { currencyType }]: Heard<this>): void {
    // Currencies without a label must be dropped here, because `#show` would look up an undefined
    // part and throw.
    if (currencyType in LABELS) this.#show(currencyType as keyof typeof LABELS);
  }

  #show(kind: keyof typeof LABELS): void {
    this[LABELS[kind]].text = CurrencyConstD.formatMoney(use('Player')?.ownCurrencyNum(kind) ?? 0);
  }
}

classes.register('TopMenuView', TopMenuView);
