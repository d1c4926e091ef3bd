import { eachDay, seconds } from '../clock';
import { answer, follow, keep, whenJoined, whenLeft } from '../core/area';
import type { Entity } from '../core/Entity';
import { everybody, invite, type Person, personById, personByName, personOf, summaryOf } from '../people';
import { codeOf, paramOf } from '../tables';
import { money, reward } from '../wallet';

// Followers and friends. Changes are stored for both players, including offline ones.
//
//   areFriends(person, other)      whether they follow each other
//   isBlocked(by, rid)             whether `by` has blocked this player
//
//   watch((player, rid) => isInGuildOf(player, rid));      also sends status changes to these players

type Player = Entity<'Player'>;

const FRIEND_POINTS = 5;
const GIFT = [money(FRIEND_POINTS, 10)];
const RECOMMENDED = 8;
/** Number of simulated players who follow a new player. */
const ADMIRERS = 3;

interface Follow {
  rid: number;
  giftStatus: 0 | 1;
}
interface Follower {
  rid: number;
  gift: 0 | 1;
  receiveStatus: 0 | 1;
}
interface Ties {
  follows: Follow[];
  followers: Follower[];
  /** Players whom this player has stopped following today. Each entry contains the gift states of both players. */
  ended: [Follow, Follower][];
  blocks: number[];
  isKnown: boolean;
}

const ties = keep(
  'friends',
  (): Ties => ({ follows: [], followers: [], ended: [], blocks: [], isKnown: false }),
);

const followOf = (of: Person | Player, rid: number) => ties(of).follows.find(each => each.rid === rid);
const followerOf = (of: Person | Player, rid: number) => ties(of).followers.find(each => each.rid === rid);

export const isBlocked = (by: Person | Player, rid: number): boolean => ties(by).blocks.includes(rid);
export const areFriends = (one: Person, other: Person): boolean =>
  !!followOf(one, other.rid) && !!followOf(other, one.rid);

// Following

/** Returns undefined if `from` can follow `to`, or the ID of an error message. */
function refusal(from: Person, to: Person | undefined): string | undefined {
  if (!to) return 'friend_nobody';
  if (to === from) return 'friend_self';
  if (followOf(from, to.rid)) return 'friend_followed_already';
  if (isBlocked(from, to.rid)) return 'friend_is_blocked';
  if (isBlocked(to, from.rid)) return 'friend_refuses';
  if (ties(from).follows.length >= paramOf('FOLLOW_MAX_NUM')!) return 'friend_follow_max';
  return ties(to).followers.length >= paramOf('FOLLOWER_MAX_NUM')! ? 'friend_follower_max' : undefined;
}

/** Lets `from` follow `to`. If `from` has stopped following `to` on the same day, their gift states are restored. */
function tie(from: Person, to: Person): [Follow, Follower] {
  const mine = ties(from);
  const former = mine.ended.find(([{ rid }]) => rid === to.rid);
  mine.ended = mine.ended.filter(each => each !== former);
  const both = former ?? [
    { rid: to.rid, giftStatus: 0 },
    { rid: from.rid, gift: 0, receiveStatus: 0 },
  ];
  mine.follows.push(both[0]);
  ties(to).followers.push(both[1]);
  return both;
}

export function befriend(from: Person, to: Person): void {
  const [follow, follower] = tie(from, to);
  from.player?.client.onFollow(to.rid, { ...summaryOf(to), ...follow });
  to.player?.client.onBeFollow(from.rid, { ...summaryOf(from), ...follower });
}

function untie(from: Person, to: Person): boolean {
  const [mine, theirs] = [ties(from), ties(to)];
  const [follow, follower] = [followOf(from, to.rid), followerOf(to, from.rid)];
  if (!follow) return false;
  if (follower) mine.ended.push([follow, follower]);
  mine.follows = mine.follows.filter(({ rid }) => rid !== to.rid);
  theirs.followers = theirs.followers.filter(({ rid }) => rid !== from.rid);
  return true;
}

// Gifts

function gifted(from: Person, to: Person): void {
  const [sent, got] = [followOf(from, to.rid), followerOf(to, from.rid)];
  if (sent) sent.giftStatus = 1;
  if (!got) return;
  Object.assign(got, { gift: 1, receiveStatus: 0 });
  to.player?.client.onReceiveGift(from.rid);
}

/**
 * Sends a gift to each player in `wanted` who hasn't received one from this player today, up to the daily limit.
 * Returns the IDs of the players who have received a gift.
 */
function send(player: Player, wanted: readonly number[]): number[] {
  const left = paramOf('FOLLOW_SEND_GIFT_NUM')! - player.props.sendGiftNum;
  const rids = wanted.filter(rid => followOf(player, rid)?.giftStatus === 0).slice(0, Math.max(0, left));
  for (const rid of rids) {
    const to = personById(player, rid);
    if (to) gifted(personOf(player), to);
  }
  player.props.sendGiftNum += rids.length;
  return rids;
}

function accept(player: Player, wanted: readonly number[]): number[] {
  const left = paramOf('FOLLOW_ACCEPT_GIFT_NUM')! - player.props.acceptGiftNum;
  const gifts = wanted
    .flatMap(rid => followerOf(player, rid) ?? [])
    .filter(each => each.gift && !each.receiveStatus);
  const taken = gifts.slice(0, Math.max(0, left));
  for (const each of taken) each.receiveStatus = 1;
  player.props.acceptGiftNum += taken.length;
  for (const _ of taken) reward(player, GIFT);
  return taken.map(({ rid }) => rid);
}

const all = (list: readonly { rid: number }[]) => list.map(({ rid }) => rid);

// Simulated players

/**
 * Makes the weakest simulated players follow a new player. Doesn't notify the client, because the caller then sends all
 * followers.
 */
function admire(player: Player): void {
  const me = personOf(player);
  const admirers = everybody(player)
    .filter(each => each.isMadeUp)
    .sort((a, b) => a.props.level - b.props.level)
    .slice(0, ADMIRERS);
  for (const each of admirers) {
    tie(each, me);
    followerOf(me, each.rid)!.gift = 1;
  }
}

eachDay(player => {
  Object.assign(player.props, { sendGiftNum: 0, acceptGiftNum: 0, followResetTime: seconds(player) });
  for (const each of ties(player).follows) each.giftStatus = 0;
  ties(player).ended = [];
  const me = personOf(player);
  for (const { rid } of [...ties(player).followers]) {
    const from = personById(player, rid);
    if (from?.isMadeUp && Math.random() < 0.7) gifted(from, me);
  }
});

// Status changes and requests

const watchers: ((player: Player, rid: number) => boolean)[] = [
  (player, rid) => !!followOf(player, rid) || !!followerOf(player, rid) || isBlocked(player, rid),
];
export const watch = (wants: (player: Player, rid: number) => boolean) => void watchers.push(wants);

/** Calls `notice` for each player whose client shows the player `of`. This can include the player `of`. */
function tell(of: Player, notice: (client: Player['client'], rid: number) => void): void {
  const { rid } = of.character;
  for (const player of of.world.players) {
    if (watchers.some(wants => wants(player, rid))) notice(player.client, rid);
  }
}

follow('level', player => tell(player, (client, rid) => client.onNotifyLevel(rid, player.props.level)));
follow('ability', player => tell(player, (client, rid) => client.onNotifyAbility(rid, player.props.ability)));
follow('name', player => tell(player, (client, rid) => client.onNotifyName(rid, player.props.name)));
follow('icon', player => tell(player, (client, rid) => client.onNotifyIcon(rid, player.props.icon)));
follow('sex', player => tell(player, (client, rid) => client.onNotifySex(rid, player.props.sex)));
whenLeft(player => tell(player, (client, rid) => client.onNotifyOnline(rid, false)));

whenJoined(player => {
  const mine = ties(player);
  if (!mine.isKnown) {
    mine.isKnown = true;
    admire(player);
  }
  const known = <T extends { rid: number }>(list: readonly T[]) =>
    list.flatMap(each => {
      const person = personById(player, each.rid);
      return person ? { ...summaryOf(person), ...each } : [];
    });
  const blocks = known(mine.blocks.map(rid => ({ rid })));
  player.client.onSyncFollowInfo(known(mine.follows), known(mine.followers), blocks);
  tell(player, (client, rid) => client.onNotifyOnline(rid, true));
});

/** Checks every 30 seconds which simulated players have come online or left, and tells the player. */
whenJoined(player => {
  const known = new Map<number, boolean>();
  const look = () => {
    for (const { rid, isMadeUp, isOnline } of everybody(player)) {
      if (!isMadeUp) continue;
      const isNews = known.get(rid) === !isOnline && watchers.some(wants => wants(player, rid));
      if (isNews) player.client.onNotifyOnline(rid, isOnline);
      known.set(rid, isOnline);
    }
  };
  look();
  player.addLoopTimer(30, look);
});

answer('Player', {
  following(player, name) {
    const [me, to] = [personOf(player), personByName(player, name)];
    const reason = refusal(me, to);
    if (reason || !to) return player.client.followResult(codeOf(reason!));
    befriend(me, to);
    player.client.followResult(0);
    invite(player, to, isAccepted => isAccepted && !refusal(to, me) && befriend(to, me));
  },
  unfollow(player, rid) {
    const [me, to] = [personOf(player), personById(player, rid)];
    if (!to || rid === player.props.mateRid || !untie(me, to)) return;
    player.client.onUnfollow(rid);
    to.player?.client.onBeUnfollow(me.rid);
  },
  addBlockList(player, name) {
    const [me, other] = [personOf(player), personByName(player, name)];
    const { blocks } = ties(player);
    if (!other || other === me) return player.client.followResult(codeOf('friend_nobody'));
    if (other.rid === player.props.mateRid || blocks.includes(other.rid)) return;
    if (blocks.length >= paramOf('BLACKLIST_MAX_NUM')!)
      return player.client.followResult(codeOf('friend_block_max'));
    blocks.push(other.rid);
    untie(me, other);
    untie(other, me);
    player.client.onAddBlockList(other.rid, summaryOf(other));
    other.player?.client.onBeBlockList(me.rid);
  },
  delBlockList(player, rid) {
    const mine = ties(player);
    if (!mine.blocks.includes(rid)) return;
    mine.blocks = mine.blocks.filter(each => each !== rid);
    player.client.onDelBlockList(rid);
  },
  sendGift(player, rid) {
    const isSent = send(player, [rid]).length > 0;
    player.client.onSendGift(rid, isSent ? 0 : codeOf('follow_gift_not_possible'));
  },
  sendGiftAll(player) {
    const rids = send(player, all(ties(player).follows));
    player.client.onSendGiftAll(rids);
    if (!rids.length) player.client.onCommonRet(codeOf('follow_gift_not_possible'));
  },
  acceptGift(player, rid) {
    const isTaken = accept(player, [rid]).length > 0;
    player.client.onAcceptGift(rid, isTaken ? 0 : codeOf('follow_gift_not_possible'));
  },
  acceptGiftAll(player) {
    const rids = accept(player, all(ties(player).followers));
    player.client.onAcceptGiftAll(rids);
    if (!rids.length) player.client.onCommonRet(codeOf('follow_gift_not_possible'));
  },
  /** Recommends players. Real players come before simulated ones, and online players before offline ones. */
  getRecommendList(player) {
    const me = personOf(player);
    const rank = (person: Person) => 2 * Number(!person.isMadeUp) + Number(person.isOnline);
    const others = everybody(player)
      .filter(other => !refusal(me, other))
      .map(other => ({ other, order: rank(other) + Math.random() }))
      .sort((a, b) => b.order - a.order);
    player.client.onGetRecommendList(others.slice(0, RECOMMENDED).map(({ other }) => summaryOf(other)));
  },
});
