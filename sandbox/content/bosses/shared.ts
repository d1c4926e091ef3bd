import { gold, item, jade } from '../drops';
import { levels } from '../levels';
import { messages } from '../table';

/** Returns the health of a player of this level without equipment. */
export const lifeAt = (level: number): number => {
  const row = (levels.rows as { prop: { property: string; num: number }[] }[])[level - 1];
  return row.prop.find(({ property }) => property === 'baseHp')?.num ?? 0;
};

/** Ranges of ranks. All ranks in a range get the same reward. */
const RANGES = [
  [1, 1],
  [2, 2],
  [3, 3],
  [4, 10],
  [11, 999],
] as const;

/**
 * Returns a row of `RankAwardData` and its drop groups, whose IDs start with `first`. `worth` is a factor for the
 * number of items.
 */
export function prizes(
  id: number,
  first: number,
  worth: number,
  ranges: readonly (readonly [number, number])[] = RANGES,
) {
  const shares = [1, 0.7, 0.5, 0.3, 0.15];
  const num = (base: number, share: number) => Math.max(1, Math.round(base * share));
  return {
    row: {
      id,
      datas: ranges.map(([minNum, maxNum], index) => ({ minNum, maxNum, award: first + index })),
    },
    groups: shares.map((share, index) => ({
      id: first + index,
      data: [
        ...(index < 3 ? [item(103, num(worth / 4, share))] : []),
        item(102, num(2 * worth, share)),
        item(101, num(4 * worth, share)),
        gold(Math.round(20_000 * worth * share)),
        jade(num(12 * worth, share)),
      ],
    })),
  };
}

export const texts = messages('首领', {
  common_no_data: '虚位以待',
  common_rank_hurt_text: '伤害 {$0}',
  common_rank_join_text: '参与奖励',
  hunt_won: '此战得胜，排名奖励随信奉上',
  hunt_over: '时辰已到，首领离去，排名奖励随信奉上',
  world_boss_award_got: '奖励已领取，或尚不可领取',
  world_boss_gone: '首领不在此处',
});
