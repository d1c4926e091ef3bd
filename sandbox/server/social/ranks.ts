/*
 * Registers three rankings and serves the client's requests to list one and to worship in it. Each
 * player has one kept record of worship counts, which a worship raises and the daily job empties.
 * The client gets the whole record on joining and after that reset, while a single worship is
 * answered with just a code and the ranking's name.
 */
import { EXPERIENCE } from '../bag';
import { eachDay } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { ranking, rankings } from '../rankings';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { GOLD, money, reward } from '../wallet';

type Player = Entity<'Player'>;

ranking('ability', ({ props }) => props.ability);
ranking('level', ({ props }) => props.level);
ranking(
  'mainRound',
  ({ props }) => rowOf('CopyData', props.maxRoundId)?.serialNumber ?? 0,
  ({ props }) => ({ maxRoundId: props.maxRoundId }),
);

/** Number of times that the player has worshipped the best player of a ranking today, by ranking name. */
const worships = keep('worships', (): Record<string, number> => ({}));

const send = (player: Player) =>
  player.client.onLoadRankSystem(
    Object.entries(worships(player)).map(([rankName, worshipNum]) => ({ rankName, worshipNum })),
  );

eachDay(player => {
  const today = worships(player);
  // Clears the kept object itself, since assigning a new one to `today` would leave the stored
  // counts as they were.
  for (const name of Object.keys(today)) delete today[name];
  send(player);
});
whenJoined(send);

answer('Player', {
  getRankList(player, name, union) {
    const entries = (rankings.get(name)?.listAt(player) ?? []).map(({ rank, person, value, more }) => {
      const { rid, props } = person;
      const { vipLevel, icon, level, ability, upAvatarId, battleweaponId, battlefashionId } = props;
      const look = { icon, upAvatarId, battleweaponId, battlefashionId };
      // The computed key comes last, so in the `level` ranking the ranked value replaces the
      // player's level in the entry.
      return { rank, rid, name: props.name, vipLevel, level, ability, ...look, ...more, [name]: value };
    });
    player.client.onGetRankList(name, union, JSON.stringify(entries));
  },
  worshipRank(player, name) {
    const { client } = player;
    const today = worships(player);
    const isShown = rowsOf('RankData').some(row => row.name === name && row.showInUI);
    if (!isShown || !rankings.get(name)?.listAt(player, 1).length)
      return client.onWorshipRank(codeOf('worship_no_object'), name);
    // With a limit of 3, counts 0 to 2 pass and the fourth request of the day is refused.
    if ((today[name] ?? 0) >= paramOf('RANK_WORSHIP_NUM_MAX')!)
      return client.onWorshipRank(codeOf('worship_limit'), name);
    today[name] = (today[name] ?? 0) + 1;
    const exp = { id: EXPERIENCE, num: Number(paramOf('RANK_WORSHIP_EXP')) };
    reward(player, [money(GOLD, Number(paramOf('RANK_WORSHIP_GOLD'))), exp]);
    client.onWorshipRank(0, name);
  },
});
