/*
 * Gives boss 1 a made-up ranking and opens the window with the boss's id.
 */
import { use } from '#platform/core/classes';
import { Player } from '#player/Player';
import type { Openings } from '..';

export const openings: Openings = {
  GuildBeastResultView() {
    const boss = use('PartyBossManager')!.getBossInfoById(1)!;
    // The offsets are 2, 0 and 1, so the player takes second place.
    const ranks = [420_000, 260_000, 90_000].map((hurt, index) => ({
      rid: Player.in!.rid + ((index + 2) % 3),
      name: ['燕长风', '白初雪', '谢拂衣'][index],
      hurt,
      allRank: index + 1,
    }));
    boss.updateRankList(JSON.stringify(ranks));
    return boss.id;
  },
};
