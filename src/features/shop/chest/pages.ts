/*
 * Shows the records of `GameShareManager` as pages, one record for each page class. `update()`
 * fetches the record by `chestId` and refreshes every part, skipping those that a page lacks. Taps
 * on the share, open and reward buttons only send a request. The page changes when the answer has
 * reached the manager and its event arrives in `command()`, which refreshes just what the event
 * affects. A subclass mainly supplies its skin, its `chestId` and the events in `changes`, and
 * overrides a step where its parts differ.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { Label } from '#platform/kit/Label';
import type { List } from '#platform/kit/List';
import type { ProgressBar } from '#platform/kit/ProgressBar';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { disableBtn, enableBtn } from '#ui/common/locks';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { GameShareManager } from './GameShareManager';
import { ChestId, MAX_BOXES, type TreasureChestHelpInfo, type TreasureChestInfo } from './records';
import type { TreasureChestHelpStackViewSkin, TreasureChestRewardStackViewSkin } from './skins';

const RED = { invite: 34_001, open: 34_002, post: 34_202 };

/**
 * Looks the manager up at each use, so a page doesn't hold on to an old or missing one.
 */
const shares = () => GameShareManager.in;

/**
 * Base class of the pages in `TreasureChestView`. A page has a list, and can have buttons for sharing the game and for
 * opening a box.
 */
export abstract class TreasureChestStackViewBase<
  R extends TreasureChestInfo = TreasureChestInfo,
> extends StackViewBase<R> {
  /**
   * `declare` gives the part a type without creating a field, which could overwrite an assigned
   * part with undefined.
   */
  declare readonly itemList: List;
  // Parts that only some pages have
  declare readonly progressBar: ProgressBar | undefined;
  declare readonly timeTxt: Label | undefined;
  declare readonly currencyTxt: Label | undefined;
  declare readonly openBtn: Button | undefined;
  declare readonly inviteBtn: Button | undefined;
  declare readonly closeBtn: Button | undefined;

  /**
   * Subclasses set this in a field, which gets its value after the base constructor, so the
   * constructor mustn't read it.
   */
  protected abstract readonly chestId: number;
  /** Events that update the list and the progress bar. */
  protected readonly changes: readonly string[] = [];
  /**
   * Every page hears all these events. `command()` and `changes` decide which of them matter to
   * it.
   */
  override commands = [
    Events.moneyChanged,
    Events.shareChestKnown,
    Events.shareBoxOpened,
    Events.friendsBoxOpened,
    Events.friendLevelTaken,
    Events.shareCountTaken,
    Events.inviteRebateTaken,
    Events.sharing,
  ];

  protected override addUI(): void {
    super.addUI();
    if (this.openBtn) this.onTap(this.openBtn, this.onOpenButtonTap);
    if (this.inviteBtn) this.onTap(this.inviteBtn, this.onInviteButtonTap);
    if (this.closeBtn) this.onTap(this.closeBtn, this.onShopButtonTap);
    this.viewData = this.getViewData();
    this.itemList.scrollV = 0;
  }

  /**
   * The cast isn't checked at run time, so a subclass must choose a `chestId` whose record has the
   * type `R`.
   */
  protected getViewData(): R | undefined {
    return shares()?.viewGetInfoById(this.chestId) as R | undefined;
  }

  override update(): void {
    // `viewData` is undefined if `TreasureChestView` was opened again without being closed.
    this.viewData ??= this.getViewData();
    this.updateItemList();
    this.updateProgress();
    this.updateRemainingTime();
    this.updateCurrency();
    this.updateButton();
  }

  /**
   * After `shareBoxOpened`, the page for opened boxes refreshes its buttons, list and progress,
   * but a page without this event in `changes` stops after the buttons. `shareChestKnown` already
   * leads to a full update, so it doesn't belong in `changes`.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.moneyChanged) this.updateCurrency();
    if (code === Events.shareChestKnown) this.update();
    if (code === Events.sharing) this.updateRemainingTime();
    if (code === Events.shareBoxOpened || code === Events.sharing) this.updateButton();
    if (!this.changes.includes(code)) return;
    this.updateItemList();
    this.updateProgress();
  }

  protected updateItemList(): void {
    if (this.viewData) this.itemList.collection = this.viewData.list;
  }

  protected updateProgress(): void {
    const { progressBar, viewData } = this;
    if (!progressBar || !viewData) return;
    progressBar.maximum = viewData.cumulativeTotal;
    progressBar.value = viewData.cumulativeCurrent;
  }

  protected updateRemainingTime(): void {
    if (!this.timeTxt || !this.viewData) return;
    // Repeats each second only while there is time left. The direct call below fills the label at
    // once instead of a second later.
    if (this.viewData.remainingTime) this.addCycle(1000, this.timeTick);
    this.timeTick();
  }
  /**
   * An empty text means that the waiting time is over: the label is hidden and the task is
   * removed.
   */
  protected timeTick(): void {
    const text = this.viewData?.remainingTime ?? '';
    if (this.timeTxt) this.timeTxt.text = text;
    show(this.timeTxt, !!text);
    if (!text) this.removeTask(this.hashCode);
  }

  protected updateCurrency(): void {
    if (this.currencyTxt && this.viewData) this.currencyTxt.text = this.viewData.currency;
  }

  /**
   * Shows exactly one of the two buttons: the open button while a box is waiting, otherwise the
   * share button. After the last box, the share button stays visible but disabled. Pages that lack
   * either button are left alone.
   */
  protected updateButton(): void {
    const { inviteBtn, openBtn } = this;
    const con = shares();
    if (!inviteBtn || !openBtn || !con) return;
    const isOver = Player.in?.sopenBox === MAX_BOXES;
    show(inviteBtn, isOver || !con.flag);
    show(openBtn, !isOver && con.flag);
    // No red point has to be registered in this case, because both checks return false at
    // `MAX_BOXES`.
    if (isOver) {
      disableBtn(inviteBtn);
      return;
    }
    // Undoes an earlier `disableBtn`, in case `sopenBox` is below the maximum again.
    enableBtn(inviteBtn);
    const [shown, hidden] = con.flag ? [openBtn, inviteBtn] : [inviteBtn, openBtn];
    // The checks are taken from `con` without being bound, so `regRed` also gets `con` as their
    // context.
    const [red, check] = con.flag
      ? [RED.open, con.checkGameShareOpenBoxRedTip]
      : [RED.invite, con.checkGameShareInviteButtonRedTip];
    this.regRed(shown, red, check, con, [], ...TAB_CORNER);
    // The buttons swap roles when `flag` changes, so the hidden one must give up the red point of
    // its earlier role.
    this.unregRed(hidden);
  }

  protected onOpenButtonTap(): void {
    shares()?.openShareBox();
  }
  protected onInviteButtonTap(): void {
    shares()?.shareSuccess();
  }
  protected onShopButtonTap(): void {
    UI.in.closeUI('TreasureChestView');
  }
}

/** Page with the rewards for the number of opened boxes. */
export class TreasureChestSeekHelpStackView extends TreasureChestStackViewBase {
  static override skin = 'TreasureChestSeekHelpStackViewSkin';
  protected readonly chestId = ChestId.BOXES;
  /**
   * Opening a box raises the progress, and claiming a reward changes the state of an entry, so
   * both need a refresh.
   */
  protected override readonly changes = [Events.shareBoxOpened, Events.friendsBoxOpened];
}

/**
 * Adds the types of the skin's parts to the class. Names that the base class declares are left
 * out, because their types could conflict.
 */
export interface TreasureChestHelpStackView
  extends Omit<PartsOf<typeof TreasureChestHelpStackViewSkin>, keyof TreasureChestStackViewBase> {}

/** Page with the rewards for the levels of friends, and for the number of friends. */
export class TreasureChestHelpStackView extends TreasureChestStackViewBase<TreasureChestHelpInfo> {
  static override skin = 'TreasureChestHelpStackViewSkin';
  protected readonly chestId = ChestId.FRIENDS;
  protected override readonly changes = [Events.friendLevelTaken];

  protected override addUI(): void {
    super.addUI();
    // Reads `viewData` at the time of the tap, so the request has the current `index` and not the
    // one from when the page was built.
    this.onTap(this.postBtn, () => {
      const { viewData } = this;
      if (viewData) shares()?.postAward(viewData.shareId, viewData.index);
    });
  }

  override update(): void {
    super.update();
    const { viewData } = this;
    // Registered after `super.update()`, which may only now have fetched the record that the check
    // needs.
    if (viewData)
      this.regRed(this.postBtn, RED.post, viewData.checkTreasureChestPostRedTip, viewData, [], 'T');
  }

  override command(...heard: Heard<this>): void {
    const [code] = heard;
    super.command(...heard);
    // Claiming the reward for the number of friends moves the bar on, but doesn't change the
    // places in the list, so the event isn't in `changes`.
    if (code === Events.shareCountTaken) this.updateProgress();
  }

  protected override updateProgress(): void {
    super.updateProgress();
    if (!this.viewData) return;
    // A total of 0 means that there is no further number of friends to reach, so `fullLabel`
    // replaces the bar.
    const isFull = !this.viewData.cumulativeTotal;
    show(this.progressBar, !isFull);
    show(this.fullLabel, isFull);
  }
}

/** Page with the rewards for friends who have reached the level in row 3 of `ShareData`. */
export class TreasureChestUpgradeStackView extends TreasureChestStackViewBase {
  static override skin = 'TreasureChestUpgradeStackViewSkin';
  protected readonly chestId = ChestId.UPGRADES;
  protected override readonly changes = [Events.friendLevelTaken];
}

/** Page with the rewards for the number of invited players. */
export class TreasureChestInviteStackView extends TreasureChestStackViewBase {
  static override skin = 'TreasureChestInviteStackViewSkin';
  protected readonly chestId = ChestId.INVITES;
  /**
   * Only rewards for the number of friends exist here, so claims for levels don't matter.
   */
  protected override readonly changes = [Events.shareCountTaken];
}

export interface TreasureChestRewardStackView
  extends Omit<PartsOf<typeof TreasureChestRewardStackViewSkin>, keyof TreasureChestStackViewBase> {}

/** Page with the rebates for ingots that invited players have bought. */
export class TreasureChestRewardStackView extends TreasureChestStackViewBase {
  static override skin = 'TreasureChestRewardStackViewSkin';
  protected readonly chestId = ChestId.REBATES;
  protected override readonly changes = [Events.inviteRebateTaken];

  protected override addUI(): void {
    super.addUI();
    // The base class resets only the vertical position, so this page resets the horizontal one
    // itself.
    this.itemList.scrollH = 0;
  }

  /**
   * Without rebates, `fullLabel` takes the place of the list. The hidden list keeps its old
   * entries until there are new ones, so it must not be shown in between.
   */
  protected override updateItemList(): void {
    if (!this.viewData) return;
    const isEmpty = !this.viewData.list.length;
    this.itemList.visible = !isEmpty;
    this.fullLabel.visible = isEmpty;
    if (!isEmpty) super.updateItemList();
  }
}

/** Page classes, in the order of the tabs in `TreasureChestView`. */
export const PAGES = {
  TreasureChestSeekHelpStackView,
  TreasureChestHelpStackView,
  TreasureChestUpgradeStackView,
  TreasureChestInviteStackView,
  TreasureChestRewardStackView,
};
// The names must stay equal to the keys of `PAGES`.
classes.register('TreasureChestSeekHelpStackView', TreasureChestSeekHelpStackView);
classes.register('TreasureChestHelpStackView', TreasureChestHelpStackView);
classes.register('TreasureChestUpgradeStackView', TreasureChestUpgradeStackView);
classes.register('TreasureChestInviteStackView', TreasureChestInviteStackView);
classes.register('TreasureChestRewardStackView', TreasureChestRewardStackView);
