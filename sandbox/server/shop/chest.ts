import { Feature } from '#data/features';
import { eachDay, seconds } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { everybody, type Person } from '../people';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { money, reward } from '../wallet';

type Player = Entity<'Player'>;

const BOXES = 15;
/** Seconds that a player must wait between two shares. */
const REST = 60;
/** `ShareData` ID of the rewards for friends who have reached level 20. */
const FRIENDS = 1;
/** `ShareData` ID of the rewards for the number of invited friends. */
const INVITES = 2;
/** `ShareData` ID of the rewards for friends who have reached level 40. */
const UPGRADES = 3;
const FAME = 4;

const chest = keep('chest', () => ({
  /** Whether the player has earned a box by sharing. */
  isReady: false,
  /** Player IDs of the friends who have joined through the player's shares. */
  friends: [] as number[],
  /** Claimed rewards for opened boxes. Each value is the required number of boxes. */
  totals: [] as number[],
  /** Player ID of the friend for whom the reward of a slot was claimed, by `ShareData` ID and slot ID. */
  places: {} as Record<number, Record<number, number>>,
  /** Claimed rewards for numbers of friends, by `ShareData` ID. Each value is the required number of friends. */
  steps: {} as Record<number, number[]>,
  /** Player IDs of the friends for whose purchases the reward was claimed. */
  rebates: [] as number[],
}));

const MOST_FRIENDS = 12;

/** Adds a simulated player to the friends, unless the player already has `MOST_FRIENDS`. */
function welcomeFriend(player: Player): void {
  const { friends } = chest(player);
  const strangers = everybody(player).filter(({ isMadeUp, rid }) => isMadeUp && !friends.includes(rid));
  if (friends.length < MOST_FRIENDS) friends.push(strangers[(7 * friends.length + 5) % strangers.length].rid);
}

function friendsOf(player: Player): Person[] {
  const all = everybody(player);
  return chest(player).friends.flatMap(rid => all.find(person => person.rid === rid) ?? []);
}

const countOf = (player: Player, shareId: number): number =>
  friendsOf(player).filter(({ props }) => props.level >= (rowOf('ShareData', shareId)?.lv ?? 0)).length;

const structOf = ({ rid, props }: Person) => ({
  rid,
  name: props.name,
  icon: `chest_friend_${props.sex}`,
  level: props.level,
  vipLevel: props.vipLevel,
  ability: props.ability,
  ingot: 600 * props.vipLevel,
});

/** Returns the fame that the player gets for a friend's purchases, or 0 if it was claimed. */
function rebateOf(player: Player, friend: Person): number {
  if (chest(player).rebates.includes(friend.rid)) return 0;
  const rebate = Math.floor(structOf(friend).ingot * (paramOf('SHARE_RECHARGE_AWARD_RATE') ?? 0));
  return Math.min(rebate, paramOf('SHARE_IVITE_MAX_LIMIT') ?? 0);
}

function sendChest(player: Player): void {
  const { totals, places, steps } = chest(player);
  const friends = friendsOf(player);
  const slotLists = [FRIENDS, UPGRADES].map(shareId => ({
    shareId,
    slots: (rowOf('ShareData', shareId)?.data ?? []).map(({ num: slotId = 0 }) => {
      const friend = friends.find(({ rid }) => rid === places[shareId]?.[slotId]);
      return { slotId, isRec: !!friend, ...(friend && { shareInfo: structOf(friend) }) };
    }),
  }));
  const posts = [FRIENDS, INVITES, UPGRADES].map(shareId => ({
    shareId,
    count: countOf(player, shareId),
    indexs: steps[shareId] ?? [],
  }));
  const invites = friends
    .filter(friend => rebateOf(player, friend) > 0)
    .map(friend => ({ shareInfo: structOf(friend), inviteTotal: 0 }));
  player.client.onShareInfo(totals, slotLists, friends.map(structOf), posts, invites);
}

/** Gives the player a box for sharing the game on WeChat. */
export function readyBox(player: Player): void {
  if (isOpenFor(player, Feature.TREASURE_CHEST)) chest(player).isReady = true;
}

const boxOf = (player: Player) => paramOf('SHARE_SEND_AWARD')?.[player.props.sopenBox];

/** Marks the earned box as opened. Returns false if the player has no box, or has opened all of today's boxes. */
function takeBox(player: Player): boolean {
  const own = chest(player);
  const { props } = player;
  if (!own.isReady || props.sopenBox >= BOXES) return false;
  own.isReady = false;
  props.sopenBox++;
  props.sopenAddBox++;
  return true;
}

/** Mails the contents of a box that the player has earned, but never opened. */
function sendFormerBox(player: Player): void {
  if (takeBox(player))
    sendUnclaimed(
      player,
      '江湖宝匣',
      dropsOf(boxOf(player)),
      '少侠分享所得的宝匣尚未开启，其中之物随信奉上。',
    );
}

whenJoined(player => {
  player.props.shareBonus = 1;
  // After a new login, the client shows no button for opening the box.
  sendFormerBox(player);
});
/** Levels that each simulated friend gains per day. */
const STEP = 3;
/** Level at which simulated friends stop growing. */
const GROWN = Math.max(...rowsOf('ShareData').map(({ lv = 0 }) => lv));
eachDay(player => {
  player.props.sopenBox = 0;
  for (const { isMadeUp, props } of friendsOf(player))
    if (isMadeUp && props.level < GROWN) props.level = Math.min(GROWN, props.level + STEP);
  sendChest(player);
});

answer('Player', {
  getShareInfo: sendChest,

  shareSuccess(player) {
    const { client, props } = player;
    if (!isOpenFor(player, Feature.TREASURE_CHEST) || props.sopenBox >= BOXES)
      return client.onShareSuccess(codeOf('chest_today_over'));
    if (seconds(player) < props.scdOverTime) return client.onShareSuccess(codeOf('chest_resting'));
    props.scdOverTime = seconds(player) + REST;
    sendFormerBox(player);
    chest(player).isReady = true;
    client.onShareSuccess(0);
    welcomeFriend(player);
    sendChest(player);
  },
  openShareBox(player) {
    const { client } = player;
    if (takeBox(player)) client.onOpenShareBox(0, reward(player, boxOf(player)));
    else client.onOpenShareBox(codeOf('chest_box_gone'), []);
  },
  openAddBox(player, num) {
    const { client, props } = player;
    const { totals } = chest(player);
    const drop = paramOf('SHARE_OPEN_AWARD')?.[num];
    if (!drop || totals.includes(num) || props.sopenAddBox < num)
      return client.onOpenAddBox(codeOf('chest_gone'), num, []);
    totals.push(num);
    client.onOpenAddBox(0, num, reward(player, drop));
  },

  levelAward(player, shareId, slotId, rid) {
    const { client } = player;
    const row = [FRIENDS, UPGRADES].includes(shareId) ? rowOf('ShareData', shareId) : undefined;
    const place = row?.data?.find(({ num }) => num === slotId);
    const friend = friendsOf(player).find(each => each.rid === rid);
    const paid = chest(player).places[shareId] ?? {};
    const isEarned = friend && friend.props.level >= (row?.lv ?? 0);
    if (!place?.money || !isEarned || paid[slotId] || Object.values(paid).includes(rid))
      return client.onLevelAward(codeOf('chest_gone'), shareId, slotId, 0);
    chest(player).places[shareId] = { ...paid, [slotId]: rid };
    const { type = 0, num = 0 } = place.money;
    reward(player, [money(type, num)]);
    client.onLevelAward(0, shareId, slotId, num);
  },
  postAward(player, shareId, index) {
    const { client } = player;
    const drop = rowOf('ShareData', shareId)?.num?.[index - 1]?.dropId;
    const taken = chest(player).steps[shareId] ?? [];
    if (!drop || taken.includes(index) || countOf(player, shareId) < index)
      return client.onPostAward(codeOf('chest_gone'), shareId, index, []);
    chest(player).steps[shareId] = [...taken, index];
    client.onPostAward(0, shareId, index, reward(player, drop));
  },
  getInviteAward(player, rid) {
    const { client } = player;
    const friend = friendsOf(player).find(each => each.rid === rid);
    const rebate = friend ? rebateOf(player, friend) : 0;
    if (rebate <= 0) return client.onGetInviteAward(codeOf('chest_gone'), rid, 0);
    chest(player).rebates.push(rid);
    reward(player, [money(FAME, rebate)]);
    client.onGetInviteAward(0, rid, rebate);
  },
});
