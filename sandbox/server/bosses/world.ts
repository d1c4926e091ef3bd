/*
 * Connects the world bosses to the activity calendar, the daily reset and the players' requests.
 * When the window opens, each boss appears and the clients are told. A challenge passes several
 * checks, costs one attempt and hands the player to the boss's `Prey`, whose callbacks add points
 * for damage and report the result. At the change of day, today's points become yesterday's, which
 * the player can claim until the following change. Progress is kept in the player's `props`, the
 * arrival time in `arrivals`, and the number of paid revivals in `returns`.
 */
import { Feature } from '#data/features';
import { worldBosses } from '../../content/bosses/world';
import { effects } from '../../content/goods';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { eachDay, onWindow, seconds, windowOf } from '../clock';
import { answer, follow, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { dropsOf, whenUsed } from '../items';
import { spoils } from '../rooms/Battle';
import { away } from '../rooms/modes';
import { type SharedBattle, sharedBattleOf } from '../rooms/SharedBattle';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { GOLD, money, pay, reward } from '../wallet';
import { Prey } from './prey';

type Player = Entity<'Player'>;

const [CYCLE] = paramOf('WORLD_BOSS_REFLASH_CYCLE_LIST')!;
const SHOWN_RANKS = 20;
/** Gold for a lost fight, for each level of the boss. */
const CONSOLATION = 200;
/** Points for damage of 1% of the boss's full health. */
const POINTS = 20;

/** `since`: time in seconds at which the world bosses last appeared. */
const arrivals = keepForAll('worldBosses', () => ({ since: 0 }));

/**
 * Sends the stored arrival time along with the state, so `since` has to be up to date before this
 * is called for a new window.
 */
const tellAll = (world: World, bossId: number, isLive: boolean) => {
  for (const { client } of world.players) {
    client.onUpdateBossState(bossId, isLive, arrivals({ world }).since);
  }
};

/**
 * Each `Prey` is created once and serves every world, which is why its methods take the world as
 * an argument. The ids must exist in `WildBossData`.
 */
const bosses = new Map(
  worldBosses.map(({ id, heroId, level, health, map }) => {
    const row = rowOf('WildBossData', id)!;
    const prey = new Prey({
      key: `worldBoss${id}`,
      cycleId: CYCLE,
      room: 'WorldRoom',
      props: { bossId: id },
      name: row.bossName!,
      map: mapOf(map),
      heroId,
      level,
      health,
      bossBuffs: [row.clearBossBuff!],
      fallen: { backAfter: row.reliveCountDown! },
      award: row.award!,
      killerAward: row.killerAward!,
      hurt(by, amount) {
        if (by.isMadeUp) return;
        // The ranking already includes this hit, so subtracting the amount gives the player's
        // earlier total.
        const before = prey.ranking.valueOf(by) - amount;
        // Rounds the running total instead of each hit, so that small hits add up. With a full
        // health of 100,000, two hits of 30 damage are worth 0.6 points each: the first gives 0,
        // and the second gives 1, because the total of 1.2 is rounded down.
        const pointsFor = (hurt: number) => Math.floor((hurt / health) * 100 * POINTS);
        by.props.worldBossPoint += pointsFor(before + amount) - pointsFor(before);
      },
      felled: world => tellAll(world, id, false),
      won: (_, { client }) => client.onPass([]),
      // A boss of level 50 gives 50 × 200 = 10,000 gold to a player who loses.
      lost: (player, { client }) => client.onFail(spoils(player, [money(GOLD, CONSOLATION * level)])),
    });
    return [id, prey] as const;
  }),
);

onWindow(CYCLE, {
  open(world) {
    // Uses the start of the activity instead of the current time, because the first player may log in much later.
    arrivals({ world }).since = Math.floor((windowOf({ world }, CYCLE)?.start ?? 0) / 1000);
    for (const [id, prey] of bosses) {
      // The boss must appear before the clients hear that it is live.
      prey.appear(world);
      tellAll(world, id, true);
    }
  },
  close(world) {
    for (const prey of bosses.values()) prey.leave(world);
  },
});

eachDay(player => {
  const { props } = player;
  // Must be read before the lines below overwrite yesterday's values. Points earned on Monday can
  // be claimed on Tuesday, and are mailed here at the start of Wednesday if the player hasn't done
  // so.
  const unclaimed = props.worldBossAwardIsGot ? undefined : lastTier(player);
  const text = '少侠此前的讨伐积分奖励尚未领取，特此送上。';
  sendUnclaimed(player, '世界首领积分奖励', dropsOf(unclaimed?.normAward), text);
  // Refills the daily challenges. If a player has more challenges left, because of used items, their number doesn't
  // change.
  props.worldBossCount = Math.max(props.worldBossCount, paramOf('OUTSIDE_BOSS_USER_CHALLEGE_NUM')!);
  // Players can claim a reward for yesterday's points today.
  props.worldBossLastPoint = props.worldBossPoint;
  // Stores the stage at the change of day, so that progress made afterwards doesn't change the
  // reward.
  props.worldBossLastPlanId = props.planId;
  // Here, `true` means that there is nothing to claim, which also applies to a player with too few
  // points for a reward. This has to run before the points are cleared.
  props.worldBossAwardIsGot = !tierOf(props.worldBossPoint);
  props.worldBossPoint = 0;
});

/** Returns the highest reward for which the player has enough points. Players at a higher plan stage get better rewards. */
function tierOf(points: number, planId = 0) {
  // Both searches take the last match, so the table must list stages and points in ascending
  // order. With rewards at 100, 200 and 300 points, 250 points give the second one, and 50 points
  // give `undefined`.
  const plan = rowsOf('WildBossRewardData').findLast(({ planLvLimit = 0 }) => planLvLimit <= planId);
  return plan?.datas.findLast(({ awardNum }) => awardNum <= points);
}

/** Returns the reward for yesterday's points. */
const lastTier = (player: Player) =>
  tierOf(
    player.props.worldBossLastPoint,
    isOpenFor(player, Feature.PLANS) ? player.props.worldBossLastPlanId : 0,
  );

/**
 * Describes every boss, with its health in the player's world. `since` and the time limit are both
 * in seconds, and the client adds them to get the end of the fight. Damage is rounded for display
 * here, while the ranking keeps its exact values.
 */
function send(player: Player): void {
  const { world } = player;
  const { since } = arrivals(player);
  const list = Array.from(bosses, ([id, prey]) => ({
    id,
    hp: prey.healthIn(world),
    maxHp: prey.fullHealth,
    bossRefreshTime: since,
    timeOut: rowOf('WildBossData', id)!.timeLimit!,
    rankList: JSON.stringify(
      prey.ranking.list(player, SHOWN_RANKS).map(({ rank, person, value }) => ({
        rid: person.rid,
        name: person.name,
        hurt: Math.round(value),
        allRank: rank,
      })),
    ),
  }));
  player.client.onGetWorldBossInfo(0, list);
}
whenJoined(send);
follow('planId', ({ props }) => {
  props.worldBossPlanId = props.planId;
});

/** Number of paid revivals in each player's current fight. */
const returns = new WeakMap<Player, { battle: SharedBattle; count: number }>();

// One item adds to two counters. The daily refill keeps any surplus of world boss challenges,
// because it takes the larger number.
whenUsed(effects.bossTimes, (_, num, __, { props }) => {
  props.worldBossCount += num;
  props.SBossTowerCount += num;
  return [];
});

answer('Player', {
  getWorldBossInfo: player => send(player),
  challengeWorldBoss(player, bossId) {
    const { client, props, world } = player;
    const prey = bosses.get(bossId);
    // Converted from milliseconds to match `seconds`. Outside a window it becomes 0, so the check
    // below treats the boss as gone.
    const end = (windowOf(player, CYCLE)?.end ?? 0) / 1000;
    const isHere = prey && prey.healthIn(world) > 0 && end > seconds(player);
    const isFree = (rowOf('WildBossData', bossId)?.planLvLimit ?? 0) <= props.planId;
    // The reasons have an order: a player without challenges who asks for an absent boss is told
    // that the boss is gone.
    const refusal =
      !isHere || !isFree || !isOpenFor(player, Feature.WORLD_BOSSES)
        ? 'world_boss_gone'
        : props.worldBossCount > 0
          ? ''
          : 'world_boss_no_times';
    // The code from `away` takes precedence over the refusal, and 0 means that the challenge is
    // accepted.
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    client.onChallengeWorldBoss(ret, bossId);
    if (ret || !prey) return;
    props.worldBossCount--;
    props.worldBossTotal++;
    did(player, 'worldBoss');
    // The player may rejoin the same battle, where comparing battles would find the old count.
    // Deleting it makes the prices start from the first one again.
    returns.delete(player);
    // The callback gives the challenge back if the fight ends while the room still loads.
    prey.fight(player, () => void props.worldBossCount++);
  },
  reqWorldBossRelive(player) {
    const battle = sharedBattleOf(player);
    const row = rowOf('WildBossData', battle?.roomProps.bossId);
    if (!battle?.isDown(player) || !row) {
      // Without a battle or a remaining foe, the boss is gone. Otherwise, the player is refused
      // for still standing.
      const isGone = !battle?.foes.size;
      return player.client.onWorldBossRelive(codeOf(isGone ? 'world_boss_gone' : 'world_boss_standing'));
    }
    const former = returns.get(player);
    // A count from another battle is ignored, so each battle starts at the first price.
    const count = former?.battle === battle ? former.count : 0;
    const prices = row.reliveMoneyNum ?? [0];
    // After the end of the price list, the last price repeats: with prices of 10, 20 and 50, the
    // fourth revival costs 50 again. Without a list, the price is 0.
    const ret = pay(player, [money(row.reliveMoney!, prices[count] ?? prices.at(-1)!)]);
    player.client.onWorldBossRelive(ret);
    // A failed payment neither revives the team nor raises the next price.
    if (ret) return;
    returns.set(player, { battle, count: count + 1 });
    battle.revive(player);
  },
  getWorldBossAward(player) {
    const { props, client } = player;
    const tier = lastTier(player);
    // Too few points and a repeated claim get the same answer.
    if (props.worldBossAwardIsGot || !tier) {
      return client.onGetWorldBossAward(codeOf('world_boss_award_got'), 0);
    }
    // Marks the reward as claimed before giving it, so a second request is refused above.
    props.worldBossAwardIsGot = true;
    reward(player, tier.normAward);
    client.onGetWorldBossAward(0, props.worldBossLastPoint);
  },
});
