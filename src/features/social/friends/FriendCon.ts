/*
 * Keeps the player's social lists and the state of the gifts exchanged with the players in them.
 * Actions of the player are checked locally where possible and then sent through `owner.hall`. The
 * lists change later, when the server calls one of the `on…` methods. Such a method typically
 * updates the records first, then the red points, and finally sends an event, so that listeners
 * read the new state. Each list exists as a map by ID and as an array of the same objects, and
 * both must change together.
 */
import { inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { PlayerInfo } from '#player/profiles/PlayerInfo';
import { UI } from '#ui/UI';
import type { friendCalls, noticeCalls } from './calls';
import { FollowerInfo, FollowInfo } from './records';

/**
 * Adds the events of this class to the typed events of `App`. Those with `undefined` carry no
 * data, so listeners read the lists again.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.followsChanged]: undefined;
    [Events.followersChanged]: undefined;
    [Events.blocksChanged]: undefined;
    [Events.recommendationsChanged]: undefined;
    /** The player has sent gifts. The data contains the IDs of the players who receive them. */
    [Events.giftsSent]: readonly number[];
    /** The player has received or accepted gifts. The data contains the IDs of the players who have sent them. */
    [Events.giftsReceived]: readonly number[];
    /**
     * The level or name of a followed player, a follower or a blocked player has changed. The data is the ID of this
     * player.
     */
    [Events.friendChanged]: number;
  }
}

/** Value for `viewGetList` that returns the players who are friends with each other. */
export const FRIENDS = 4;
// Codes of red points
export const CAN_SEND = 11_402;
export const CAN_ACCEPT = 11_403;

type LimitName =
  | 'FOLLOW_MAX_NUM'
  | 'FOLLOWER_MAX_NUM'
  | 'BLACKLIST_MAX_NUM'
  | 'FOLLOW_SEND_GIFT_NUM'
  | 'FOLLOW_ACCEPT_GIFT_NUM';

/**
 * A missing parameter counts as 0. For gifts this means that none can be sent or accepted, because
 * the comparison with the limit is strict.
 */
const limit = (name: LimitName): number => Data.getSystemParam(name) ?? 0;
const progress = (count: number, name: LimitName) => Msg.getPHE('common_progress_4', count, limit(name));

/** A list of players, and the same players by ID. */
type Players<T extends PlayerInfo> = readonly [byId: Map<number, T>, list: T[]];

/**
 * Doesn't look for an existing record. Adding the same ID twice would replace the entry in the map
 * but leave both records in the array, so `onFollow`, `onBeFollow` and `onAddBlockList` check the
 * ID first.
 */
function add<T extends PlayerInfo>([byId, list]: Players<T>, rid: number, player: T): void {
  byId.set(rid, player);
  list.push(player);
}

/**
 * Returns the removed record, or undefined if there was none, which tells callers whether anything
 * changed. The early return matters: `indexOf` would give -1 for an unknown player, and `splice`
 * would then remove the last one in the list.
 */
function drop<T extends PlayerInfo>([byId, list]: Players<T>, rid: number): T | undefined {
  const player = byId.get(rid);
  if (!player) return undefined;
  byId.delete(rid);
  list.splice(list.indexOf(player), 1);
  return player;
}

/**
 * Empties the array in place. The public fields and the private pairs refer to the same array, so
 * it must not be replaced by a new one.
 */
function clear([byId, list]: Players<any>): void {
  byId.clear();
  list.length = 0;
}

/**
 * Lists of followed players, followers, blocked players and recommended players. Two players who follow each other are
 * friends. The lists only change when the server sends changes.
 */
export class FriendCon extends PlayerCom implements Handles<typeof friendCalls>, Handles<typeof noticeCalls> {
  static in: FriendCon | undefined;

  readonly follows = new Map<number, FollowInfo>();
  readonly followList: FollowInfo[] = [];
  readonly followers = new Map<number, FollowerInfo>();
  readonly followerList: FollowerInfo[] = [];
  readonly blocks = new Map<number, PlayerInfo>();
  /**
   * Second index of the blocked players. It has to follow each change of `blocks`, and also a
   * change of name, since the name is the key.
   */
  readonly blocksByName = new Map<string, PlayerInfo>();
  readonly blockList: PlayerInfo[] = [];
  readonly recommends = new Map<number, PlayerInfo>();
  readonly recommendList: PlayerInfo[] = [];
  /** Whether the rows of followed players show the button to unfollow. Stays true when the window closes. */
  isDeleteStatus = false;

  /**
   * Pairs for `add`, `drop` and `clear`. They must stay below the public fields, because fields
   * are initialized in order and the pairs would otherwise hold undefined.
   */
  readonly #follows = [this.follows, this.followList] as const;
  readonly #followers = [this.followers, this.followerList] as const;
  readonly #blocks = [this.blocks, this.blockList] as const;
  readonly #recommends = [this.recommends, this.recommendList] as const;
  /**
   * The methods are passed without being bound. They read private members, so they have to be
   * called with this object as `this`.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [CAN_SEND, this.checkSendRedTip],
    [CAN_ACCEPT, this.checkAcceptRedTip],
  ];

  // Lookups

  isInFollow(rid: number): boolean {
    return this.follows.has(rid);
  }
  isInBlock(rid: number): boolean {
    return this.blocks.has(rid);
  }
  isInBlockByName(name: string): boolean {
    return this.blocksByName.has(name);
  }
  isMutual(rid: number): boolean {
    return this.follows.has(rid) && this.followers.has(rid);
  }
  getFollowInfo(rid: number): FollowInfo | undefined {
    return this.follows.get(rid);
  }
  /**
   * Returns the records from the followed players, not those from the followers. The gift status
   * in them therefore concerns gifts that the player sends.
   */
  getMutualList(): FollowInfo[] {
    return this.followList.filter(({ rid }) => this.followers.has(rid!));
  }

  /**
   * Returns a list of players. `kind` is 0 for followed players, 1 for followers, 2 for blocked players, 3 for
   * recommended players, 4 for friends. Players who are online come first, then the list is sorted by power.
   */
  viewGetList(kind: number): PlayerInfo[] {
    const { followList, followerList, blockList, recommendList } = this;
    // The position in this array is the `kind`, so the order must not change.
    const lists: PlayerInfo[][] = [followList, followerList, blockList, recommendList];
    // An unknown `kind` gives an empty list.
    const list = kind === FRIENDS ? this.getMutualList() : (lists[kind] ?? []);
    // Sorts a copy, so the stored lists keep their own order. For example, players with power 500
    // (online), 2000 (offline) and 900 (online) come out as 900, 500, 2000.
    return list.toSorted(
      inOrder(
        ({ isOnline }) => (isOnline ? 0 : 1),
        ({ ability }) => -ability,
      ),
    );
  }

  viewGetSendTimeDesc(): string {
    return progress(this.owner.sendGiftNum, 'FOLLOW_SEND_GIFT_NUM');
  }
  viewGetAcceptTimeDesc(): string {
    return progress(this.owner.acceptGiftNum, 'FOLLOW_ACCEPT_GIFT_NUM');
  }
  ViewGetFollowNumDesc(): string {
    return progress(this.followList.length, 'FOLLOW_MAX_NUM');
  }
  viewGetFollowerNumDesc(): string {
    return progress(this.followerList.length, 'FOLLOWER_MAX_NUM');
  }
  viewGetBlockNumDesc(): string {
    return progress(this.blockList.length, 'BLACKLIST_MAX_NUM');
  }

  // Red points

  get #canSend(): boolean {
    // With a limit of 10, the tenth gift is still possible at a count of 9, but nothing more at a
    // count of 10. The count belongs to `owner` and isn't changed in this class.
    return this.owner.sendGiftNum < limit('FOLLOW_SEND_GIFT_NUM');
  }
  get #canAccept(): boolean {
    return this.owner.acceptGiftNum < limit('FOLLOW_ACCEPT_GIFT_NUM');
  }

  /**
   * A `giftStatus` of 0 means that this player hasn't been sent a gift since the last reset. The
   * red point disappears when the limit is reached, even if such players remain.
   */
  checkSendRedTip(): boolean {
    return this.#canSend && this.followList.some(({ giftStatus }) => giftStatus === 0);
  }

  /**
   * A gift is waiting if the follower has sent one (`giftStatus` isn't 0) and it hasn't been
   * accepted (`receiveStatus` is 0).
   */
  checkAcceptRedTip(): boolean {
    return (
      this.#canAccept && this.followerList.some(each => each.giftStatus !== 0 && each.receiveStatus === 0)
    );
  }

  /**
   * As long as the friends feature is closed, no red point is updated. The methods below can
   * therefore call this without checking the feature themselves.
   */
  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.FRIENDS)) super.triggerRedTip();
  }

  // Actions of the player

  /**
   * Opens the chat with another player and returns true. If the two players aren't friends, shows a message and returns
   * false.
   */
  openChatPanel(rid = 0): boolean {
    // An ID of 0 means no particular friend. It skips the check, and the window opens without a
    // name.
    if (rid && !this.isMutual(rid)) {
      Prompt.msgId('chat_friend_must_be_mutual');
      return false;
    }
    UI.in.openUI('FriendPrivateMsgView', this.getFollowInfo(rid)?.name);
    return true;
  }

  following(name: string): void {
    this.owner.hall.following(name);
  }

  unfollow(rid: number): void {
    // The mate can't be unfollowed. This is decided here, so no request reaches the server.
    if (rid === this.owner.mateRid) Prompt.msgId('fate_can_not_unfollow');
    else this.owner.hall.unfollow(rid);
  }

  addBlockList(name: string): void {
    // Compares names because blocking works by name, whereas unblocking works by ID.
    if (name === this.owner.mateName) Prompt.msgId('fate_can_not_block');
    else this.owner.hall.addBlockList(name);
  }

  delBlockList(rid: number): void {
    this.owner.hall.delBlockList(rid);
  }

  sendGift(rid: number): void {
    // Changes no status yet. The record is only marked when the server answers with `onSendGift`.
    if (this.#maySend()) this.owner.hall.sendGift(rid);
  }

  sendGiftAll(): void {
    if (this.#maySend()) this.owner.hall.sendGiftAll();
  }

  acceptGift(rid: number): void {
    if (this.#mayAccept()) this.owner.hall.acceptGift(rid);
  }

  acceptGiftAll(): void {
    if (this.#mayAccept()) this.owner.hall.acceptGiftAll();
  }

  getRecommendList(): void {
    this.owner.hall.getRecommendList();
  }

  /**
   * Shows a message if the limit is reached, so it is meant for a real attempt to send. Code that
   * only needs the answer, such as the check for the red point, uses `#canSend`.
   */
  #maySend(): boolean {
    if (!this.#canSend) Prompt.msgId('follow_send_gift_num_not_enough');
    return this.#canSend;
  }

  /**
   * Counterpart of `#maySend` for accepting gifts, with its own limit and message.
   */
  #mayAccept(): boolean {
    if (!this.#canAccept) Prompt.msgId('follow_accept_num_not_enough');
    return this.#canAccept;
  }

  // Server calls about followed players, followers, blocked players and recommended players

  onSyncFollowInfo(
    follows: readonly Struct<'Follow'>[],
    followers: readonly Struct<'FollowerInfo'>[],
    blocks: readonly Struct<'PlayerInfo'>[],
  ): void {
    // Missing records and records without a player are ignored.
    for (const each of blocks) if (each?.rid) this.#block(each.rid, each);
    // The blocked players must already be stored at this point, because `#isWelcome` looks them
    // up. In the opposite order, a blocked player could get into the followed players or
    // followers.
    for (const each of follows) if (this.#isWelcome(each)) add(this.#follows, each.rid, new FollowInfo(each));
    for (const each of followers)
      if (this.#isWelcome(each)) add(this.#followers, each.rid, new FollowerInfo(each));
    // Runs after all three lists are filled, since the checks go through followed players and
    // followers.
    this.triggerRedTip();
    App.dispatch(Events.followsChanged);
    App.dispatch(Events.followersChanged);
    App.dispatch(Events.blocksChanged);
  }

  /**
   * Refuses a missing record, an ID of 0 and a blocked player.
   */
  #isWelcome(player: Struct<'PlayerInfo'> | undefined): boolean {
    return !!player?.rid && !this.blocks.has(player.rid);
  }

  /**
   * Stores the same object under its ID and its name. The key is the name in the record, so that
   * `onDelBlockList` can find the entry through the record later.
   */
  #block(rid: number, data: Struct<'PlayerInfo'>): void {
    const player = new PlayerInfo(data);
    add(this.#blocks, rid, player);
    this.blocksByName.set(player.name, player);
  }

  onFollow(rid: number, data: Struct<'Follow'>): void {
    // A repeated call for the same player is ignored. Otherwise the array would contain the player
    // twice.
    if (this.follows.has(rid)) return;
    add(this.#follows, rid, new FollowInfo(data));
    this.triggerRedTip();
    App.dispatch(Events.followsChanged);
    // A followed player is no longer recommended. The event is only sent if the player was in that
    // list.
    if (drop(this.#recommends, rid)) App.dispatch(Events.recommendationsChanged);
  }

  /**
   * Concerns the answer to a request only. The list itself changes through `onFollow`.
   */
  followResult(errcode: number): void {
    tellRefusal(errcode);
  }

  /**
   * An unknown ID leaves the list as it is, but the event is still sent.
   */
  onUnfollow(rid: number): void {
    drop(this.#follows, rid);
    this.triggerRedTip();
    App.dispatch(Events.followsChanged);
  }

  onBeFollow(rid: number, data: Struct<'FollowerInfo'>): void {
    if (this.followers.has(rid)) return;
    add(this.#followers, rid, new FollowerInfo(data));
    this.triggerRedTip();
    App.dispatch(Events.followersChanged);
  }

  onBeUnfollow(rid: number): void {
    drop(this.#followers, rid);
    this.triggerRedTip();
    App.dispatch(Events.followersChanged);
  }

  onAddBlockList(rid: number, data: Struct<'PlayerInfo'>): void {
    if (this.blocks.has(rid)) return;
    // Blocking ends the relation in both directions. `onBeBlockList` removes the player from
    // followers and followed players and sends the events of these two lists, so only the event
    // for the blocked players remains to be sent here.
    this.#block(rid, data);
    this.onBeBlockList(rid);
    this.triggerRedTip();
    App.dispatch(Events.blocksChanged);
  }

  /**
   * Also called by the server. It doesn't touch the player's own list of blocked players, because
   * in this case the other player did the blocking.
   */
  onBeBlockList(rid: number): void {
    this.onBeUnfollow(rid);
    this.onUnfollow(rid);
  }

  onDelBlockList(rid: number): void {
    const player = drop(this.#blocks, rid);
    // Uses the name from the removed record, which `onNotifyName` keeps equal to the key.
    if (player) this.blocksByName.delete(player.name);
    this.onUnfollow(rid);
    App.dispatch(Events.blocksChanged);
  }

  onGetRecommendList(players: readonly Struct<'PlayerInfo'>[]): void {
    // The new recommendations replace the old ones instead of being added to them.
    clear(this.#recommends);
    for (const each of players) {
      // Leaves out blocked players and the player's own record.
      if (this.#isWelcome(each) && each.rid !== this.owner.rid)
        add(this.#recommends, each.rid, new PlayerInfo(each));
    }
    App.dispatch(Events.recommendationsChanged);
  }

  // Server calls about gifts

  onSendGift(rid: number, errcode: number): void {
    // Treats a single gift as a list with one ID. Status, red points and event thus have one
    // common path. A refused gift changes nothing.
    if (!isRefused(errcode) && this.follows.has(rid)) this.onSendGiftAll([rid]);
  }

  /**
   * IDs of players who aren't followed are skipped when the status is set, but the event still
   * contains the whole list.
   */
  onSendGiftAll(rids: readonly number[]): void {
    for (const rid of rids) {
      const follow = this.follows.get(rid);
      if (follow) follow.giftStatus = 1;
    }
    this.triggerRedTip();
    App.dispatch(Events.giftsSent, rids);
  }

  onReceiveGift(rid: number): void {
    const follower = this.followers.get(rid);
    if (!follower) return;
    // Marks the gift as not yet accepted, even if an earlier one from this follower was.
    follower.receiveStatus = 0;
    // Changes only a status of 0. A value that already stands for a sent gift, for example 2, is
    // kept. Together with the line above this fulfils the condition in `checkAcceptRedTip`.
    follower.giftStatus ||= 1;
    this.triggerRedTip();
    App.dispatch(Events.giftsReceived, [rid]);
  }

  onAcceptGift(rid: number, errcode: number): void {
    if (!isRefused(errcode) && this.followers.has(rid)) this.onAcceptGiftAll([rid]);
  }

  /**
   * Only `receiveStatus` changes. `giftStatus` still says that the follower sent a gift, and the
   * two together mean that it has been accepted.
   */
  onAcceptGiftAll(rids: readonly number[]): void {
    for (const rid of rids) {
      const follower = this.followers.get(rid);
      if (follower) follower.receiveStatus = 1;
    }
    this.triggerRedTip();
    App.dispatch(Events.giftsReceived, rids);
  }

  /** Called when a new day begins. The player can send gifts again. */
  onFollowResetTime(): void {
    // Resets only the gifts that the player sends. Gifts from followers that are still waiting can
    // be accepted afterwards.
    for (const follow of this.followList) follow.giftStatus = 0;
    this.triggerRedTip();
    App.dispatch(Events.followsChanged);
  }

  // Server calls about changes of players in the lists

  onNotifyOnline(rid: number, isOnline: boolean): void {
    this.#note(rid, player => {
      player.isOnline = isOnline;
    });
  }

  onNotifyAbility(rid: number, ability: number): void {
    this.#note(rid, player => {
      player.ability = ability;
    });
  }

  onNotifyIcon(rid: number, icon: number): void {
    this.#note(rid, player => {
      player.icon = icon;
    });
  }

  onNotifySex(rid: number, sex: number): void {
    this.#note(rid, player => {
      player.sex = sex;
    });
  }

  onNotifyLevel(rid: number, level: number): void {
    // Unlike `#note`, this sends a single event with the ID, even if the player is in several
    // lists. Listeners can then update one player instead of a whole list.
    for (const [player] of this.#recordsOf(rid)) player.level = level;
    App.dispatch(Events.friendChanged, rid);
  }

  onNotifyName(rid: number, name: string): void {
    const blocked = this.blocks.get(rid);
    // Moves the entry to the new name. This must happen before the loop below, because the old key
    // is read from the record, which the loop overwrites.
    if (blocked) {
      this.blocksByName.delete(blocked.name);
      this.blocksByName.set(name, blocked);
    }
    // Remembers the old name before it is overwritten. If 甲 becomes 乙, the chat needs both names
    // to move its messages. The name is only known for followed players, so the chat isn't told
    // about others.
    const before = this.follows.get(rid)?.name;
    for (const [player] of this.#recordsOf(rid)) player.name = name;
    if (before) use('ChatCon')?.renameFriend(before, name);
    App.dispatch(Events.friendChanged, rid);
  }

  /**
   * Writes to each record of the player and sends the event of its list right after. For a friend
   * this means two records and two events, and when the first event is sent, the second record
   * still has the old value.
   */
  #note(rid: number, write: (player: PlayerInfo) => void): void {
    for (const [player, code] of this.#recordsOf(rid)) {
      write(player);
      App.dispatch(code);
    }
  }

  /**
   * The same player has a separate record in each list, so a change has to be written to all of
   * them. Recommended players aren't included and keep their values until the next recommendations
   * arrive.
   */
  #recordsOf(rid: number) {
    const lists = [
      [this.follows.get(rid), Events.followsChanged],
      [this.followers.get(rid), Events.followersChanged],
      [this.blocks.get(rid), Events.blocksChanged],
    ] as const;
    // Lists without this player are left out, so an unknown ID gives an empty array and the loops
    // above do nothing.
    return lists.flatMap(([player, code]) => (player ? [[player as PlayerInfo, code] as const] : []));
  }

  override onDestroy(): void {
    // `blocksByName` isn't part of the pairs and has to be cleared separately.
    for (const each of [this.#follows, this.#followers, this.#blocks, this.#recommends]) clear(each);
    this.blocksByName.clear();
    super.onDestroy();
  }
}

classes.register('com.FriendCon', FriendCon);
