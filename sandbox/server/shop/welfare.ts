/*
 * Hands out free rewards: four lists whose rows are claimed by ID, a monthly sign-in with
 * cumulative rewards, and gift codes. Claims are stored per player in `kept`, while the sign-in
 * progress is in the player's props. The status of a listed reward isn't stored: `statusOf`
 * derives it from the claims and the conditions in `lists`, and `take` checks it again before it
 * gives anything. At a day or month change, unclaimed online or cumulative rewards are mailed
 * first, because the reset that follows erases the data they are calculated from.
 */
import { funcs, giftCodes } from '../../content/shop/welfare';
import { dateOf, eachDay, eachMonth, windowOf } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { retire } from '../hosts';
import { dropsOf } from '../items';
import { onlineLastDay, onlineToday } from '../onlineTime';
import { codeOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { reward } from '../wallet';

type Player = Entity<'Player'>;

/**
 * A reward that isn't earned yet is OPEN unless its list sets `notYet`. Only supplies do, with
 * OUTSIDE.
 */
const [OPEN, READY, TAKEN, OUTSIDE] = [0, 1, 2, 3];
const LOGIN_GIFTS = 70_040;

const kept = keep('welfare', () => ({
  /** IDs of the claimed rewards for today's online time. */
  online: [] as number[],
  supplies: [] as number[],
  logins: [] as number[],
  levels: [] as number[],
  codes: [] as string[],
}));

/**
 * The other keys hold row IDs and are used for both `kept` and `lists`. Codes are strings without
 * table rows.
 */
type List = Exclude<keyof ReturnType<typeof kept>, 'codes'>;

/**
 * Free rewards by kind, such as those for online time. `isEarned` returns whether the player can claim a reward.
 * `notYet` is the status of a reward that the player can't claim yet.
 */
const lists: {
  readonly [L in List]: {
    readonly rows: readonly { readonly id: number; readonly drop: number | undefined }[];
    /**
     * Only the truthiness of the result counts, so it doesn't have to be a boolean.
     */
    readonly isEarned: (player: Player, id: number) => unknown;
    readonly notYet?: number;
  };
} = {
  online: {
    rows: rowsOf('OnLineRewardData').map(({ id, reward }) => ({ id, drop: reward })),
    // The `!` relies on callers passing only IDs of existing rows. `take` looks up the row first
    // for this reason.
    isEarned: (player, id) => onlineToday(player) >= (rowOf('OnLineRewardData', id)!.time ?? 0),
  },
  supplies: {
    rows: rowsOf('SupplyData').map(({ id, rewardId }) => ({ id, drop: rewardId })),
    isEarned: (player, id) => windowOf(player, rowOf('SupplyData', id)!.cycleId ?? 0),
    notYet: OUTSIDE,
  },
  logins: {
    rows: rowsOf('SevenDaysLoginData').map(({ id, reward }) => ({ id, drop: reward })),
    // The row ID is also the number of login days needed: with `loginDay` 3, the rows up to ID 3
    // are earned.
    isEarned: ({ props }, id) => props.loginDay >= id,
  },
  levels: {
    rows: rowsOf('LevelGiftData').map(({ id, reward }) => ({ id, drop: reward })),
    isEarned({ props }, id) {
      // A row with a grade ignores its level. A row with neither is open from level 0.
      const { grade, lv = 0 } = rowOf('LevelGiftData', id)!;
      return grade ? props.grade >= grade : props.level >= lv;
    },
  },
};

const statusOf = (player: Player, list: List, id: number): number => {
  // Claims are checked first, so a claimed supply stays TAKEN when its time window ends.
  if (kept(player)[list].includes(id)) return TAKEN;
  return lists[list].isEarned(player, id) ? READY : (lists[list].notYet ?? OPEN);
};
const statesOf = (player: Player, list: List) =>
  lists[list].rows.map(({ id }) => ({ id, status: statusOf(player, list, id) }));
const indexed = (player: Player, list: List) =>
  statesOf(player, list).map(({ id, status }) => ({ index: id, status }));

/** Gives the player a reward of a list, if it is available. Returns 0 or an error code. */
function take(player: Player, list: List, id: number): number {
  const row = lists[list].rows.find(each => each.id === id);
  if (!row || statusOf(player, list, id) !== READY) return codeOf('welfare_gone');
  // The claim is stored before the reward is given, so anything that `reward` triggers already
  // sees it as TAKEN.
  kept(player)[list].push(id);
  reward(player, row.drop);
  return 0;
}

const sendOnline = (player: Player) =>
  player.client.onGetOLRewardInfo(onlineToday(player), indexed(player, 'online'));
const sendSupplies = (player: Player) => player.client.onDayTimingInfo(statesOf(player, 'supplies'));
/** Sends the login rewards, and removes their icon when all are claimed. */
function sendLogins(player: Player): void {
  const states = indexed(player, 'logins');
  player.client.onSevenDayLoginInfo(states);
  if (states.every(({ status }) => status === TAKEN)) retire(player, LOGIN_GIFTS);
}
const sendLevels = (player: Player) => player.client.onGetLevelGiftInfo(statesOf(player, 'levels'));

const byTime = [
  ['online', sendOnline],
  ['supplies', sendSupplies],
] as const;

/** Checks every second whether the status of a time-dependent reward has changed. If so, sends the rewards again. */
function watch(player: Player): void {
  const told = new Map<List, string>();
  const look = () => {
    for (const [list, send] of byTime) {
      const states = JSON.stringify(statesOf(player, list));
      // Comparing JSON compares contents, since `statesOf` builds new objects each time. A claim
      // also changes the JSON, so the list is sent again within about a second.
      if (told.get(list) === states) continue;
      told.set(list, states);
      send(player);
    }
  };
  // Nothing has been told yet, so this first call sends both lists.
  look();
  player.addLoopTimer(1, look);
}

/** Converts gift IDs from old saved data. The gifts from level 50 on had the IDs 5 to 9. */
const present = (id: number): number => (id > 4 && id < 10 ? 100 + 10 * id : id);

whenJoined(player => {
  const own = kept(player);
  // This must come before `sendLevels`, which compares the claims with the current row IDs. ID 5
  // becomes 150 and 9 becomes 190. The results are outside 5 to 9, so converting again at the next
  // join changes nothing.
  own.levels = own.levels.map(present);
  watch(player);
  sendLogins(player);
  sendLevels(player);
});
for (const name of ['level', 'grade'] as const) follow(name, sendLevels);

/** Mails the unclaimed rewards for the previous day's online time. */
function endOnline(player: Player): void {
  if (!isOpenFor(player, funcs.signing)) return;
  // `online` still contains the claims of the day that has ended, because the day change clears it
  // only after this call.
  const due = rowsOf('OnLineRewardData').filter(
    ({ id, time = 0 }) => onlineLastDay(player) >= time && !kept(player).online.includes(id),
  );
  const goods = due.flatMap(({ reward }) => dropsOf(reward));
  sendUnclaimed(player, '在线奖励', goods, '少侠此前的在线奖励尚未领取，特此奉上。');
}

// Unclaimed supplies lapse without mail. Claims of logins, levels and codes are kept, so each of
// these can be claimed only once.
eachDay(player => {
  endOnline(player);
  Object.assign(kept(player), { online: [], supplies: [] });
  player.props.loginDay++;
  player.props.signFlag = false;
  sendLogins(player);
  // Sends the online time, which has been reset, even if no reward has changed.
  sendOnline(player);
});
eachMonth(player => {
  const { props } = player;
  // `pileReward` is the ID of the last cumulative reward claimed. With `pileReward` 1 and
  // `signDay` 10, this finds the rows above ID 1 that need at most 10 days.
  const due = rowsOf('AddSignData').filter(
    ({ id, addNum }) => id > props.pileReward && addNum <= props.signDay,
  );
  const goods = due.flatMap(({ reward }) => dropsOf(reward));
  const text = '少侠上月累计签到的奖励尚未领取，特此奉上。';
  sendUnclaimed(player, '累计签到奖励', goods, text);
  props.signDay = props.pileReward = 0;
  props.signMonth = monthOf(player);
});

/**
 * `getMonth` counts from 0, so 1 is added to get the row ID in SignData.
 */
const monthOf = (player: Player) => dateOf(player).getMonth() + 1;

answer('Player', {
  signUp(player) {
    const { client, props } = player;
    // `signDay` counts the sign-ins of this month, so as an index it points to the next reward: 0
    // is the first entry. A missed day delays the rewards but skips none. After the last entry,
    // `day` is undefined and the request is refused.
    const day = rowOf('SignData', monthOf(player))?.data[props.signDay];
    if (!day || props.signFlag) return client.onSignResult(codeOf('welfare_gone'), 0);
    props.signDay++;
    props.signFlag = true;
    // A negative `vipLv` means that the reward is never doubled. With 2, players from VIP level 2
    // get twice the reward.
    const isDoubled = day.vipLv >= 0 && props.vipLevel >= day.vipLv;
    reward(player, dropsOf(day.reward, isDoubled ? 2 : 1));
    client.onSignResult(0, props.signDay);
  },
  reqSignGetPileReward(player) {
    const { client, props } = player;
    // Cumulative rewards are claimed one per request and in table order, so none can be skipped.
    const pile = rowsOf('AddSignData').find(({ id }) => id > props.pileReward);
    if (!pile || props.signDay < pile.addNum) return client.onSignGetPileReward(codeOf('welfare_gone'), 0);
    props.pileReward = pile.id;
    reward(player, pile.reward);
    client.onSignGetPileReward(0, pile.id);
  },

  getOLRewardInfo: sendOnline,
  // The new list isn't sent here, because `watch` notices the claim.
  getOnlineRewardPrize: (player, id) => player.client.onGetOLRewardResult(id, take(player, 'online', id), 0),
  reqDayTimingGetRewar: (player, id) =>
    player.client.onDayTimingGetRewar(take(player, 'supplies', id), id, 0),
  reqSeventDayLoginInfo: sendLogins,
  reqSeventDayLoginGetRewar(player, id) {
    player.client.onSevenDayLoginGetRewar(take(player, 'logins', id), id, 0);
    // `watch` doesn't cover logins, so the list is sent here. This also removes the icon after the
    // last claim.
    sendLogins(player);
  },

  getLevelGiftInfo: sendLevels,
  receiveLevelGiftPrize(player, id) {
    const ret = take(player, 'levels', id);
    if (ret) player.client.onCommonRet(ret);
    else player.client.receiveLevelGiftPrizeResult(id, 0);
  },

  useGift(player, code) {
    const { codes } = kept(player);
    const drop = giftCodes.get(code);
    // An unknown code gives the "wrong" message and a known but used one the "used" message.
    // Otherwise the result is false and the code is accepted.
    const reason = drop ? codes.includes(code) && 'welfare_gift_code_used' : 'welfare_gift_code_wrong';
    if (reason) return player.client.onUseGift(codeOf(reason));
    codes.push(code);
    const goods = reward(player, drop);
    player.client.onUseGift(0);
    player.client.useGiftResult(goods.map(({ id }) => id));
  },
  /** Only checks the gift code. The client shows the reward after `useGift`. */
  getGiftInfo(player, code) {
    if (!giftCodes.has(code)) player.client.onCommonRet(codeOf('welfare_gift_code_wrong'));
  },
});
