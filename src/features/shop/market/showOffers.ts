import type { Label } from '#platform/kit/Label';
import type { List } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { Player } from '#player/Player';
import type { CostView } from '#ui/widgets/CostView';
import { show } from '#ui/widgets/show';
import type { MarketItemInfo } from './MarketItemInfo';
import type { ShopItemInfo } from './ShopItemInfo';

export type Offer = ShopItemInfo | MarketItemInfo;

const COLUMNS = 2;
// Heights in pixels: a row with the gap below it, this gap, and the visible part of the list.
const LINE = 150;
const GAP = 9;
const VIEWPORT = 796;

const shop = () => Player.in?.shop;

export function layOutOffers(list: List): void {
  list.layout = new GridLayout({ columns: COLUMNS, gap: 8, rowGap: GAP });
}

/** ID of the item whose offer is highlighted. It can be a string, because links pass it as text. */
export type Located = number | string | undefined;

/** Shows the offers in the list. Highlights the offer of the item `locate` and scrolls to it. */
export function showOffers(list: List, offers: readonly Offer[], locate: Located): void {
  const index = locate ? offers.findIndex(({ itemId }) => itemId === Number(locate)) : -1;
  const owner = shop();
  if (index >= 0 && owner) owner.shopLocateItem = Number(locate);
  list.collection = [...offers];
  if (index < 0) return;
  // Highest possible scroll position. An incomplete last row counts as a whole one.
  const end = LINE * Math.ceil(offers.length / COLUMNS) - GAP - VIEWPORT;
  list.scrollV = Math.max(0, Math.min(LINE * Math.floor(index / COLUMNS), end));
}

/** Forgets which offer is highlighted. */
export function forgetLocated(): void {
  const owner = shop();
  if (owner) owner.shopLocateItem = -1;
}

interface Balance {
  readonly balanceGrp: Parameters<typeof show>[0];
  readonly balanceView: CostView;
  readonly progressTxt: Label;
}

/**
 * Shows how much the player has of the money or the item that the shop takes. Also shows the progress towards locked
 * offers.
 */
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
