/*
 * Draws the activity page of a plan, the cells of its level list and the reward cells. All of them
 * read the plan held by `viewData` and never change it: taps send requests through
 * `DynamicActivityCon` or open other windows, and the new state shows once an event reports it.
 * `update` draws the whole page, while `command` redraws just the part that an event affects.
 * Lock, cover and check mark are decided in the plan data, so the cells only copy flags.
 */
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { OFFER_SHOWN } from '#player/purchases/OfferWindow';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { USE_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import { promoteLabel } from './dialogs';
import type { DynamicVornItemSkin, DynamicVornPlanItemSkin, DynamicVornPlanViewSkin } from './skins';
import type { PlanItem, VornPlanData, VornPlanSubData } from './VornPlanData';

const SCROLL_MS = 500;

/**
 * Merges with the class of the same name, which gives the parts of the skin, such as `levelList`,
 * their types on `this`. It produces no code, so the parts themselves must come from the skin at
 * run time.
 */
export interface DynamicPlanView extends PartsOf<typeof DynamicVornPlanViewSkin> {}

/** Page with the levels of a plan and their rewards. */
export class DynamicPlanView extends StackViewBase<TimeLimitSubData<VornPlanData>> {
  static override skin = 'DynamicVornPlanViewSkin';
  /**
   * Whether the list of levels has scrolled since the page opened. The first time, the list scrolls without an
   * animation.
   */
  #hasScrolled = false;
  /**
   * `command` treats every code other than `activityPlanChanged` as a change of items and reads
   * `data.itemIds`, so another event in this list needs its own branch there.
   */
  override commands = [Events.activityPlanChanged, Events.itemsChanged];

  private get plan(): VornPlanData | undefined {
    return this.viewData?.data;
  }

  protected override onShow(): void {
    this.#hasScrolled = false;
    // The ID is 0 if none of the configured recharge IDs is in the recharge list; the call is made
    // even then.
    if (this.plan) PlatformUtils.cpConsumeLog(OFFER_SHOWN, this.plan.getRechargeId());
  }

  protected override addUI(): void {
    super.addUI();
    // A function, so that the ID is read at the time of the tap and not when the handlers are
    // attached.
    const id = () => this.viewData?.mainActivityId ?? 0;
    this.onTap(this.taskBtn, this.#openTasks);
    this.onTap(this.buyLvBtn, () => UI.in.openUI('DynamicPlanBuyView', this.viewData));
    this.onTap(this.previewBtn, () => UI.in.openUI('DynamicPlanPreView', this.viewData));
    this.onTap(this.shopBtn, () => {
      if (this.plan?.shopLink) UI.in.openUI('DynamicActivityView', this.plan.shopLink);
    });
    this.onTap(this.promoteBtn, () => DynamicActivityCon.in?.buyPlanKillOper(id()));
    this.onTap(this.getAllBtn, () => DynamicActivityCon.in?.getPlanKillAllAward(id()));
    this.onTap(this.receivedBtn, () => Prompt.msgId('time_limit_no_reward'));
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: DynamicPlanView.skin }));
  }

  /** Opens the window with the tasks. Requests their progress, because the server only reports completed tasks. */
  #openTasks(): void {
    // The answer changes the same plan object and raises `activityPlanChanged`, which the window
    // listens to. Until then the window shows the previous progress.
    DynamicActivityCon.in?.getPlanKillOperInfo(this.viewData?.mainActivityId ?? 0);
    // This window takes the plan itself, unlike the purchase and preview windows, which also need
    // the activity ID from `viewData`.
    UI.in.openUI('DynamicPlanTaskView', this.plan);
  }

  override update(): void {
    const { plan } = this;
    if (!plan) return;
    this.updateImage(this.bgImg, plan.bgUrl);
    this.timeTxt.text = this.viewData!.getTimeDesc();
    this.#showPlan(plan);
  }

  override command(...[code, data]: Heard<this>): void {
    const { plan } = this;
    if (!plan) return;
    // A change of the bag matters only if it includes the plan's item. With `consumeItemId` 0
    // there is no such item, and the event is ignored.
    if (code === Events.activityPlanChanged) this.#showPlan(plan);
    else if (plan.consumeItemId && data.itemIds.includes(plan.consumeItemId)) this.#showItem(plan);
  }

  #showPlan(plan: VornPlanData): void {
    const { level, exp, maxExp, maxLevel, hasBuyPromote } = plan;
    const isFull = level >= maxLevel;
    this.levelTxt.text = Msg.getPHE('common_level_desc', level);
    this.expTxt.visible = !isFull;
    this.expTxt.text = Msg.getPHE('common_exp_progress', exp, maxExp);
    // At the last level the bar shows 1 of 1, so it is full whatever `exp` holds. Below that, 30
    // of 120 points fill a quarter.
    this.expBar.maximum = isFull ? 1 : maxExp;
    this.expBar.value = isFull ? 1 : exp;

    this.levelList.collection = plan.levelList;
    // Has to follow the new collection, because it measures the list's content.
    this.#showLevel(plan);

    // Holds at most three items: one normal, then up to two promoted. A missing index gives
    // `undefined`, which clears the cell. With special levels 10 and 20, claiming the normal
    // reward of 10 moves this on to 20, where it stays after the last claim.
    const next = plan.getNextSpecialReward();
    for (const [index, cell] of [this.nextItem1, this.nextItem2, this.nextItem3].entries())
      cell.data = next.itemList[index];
    this.nextTxt.text = Msg.getPHE('wanted_can_receive', Msg.getPHE('common_level_desc', next.level));
    this.promoteBtn.label = promoteLabel(plan);

    this.#showItem(plan);
    const hasReward = plan.hasReward();
    if (hasBuyPromote) this.currentState = hasReward ? 'receive' : 'haveReceived';
    else this.currentState = hasReward ? 'normal' : 'normalReceived';
  }

  /** Scrolls to the first level that has a reward to claim or isn't reached yet. */
  #showLevel(plan: VornPlanData): void {
    const { levelList, levelScroller } = this;
    // Applies the pending layout now. Otherwise the heights below could still belong to the
    // previous collection.
    this.validateNow();
    // Returns before `#hasScrolled` is set, so the first scroll that can be measured still jumps.
    // It also avoids a division by zero.
    if (!levelScroller.height || !levelList.elementCount) return;
    // Average height of a row, which assumes rows of equal height. With 20 levels in 2000 pixels a
    // row takes 100, so index 7 asks for 700; a scroller 1500 high limits that to 500.
    const length = levelList.contentHeight / levelList.elementCount;
    const max = Math.max(0, levelList.contentHeight - levelScroller.height);
    const scrollV = Math.min(max, length * plan.getCanClaimIndex());
    // An earlier animation would otherwise keep writing `scrollV` and compete with the new
    // position.
    Tween.stop(levelList);
    if (this.#hasScrolled) Tween.on(levelList).to({ scrollV }, SCROLL_MS);
    else levelList.scrollV = scrollV;
    this.#hasScrolled = true;
  }

  #showItem({ consumeItemId }: VornPlanData): void {
    const item = consumeItemId ? Item.getItemObject(0, consumeItemId) : undefined;
    this.itemTitle.text = item?.name ?? '';
    this.itemBtn.visible = !!consumeItemId;
    // The label and the tip may keep old values here, because the button is hidden.
    if (!consumeItemId) return;
    this.itemBtn.label = String(BagItems.in?.getItemNumByItemId(consumeItemId) ?? 0);
    const params = { id: this.viewData!.mainActivityId, itemId: consumeItemId };
    this.attachTip(this.itemBtn, USE_TIP, item, params);
  }

  protected override removeUI(): void {
    Tween.stop(this.levelList);
  }
}

export interface DynamicPlanLevelItemView extends PartsOf<typeof DynamicVornPlanItemSkin> {}

/**
 * Shows one level. The reward items are built again on each update, so their flags match the
 * plan's state at that moment.
 */
export class DynamicPlanLevelItemView extends ItemView<VornPlanSubData> {
  static override skin = 'DynamicVornPlanItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.levelTxt.text = Msg.getPHE('common_level_desc', data.level);
    this.normalItem.data = data.getNormalReward()[0];
    const [first, second] = data.getPromoteReward();
    this.promoteItem1.data = first;
    this.promoteItem2.data = second;
  }
}

export interface DynamicPlanItemView extends PartsOf<typeof DynamicVornItemSkin> {}

/** A reward of a level. Icons show whether it is locked, not reached yet, or already claimed. */
export class DynamicPlanItemView extends ItemView<PlanItem> {
  static override skin = 'DynamicVornItemSkin';

  /**
   * Has no early return for missing data, because an empty cell must still hide the item and all
   * three icons.
   */
  override update(): void {
    const { data } = this;
    this.singleItemView.data = data;
    // A reused cell would still show the previous item.
    this.singleItemView.visible = !!data;
    this.grayImg.visible = !!data?.needGrayMask;
    this.lockImg.visible = !!data?.needLock;
    this.checkImg.visible = !!data?.needCheckmark;
  }
}

// The plan's `operationPage` names the page by this same string, so both have to change together.
classes.register('DynamicPlanView', DynamicPlanView);
classes.register('DynamicPlanLevelItemView', DynamicPlanLevelItemView);
classes.register('DynamicPlanItemView', DynamicPlanItemView);
