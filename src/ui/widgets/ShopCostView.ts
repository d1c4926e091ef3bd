/*
 * Shows the price of an offer as a grid of pictures with amounts. A new offer resets the count to
 * 1 and, once the view is ready, is converted into entries with the price of a single purchase.
 * The grid's collection is built from these entries multiplied by the count, so a change of the
 * count alone doesn't read the offer again. Set the offer before the count, because assigning
 * `shopItem` discards the previous count.
 */
import { ConstD } from '#data/ConstD';
import { BOUND_INGOT, CurrencyConstD, INGOT } from '#data/CurrencyConstD';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { getCostItem } from '../common/costs';
import { ItemView } from '../ItemView';
import { GridOfItems } from './GridOfItems';
import type { ShopCostViewSkin, SmallItemViewSkin } from './skins';

/** Amount of an item or currency. */
interface CostEntry {
  readonly itemId?: number;
  readonly currencyType?: number;
  readonly showNum: number;
}

/** Offer of the market. Its price is in a single currency. */
interface MarketOffer {
  readonly moneyType: number;
  readonly totalPrice: number;
}

/** Offer of a shop whose offers change regularly. Its price can contain several items and currencies. */
interface ShopOffer {
  readonly allCost?: {
    readonly item?: readonly { readonly id: number; readonly num?: number }[];
    readonly money?: readonly { readonly moneyType: number; readonly num: number }[];
  };
  readonly rebate: number;
}

export interface SmallItemView extends PartsOf<typeof SmallItemViewSkin> {}

/** Picture of an item or a currency, with an amount. */
export class SmallItemView extends ItemView<CostEntry> {
  static override skin = 'SmallItemViewSkin';

  override update(): void {
    if (!this.data) return;
    const { itemId, currencyType, showNum } = this.data;
    const item = itemId ? getCostItem(itemId) : undefined;
    // The item takes precedence, and the currency is used only if no item was found. If neither is
    // given, the picture stays as it is and only the amount changes.
    if (item) this.updateImage(this.image, ConstD.getItemIcon(item.icon));
    else if (currencyType) this.updateImage(this.image, ConstD.getCurrencyIconByType(currencyType));
    this.showNum.text = CurrencyConstD.formatMoney(showNum);
  }
}

export interface ShopCostView extends PartsOf<typeof ShopCostViewSkin> {}

/** Total price for `num` purchases of the same offer. */
export class ShopCostView extends GridOfItems {
  static override skin = 'ShopCostViewSkin';
  #offer: MarketOffer | ShopOffer | undefined;
  #count = 1;
  #entries: readonly CostEntry[] = [];

  get shopItem(): MarketOffer | ShopOffer | undefined {
    return this.#offer;
  }
  set shopItem(value: MarketOffer | ShopOffer | undefined) {
    this.#offer = value;
    this.#count = 1;
    this.updateIfReady();
  }

  get num(): number {
    return this.#count;
  }
  set num(value: number) {
    this.#count = value;
    this.#showList();
  }

  override update(): void {
    if (!this.#offer) return;
    // An offer without `allCost` gives undefined, and the previous entries stay. An empty
    // `allCost` gives an empty list, which clears the grid.
    this.#entries = entriesOf(this.#offer) ?? this.#entries;
    this.#showList();
  }

  protected override removeUI(): void {
    this.#offer = undefined;
    this.#entries = [];
    this.#count = 1;
  }

  #showList(): void {
    if (!this.isReady) return;
    // Multiplies copies, so that `#entries` keeps the price of one purchase. Otherwise a count of
    // 2 followed by 3 would show six times the price.
    this.itemList.collection = this.#entries.map(entry => ({
      ...entry,
      showNum: entry.showNum * this.#count,
    }));
  }
}

function entriesOf(offer: MarketOffer | ShopOffer): CostEntry[] | undefined {
  if ('totalPrice' in offer) {
    // Any positive balance of the bound currency is enough, even if it is lower than the price.
    // Without a player, the balance counts as 0.
    const isBound = offer.moneyType === BOUND_INGOT && (use('Player')?.ownCurrencyNum(BOUND_INGOT) ?? 0) > 0;
    return [{ currencyType: isBound ? BOUND_INGOT : INGOT, showNum: offer.totalPrice }];
  }
  const { allCost, rebate } = offer;
  if (!allCost) return undefined;
  const { item = [], money = [] } = allCost;
  // An entry without a currency ends the list.
  const end = money.findIndex(({ moneyType }) => !moneyType);
  // Items come before currencies, and items with id 0 are skipped. Each amount is rounded up for a
  // single purchase, before the count is applied: 5 at a rebate of 0.5 becomes 3, so three
  // purchases show 9, not 8.
  return [
    ...item
      .filter(({ id }) => id)
      .map(({ id, num = 1 }) => ({ itemId: id, showNum: Math.ceil(num * rebate) })),
    ...money
      .slice(0, end < 0 ? undefined : end)
      .map(({ moneyType, num }) => ({ currencyType: moneyType, showNum: Math.ceil(num * rebate) })),
  ];
}

classes.register('SmallItemView', SmallItemView);
classes.register('ShopCostView', ShopCostView);
