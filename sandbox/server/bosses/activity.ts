/*
 * Runs a boss that all players of a world fight during an activity window. Opening the window
 * makes the prey appear and tells everybody; its death is announced at once, and closing removes
 * it. `Prey` holds the health and the ranking, on which the answers to requests are based. The
 * kill reward is paid once per boss, on request or by mail at closing, and the window's start time
 * tells one boss from the next.
 */
import { Feature } from '#data/features';
import { activityBoss } from '../../content/bosses/activity';
import { mapOf } from '../../content/stages';
import { type Here, onWindow, seconds, windowOf } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { spoils } from '../rooms/Battle';
import { away } from '../rooms/modes';
import { codeOf, paramOf, rowOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { reward } from '../wallet';
import { Prey } from './prey';

const activity = rowOf('ActivityMgrData', paramOf('BOSS_BEFAIL_ACT_ID'))!;
const [CYCLE] = activity.cycleList!;
const KILL_AWARD = paramOf('BOSS_BEFAIL_KILL_AWARD')!;

const tellAll = (world: World, isLive: boolean) => {
  for (const { client } of world.players) client.onUpdateBossBefailState(isLive);
};

const prey = new Prey({
  key: 'activityBoss',
  cycleId: CYCLE,
  room: 'BossBefailRoom',
  ...activityBoss,
  map: mapOf(activityBoss.map),
  fallen: 'lose',
  award: activity.rankReward!,
  felled: world => tellAll(world, false),
  won: (player, { client }) => client.onPass(spoils(player, dropsOf(activityBoss.joined))),
  lost: (_, { client }) => client.onFail(),
});

/** `arrival`: spawn time of the last boss whose kill reward the player has claimed, in milliseconds. */
const claimed = keep('activityBoss', () => ({ arrival: 0 }));
/**
 * 0 stands for "no window", which `sendInfo` and the reward request treat as "no boss".
 */
const arrival = (here: Here) => windowOf(here, CYCLE)?.start ?? 0;
function sendInfo(player: Entity<'Player'>): void {
  const ranked = arrival(player) ? prey.ranking.list(player) : [];
  const place = ranked.find(({ person }) => person.character === player.character);
  const { rid, name } = player.props;
  player.client.onBossBefailInfo(
    { hp: prey.healthIn(player.world), maxHp: prey.fullHealth },
    { rid: place ? rid : 0, name, hurt: place?.value ?? 0, allRank: place?.rank ?? 0 },
  );
}
whenJoined(player => {
  sendInfo(player);
  // Restores the flag after a new login by comparing start times, so a claim made for an earlier
  // boss doesn't count for this one.
  player.props.bossBefailAwardGet = claimed(player).arrival === arrival(player);
});

/** Mails the kill reward to players who have damaged the boss, but haven't claimed the reward. */
function sendAwards(world: World): void {
  for (const { person } of prey.ranking.list({ world }, Number.POSITIVE_INFINITY)) {
    // The claim is kept in milliseconds but compared in whole seconds: 5,400 becomes 5 and matches
    // a boss that appeared at 5.
    if (person.isMadeUp || Math.floor(claimed(person).arrival / 1000) === prey.sinceIn(world)) continue;
    const text = `${activityBoss.name}已伏诛，少侠尚未领取的奖励随信奉上。`;
    sendUnclaimed(person, `${activityBoss.name}讨伐奖励`, dropsOf(KILL_AWARD), text);
  }
}

onWindow(CYCLE, {
  open(world) {
    prey.appear(world);
    for (const { props } of world.players) props.bossBefailAwardGet = false;
    tellAll(world, true);
  },
  close(world) {
    // Runs before `prey.leave`, while health and ranking can still be read. A boss that survived
    // brings no mails.
    if (prey.healthIn(world) <= 0) sendAwards(world);
    prey.leave(world);
  },
});

answer('Player', {
  reqBossBefailInfo: sendInfo,
  reqChallenegBossBefail(player) {
    // Without a window the end is 0, so the comparison below fails and the request is refused.
    const end = (windowOf(player, CYCLE)?.end ?? 0) / 1000;
    const isHere =
      isOpenFor(player, Feature.BEFAIL_BOSSES) && prey.healthIn(player.world) > 0 && end > seconds(player);
    const ret = away(player) || (isHere ? 0 : codeOf('world_boss_gone'));
    player.client.onChallenegBossBefail(ret);
    if (!ret) prey.fight(player);
  },
  reqGetBossBefailAward(player) {
    const { props, client, world } = player;
    const isFelled = arrival(player) > 0 && prey.healthIn(world) <= 0;
    const isDue = !props.bossBefailAwardGet && isFelled && prey.ranking.placeOf(player) > 0;
    if (!isDue) return client.onGetBossBefailAward(codeOf('world_boss_award_got'));
    // Flag and start time are set before paying, so a repeated request is refused, even after a
    // new login.
    props.bossBefailAwardGet = true;
    claimed(player).arrival = arrival(player);
    reward(player, KILL_AWARD);
    client.onGetBossBefailAward(0);
  },
});
