import type { ItemData, OpenFunctionData } from '#data/tables';
import type { MarketData, RandomShopData, RandomShopRefreshData } from '#features/shop/market/tables';
import { Link } from '../pages';
import { type TablePart, table } from '../table';
import { soldIn } from './offers';

/** Source "for sale". All items except equipment have it by default. */
const FOR_SALE = 1;
const EQUIPMENT = 3;
/** Lowest ID of the item sources that are game features. Players get the items in the windows of these features. */
const FUNCTIONS = 1000;
/** Shop windows with the IDs of the features that unlock them. The market is the first page of the second window. */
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
 * Adds the places where players can get each item. `FOR_SALE` means the market. For items that the market doesn't sell,
 * it is replaced by the shops that sell them.
 */
export function withSources(parts: readonly TablePart[]): TablePart[] {
  const rowsOf = <Row>(name: string) =>
    parts.flatMap(part => (part.table === name ? (part.rows as Row[]) : []));
  const inMarket = new Set(
    rowsOf<MarketData & { offer: { itemId: number } }>('MarketData').map(({ offer }) => offer.itemId),
  );
  const pages = rowsOf<RandomShopRefreshData>('RandomShopRefreshData').filter(page => page.isShowInShop);
  const shown = new Set(pages.map(({ id }) => id));
  const offers = rowsOf<RandomShopData>('RandomShopData');
  const shopsOf = (itemId: number) => {
    const sources = offers.flatMap(({ item, tag }) => (item === itemId && shown.has(tag) ? soldIn(tag) : []));
    return inMarket.has(itemId) ? [FOR_SALE] : [...new Set(sources)];
  };
  const items = rowsOf<ItemData>('ItemData');
  const placed = (row: ItemData): ItemData => {
    const { id, type, gainSource = type === EQUIPMENT ? [] : [FOR_SALE] } = row;
    if (!gainSource.includes(FOR_SALE)) return row;
    return { ...row, gainSource: gainSource.flatMap(source => (source === FOR_SALE ? shopsOf(id) : source)) };
  };
  const shops = pages.map(({ id, name, uiPosition = 0 }) => {
    const [view, functionId] = WINDOWS[uiPosition - 1];
    const place = pages.filter(page => page.uiPosition === uiPosition).findIndex(page => page.id === id);
    return {
      id: soldIn(id),
      name: `${name}商店`,
      ...(functionId && { functionId }),
      linkType: Link.OPEN_PANEL,
      linkParam: `${view}:${place + Number(uiPosition === MARKET_WINDOW)}`,
    };
  });
  const givers = new Set(items.flatMap(({ gainSource = [] }) => gainSource.filter(id => id >= FUNCTIONS)));
  const functions = rowsOf<OpenFunctionData>('OpenFunctionData').filter(({ id }) => givers.has(id));
  return [
    ...parts.map(part =>
      part.table === 'ItemData' ? { ...part, rows: (part.rows as ItemData[]).map(placed) } : part,
    ),
    table('ResSourceData', [
      ...shops,
      ...functions.map(({ id, name, linkProcess }) => ({
        id,
        name,
        functionId: id,
        linkType: Link.OPEN_PANEL,
        linkParam: String(linkProcess),
      })),
    ]),
  ];
}
