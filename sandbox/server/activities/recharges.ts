/*
 * Rewards recharges in three ways: by the amount paid in repeating cycles, by the largest single
 * payment, and by a ranking of all servers. The first two keep their state per player and activity
 * through `ownIn`, while the ranking keeps one board per run that all players share. Payments
 * arrive through two hooks, one for the largest payment and one for the board; the cycles need
 * none, because they compare the player's recharge total with an earlier one. Unclaimed rewards of
 * the first two are collected by the `onRest` handlers, and the ranking's prizes are mailed when
 * it ends.
 */
import type { Goods } from '../bag';
import { seconds } from '../clock';
import { answer, keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { type Listed, listed } from '../items';
import { everybody, personById } from '../people';
import { afterPayment, onReceipt } from '../shop/payment';
import { sendMail } from '../social/mail';
import { codeOf } from '../tables';
import { reward } from '../wallet';
import {
  type Activity,
  onArrival,
  onEnd,
  onRest,
  operationOf,
  ownIn,
  progressOf,
  runningOf,
} from './running';

type Player = Entity<'Player'>;

const [FEEDBACK, CYCLES, SINGLE] = [15, 16, 21];

/**
 * Returns the amount that the player has recharged since first taking part in the activity, in tenths of the currency's
 * unit.
 */
export function paidIn(player: Player, activity: Activity): number {
  // The first call fixes the starting total and returns 0, so it has to happen before the payments
  // that should count. The `onArrival` handler below takes care of that. If the total is 500 at
  // first and 800 later, the result is 300, which is 30 units.
  const { rechargeIngotTotal } = player.props;
  const own = ownIn(player, activity, (): { paidBefore?: number } => ({}));
  own.paidBefore ??= rechargeIngotTotal;
  return rechargeIngotTotal - own.paidBefore;
}

// Recharges in cycles. When all rewards of a cycle are claimed, the next cycle starts.

onArrival(CYCLES, paidIn);

/**
 * The fields are optional because `paidIn` stores its own field in the same object and may be the
 * one that creates it. `cyclesOf` fills in what is missing.
 */
interface Cycles {
  cycle?: number;
  claimed?: number[];
}

function cyclesOf(player: Player, activity: Activity): Required<Cycles> {
  const own = ownIn(player, activity, (): Cycles => ({}));
  own.cycle ??= 1;
  own.claimed ??= [];
  return own as Required<Cycles>;
}

interface Tier extends Listed {
  readonly id: number;
  readonly value: number;
  readonly endCycle: number;
}

/**
 * Cycles after the last configured one repeat its rewards. If the highest `endCycle` is 3, cycle 5
 * uses the rows of cycle 3.
 */
function tiersIn({ config }: Activity, cycle: number): Tier[] {
  const last = Math.max(...config.items.map(({ endCycle }: Tier) => endCycle));
  return config.items.filter(({ endCycle }: Tier) => endCycle === Math.min(cycle, last));
}

/**
 * Marks a reward of the current cycle as claimed, and returns it. After the last reward, starts the next cycle. Returns
 * undefined if the player can't claim the reward.
 */
function takeCycle(player: Player, activity: Activity, id: number): Tier | undefined {
  const own = cyclesOf(player, activity);
  const { cycleNum, limit } = activity.config;
  const tiers = tiersIn(activity, own.cycle);
  const tier = tiers.find(each => each.id === id);
  // Converts tenths to whole units and takes off the cycles already completed, so a surplus
  // carries over. With 1250 tenths paid and a `cycleNum` of 100, the progress in cycle 2 is 125 -
  // 100 = 25.
  const progress = Math.floor(paidIn(player, activity) / 10) - (own.cycle - 1) * cycleNum;
  // A `limit` of 0 means that the cycles never run out.
  const isOver = limit > 0 && own.cycle > limit;
  if (!tier || isOver || own.claimed.includes(id) || progress < tier.value) return undefined;
  own.claimed.push(id);
  if (tiers.every(each => own.claimed.includes(each.id))) {
    own.cycle++;
    // After the last permitted cycle the claimed list stays full, so the client still sees those
    // rewards as taken. With a limit of 3, `cycle` becomes 4 and `isOver` refuses further claims.
    if (own.cycle <= limit || !limit) own.claimed = [];
  }
  return tier;
}

onRest(CYCLES, (player, activity) => {
  const rest: Goods[] = [];
  // One pass takes what is due in the current cycle. Completing a cycle opens the next, whose
  // rewards may be due as well, so the passes go on until one takes nothing.
  for (;;) {
    const tiers = tiersIn(activity, cyclesOf(player, activity).cycle);
    const taken = tiers.flatMap(({ id }) => takeCycle(player, activity, id) ?? []);
    if (!taken.length) return rest;
    rest.push(...taken.flatMap(listed));
  }
});

answer('Player', {
  getCycleRecharge(player, id) {
    const activity = operationOf(player, CYCLES, id);
    if (!activity) return;
    const { cycle, claimed } = cyclesOf(player, activity);
    player.client.onCycleRecharge(id, cycle, paidIn(player, activity), claimed);
  },
  reqCycleRechargeAward(player, id, award) {
    const activity = operationOf(player, CYCLES, id);
    if (!activity) return;
    // The reward is marked as claimed before it is handed over, so a repeated request is refused.
    const tier = takeCycle(player, activity, award);
    const ret = tier ? 0 : codeOf('common_no_get');
    player.client.onCycleRechargeAward(id, award, ret, tier ? reward(player, listed(tier)) : []);
  },
});

// Single recharges

const singleOf = (player: Player, activity: Activity) =>
  ownIn(player, activity, () => ({ best: 0, claimed: [] as number[] }));

interface Single extends Listed {
  readonly index: number;
  readonly value: number;
}
/**
 * A single payment can satisfy several rows. A best payment of 300 makes the rows with values 60
 * and 300 due, but not one with 680.
 */
const singlesDue = (player: Player, activity: Activity): Single[] => {
  const { best, claimed } = singleOf(player, activity);
  return activity.config.items.filter(
    ({ index, value }: Single) => best >= value && !claimed.includes(index),
  );
};
onRest(SINGLE, (player, activity) => singlesDue(player, activity).flatMap(listed));

answer('Player', {
  getSingleRechargeOperInfo(player, id) {
    const activity = operationOf(player, SINGLE, id);
    if (!activity) return;
    const { best, claimed } = singleOf(player, activity);
    player.client.onGetSingleRechargeOperInfo(id, best, claimed);
  },
  claimSingleRechargeOperReward(player, id, index) {
    const activity = operationOf(player, SINGLE, id);
    if (!activity) return;
    // Searching only the rewards that are due covers an unknown index, a payment that is too small
    // and a repeated claim in one step.
    const row = singlesDue(player, activity).find(each => each.index === index);
    if (row) {
      singleOf(player, activity).claimed.push(index);
      reward(player, listed(row));
    }
    player.client.onClaimSingleRechargeOperReward(row ? 0 : codeOf('common_no_get'), id, index);
  },
});

// Recharge ranking of all servers. Its rewards are sent by mail.

interface Board {
  /** Recharged amount in the currency's unit, by player ID. */
  readonly totals: Record<number, number>;
}
const boards = keepForAll('feedback', (): Record<string, Board> => ({}));

/** Returns the recharged amounts. For simulated players, these are the amounts at the end of the ranking. */
function boardOf(here: { world: World }, activity: Activity): Board {
  // The first reader or payer of a run creates its board. The eight simulated rivals get fixed
  // amounts: 6 + 7 * 64 = 454 for the first, down to 6 + 7 * 1 = 13 for the last.
  const all = boards(here);
  if (!all[activity.run]) {
    const rivals = everybody({ world: here.world }).filter(({ isMadeUp }) => isMadeUp);
    const totals = rivals.slice(0, 8).map(({ rid }, place) => [rid, 6 + 7 * (8 - place) ** 2]);
    all[activity.run] = { totals: Object.fromEntries(totals) };
  }
  return all[activity.run];
}

/**
 * Scales simulated players alone: 454 at a progress of 0.5 shows as 227. Those whose scaled amount
 * is still 0 are left out. Players with equal totals keep the order of `Object.entries`, which
 * lists integer keys in ascending order.
 */
const placesOn = (here: { world: World }, { totals }: Board, progress: number) =>
  Object.entries(totals)
    .map(([id, total]) => {
      const rid = Number(id);
      return { rid, total: personById(here, rid)?.isMadeUp ? Math.floor(total * progress) : total };
    })
    .filter(({ total }) => total > 0)
    .sort((a, b) => b.total - a.total);

/** Returns the time in seconds at which the ranking ends. After this time, the activity shows the winners. */
const stopOf = ({ end, config }: Activity): number => end - 60 * config.durationShowTime;
/**
 * A payment in the very second of the stop still counts, because the comparison is strict.
 */
const hasStopped = (here: { world: World }, activity: Activity): boolean => seconds(here) > stopOf(activity);

answer('Player', {
  getFullSvrRanks(player, id) {
    const activity = operationOf(player, FEEDBACK, id);
    if (!activity) return;
    const board = boardOf(player, activity);
    // Progress is measured up to the stop of the ranking and not to the end of the activity, so
    // that the simulated amounts are final when the winners are shown.
    const progress = progressOf(player, { start: activity.start, end: stopOf(activity) });
    const ranking = placesOn(player, board, progress).map(({ rid, total }) => {
      const person = personById(player, rid);
      return { rid, total, name: person?.name ?? '', region_name: person?.isMadeUp ? '云海服' : '落霞服' };
    });
    const own = board.totals[player.character.rid] ?? 0;
    player.client.onGetFullSvrRanks(id, own, 0, JSON.stringify(ranking));
  },
});

afterPayment((player, { price }) => {
  for (const activity of runningOf(player, SINGLE)) {
    const own = singleOf(player, activity);
    // Keeps the largest payment and not the sum, so two payments of 60 don't reach a row of 120.
    own.best = Math.max(own.best, price);
  }
});
onReceipt((payer, { price }) => {
  for (const activity of runningOf(payer, FEEDBACK)) {
    // Payments made while the winners are shown must not change the ranking any more.
    if (hasStopped(payer, activity)) continue;
    const { totals } = boardOf(payer, activity);
    // Prices are in tenths of the unit, so a price of 60 adds 6 to the board.
    totals[payer.character.rid] = (totals[payer.character.rid] ?? 0) + price / 10;
  }
});

onEnd(FEEDBACK, (world, { run, label, config }) => {
  // Reads the board without `boardOf`, which would create one. A run that nobody looked at or paid
  // in therefore ends without mails.
  const { [run]: board } = boards({ world });
  if (!board) return;
  // The board is removed before the mails are sent, while the local reference keeps its totals
  // available for the loop.
  delete boards({ world })[run];
  for (const [index, { rid }] of placesOn({ world }, board, 1).entries()) {
    const rank = index + 1;
    const person = personById({ world }, rid);
    // A rank outside all configured ranges finds no prize and gets no mail.
    const prize = config.datas.find((each: any) => each.startRank <= rank && rank <= each.endRank);
    const text = `恭喜少侠在${label}中名列第${rank}名，奖励随信奉上，请及时领取。`;
    if (person && prize) sendMail(person, { title: label, text, goods: listed(prize) });
  }
});
