/*
 * Handles boss challenges whose rounds must be won in order, and ranks the players by the time of
 * their victory. A request is checked and answered, and if it is accepted, the player enters a
 * battle whose victory stores the current time. That stored time then unlocks the next round,
 * blocks a repetition, and supplies both the list sent on joining and the ranking. Simulated
 * players have no stored times, so theirs are calculated on demand.
 */
import { leaderOf } from '../../content/combat';
import { ladders } from '../../content/dungeons/limitedChallenge';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { openTime, seconds, windowOf } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { everybody, type Person } from '../people';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { codeOf, rowOf, rowsOf } from '../tables';

type Player = Entity<'Player'>;

const MOST = 50;

/** Server time in seconds of each victory, by challenge ID and round ID. */
const passed = keep('limitedChallenges', (): Record<number, Record<number, number>> => ({}));

const send = (player: Player) => {
  for (const { id, data } of rowsOf('TimeChallengeData')) {
    const done = passed(player)[id] ?? {};
    player.client.onSysLimitedTimeBoss(
      id,
      data.map(round => ({ bossId: round.id, isPass: !!done[round.id] })),
    );
  }
};
whenJoined(send);

/**
 * Round IDs start at 1, so the first round has the base level. With a base of 40 and a rise of 5,
 * round 3 has level 50.
 */
const levelOf = (groupId: number, bossId: number): number =>
  ladders[groupId].level + ladders[groupId].rise * (bossId - 1);

/** Returns the server time in seconds at which a player won the round; 0 if the player hasn't won it yet. */
function passTime(person: Person, groupId: number, bossId: number): number {
  if (!person.isMadeUp) return passed(person)[groupId]?.[bossId] ?? 0;
  const isAble = person.props.level > levelOf(groupId, bossId) + 5;
  // Depends only on fixed values, so each query gives the same time. For `rid` 205 and round 2, it
  // is 300 + 7200 = 7500 seconds after the opening. A time in the future counts as not won yet.
  const time = Math.floor(openTime(person) / 1000) + 60 * (person.rid % 100) + 3600 * bossId;
  return isAble && time <= seconds(person) ? time : 0;
}

answer('Player', {
  reqChallengeLimitedTimeBoss(player, groupId, bossId) {
    const challenge = rowOf('TimeChallengeData', groupId);
    const round = challenge?.data.find(({ id }) => id === bossId);
    const done = passed(player)[groupId] ?? {};
    const isOpen =
      challenge &&
      (!challenge.funcId || isOpenFor(player, challenge.funcId)) &&
      windowOf(player, challenge.cycleId);
    // The order decides which message the player gets. An unknown round is refused like one whose
    // predecessor hasn't been won.
    const refusal = !isOpen
      ? 'activity_not_open'
      : !round || (bossId > 1 && !done[bossId - 1])
        ? 'common_pass_pre_round_first'
        : done[bossId] && 'common_have_pass';
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    player.client.onChallengeLimitedTimeBoss(ret, groupId, bossId);
    if (ret || !round) return;
    const { map, kinds } = ladders[groupId];
    // Cycles through the kinds. With three kinds, round 1 has the first as boss and the third in
    // the wave. With only two kinds, both are the same.
    const [guard, other] = [kinds[(bossId - 1) % kinds.length], kinds[(bossId + 1) % kinds.length]];
    enterMode(player, 'LimitedTimeBossRoom', {
      props: { groupId, bossId },
      name: round.name,
      map: mapOf(map),
      level: levelOf(groupId, bossId),
      waves: [[other, other]],
      boss: leaderOf(guard),
      might: 1.2,
      seconds: round.time || 90,
      won(room) {
        // Reads the record again instead of using `done`. Spreading a missing record adds nothing,
        // so the first victory needs no special case.
        passed(player)[groupId] = { ...passed(player)[groupId], [bossId]: seconds(player) };
        did(player, 'limitedChallenge');
        room.client.onPass(spoils(player, dropsOf(round.dropId)));
      },
      lost: room => room.client.onFail([]),
    });
  },
  reqLimitedTimeBossRank(player, groupId, bossId) {
    const round = rowOf('TimeChallengeData', groupId)?.data.find(({ id }) => id === bossId);
    // Rounds without `idRank` get an empty list. Zero means no victory and must be dropped before
    // sorting, or it would rank first.
    const list = (round?.idRank ? everybody(player) : [])
      .map(person => ({ person, time: passTime(person, groupId, bossId) }))
      .filter(({ time }) => time > 0)
      .sort((a, b) => a.time - b.time)
      .slice(0, MOST);
    player.client.onLimitedTimeBossRank(
      groupId,
      bossId,
      list.map(({ person: { rid, name, props }, time }, index) => ({
        ...{ rank: index + 1, rid, name, ability: props.ability },
        passTime: time,
      })),
    );
  },
});
