/*
 * Draws the rows of the friend lists and turns taps on their buttons into requests to `FriendCon`.
 * `PlayerRow` fills the parts about the player and leaves the buttons to `showButtons` of the
 * subclass. A row is drawn fully when it gets its data. After that, `friendChanged` redraws the
 * player's details, and the other events a row listens to redraw its buttons. The rows don't
 * change the data after a tap, but wait for the event that reports the result.
 */
import * as Events from '#framework/events';
import type { EventCode } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import type { PlayerInfo } from '#player/profiles/PlayerInfo';
import { ItemView } from '#ui/ItemView';
import { showHead } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import { FriendCon } from './FriendCon';
import type { FollowerInfo, FollowInfo } from './records';
import type { FriendFansItemSkin, FriendFollowItemSkin, FriendListItemSkin } from './skins';

/**
 * The parts that the base class fills. The skin of each subclass has to contain them.
 */
type PlayerParts = Pick<
  PartsOf<typeof FriendListItemSkin>,
  'headIcon' | 'nameTxt' | 'vipItem' | 'onlineTxt' | 'levelTxt' | 'abilityTxt'
>;

/** Base class of rows for a player. A tap on the portrait opens the window about this player. */
abstract class PlayerRow<T extends PlayerInfo> extends ItemView<T> {
  /**
   * The wide type lets subclasses list other events. Those that replace the list must repeat
   * `friendChanged` to keep the player's details current.
   */
  override commands: EventCode[] = [Events.friendChanged];
  /**
   * Declared without creating fields, because an initialised field would hide the part that the
   * skin supplies.
   */
  declare readonly headIcon: PlayerParts['headIcon'];
  declare readonly nameTxt: PlayerParts['nameTxt'];
  declare readonly vipItem: PlayerParts['vipItem'];
  declare readonly onlineTxt: PlayerParts['onlineTxt'];
  declare readonly levelTxt: PlayerParts['levelTxt'];
  declare readonly abilityTxt: PlayerParts['abilityTxt'];

  protected abstract showButtons(player: T): void;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.headIcon, 'tap', () => {
      // A missing `rid` or one of 0 opens nothing.
      if (this.data?.rid) Player.in?.getAnotherPlayerInfo(this.data.rid);
    });
  }

  /**
   * Reads `data` at the time of the tap, so a listener that was added once also works after the
   * row has been given another player.
   */
  protected offer(button: Button, action: (player: T) => void): void {
    this.onTap(button, () => {
      if (this.data) action(this.data);
    });
  }

  override update(): void {
    if (!this.data) return;
    this.#showPlayer(this.data);
    this.showButtons(this.data);
  }

  /**
   * `friendChanged` carries the `rid` of the changed player, and rows of other players ignore it.
   * The remaining events carry no such check, so each row updates its own buttons.
   */
  override command(...[code, data]: Heard<this>): void {
    if (!this.data) return;
    if (code !== Events.friendChanged) this.showButtons(this.data);
    else if (data === this.data.rid) this.#showPlayer(this.data);
  }

  #showPlayer(player: T): void {
    showHead(this.headIcon, player);
    this.onlineTxt.markup = player.isOnlineDesc;
    this.nameTxt.text = player.name;
    this.vipItem.data = player.vipLevel;
    this.levelTxt.text = player.level;
    this.abilityTxt.text = player.ability;
  }
}

export interface FriendFollowItemView extends PartsOf<typeof FriendFollowItemSkin> {}

/** Row of a followed player. Has a button to send a gift, or one to unfollow. */
export class FriendFollowItemView extends PlayerRow<FollowInfo> {
  static override skin = 'FriendFollowItemSkin';
  /**
   * `followersChanged` is needed because a new or lost follower changes `isMutual`, and with it
   * the mark for friends.
   */
  override commands = [Events.giftsSent, Events.followersChanged, Events.friendChanged];

  protected override addUI(): void {
    super.addUI();
    this.offer(this.sendBtn, ({ rid = 0 }) => FriendCon.in?.sendGift(rid));
    this.offer(this.deleteBtn, ({ rid = 0 }) => FriendCon.in?.unfollow(rid));
  }

  /**
   * Outside the mode for unfollowing, a `giftStatus` of 0 shows the button to send and 1 shows the
   * mark. If it is undefined, neither appears. In the mode, only the button to unfollow is left.
   */
  protected override showButtons({ giftStatus, isMutual }: FollowInfo): void {
    const isEnding = !!FriendCon.in?.isDeleteStatus;
    show(this.sendBtn, !isEnding && giftStatus === 0);
    show(this.markImg, !isEnding && !!giftStatus);
    show(this.deleteBtn, isEnding);
    show(this.followMarkImg, isMutual);
  }
}

export interface FriendFollowerItemView extends PartsOf<typeof FriendFansItemSkin> {}

/** Row of a follower. Has buttons to accept the gift and to follow the player back. */
export class FriendFollowerItemView extends PlayerRow<FollowerInfo> {
  static override skin = 'FriendFansItemSkin';
  override commands = [Events.giftsReceived, Events.followsChanged, Events.friendChanged];

  protected override addUI(): void {
    super.addUI();
    // Following needs the name, while accepting a gift needs the `rid`, as the server's calls
    // demand.
    this.offer(this.followBtn, ({ name }) => FriendCon.in?.following(name));
    this.offer(this.receiveBtn, ({ rid = 0 }) => FriendCon.in?.acceptGift(rid));
  }

  /** Shows the buttons. An accepted gift is only shown if both players are friends. */
  protected override showButtons({ isMutual, giftStatus, receiveStatus }: FollowerInfo): void {
    // A waiting gift (1, 0) is shown for any follower. An accepted one (1, 1) is shown to friends
    // and hidden otherwise. Without a gift the group is hidden, whatever `receiveStatus` says.
    const hasGift = !!giftStatus && (isMutual || receiveStatus === 0);
    show(this.followGroup, !isMutual);
    show(this.followBtn, !isMutual);
    show(this.followMarkImg, isMutual);
    show(this.giftGroup, hasGift);
    // Both parts are inside `giftGroup`, so they matter only if the group is visible. An undefined
    // `receiveStatus` counts as not accepted here, but doesn't show the group by itself for a
    // player who isn't a friend.
    show(this.receiveBtn, !receiveStatus);
    show(this.markImg, !!receiveStatus);
  }
}

export interface ListedRow extends PartsOf<typeof FriendListItemSkin> {}
/**
 * Common base of the rows for blocked and recommended players. Their skin contains both buttons,
 * so each subclass has to show one and hide the other.
 */
export abstract class ListedRow extends PlayerRow<PlayerInfo> {
  static override skin = 'FriendListItemSkin';
}

/**
 * Keeps the inherited `friendChanged`, so a new name or level of a blocked player appears at once.
 */
export class FriendBlockItemView extends ListedRow {
  protected override addUI(): void {
    super.addUI();
    this.offer(this.cancelBtn, ({ rid = 0 }) => FriendCon.in?.delBlockList(rid));
  }

  protected override showButtons(): void {
    show(this.cancelBtn, true);
    show(this.followBtn, false);
  }
}

export class FriendRecommendItemView extends ListedRow {
  /**
   * Listens to no events. Such a row changes only when the list gives it data or redraws it.
   */
  override commands = [];

  protected override addUI(): void {
    super.addUI();
    this.offer(this.followBtn, ({ name }) => FriendCon.in?.following(name));
  }

  protected override showButtons(): void {
    show(this.cancelBtn, false);
    show(this.followBtn, true);
  }
}

// The lists in the skins refer to the rows by these names, so a renamed row must be changed there
// too.
classes.register('FriendFollowItemView', FriendFollowItemView);
classes.register('FriendFollowerItemView', FriendFollowerItemView);
classes.register('FriendBlockItemView', FriendBlockItemView);
classes.register('FriendRecommendItemView', FriendRecommendItemView);
