/*
 * Lets players fight each special boss once a day, or sweep it for its rewards without a fight
 * once they have defeated it. `isFree` guards the challenges and sweeps, `roundOf` picks the
 * difficulty, and `beat` counts the success and returns the drops. The counters are kept per
 * player and boss. A new day or a paid reset sets only `today` back to 0, which frees the boss
 * again.
 */
import { levelOfRound, specialBosses, sweep } from '../../content/bosses/special';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { type Goods, merged } from '../bag';
import { eachDay } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { codeOf, rowOf, rowsOf } from '../tables';
import { pay, reward } from '../wallet';

type Player = Entity<'Player'>;

const FUNCTION = 62_030;
const SECONDS = 120;

interface State {
  /**
   * Difficulty of the latest victory in a fight, or 0 before the first one. Sweeps require it but
   * don't change it.
   */
  passed: number;
  times: number;
  today: number;
}
const states = keep('specialBosses', (): Record<number, State> => ({}));
/**
 * Creates the record on first access and returns the stored object itself, so callers change the
 * kept state directly. Check that the boss exists before passing an ID from a client, or a record
 * for an unknown boss would be stored.
 */
const stateOf = (player: Player, id: number): State =>
  (states(player)[id] ??= { passed: 0, times: 0, today: 0 });

function send(player: Player): void {
  const list = rowsOf('TrialBossData').map(({ id }) => {
    const { passed, times, today } = stateOf(player, id);
    return { bossId: id, passId: passed, totalTimes: times, dayTimes: today };
  });
  player.client.onTrialBoss(list);
}
whenJoined(send);
eachDay(player => {
  for (const state of Object.values(states(player))) state.today = 0;
  send(player);
});

/** Returns whether the player has unlocked the boss, and hasn't defeated or swept it today. */
function isFree(player: Player, id: number): boolean {
  const row = rowOf('TrialBossData', id);
  if (!row || !isOpenFor(player, FUNCTION)) return false;
  const { level, planId, maxTowerId, vipLevel, cutSoulLv, monthCard_m } = player.props;
  // `soulLvLimit` is the ID of a row, not a level. Without such a row, the required level is 0.
  const soulLv = rowOf('CutSoulLvData', row.soulLvLimit)?.level ?? 0;
  const isMet = [
    level >= (row.levelLimit ?? 1),
    planId >= (row.planLvLimit ?? 0),
    maxTowerId >= (row.towerNum ?? 0),
    vipLevel >= (row.svipLimit ?? 0),
    cutSoulLv >= soulLv,
    !row.monthCard || monthCard_m > 0,
  ];
  return isMet.every(Boolean) && !stateOf(player, id).today;
}

/** Returns the difficulty, which depends on the player's highest power so far. 1 is the easiest. */
function roundOf(player: Player, id: number): number {
  const { datas } = rowOf('TrialBossData', id)!;
  // Finds the first limit above the player's power, so the limits must ascend. With limits 0, 1000
  // and 5000, a power of 3000 gives index 2, which is also the number of limits reached, so the
  // difficulty is 2. A power of 5000 finds none and gives 3.
  const beyond = datas.findIndex(({ PowerLimit = 0 }) => PowerLimit > player.props.maxAbility);
  return Math.max(1, beyond < 0 ? datas.length : beyond);
}

/** Counts a victory or a sweep, and returns its rewards. */
function beat(player: Player, id: number, round: number): Goods[] {
  // Doesn't check whether the boss is free, so callers must do that first.
  const state = stateOf(player, id);
  state.times++;
  state.today++;
  did(player, 'specialBoss');
  return dropsOf(rowOf('TrialBossData', id)!.datas[round - 1].dropId);
}

answer('Player', {
  reqChallengeTrialBoss(player, bossId) {
    const { client } = player;
    // `isFree` comes first because it rejects unknown bosses before `stateOf` could store a record
    // for them. A sweep needs no room, so it also works while the player is away.
    const isSweep = isFree(player, bossId) && stateOf(player, bossId).passed > 0;
    if (isSweep) {
      const items = reward(player, beat(player, bossId, roundOf(player, bossId)));
      return client.onSweepTrialBoss(0, bossId, items);
    }
    const ret = away(player) || (isFree(player, bossId) ? 0 : codeOf('special_boss_lock'));
    client.onChallengeTrialBoss(ret, bossId);
    if (ret) return;
    const { name, heroId, map } = specialBosses[bossId - 1];
    // Fixed before the fight, so that the rewards match the difficulty fought even if the player's
    // power grows meanwhile.
    const round = roundOf(player, bossId);
    enterMode(player, 'TrialBossRoom', {
      props: { bossId, roundId: round },
      name,
      map: mapOf(map),
      level: levelOfRound(round),
      waves: [],
      boss: heroId,
      might: 1.5,
      seconds: SECONDS,
      won({ client: room }) {
        const state = stateOf(player, bossId);
        // Must be read before `passed` is set below, or the first victory would never give its
        // extra drops.
        const isFirst = !state.passed;
        const items = spoils(player, beat(player, bossId, round));
        state.passed = round;
        const { firstDropId } = rowOf('TrialBossData', bossId)!.datas[round - 1];
        room.onPass(items, isFirst ? spoils(player, dropsOf(firstDropId)) : []);
      },
    });
  },
  reqSweepTrialBossAll(player, type) {
    const bosses = player.props.vipLevel >= sweep.vip ? rowsOf('TrialBossData') : [];
    const ids = bosses
      .filter(row => row.type === type && stateOf(player, row.id).passed && isFree(player, row.id))
      .map(({ id }) => id);
    if (!ids.length) return player.client.onSweepTrialBossAll(codeOf('special_boss_can_not_sweep'), [], []);
    // `beat` uses up each boss's daily try. Merging the drops afterwards yields a single reward
    // for the whole sweep.
    const goods = ids.flatMap(id => beat(player, id, roundOf(player, id)));
    player.client.onSweepTrialBossAll(0, ids, reward(player, merged(goods)));
  },
  reqReflashTrialBossTimes(player, bossId) {
    const row = rowOf('TrialBossData', bossId);
    // Only a boss already beaten today can be reset, so nobody pays for a reset without effect.
    const isSpent = !!row && stateOf(player, bossId).today > 0;
    const ret = isSpent
      ? pay(player, [{ id: row.resetItem!, num: row.itemNum! }])
      : codeOf('special_boss_lock');
    if (!ret) stateOf(player, bossId).today = 0;
    player.client.onReflashTrialBossTimes(ret, bossId);
  },
});
