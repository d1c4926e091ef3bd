import { hunt, ids, nians } from '../../content/activities/monsterNian';
import { mapOf } from '../../content/stages';
import { Prey } from '../bosses/prey';
import { onWindow, seconds, windowOf } from '../clock';
import { answer, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { dropsOf } from '../items';
import { awardFor, type Ranking, ranking } from '../rankings';
import { away } from '../rooms/modes';
import { type SharedBattle, sharedBattleOf } from '../rooms/SharedBattle';
import { sendMail } from '../social/mail';
import { codeOf } from '../tables';
import { money, pay, reward } from '../wallet';
import { onEnd, operationOf, ownIn, runningOf } from './running';

// Activity in which bosses appear at fixed times

type Player = Entity<'Player'>;

const NIAN = 19;
const SHOWN_RANKS = 20;
const [NONE, SUBSCRIBED, REWARDED] = [0, 1, 2];

const visits = keepForAll('nian', () => ({
  /** ID of the last boss that has appeared. */
  bossId: 0,
  /** Start of the last fight in milliseconds. */
  since: 0,
  /** Start of the last fight for which players got points, in milliseconds. */
  scoredSince: 0,
  /** Number of fights that have ended. */
  gone: 0,
}));
const scores = ranking('nianScore');

const bosses = new Map(
  nians.map(({ id, name, heroId, level, health, map, refreshCycleId, time }) => {
    const row = hunt.datas.find(each => each.id === id)!;
    const prey = new Prey({
      key: `nian${id}`,
      cycleId: refreshCycleId,
      room: 'LinkBossRoom',
      // `timeout` is a duration. The client adds it to the start of the fight.
      props: { actId: ids.operation, linkId: id, bossId: id, timeout: time },
      name,
      map: mapOf(map),
      heroId,
      level,
      health,
      bossBuffs: [ids.might],
      fallen: 'lose',
      award: row.rankingRewardId,
      killerAward: row.killRewardId,
      felled: world => score(world),
      won: (_, { client }) => client.onPass(),
      lost: (_, { client }) => client.onFail([]),
    });
    return [id, { prey, refreshCycleId }] as const;
  }),
);

const lastOf = (world: World) => bosses.get(visits({ world }).bossId);

/**
 * Gives players points for their ranks in the damage ranking of the last fight. Further calls for the same fight have
 * no effect.
 */
function score(world: World): void {
  const visit = visits({ world });
  if (visit.scoredSince === visit.since) return;
  visit.scoredSince = visit.since;
  const { rankingRewardId } = hunt.datas.find(({ id }) => id === visit.bossId)!;
  for (const { rank, person } of lastOf(world)!.prey.ranking.list({ world })) {
    scores.add(person, awardFor(rankingRewardId, rank)?.integralReward ?? 0);
  }
}

const tellAll = (world: World, isThere: boolean) => {
  for (const { client } of world.players) client.onUpdateLinkBossState(ids.operation, isThere);
};

/** Ends the current fight, and mails the rewards for the points of all fights. */
onEnd(NIAN, world => {
  if (endOf(world)) {
    lastOf(world)!.prey.leave(world);
    score(world);
  }
  for (const { rank, person } of scores.list({ world })) {
    const award = awardFor(hunt.integralRewardId, rank)?.award;
    if (!award) continue;
    const text = `少侠驱逐年兽有功，积分排名第${rank}，奖励随信奉上，请及时领取。`;
    sendMail(person, { title: '驱年积分奖励', text, goods: dropsOf(award) });
  }
  scores.clear({ world });
});

/** Lets a boss appear if its scheduled time has started, even if the activity started later. */
function look(world: World): void {
  if (!runningOf({ world }, NIAN).length) return;
  const visit = visits({ world });
  for (const [id, { prey, refreshCycleId }] of bosses) {
    const since = windowOf({ world }, refreshCycleId)?.start ?? 0;
    if (!since || since === visit.since) continue;
    Object.assign(visit, { bossId: id, since });
    prey.appear(world);
    tellAll(world, true);
  }
}

for (const { prey, refreshCycleId } of bosses.values()) {
  onWindow(refreshCycleId, {
    open: look,
    close(world) {
      if (lastOf(world)?.prey !== prey) return;
      prey.leave(world);
      score(world);
      visits({ world }).gone++;
    },
  });
}

whenJoined(player => {
  look(player.world);
  player.addLoopTimer(1, () => look(player.world));
}, 2);

/** Returns the time in seconds at which the current fight ends; 0 if there is none. */
function endOf(world: World): number {
  look(world);
  const boss = lastOf(world);
  const hours = boss && windowOf({ world }, boss.refreshCycleId);
  return hours && hours.start === visits({ world }).since ? hours.end / 1000 : 0;
}

function send(player: Player, id: number): void {
  const { world } = player;
  const end = endOf(world);
  const prey = lastOf(world)?.prey;
  const { ranks, own } = placesFor(player, prey?.ranking, value => ({ hurt: Math.round(value) }));
  const { bossId } = visits({ world });
  const [left, full] = prey ? [prey.healthIn(world), prey.fullHealth] : [0, 0];
  player.client.onLinkBossInfo(id, bossId, left, full, ranks, own, end > 0);
}

/** Returns the first 20 ranks of a ranking, and the player's own rank. */
function placesFor<V>(player: Player, ranking: Ranking | undefined, write: (value: number) => V) {
  const all = (ranking?.list(player) ?? []).map(({ rank, person: { rid, name, props }, value }) => ({
    ...{ allRank: rank, rid, name, icon: props.icon },
    ...write(value),
  }));
  const own = all.find(({ rid }) => rid === player.character.rid);
  return { ranks: all.slice(0, SHOWN_RANKS), own: own ?? { ...NOBODY, ...write(0) } };
}
const NOBODY = { allRank: 0, rid: 0, name: '', icon: 0 };

/**
 * Returns the player's subscription to a boss. `state` is 0 for none, 1 if the player has subscribed, and 2 if the
 * player has also claimed the reward. The subscription ends with the boss's fight.
 */
function subscriptionOf(player: Player, activity: Parameters<typeof ownIn>[1]) {
  const own = ownIn(player, activity, () => ({ state: NONE, visit: 0 }));
  const { gone } = visits(player);
  if (own.visit !== gone) Object.assign(own, { state: NONE, visit: gone });
  return own;
}

/** Number of damage buffs that each player has bought in the current fight. */
const inspired = new WeakMap<Player, { battle: SharedBattle; count: number }>();

function battleOf(player: Player): SharedBattle<'LinkBossRoom'> | undefined {
  const battle = sharedBattleOf(player);
  return battle?.roomProps.actId === ids.operation && battle.isFighting(player) ? battle : undefined;
}

answer('Player', {
  reqLinkBossInfo(player, id) {
    if (operationOf(player, NIAN, id)) send(player, id);
  },
  reqLinkBossScoreRank(player, id) {
    if (!operationOf(player, NIAN, id)) return;
    const { ranks, own } = placesFor(player, scores, score => ({ score }));
    player.client.onLinkBossScoreRank(id, ranks, own);
  },
  getSubscribeLinkBossState(player, id) {
    const activity = operationOf(player, NIAN, id);
    if (activity) player.client.onSubscribeLinkBossState(id, subscriptionOf(player, activity).state);
  },
  reqSubscribeLinkBoss(player, id) {
    const activity = operationOf(player, NIAN, id);
    if (!activity) return;
    const own = subscriptionOf(player, activity);
    if (own.state !== NONE || endOf(player.world)) {
      return player.client.onSubscribeLinkBoss(id, codeOf('link_boss_has_subscribed'), []);
    }
    own.state = SUBSCRIBED;
    player.client.onSubscribeLinkBoss(id, 0, reward(player, hunt.subscribeReward));
  },
  reqSubscribeLinkBossAward(player, id) {
    const activity = operationOf(player, NIAN, id);
    if (!activity) return;
    const own = subscriptionOf(player, activity);
    if (own.state !== SUBSCRIBED || !endOf(player.world)) {
      return player.client.onSubscribeLinkBossAward(id, codeOf('common_no_get'), []);
    }
    own.state = REWARDED;
    player.client.onSubscribeLinkBossAward(id, 0, reward(player, hunt.subscribeReward));
  },
  reqChallengeLinkBoss(player, id) {
    const { world, client } = player;
    // Sends an answer in all cases, because the client waits for it before the next request.
    const end = id === ids.operation && runningOf(player, NIAN).length ? endOf(world) : 0;
    const prey = lastOf(world)?.prey;
    const isThere = !!prey && end > seconds(player) && prey.healthIn(world) > 0;
    const ret = away(player) || (isThere ? 0 : codeOf('link_boss_gone'));
    client.onChallengeLinkBoss(id, ret);
    if (ret || !prey) return;
    inspired.delete(player);
    prey.fight(player);
  },
  reqLinkBossBullet(player, id) {
    const battle = battleOf(player);
    const ret = battle
      ? pay(player, [{ id: hunt.itemId, num: hunt.itemNum }])
      : codeOf('link_boss_has_not_reflash');
    player.client.onLinkBossBullet(id, ret);
    if (!ret) battle?.roomOf(player)?.client.onLinkBossBullet();
  },
  reqLinkBossBuff(player, id) {
    const battle = battleOf(player);
    const former = inspired.get(player);
    const count = former && former.battle === battle ? former.count : 0;
    const price = hunt.moneyNum[count];
    const ret = battle
      ? price
        ? pay(player, [money(hunt.moneyType, price)])
        : codeOf('time_limit_monster_buff_max')
      : codeOf('link_boss_has_not_reflash');
    player.client.onLinkBossBuff(id, ret);
    if (ret || !battle) return;
    inspired.set(player, { battle, count: count + 1 });
    battle.roomOf(player)?.client.onLinkBossBuff();
  },
});
