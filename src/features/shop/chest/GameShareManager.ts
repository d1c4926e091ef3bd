/*
 * Sends the player's requests about sharing rewards, keeps the answers in records and tells the
 * open pages about changes. A request leaves through `owner.hall`, and its answer arrives later in
 * an `on...` method. For boxes, friends and rebates, this method stops if the server refused,
 * changes the record and then calls `#tell`, which updates the red points and sends an event.
 * Pages hold the same record objects, so a record must be changed before its event is sent.
 * Counters and claim states such as `sopenBox`, `scdOverTime` and `collectAwardState` aren't kept
 * here but read from `owner`.
 */
import { Claim } from '#data/Claims';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import * as Events from '#framework/events';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { EventWith } from '#platform/core/heard';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { showRewards } from '#player/answers/showRewards';
import { hasRoom } from '#player/bag/hasRoom';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { RedPrompt } from '#ui/red/RedPrompt';
import type { chestCalls } from './calls';
import {
  ChestId,
  MAX_BOXES,
  TreasureChestHelpInfo,
  type TreasureChestInfo,
  TreasureChestInviteInfo,
  TreasureChestRewardInfo,
  TreasureChestSeekHelpInfo,
} from './records';

/** Codes of red points. The gifts are for adding the game to the desktop and for following its account. */
const Red = {
  ENTRY: 10_019,
  DESKTOP: 11_000,
  DESKTOP_GIFT: 11_001,
  FAVOURITE_GIFT: 11_200,
  FOLLOW: 11_100,
  FOLLOW_GIFT: 11_101,
  GUIDE: 12_400,
};

/**
 * Rewards for sharing the game. Sharing gives boxes that the player opens. There are further rewards for the number of
 * opened boxes and for invited friends. Also manages the gifts for adding the game to the desktop, for following its
 * account, and for reading its guide.
 */
export class GameShareManager extends PlayerCom implements Handles<typeof chestCalls> {
  /**
   * Can be undefined, so the window and its pages reach it with `?.` or check it first.
   */
  static in: GameShareManager | undefined;

  /** Whether the player has got a box for sharing the game, and can open it. */
  flag = false;

  readonly #boxes = new TreasureChestSeekHelpInfo();
  readonly #friends = new TreasureChestHelpInfo(ChestId.FRIENDS);
  readonly #upgrades = new TreasureChestHelpInfo(ChestId.UPGRADES);
  readonly #invites = new TreasureChestInviteInfo();
  readonly #rebates = new TreasureChestRewardInfo();
  /**
   * Holds the same objects as the fields above, under their IDs, so this field must come after
   * them. The fields keep the exact types that the answers need, such as for `setSlots`.
   */
  readonly #records = new Map<number, TreasureChestInfo>([
    [ChestId.BOXES, this.#boxes],
    [ChestId.FRIENDS, this.#friends],
    [ChestId.UPGRADES, this.#upgrades],
    [ChestId.INVITES, this.#invites],
    [ChestId.REBATES, this.#rebates],
  ]);

  /**
   * Pairs of a red point and its condition. With `showDesktop` set, an empty `collectAwardState`
   * lights DESKTOP, READY lights both gifts that use `#checkCollected`, and after the claim all
   * three are off. GUIDE stays lit until the gift is taken, so also before the guide was read.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.ENTRY, this.checkEntry],
    [Red.DESKTOP, () => !!this.owner.showDesktop && !this.owner.collectAwardState],
    [Red.DESKTOP_GIFT, this.#checkCollected],
    [Red.FAVOURITE_GIFT, this.#checkCollected],
    [Red.FOLLOW, () => !!this.owner.focusBonus && !this.owner.focusAwardState],
    [Red.FOLLOW_GIFT, () => !!this.owner.focusBonus && this.owner.focusAwardState === Claim.READY],
    [Red.GUIDE, () => App.isWxGame && this.owner.guideAwardState !== Claim.TAKEN],
  ];

  override onCreate(): void {
    super.onCreate();
    const prompt = RedPrompt.instance;
    if (this.checkGameShareInviteButtonRedTip()) prompt.onTreasureChestStatus();
    else {
      // `scdOverTime` is in seconds, but the trigger gets milliseconds: 1,500 becomes 1,500,000.
      // At that time the prompt checks the state again without any action of the player.
      const ready = this.owner.scdOverTime * 1000;
      CronTriggerUtils.registerTriggerAbsoluteTime(ready, prompt.onTreasureChestStatus, prompt);
    }
  }

  /**
   * Returns the record itself, not a copy, so a page that keeps it sees later changes.
   */
  viewGetInfoById(id: number): TreasureChestInfo | undefined {
    return this.#records.get(id);
  }

  /**
   * Finds a record by its own `shareId`, which can differ from its key in `#records`. Gives
   * undefined for the invites and for unknown IDs.
   */
  #helpOf(shareId: number): TreasureChestHelpInfo | undefined {
    return [this.#friends, this.#upgrades].find(record => record.shareId === shareId);
  }
  /**
   * Also covers the invites, which have a count of friends and rewards for it, but no reward for a
   * friend's level.
   */
  #countedOf(shareId: number): TreasureChestHelpInfo | TreasureChestInviteInfo | undefined {
    return shareId === ChestId.INVITES ? this.#invites : this.#helpOf(shareId);
  }

  getShareInfo(): void {
    this.owner.hall.getShareInfo();
  }
  /**
   * Only asks the server. The share dialog opens in `onShareSuccess`, after the request was
   * accepted.
   */
  shareSuccess(): void {
    this.owner.hall.shareSuccess();
  }
  /**
   * Nothing is sent without room in the bag, because the reward consists of items. The other
   * claims that give items have the same check.
   */
  openShareBox(): void {
    if (hasRoom()) this.owner.hall.openShareBox();
  }
  openAddBox(num: number): void {
    if (hasRoom()) this.owner.hall.openAddBox(num);
  }
  /**
   * Has no check for room, because this reward is money. The same holds for `getInviteAward`.
   */
  levelAward(shareId: number, slotId: number, rid: number): void {
    this.owner.hall.levelAward(shareId, slotId, rid);
  }
  postAward(shareId: number, index: number): void {
    if (hasRoom()) this.owner.hall.postAward(shareId, index);
  }
  getInviteAward(rid: number): void {
    this.owner.hall.getInviteAward(rid);
  }

  setCollectState(): void {
    this.owner.hall.setCollectState();
    this.triggerRedTip();
  }
  /** Unused in this project, but kept for extensions. */
  setFocusState(): void {
    this.owner.hall.setFocusState();
    this.triggerRedTip();
  }
  setGuideState(): void {
    this.owner.hall.setGuideState();
    this.triggerRedTip();
  }
  getCollectAward(): void {
    this.owner.hall.getCollectAward();
  }
  getFocusAward(): void {
    this.owner.hall.getFocusAward();
  }
  getGuideAward(): void {
    this.owner.hall.getGuideAward();
  }

  /**
   * Fills the records from the full state. Lists with an unknown `shareId` are skipped, and
   * without `invites` the rebates stay as they are. The event is sent once at the end, so
   * listeners don't see a half-filled state.
   */
  onShareInfo(
    opened: readonly number[],
    slotLists: readonly Struct<'ShareSlotListStruct'>[],
    friends: readonly Struct<'SharePlayerStruct'>[],
    posts: readonly Struct<'SharePostStruct'>[],
    invites: readonly Struct<'ShareInviteStruct'>[] | undefined,
  ): void {
    this.#boxes.setClaimed(opened);
    for (const { shareId, slots } of slotLists) this.#countedOf(shareId)?.setSlots(slots, friends);
    for (const { shareId, count, indexs } of posts) {
      const record = this.#countedOf(shareId);
      record?.setPost(count);
      record?.setClaimed(indexs);
    }
    if (invites) this.#rebates.setInvites(invites);
    this.#tell(Events.shareChestKnown);
  }

  /**
   * Called when the server has answered the request to share the game. Opens the platform's share dialog, unless the
   * request was refused.
   */
  onShareSuccess(ret: number): void {
    if (isRefused(ret)) return;
    PlatformUtils.showShare();
    this.triggerRedTip();
  }

  onOpenShareBox(ret: number, items: readonly Struct<'ItemInfo'>[]): void {
    if (isRefused(ret)) return;
    // Must be cleared before `#tell`, because the red points and the buttons of the pages read
    // `flag` while the event is handled.
    this.flag = false;
    this.#tell(Events.shareBoxOpened);
    showRewards(items);
  }

  onOpenAddBox(ret: number, num: number, items: readonly Struct<'ItemInfo'>[]): void {
    if (isRefused(ret)) return;
    // The answer repeats `num`, so the record can be updated without requesting the full state
    // again.
    this.#boxes.setClaimed([num]);
    this.#tell(Events.friendsBoxOpened);
    showRewards(items);
  }

  onLevelAward(ret: number, shareId: number, slotId: number): void {
    const record = this.#helpOf(shareId);
    // Without a matching record there is nothing to mark, so no event is sent either.
    if (isRefused(ret) || !record) return;
    record.setSlotClaimed(slotId);
    this.#tell(Events.friendLevelTaken);
  }

  onPostAward(ret: number, shareId: number, index: number, items: readonly Struct<'ItemInfo'>[]): void {
    const record = this.#countedOf(shareId);
    if (isRefused(ret) || !record) return;
    // `index` is the number of friends that the reward needs, not a position in a list.
    record.setClaimed([index]);
    this.#tell(Events.shareCountTaken);
    showRewards(items);
  }

  onGetInviteAward(ret: number, rid: number): void {
    if (isRefused(ret)) return;
    this.#rebates.remove(rid);
    this.#tell(Events.inviteRebateTaken);
  }

  onCollectAward(): void {
    this.triggerRedTip();
  }
  onFocusAward(): void {
    this.triggerRedTip();
  }
  onGuideAward(): void {
    this.triggerRedTip();
  }

  /**
   * Updates the red points first, so they already fit the new state when listeners react.
   */
  #tell(code: EventWith<undefined>): void {
    this.triggerRedTip();
    App.dispatch(code);
  }

  // Red points

  checkGameShareInviteButtonRedTip(): boolean {
    // Compares in seconds, and the exact end of the waiting time counts as over: `scdOverTime` 100
    // passes from `serverNow` 100,000. After the last box, the answer is false whatever the time.
    const { sopenBox, scdOverTime } = this.owner;
    return sopenBox !== MAX_BOXES && scdOverTime <= DateUtils.serverNow / 1000;
  }
  checkGameShareOpenBoxRedTip(): boolean {
    return this.owner.sopenBox !== MAX_BOXES && this.flag;
  }

  /**
   * Lights the entry if at least one shown record, the share button or the open button has
   * something to do. Without `shareBonus` it stays off.
   */
  private checkEntry(): boolean {
    if (!this.owner.shareBonus) return false;
    // Only WeChat shows the pages about friends.
    const shown = App.isWxGame ? [...this.#records.values()] : [this.#boxes];
    return (
      shown.some(record => record.checkTreasureChestInfoRedTip()) ||
      this.checkGameShareInviteButtonRedTip() ||
      this.checkGameShareOpenBoxRedTip()
    );
  }
  #checkCollected(): boolean {
    return !!this.owner.showDesktop && this.owner.collectAwardState === Claim.READY;
  }
}

classes.register('com.GameShareManager', GameShareManager);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.shareChestKnown]: undefined;
    [Events.shareBoxOpened]: undefined;
    [Events.friendsBoxOpened]: undefined;
    [Events.friendLevelTaken]: undefined;
    [Events.shareCountTaken]: undefined;
    [Events.inviteRebateTaken]: undefined;
  }
}
