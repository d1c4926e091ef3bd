import type { List } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { GoodsItem_Base } from './icons/GoodsItem_Base';

/** Readies a list for the rewards of a row: small icons with their amounts, so many beside one another. */
export function listRewards(list: List, columns: number): void {
  list.itemRenderer = 'SingleItemView';
  list.itemRendererSkinName = 'RewardCellSkin';
  list.params = GoodsItem_Base.LIST_STYLE_3;
  list.layout = new GridLayout({ columns, gap: 8 });
  list.virtual = false;
}
