/*
 * Provides the tab pages of the friends window, which differ in the kind of players they list and
 * in their controls. A page takes its rows and texts from `FriendCon` and changes nothing itself:
 * a tap sends a request, and the event that follows makes `command` refresh the page. `FriendPage`
 * has the common path, and the subclasses supply `kind`, `count` and, if they deal with gifts,
 * `showGifts`. The mode for unfollowing is kept in `FriendCon`, where the rows read it too.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { List } from '#platform/kit/List';
import { ListCollection } from '#platform/kit/ListCollection';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { show } from '#ui/widgets/show';
import { CAN_ACCEPT, CAN_SEND, FriendCon } from './FriendCon';
import type {
  FriendBlackListStackViewSkin,
  FriendFansStackViewSkin,
  FriendFollowStackViewSkin,
} from './skins';

export interface FriendPage extends Pick<PartsOf<typeof FriendBlackListStackViewSkin>, 'numTxt'> {}

/** Base class of the pages in `FriendView`. Shows a list of players and their number. */
export abstract class FriendPage extends StackViewBase {
  /**
   * `declare` creates no field, so the part that comes from the skin isn't overwritten with
   * undefined. The skins put the list inside `scroller`.
   */
  declare readonly list: List;
  readonly #players = new ListCollection();

  /**
   * Selects the list in `FriendCon.viewGetList`: 0 for followed players, 1 for followers, 2 for
   * blocked and 3 for recommended ones.
   */
  protected abstract readonly kind: number;
  protected abstract count(con: FriendCon): string;

  protected override initUI(): void {
    this.list.collection = this.#players;
  }

  /**
   * Empties the collection first, so that the rows take the order of `FriendCon` again. Later
   * events keep the order that is on the screen.
   */
  override update(): void {
    this.#players.replaceAll();
    this.#show();
  }

  /**
   * Events about gifts leave the list and its number alone and only update the gift controls. The
   * rows listen to these events themselves.
   */
  override command(...[code]: Heard<this>): void {
    const con = FriendCon.in;
    if (code !== Events.giftsSent && code !== Events.giftsReceived) this.#show();
    else if (con) this.showGifts(con);
  }

  /** Updates the rows, but keeps their order, so that a tap can't hit another player. */
  #show(): void {
    const con = FriendCon.in;
    if (!con) return;
    this.#players.renew(con.viewGetList(this.kind));
    this.numTxt.text = this.count(con);
    this.showGifts(con);
  }

  /**
   * Stays empty for pages without gifts, such as those for blocked and recommended players.
   */
  protected showGifts(_con: FriendCon): void {}

  protected redrawRows(): void {
    this.#players.refresh();
  }
}

/**
 * Leaves out the members that `FriendPage` already declares, such as `numTxt`, so that they aren't
 * declared twice.
 */
export interface FriendFollowStackView
  extends Omit<PartsOf<typeof FriendFollowStackViewSkin>, keyof FriendPage> {}
export class FriendFollowStackView extends FriendPage {
  static override skin = 'FriendFollowStackViewSkin';
  override commands = [Events.followsChanged, Events.giftsSent];
  protected override readonly kind = 0;

  protected override addUI(): void {
    super.addUI();
    this.bindItem(this.oneKeySendBtn, CAN_SEND);
    this.onTap(this.oneKeySendBtn, () => FriendCon.in?.sendGiftAll());
    this.onTap(this.cancelBtn, () => this.#setDeleting(true));
    this.onTap(this.quitBtn, () => this.#setDeleting(false));
  }

  protected override count(con: FriendCon): string {
    return con.ViewGetFollowNumDesc();
  }

  /**
   * Also runs on every full refresh, so the buttons match the mode when the page opens while the
   * mode is still on.
   */
  protected override showGifts(con: FriendCon): void {
    this.timesTxt.text = con.viewGetSendTimeDesc();
    this.#showMode(con);
  }

  /**
   * The mode must be set before the rows are redrawn, because each row reads `isDeleteStatus` to
   * choose between its buttons for sending and unfollowing.
   */
  #setDeleting(isDeleting: boolean): void {
    const con = FriendCon.in;
    if (!con) return;
    con.isDeleteStatus = isDeleting;
    this.redrawRows();
    this.#showMode(con);
  }

  /**
   * Either the buttons for sending and for starting the mode are visible, or the one that ends it.
   */
  #showMode({ isDeleteStatus }: FriendCon): void {
    show(this.oneKeySendBtn, !isDeleteStatus);
    show(this.cancelBtn, !isDeleteStatus);
    show(this.quitBtn, isDeleteStatus);
  }
}

export interface FriendFollowerStackView
  extends Omit<PartsOf<typeof FriendFansStackViewSkin>, keyof FriendPage> {}
export class FriendFollowerStackView extends FriendPage {
  static override skin = 'FriendFansStackViewSkin';
  override commands = [Events.followersChanged, Events.giftsReceived];
  protected override readonly kind = 1;

  protected override addUI(): void {
    super.addUI();
    this.bindItem(this.oneKeyReceiveBtn, CAN_ACCEPT);
    this.onTap(this.oneKeyReceiveBtn, () => FriendCon.in?.acceptGiftAll());
  }

  protected override count(con: FriendCon): string {
    return con.viewGetFollowerNumDesc();
  }

  protected override showGifts(con: FriendCon): void {
    this.timesTxt.text = con.viewGetAcceptTimeDesc();
  }
}

export class FriendBlockStackView extends FriendPage {
  static override skin = 'FriendBlackListStackViewSkin';
  override commands = [Events.blocksChanged];
  protected override readonly kind = 2;

  protected override count(con: FriendCon): string {
    return con.viewGetBlockNumDesc();
  }
}

export class FriendRecommendStackView extends FriendPage {
  static override skin = 'FriendRecommendListStackViewSkin';
  override commands = [Events.recommendationsChanged];
  protected override readonly kind = 3;

  /**
   * Asks for players each time the page is shown. Until `recommendationsChanged` arrives, the page
   * shows what `FriendCon` already has.
   */
  protected override onShow(): void {
    FriendCon.in?.getRecommendList();
  }

  /**
   * This is the number of followed players, as on the first page, and not the number of
   * recommendations.
   */
  protected override count(con: FriendCon): string {
    return con.ViewGetFollowNumDesc();
  }
}

/** Page classes, in the order of the tabs. */
export const pages = {
  FriendFollowStackView,
  FriendFollowerStackView,
  FriendBlockStackView,
  FriendRecommendStackView,
};
classes.register('FriendFollowStackView', FriendFollowStackView);
classes.register('FriendFollowerStackView', FriendFollowerStackView);
classes.register('FriendBlockStackView', FriendBlockStackView);
classes.register('FriendRecommendStackView', FriendRecommendStackView);
