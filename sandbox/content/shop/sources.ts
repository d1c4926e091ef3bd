import type { ItemData } from '#data/tables';
import type { MarketData, RandomShopData, RandomShopRefreshData } from '#features/shop/market/tables';
import { Link } from '../pages';
import { type TablePart, table } from '../table';

/** The source that an item names when it can be bought. */
const FOR_SALE = 1;
const FIRST = 30;
/** In the order of their numbers; the market is the first page of the second. */
const WINDOWS = [
  ['ShopEquipmentView', 100_020],
  ['ShopIngotsView', 100_010],
  ['ShopSocialView', 100_030],
  ['ShopTournamentView', 100_040],
  ['ShopDuelKingView', 0],
  ['ShopFetterView', 0],
] as const;
const MARKET_WINDOW = 2;

/**
 * Who looks for an item that can be bought is led to the shop that sells it: the market, or else the others. One that
 * no shop sells loses this source.
 */
export function withShops(parts: readonly TablePart[]): TablePart[] {
  const rowsOf = <Row>(name: string) =>
    parts.flatMap(part => (part.table === name ? (part.rows as Row[]) : []));
  const inMarket = new Set(
    rowsOf<MarketData & { offer: { itemId: number } }>('MarketData').map(({ offer }) => offer.itemId),
  );
  const pages = rowsOf<RandomShopRefreshData>('RandomShopRefreshData').filter(page => page.isShowInShop);
  const sourceOf = new Map(pages.map(({ id }, index) => [id, FIRST + index]));
  const offers = rowsOf<RandomShopData>('RandomShopData');
  const shopsOf = (itemId: number) => {
    const sources = offers.flatMap(({ item, tag }) => (item === itemId ? (sourceOf.get(tag) ?? []) : []));
    return inMarket.has(itemId) ? [FOR_SALE] : [...new Set(sources)];
  };
  const placed = (row: ItemData): ItemData => {
    const { id, gainSource } = row;
    if (!gainSource?.includes(FOR_SALE)) return row;
    return { ...row, gainSource: gainSource.flatMap(source => (source === FOR_SALE ? shopsOf(id) : source)) };
  };
  const sources = pages.map(({ id, name, uiPosition = 0 }) => {
    const [view, functionId] = WINDOWS[uiPosition - 1];
    const place = pages.filter(page => page.uiPosition === uiPosition).findIndex(page => page.id === id);
    return {
      id: sourceOf.get(id)!,
      name: `${name}商店`,
      ...(functionId && { functionId }),
      linkType: Link.OPEN_PANEL,
      linkParam: `${view}:${place + Number(uiPosition === MARKET_WINDOW)}`,
    };
  });
  return [
    ...parts.map(part =>
      part.table === 'ItemData' ? { ...part, rows: (part.rows as ItemData[]).map(placed) } : part,
    ),
    table('ResSourceData', sources),
  ];
}
