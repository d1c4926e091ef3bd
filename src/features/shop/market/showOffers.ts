import { use } from '#platform/core/classes';
import type { Label } from '#platform/kit/Label';
import type { List } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { CostView } from '#ui/widgets/CostView';
import { show } from '#ui/widgets/show';
import type { MarketItemInfo } from './MarketItemInfo';
import type { ShopItemInfo } from './ShopItemInfo';

export type Offer = ShopItemInfo | MarketItemInfo;

/** Offers stand two to a line. */
const COLUMNS = 2;
const LINE = 150;
const GAP = 9;
const VIEWPORT = 796;

const shop = () => use('Player')?.shop;

export function layOutOffers(list: List): void {
  list.layout = new GridLayout({ columns: COLUMNS, gap: 8, rowGap: GAP });
}

/** What an offer is looked for by: the item that it sells. Links write it as a text. */
export type Located = number | string | undefined;

/** Fills the list, and goes to the offer that is looked for. */
export function showOffers(list: List, emptyTxt: Label, offers: readonly Offer[], locate: Located): void {
  const index = locate ? offers.findIndex(({ itemId }) => itemId === Number(locate)) : -1;
  const owner = shop();
  if (index >= 0 && owner) owner.shopLocateItem = Number(locate);
  list.collection = [...offers];
  show(emptyTxt, !offers.length);
  if (index < 0) return;
  // A last line with one offer counts as well: it may be the one.
  const end = LINE * Math.ceil(offers.length / COLUMNS) - GAP - VIEWPORT;
  list.scrollV = Math.max(0, Math.min(LINE * Math.floor(index / COLUMNS), end));
}

/** After a purchase, or when he may buy more: none slips under his finger. */
export function renewOffers(list: List, emptyTxt: Label, offers: readonly Offer[]): void {
  list.collection?.renew(offers);
  show(emptyTxt, !offers.length);
}

/** The page is left: the mark goes. */
export function forgetLocated(): void {
  const owner = shop();
  if (owner) owner.shopLocateItem = -1;
}

interface Balance {
  readonly balanceGrp: Parameters<typeof show>[0];
  readonly balanceView: CostView;
  readonly progressTxt: Label;
}

/** What the player has of a shop's money, or of what it takes instead, and how far he is with its deed. */
export function showPurse({ balanceGrp, balanceView, progressTxt }: Balance, tag: number | undefined): void {
  const page = tag ? shop()?.getPageInfo(tag) : undefined;
  const { currencyType = 0, itemType = 0 } = page && !page.isMarket ? page : {};
  balanceView.costForm_1 = '{$0}';
  if (currencyType) balanceView.currencyId_1 = currencyType;
  else if (itemType) balanceView.itemId_1 = itemType;
  show(balanceGrp, !!(currencyType || itemType));
  const text = (tag && shop()?.pageShowText(tag)) || '';
  progressTxt.text = text;
  show(progressTxt, !!text);
}
