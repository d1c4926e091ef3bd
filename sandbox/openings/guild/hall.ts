/*
 * Opens one window with five records at intervals of 7777, the other with a fixed reward.
 */
import type { Openings } from '..';

export const openings: Openings = {
  GuildRecordListView: () =>
    ['燕长风', '白初雪', '独孤问剑', '江听潮', '谢拂衣'].map((name, index) => ({
      name,
      time: 1_790_000_000 + 7777 * index,
    })),
  GuildSacrificeRewardView: () => ({ data: { value: 115, reward: 7001 }, hasReceive: false, isNext: true }),
};
