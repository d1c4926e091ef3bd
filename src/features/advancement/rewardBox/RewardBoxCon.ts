import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { Item, type ItemLike } from '#data/items';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils, MINUTE_SECONDS } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { BagItems, isFilled } from '#player/bag/BagItems';
import { hasRoom } from '#player/bag/hasRoom';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom, holds } from '#player/growth/GrowthCom';
import { Player } from '#player/Player';
import type { RedCheck } from '#player/PlayerCom';
import type { rewardBoxCalls } from './calls';
import { RewardBoxInfo } from './RewardBoxInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.treasureBowlKnown]: undefined;
    [Events.treasureBowlWorn]: undefined;
    [Events.treasureBowlRaised]: undefined;
    [Events.treasureBowlFilled]: { isAdd: boolean };
  }
}

/** Red point of a reward box that can be upgraded. */
export const CAN_LEVEL_UP = 30_119;
/** Equipment part of reward boxes. */
const PART = 9;

/** Component for the reward box that the player wears. The box collects income and items over time. */
export class RewardBoxCon extends GrowthCom implements Handles<typeof rewardBoxCalls> {
  static in: RewardBoxCon | undefined;

  protected override readonly funcId = Feature.REWARD_BOX;
  protected override readonly redChecks: readonly RedCheck[] = [[CAN_LEVEL_UP, () => this.checkCanUpLevel()]];
  private readonly _atts = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'reward_box_{0}' });
  protected override readonly given = [this._atts];

  private readonly _curInfo = new RewardBoxInfo();
  private readonly _infoMap = new Map<number, RewardBoxInfo>();
  private readonly _rewardItemMap = new Map<number, ItemLike>();
  #isInit = false;
  /**
   * ID of the box that the player has asked to equip. Until the answer arrives, a second request isn't sent,
   * because it would upgrade the box.
   */
  #awaitedId = 0;

  override onCreate(): void {
    super.onCreate();
    for (const { id, itemId } of Data.getData('RewardBoxData'))
      this._infoMap.set(itemId, new RewardBoxInfo(id, 1, true));
  }

  /** True once the reward box has been loaded. Until then, `RewardBoxInfo` raises no events. */
  get isInit(): boolean {
    return this.#isInit;
  }
  get_curInfo(): RewardBoxInfo {
    return this._curInfo;
  }
  getInfoByItemId(itemId: number): RewardBoxInfo | undefined {
    return this._infoMap.get(itemId);
  }
  get rewardItems(): ItemLike[] {
    return [...this._rewardItemMap.values()];
  }

  checkCanUpLevel(): boolean {
    const { itemId, costNum } = this._curInfo.cfg ?? {};
    return !!itemId && !!costNum && holds(itemId, costNum);
  }

  /** Returns a better reward box from the bag. Returns undefined if there is none. */
  canEquip(): ItemLike | undefined {
    return BagItems.in
      ?.getItemByEquipPart(PART)
      .find(item => item.canUse && (this.getInfoByItemId(item.id)?.id ?? 0) > this._curInfo.id);
  }
  autoWearBox(): boolean {
    const box = this.getInfoByItemId(this.canEquip()?.id ?? 0);
    if (box) this.reqLevelUpRewardBox(box.id);
    return !!box;
  }

  // Requests

  /** Upgrades the current box if `boxId` is its ID, otherwise equips the better box `boxId`. */
  reqLevelUpRewardBox(boxId: number): void {
    const { id, cfg } = this._curInfo;
    const isWorn = boxId === id;
    const row = isWorn ? cfg : this.#isBetter(boxId) && Data.getItem('RewardBoxData', boxId);
    const isAsked = boxId === this.#awaitedId;
    if (!row || isAsked || refuses([isWorn && !row.costNum, 'common_material_num_not_enough'])) return;
    this.pay({ itemId: row.itemId, num: isWorn ? row.costNum! : 1 }, {}, () => {
      if (!isWorn) this.#awaitedId = boxId;
      this.owner.hall.reqLevelUpRewardBox(boxId);
    });
  }

  /** True if at least one minute has passed since the last claim. Income is counted in whole minutes. */
  get canClaim(): boolean {
    return DateUtils.serverNow / 1000 - (Player.in?.rewardBoxLastTime ?? 0) >= MINUTE_SECONDS;
  }
  reqGetRewardBox(): void {
    if (!hasRoom()) return;
    if (!this.canClaim) Prompt.msgId('welfarehall_daily_benefits_online_time_not_enough');
    else this.owner.hall.reqGetRewardBox();
  }

  #isBetter(boxId: number): boolean {
    const { nextCfg } = this._curInfo;
    return !!nextCfg && boxId >= nextCfg.id;
  }

  // Answers

  onLoadRewardBox(id: number, lv: number): void {
    this.#isInit = false;
    this._curInfo.set_id(id);
    this._curInfo.set_lv(lv);
    this.#isInit = true;
    App.dispatch(Events.treasureBowlKnown);
    this.refreshAllHero();
    this.triggerRedTip();
  }

  onLevelUpRewardBox(ret: number, boxId: number): void {
    this.#awaitedId = 0;
    if (isRefused(ret)) return;
    if (boxId === this._curInfo.id) this._curInfo.set_lv(this._curInfo.lv + 1);
    else if (this.#isBetter(boxId)) this._curInfo.set_id(boxId);
    this.triggerRedTip();
  }

  onGetRewardBox(ret: number): void {
    if (!isRefused(ret)) App.dispatch(Events.treasureBowlFilled, { isAdd: false });
  }

  onRewardBoxBag(items: readonly Struct<'ItemInfo'>[]): void {
    this._rewardItemMap.clear();
    for (const item of items) this.#add(item);
    App.dispatch(Events.treasureBowlFilled, { isAdd: items.length > 0 });
  }

  onRewardBoxBagChange(changes: readonly Struct<'ItemChange'>[]): void {
    let isAdd = false;
    for (const change of changes) {
      const before = this._rewardItemMap.get(change.idx)?.num ?? 0;
      this._rewardItemMap.delete(change.idx);
      if (!isFilled(change)) continue;
      this.#add(change);
      isAdd ||= change.num > before;
    }
    App.dispatch(Events.treasureBowlFilled, { isAdd });
  }

  #add({ idx, id, num, extra, fromId }: Struct<'ItemInfo'>): void {
    const item = Item.getItemObject(idx, id, num, extra, fromId);
    if (item) this._rewardItemMap.set(idx, item);
  }

  // Hero attributes

  override onPropsAdd(): void {
    this._atts.keep(this.#attsNow());
  }
  updateBoxPropById(): void {
    this._atts.replace(this.#attsNow());
  }
  #attsNow(): { atts: Prop[] } | undefined {
    return this.isOpen(false) ? { atts: this._curInfo.curAtts } : undefined;
  }
}

classes.register('com.RewardBoxCon', RewardBoxCon);
