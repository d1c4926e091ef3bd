import type { List } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import type { ResultParams } from './ResultPanel';

/** Maximum number of item icons in a row. */
const COLUMNS = 5;

/** Shows small item icons with amounts. A tap on an icon shows the item's description. */
export function showItems(list: List, items: readonly unknown[] = []): void {
  list.params ??= GoodsItem_Base.LIST_STYLE_3;
  list.layout = new GridLayout({ columns: Math.max(1, Math.min(COLUMNS, items.length)), gap: 16 });
  list.collection = [...items];
}

interface RankParts {
  rankGroup: { visible: boolean; inLayout: boolean };
  bestRank: { text: string };
  currentRank: { text: string };
  deltaRank: { text: string };
  up: { visible: boolean; inLayout: boolean };
  down: { visible: boolean; inLayout: boolean };
}

/** Shows how the player's rank has changed. 1 is the best rank. Hidden if the fight has no ranks. */
export function showRank(parts: RankParts, params: ResultParams): void {
  const { oldrank = 0, rank = 0 } = params;
  parts.rankGroup.visible = parts.rankGroup.inLayout = 'rank' in params;
  parts.bestRank.text = String(oldrank);
  parts.currentRank.text = String(rank);
  parts.deltaRank.text = String(Math.abs(oldrank - rank));
  parts.up.visible = parts.up.inLayout = oldrank > rank;
  parts.down.visible = parts.down.inLayout = rank > oldrank;
}
