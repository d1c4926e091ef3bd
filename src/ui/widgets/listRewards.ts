import type { List } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { GoodsItem_Base } from './icons/GoodsItem_Base';

/** Sets up a list for rewards: small icons with amounts, `columns` in a row. */
export function listRewards(list: List, columns: number): void {
  list.itemRenderer = 'SingleItemView';
  list.itemRendererSkinName = 'RewardCellSkin';
  list.params = GoodsItem_Base.LIST_STYLE_3;
  list.layout = new GridLayout({ columns, gap: 8, hugs: true });
  list.virtual = false;
}

/** Sets up a list for rewards with larger icons and names. */
export function listNamedRewards(list: List, columns: number): void {
  list.params = GoodsItem_Base.LIST_STYLE_1;
  list.layout = new GridLayout({ columns, gap: 30, rowGap: 44, pad: [6, 10, 40, 10], hugs: true });
}
