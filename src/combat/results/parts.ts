import type { List } from '../../platform/kit/List';
import type { ResultParams } from './ResultPanel';

/** What several results show alike. */

/** Small, with the amount, and a tip behind each. */
const LIST_STYLE_3 = 'LIST_STYLE_3';

export function showItems(list: List, items: readonly unknown[] | undefined): void {
  list.params ??= LIST_STYLE_3;
  list.collection = [...(items ?? [])];
}

interface RankParts {
  bestRank: { text: string };
  currentRank: { text: string };
  deltaRank: { text: string };
  up: { visible: boolean; inLayout: boolean };
  down: { visible: boolean; inLayout: boolean };
}

/** The lower the number, the better the place. */
export function showRank(parts: RankParts, { oldrank = 0, rank = 0 }: ResultParams): void {
  parts.bestRank.text = String(oldrank);
  parts.currentRank.text = String(rank);
  parts.deltaRank.text = String(Math.abs(oldrank - rank));
  parts.up.visible = parts.up.inLayout = oldrank > rank;
  parts.down.visible = parts.down.inLayout = rank > oldrank;
}
