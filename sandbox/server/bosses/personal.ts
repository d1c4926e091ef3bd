/*
 * Lets players fight personal bosses, and sweep those they have already beaten for rewards without
 * a fight. Single challenges and bulk sweeps both check `refusal` first and record each success
 * through `beat`, which uses up one of the day's attempts. The saved daily counts limit both ways,
 * while the lasting list of beaten bosses decides whether a challenge is a fight or a sweep.
 */
import { Feature } from '#data/features';
import { personalBosses } from '../../content/bosses/personal';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { type Goods, merged } from '../bag';
import { eachDay } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { spoils } from '../rooms/Battle';
import { away, awayFor, enterMode } from '../rooms/modes';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { reward } from '../wallet';

type Player = Entity<'Player'>;

const CARD = 2;
const MOST = paramOf('BOSS_PERSONAL_CHALLEGE_MAX_NUM')!;
/** Percentage of the full money reward that the player gets for a victory. */
const FULL_RATE = 100;

const kept = keep('personalBosses', () => ({
  /** Number of today's victories, by boss ID. */
  times: {} as Record<number, number>,
  /** IDs of all bosses that the player has ever defeated. */
  beaten: [] as number[],
}));

function send(player: Player): void {
  const { times, beaten } = kept(player);
  const list = rowsOf('PersonalBossData').map(({ id }) => ({
    id,
    times: times[id] ?? 0,
    canMopping: beaten.includes(id),
  }));
  player.client.onPersonalBossInfo(list);
}
whenJoined(send);
eachDay(player => {
  // Only the daily counts are reset. `beaten` stays, so a boss once defeated can be swept on later
  // days too.
  kept(player).times = {};
  send(player);
});

/** Returns 0 if the player can challenge the boss, or an error code. */
function refusal(player: Player, id: number): number {
  const row = rowOf('PersonalBossData', id);
  const { level, grade, vipLevel, monthCard_m } = player.props;
  const isMet =
    row &&
    isOpenFor(player, Feature.PERSONAL_BOSSES) &&
    level >= (row.minLevelLimit ?? 0) &&
    grade >= (row.minGradeLimit ?? 0) &&
    vipLevel >= (row.vipLimit ?? 0) &&
    (row.type !== CARD || monthCard_m > 0);
  // An unknown boss ID also ends here, because `isMet` is then undefined. Later code relies on
  // this when it reads the row with `!`.
  if (!isMet) return codeOf('boss_personal_locked');
  return (kept(player).times[id] ?? 0) < MOST ? 0 : codeOf('boss_personal_no_times');
}

/** Counts a victory or a sweep, and returns its rewards. */
function beat(player: Player, id: number): Goods[] {
  const { times, beaten } = kept(player);
  times[id] = (times[id] ?? 0) + 1;
  if (!beaten.includes(id)) beaten.push(id);
  player.props.personalBossTimes++;
  did(player, 'personalBoss');
  return dropsOf(rowOf('PersonalBossData', id)!.dropId);
}

answer('Player', {
  challengePersonalBoss(player, bossId) {
    const { client } = player;
    const isSweep = kept(player).beaten.includes(bossId);
    // Only a real fight needs the player to be free, because a sweep opens no room.
    const ret = refusal(player, bossId) || (isSweep ? 0 : away(player));
    client.onPersonalBossChallengeBegin(ret, bossId, isSweep);
    if (ret) return;
    if (isSweep) {
      client.onPersonalBossChallengeEnd(0, bossId, true, 0, FULL_RATE, reward(player, beat(player, bossId)));
      return;
    }
    const { name, heroId, level, map } = personalBosses[bossId - 1];
    enterMode(player, 'PersonalBossRoom', {
      props: { personalId: bossId },
      name,
      map: mapOf(map),
      level,
      waves: [],
      boss: heroId,
      might: 1.6,
      seconds: rowOf('PersonalBossData', bossId)!.time!,
      // The attempt is counted here and not at the start, so a fight that isn't won costs none.
      won: ({ client: room, props }) =>
        room.onPass(props.startSeconds, FULL_RATE, spoils(player, beat(player, bossId))),
    });
  },
  autoMopPersonalBoss(player) {
    const busy = awayFor(player, 'PersonalBossRoom');
    if (busy) return player.client.onCommonRet(busy);
    const mayMop = rowsOf('VipData').find(({ lv }) => lv === player.props.vipLevel)?.personalBossMop;
    // Bosses without attempts left are filtered out, so each remaining one is swept at least once.
    const swept = mayMop ? kept(player).beaten.filter(id => !refusal(player, id)) : [];
    const all = swept.flatMap(id => {
      // Read once before the sweeps, because `beat` raises the count. With a limit of 3 and one
      // victory today, this gives 2 sweeps.
      const times = MOST - (kept(player).times[id] ?? 0);
      return Array.from({ length: times }, () => ({ id, goods: beat(player, id) }));
    });
    const items = reward(player, merged(all.flatMap(({ goods }) => goods)));
    const list = swept.map(id => ({ id, times: all.filter(each => each.id === id).length }));
    player.client.onAutoMopPersonalBoss(list, items, 0);
  },
});
