/*
 * Runs three kinds of timed activities: group purchases, wishes and daily sign-ins. Each kind
 * registers functions that send its state when a player arrives, and group purchases and wishes
 * also register what is handed out for unused claims. A status is worked out from the saved
 * claims, the payments or the current day, and isn't saved itself. Requests first look up the
 * activity by its place and get no reply if there is none.
 */
import { countOf } from '../bag';
import { eachDay, seconds } from '../clock';
import { answer, follow, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { dropsOf } from '../items';
import { codeOf } from '../tables';
import { pay, reward } from '../wallet';
import { isJustOver, today } from './login';
import { paidIn } from './recharges';
import { type Activity, onArrival, onListing, onRest, ownIn, runningOf, timeLimitOf } from './running';

type Player = Entity<'Player'>;

const [GROUP_BUY, WISH, ATTENDANCE] = [3, 4, 5];
const [OPEN, READY, TAKEN, MISSED] = [0, 1, 2, 3];

/**
 * An activity without a second name has index 0. Clients use this pair to refer to it in requests.
 */
const placeOf = ({ names: [openId, index = 0] }: Activity) => [openId, index] as const;

// Group purchase. The number of simulated buyers grows every hour.

const PER_HOUR = 3;
const FIRST = 8;

/** Player IDs of the real buyers, for each run of the activity. */
const buyers = keepForAll('groupBuyers', (): Record<string, number[]> => ({}));
/**
 * Gives an empty list for a run without buyers, but doesn't save it.
 */
const realBuyers = (player: Player, { run }: Activity): readonly number[] => buyers(player)[run] ?? [];

/**
 * Simulated buyers depend only on the time since the start, so nothing about them is saved. After
 * 2.5 hours there are 8 + floor(7.5) = 15 of them, and 2 real buyers make it 17.
 */
function buyersOf(player: Player, activity: Activity): number {
  const hours = (seconds(player) - activity.start) / 3600;
  return FIRST + Math.floor(PER_HOUR * hours) + realBuyers(player, activity).length;
}

/** Adds the player to the buyers if the player has recharged since the activity started. */
function joinBuyers(player: Player, activity: Activity): void {
  const { rid } = player.character;
  const known = realBuyers(player, activity);
  // Saves a new list instead of adding to `known`, which may be the unsaved empty list. Each
  // player counts once, however often they recharge.
  if (paidIn(player, activity) && !known.includes(rid)) buyers(player)[activity.run] = [...known, rid];
}

/**
 * Rewards for reaching a number of buyers. `num` is the number of buyers needed, and `ingot` is
 * what the player must have recharged for the third reward. The three drops belong to rewards 1 to
 * 3, in this order.
 */
interface Tier {
  readonly index: number;
  readonly num: number;
  readonly ingot: number;
  readonly dropId: number;
  readonly dropId1: number;
  readonly dropId2: number;
}

/**
 * Returns the rewards that the player has claimed, as texts with the tier's index and the reward's number, such as "2
 * 1".
 */
function takenIn(player: Player, activity: Activity): string[] {
  const own = ownIn(player, activity, (): { taken?: string[] } => ({}));
  // The saved record may lack the list, so it is added here. Callers can then push to the result
  // directly.
  own.taken ??= [];
  return own.taken;
}

function statusOf(player: Player, activity: Activity, { index, num, ingot }: Tier, which: number): number {
  if (takenIn(player, activity).includes(`${index} ${which}`)) return TAKEN;
  // Reward 1 needs no recharge, reward 2 needs any recharge, and reward 3 needs at least `ingot`.
  // With an `ingot` of 500, a player who has recharged 100 can get the first two once there are
  // enough buyers.
  const needed = [0, 1, ingot][which - 1];
  return buyersOf(player, activity) >= num && paidIn(player, activity) >= needed ? READY : OPEN;
}

/**
 * Gives undefined for a number outside 1 to 3, which `claimGroupBuyReward` refuses.
 */
const dropOf = ({ dropId, dropId1, dropId2 }: Tier, which: number) => [dropId, dropId1, dropId2][which - 1];

// Collects the rewards that are ready but not claimed. Claimed ones have the status `TAKEN`, so
// they aren't given twice.
onRest(GROUP_BUY, (player, activity) =>
  activity.config.items.flatMap((tier: Tier) =>
    [1, 2, 3]
      .filter(which => statusOf(player, activity, tier, which) === READY)
      .flatMap(which => dropsOf(dropOf(tier, which))),
  ),
);

function sendNumber(player: Player, activity: Activity | undefined): void {
  if (!activity) return;
  const buyers = buyersOf(player, activity);
  const { activityId } = activity;
  player.client.onGroupBuyPersonNum(...placeOf(activity), activityId, buyers, paidIn(player, activity));
}

function sendTiers(player: Player, activity: Activity | undefined): void {
  if (!activity) return;
  const tiers = activity.config.items.map((tier: Tier) => ({
    index: tier.index,
    items: [1, 2, 3].map(index => ({ index, status: statusOf(player, activity, tier, index) })),
  }));
  player.client.onGetGroupBuyList(...placeOf(activity), activity.activityId, tiers);
}

function sendPurchase(player: Player, activity: Activity): void {
  sendNumber(player, activity);
  sendTiers(player, activity);
}
onArrival(GROUP_BUY, (player, activity) => {
  joinBuyers(player, activity);
  sendPurchase(player, activity);
});
// A recharge can add a buyer, and the number of buyers counts for everyone. Therefore all players
// in the world get the new state, not only the one who paid. The player must join first, or the
// messages would contain the old number.
follow('rechargeIngotTotal', player => {
  for (const activity of runningOf(player, GROUP_BUY)) {
    joinBuyers(player, activity);
    for (const each of player.world.players) sendPurchase(each, activity);
  }
});

/**
 * Checks every 10 seconds whether the number of buyers in a group purchase has changed. If so, sends the new number.
 */
whenJoined(player => {
  // Last known number of buyers for each run. It belongs to this visit of the player and isn't
  // saved.
  const told = new Map<string, number>();
  player.addLoopTimer(10, () => {
    for (const activity of runningOf(player, GROUP_BUY)) {
      const buyers = buyersOf(player, activity);
      // The first check of a run only remembers the number. Tiers are sent along with the number,
      // because more buyers can make rewards ready.
      if (told.has(activity.run) && told.get(activity.run) !== buyers) sendPurchase(player, activity);
      told.set(activity.run, buyers);
    }
  });
});

// Wishes. Coupons that are left when the activity ends are exchanged for rewards.

const wishesLeft = (player: Player, { config: { cost } }: Activity): number =>
  Math.floor(countOf(player, cost.item.id) / cost.item.num);
onArrival(WISH, (player, activity) => void ownIn(player, activity, () => ({})));
// The first function works out the rewards, and the second takes the items that they cost. With 7
// items and a price of 3, the player gets 2 wishes, pays 6 items and keeps 1. Both count the items
// again, so they must see the same number.
onRest(
  WISH,
  (player, activity) => {
    const wishes = wishesLeft(player, activity);
    return wishes ? dropsOf(activity.config.dropid, wishes) : [];
  },
  (player, activity) => {
    const { id, num } = activity.config.cost.item;
    pay(player, [{ id, num: num * wishesLeft(player, activity) }]);
  },
);

// Daily sign-in, and the requests for group purchases, wishes and sign-ins

const signedIn = (player: Player, activity: Activity): number[] =>
  ownIn(player, activity, () => ({ signed: [] as number[] })).signed;

/**
 * Days are counted from the start of the activity by `today`. On day 4, an unsigned day 3 is
 * missed, day 4 is ready and day 5 is still open.
 */
function dayStatus(player: Player, activity: Activity, day: number): number {
  if (signedIn(player, activity).includes(day)) return TAKEN;
  const now = today(player, activity);
  return day === now ? READY : day < now ? MISSED : OPEN;
}

/**
 * Used both for the message to the player and for the general listing of activities, so both show
 * the same statuses.
 */
const daysOf = (player: Player, activity: Activity) =>
  activity.config.items.map(({ index }: { index: number }) => ({
    index,
    status: dayStatus(player, activity, index),
  }));

function sendDays(player: Player, activity: Activity | undefined): void {
  if (!activity) return;
  const { activityId } = activity;
  const signed = signedIn(player, activity).length;
  player.client.onGetSignInList(...placeOf(activity), activityId, signed, daysOf(player, activity));
}
onArrival(ATTENDANCE, sendDays);
onListing(ATTENDANCE, daysOf);
// A new day makes one day ready and may turn the previous one into a missed day, so clients need
// the list again.
eachDay(player => {
  for (const activity of runningOf(player, ATTENDANCE)) sendDays(player, activity);
});

answer('Player', {
  getGroupBuyPersonNum: (player, ...place) => sendNumber(player, timeLimitOf(player, GROUP_BUY, ...place)),
  getGroupBuyList: (player, ...place) => sendTiers(player, timeLimitOf(player, GROUP_BUY, ...place)),
  claimGroupBuyReward(player, openId, index, tierIndex, which) {
    const activity = timeLimitOf(player, GROUP_BUY, openId, index);
    if (!activity) return;
    const { client } = player;
    const tier: Tier | undefined = activity.config.items.find((each: Tier) => each.index === tierIndex);
    const drop = tier && dropOf(tier, which);
    // Covers an unknown tier, a wrong reward number, too few buyers, too small a recharge and a
    // reward that was already claimed.
    if (!drop || statusOf(player, activity, tier, which) !== READY)
      return client.onCommonRet(codeOf('common_no_get'));
    // Must have the same format as the text that `statusOf` looks for, or the reward would stay
    // ready.
    takenIn(player, activity).push(`${tierIndex} ${which}`);
    const items = reward(player, drop);
    client.onClaimGroupBuyReward(openId, index, activity.activityId, tierIndex, which, items);
  },

  makeWish(player, openId, index) {
    const activity = timeLimitOf(player, WISH, openId, index);
    if (!activity) return;
    const { cost, dropid } = activity.config;
    const ret = pay(player, [cost.item]);
    player.client.onMakeWish(ret);
    // The reward is only drawn if the payment returned 0. Otherwise the client just gets the error
    // code from `onMakeWish`.
    if (!ret) player.client.makeWishResult(openId, index, activity.activityId, reward(player, dropid));
  },

  getSignInList: (player, ...place) => sendDays(player, timeLimitOf(player, ATTENDANCE, ...place)),
  timeLimitSign(player, openId, index, day) {
    const activity = timeLimitOf(player, ATTENDANCE, openId, index);
    if (!activity) return;
    const { client } = player;
    const row = activity.config.items.find((each: { index: number }) => each.index === day);
    const status = row && dayStatus(player, activity, day);
    // A missed day can't be bought here. It is only accepted if it has just ended, so that a
    // request sent right before midnight still counts.
    const isLate = status === MISSED && isJustOver(player, day, today(player, activity));
    if (!row || (status !== READY && !isLate)) return client.onCommonRet(codeOf('sign_in_refused'));
    // Recorded under the requested day, not the current one. After a late sign-in for day 3, day 4
    // is still ready.
    signedIn(player, activity).push(day);
    client.onTimeLimitSign(openId, index, activity.activityId, day, reward(player, row.dropId));
  },
});
