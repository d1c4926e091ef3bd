/*
 * Draws the current stage of Plan in sections that can be refreshed separately: prize, next stage,
 * tasks, offer to skip, and recharge hint. update calls #showStage, which redraws them all, while
 * command narrows an event down to the section it affects. The offer is not stored but worked out
 * at each read, both for drawing and when a button is tapped. Looping tweens and effects carry on
 * by themselves, so a redraw has to end the old ones first, and removeUI ends them when the window
 * goes.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { Group } from '#platform/kit/Group';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { CommonUtils } from '#ui/CommonUtils';
import { bob, stopBob } from '#ui/common/bob';
import { playDragonBoneRes, unloadPlayDragonBoneRes } from '#ui/common/figures';
import { FontMerge } from '#ui/FontMerge';
import { LinkUtils } from '#ui/links/LinkUtils';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { show } from '#ui/widgets/show';
import { Plan, Red } from './Plan';
import type { PlanBInfo } from './PlanBInfo';
import type { TargetPlanStackViewSkin } from './skins';
import type { GiftGuide } from './tables';

/** Sub-type of items that activate war spirits. */
const WAR_SPIRIT = 55;
/** Height in pixels to which the image floats, and the duration in milliseconds. */
const FLOAT = { height: 20, ms: 800 };
/** Positions in pixels between which the offer moves, and the duration of each movement in milliseconds. */
const SWING = { from: 93, to: 83, ms: 500 };
const GLOW = 'juexingguangquan';
/** Position in pixels of the glow behind the floating image, relative to the group `effect`. */
const GLOW_PLACE = [40, -170] as const;
/** ID of the stage in which the window suggests a first recharge. */
const RECHARGE_STAGE = 2;

/** An offer that lets the player skip the current stage. */
interface Offer {
  readonly guide: GiftGuide | undefined;
  /** Whether the player has enough pass items to skip the stage now. */
  readonly canPass: boolean;
  /** Whether the window shows the offer. */
  readonly applies: boolean;
}

export interface TargetPlanStackView extends PartsOf<typeof TargetPlanStackViewSkin> {}

/** Window with the current stage of the target plan and its tasks. Also shows what the next stage gives. */
export class TargetPlanStackView extends PanelView {
  static override skin = 'TargetPlanStackViewSkin';
  override commands = [
    Events.planIdChanged,
    Events.planStageDone,
    Events.plansChanged,
    Events.itemsChanged,
    Events.firstChargeChanged,
  ];
  readonly #glow = new EffectSlot();
  readonly #stoic = new EffectSlot();
  /**
   * Vertical position in pixels from which the image floats upwards; −1 until the window was shown for the first time.
   */
  #restingY = -1;

  protected override addUI(): void {
    super.addUI();
    // Stored once, so that later showings keep the same base position for the floating image. A
    // missing top gives 0, which is not negative and therefore also counts as stored.
    if (this.#restingY < 0) this.#restingY = this.iconImg.top ?? 0;
    this.iconImg.touchEnabled = false;
    this.addL(this.completeBtn, 'tap', this.onCompleteClick);
    // Reads the offer when tapped, so the listener stays valid when the stage changes.
    this.addL(this.opGrp1, 'tap', () => this.#followGuide(this.#offer?.guide));
    this.addL(this.opGrp2, 'tap', () => UI.in.openUI('SeekTreasureView'));
    this.addL(this.detailBtn, 'tap', this.#explain);
    this.regUI(this, 'JX-JXYM');
    this.regUI(this.completeBtn, 'JXYM-JXWCAN');
    this.regGuide('TargetPlanStackView.onCompleteClick', this.onCompleteClick);
    this.regGuide('TargetPlanStackView.onCloseTap', this.onCloseTap);
  }

  onCloseTap(): void {
    this.close();
    UI.in.closeUI('HomeCityView');
  }

  get #plan(): PlanBInfo | undefined {
    return Plan.instance?.currentPlan;
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getPlanTargetImg('bg/bg_1'));
    this.#showStage();
    this.bindItem(this.completeBtn, Red.STAGE);
  }

  override command(...[code, data]: Heard<this>): void {
    // The order of the tests matters. The third one catches the two stage events, so that
    // data.itemIds is read only for itemsChanged. Of the item changes, only those of the stage's
    // pass item matter here, because they decide whether the player can skip.
    if (code === Events.plansChanged) this.#showTasks();
    else if (code === Events.firstChargeChanged) this.#showRechargeHint();
    else if (code !== Events.itemsChanged) this.#showStage();
    else if (data.itemIds.includes(this.#plan?.passItemId ?? 0)) this.#showOffer();
  }

  #showStage(): void {
    const plan = this.#plan;
    if (!plan) return;
    this.panelBottomView.title = plan.name;
    if (plan.funcRes) this.updateImage(this.descImg, ConstD.getPlanTargetImg(`text/${plan.funcRes}`));
    // A stage with its own picture shows that group, and a stage without one shows the reward
    // group instead.
    this.funcGrp.visible = !!plan.funcRes;
    this.reward.visible = !plan.funcRes;
    // Must come before the prize and the stoic are drawn, since both use the groups `effect` and
    // `aniPic`. Clearing later would remove the new figures.
    this.#clearFigures();
    // Comes before #showNext, which hides the floating image again if there is no further stage.
    this.#showPrize(plan);
    // A stage that unlocks the stoics only shows the next stage if the player has a stoic.
    if (plan.functionId !== Feature.STOICS || this.#showStoic()) this.#showNext(plan);
    this.#showProgress();
    this.#showRechargeHint();
  }

  #clearFigures(): void {
    CommonUtils.unrenderPlayer(this.effect);
    unloadPlayDragonBoneRes(this.aniPic);
    // Returns both groups to normal size, so that a scale left by an earlier figure does not
    // affect the next one.
    for (const holder of [this.effect, this.aniPic]) holder.scaleX = holder.scaleY = 1;
    this.#glow.dispose();
    this.#stoic.dispose();
  }

  #showPrize(plan: PlanBInfo): void {
    // Only the first item is presented. For an empty list, item is undefined and the reward slot
    // is hidden.
    const [item] = plan.dropItems;
    // The float tween loops without end, so it is stopped before the image is hidden or gets the
    // icon of another stage.
    Tween.stop(this.iconImg);
    this.iconImg.visible = false;
    this.rewardItem.visible = !!item;
    if (item) {
      this.rewardItem.data = item;
      const isMoving = playDragonBoneRes(this.aniPic, item, item.subType === WAR_SPIRIT ? 0.6 : 0.7);
      // The floating icon is the fallback for items for which playDragonBoneRes does not report a
      // figure.
      if (!isMoving) this.#float(plan, ConstD.getItemIcon(item.icon));
    } else if (plan.newFuncCfg && plan.functionId !== Feature.STOICS) {
      // Stages without an item float the icon of the function they unlock. The stoics are excluded
      // because #showStoic draws into the same groups.
      this.#float(plan, ConstD.getOpenFunctionIcon(String(plan.newFuncCfg.icon ?? '')));
    }
  }

  #float({ itemPic }: PlanBInfo, icon: string): void {
    const { iconImg } = this;
    iconImg.visible = true;
    // A picture named by the stage itself takes precedence over the icon that the caller passes.
    this.updateImage(iconImg, itemPic ? ConstD.getPlanTargetImg(`icon/${itemPic}`) : icon);
    // One cycle takes 1600 ms. From a resting position of 100, y goes to 80 and back to 100. The
    // initial set matters if an earlier tween was stopped halfway.
    Tween.on(iconImg, { loop: true })
      .set({ y: this.#restingY })
      .to({ y: this.#restingY - FLOAT.height }, FLOAT.ms)
      .to({ y: this.#restingY }, FLOAT.ms);
    this.#glow.show(this.effect, ConstD.getUIEffect(`${GLOW}/`), GLOW)?.position.set(...GLOW_PLACE);
  }

  /** Shows the figure of the player with the stoic. Returns false if the player has no stoic. */
  #showStoic(): boolean {
    const stoic = use('StoicCon')?.stoicSysInfo.curStoicInfo;
    // The look comes from the level in showImgId, which is looked up separately from the stoic
    // itself.
    const look = stoic?.getLevelInfoByLevel(stoic.showImgId);
    // Nothing has been drawn up to here, so returning false leaves both groups as they were. The
    // caller then skips the preview of the next stage.
    if (!look) return false;
    const folder = ConstD.getSkillEffectUrl(look.effectRes);
    this.#stoic.show(this.aniPic, folder, folder && look.actionName)?.scale.set(1.6);
    CommonUtils.renderPlayer(this.effect, 0.75);
    const holder = this.aniPic.parent as Group;
    // Children with a higher index are drawn on top, so a lower index puts the stoic behind the
    // player. A truthy effectLayer asks for exactly that. With the stoic at 0, the player at 1 and
    // an effectLayer of 0, the two are swapped. If the order already fits, nothing happens, so
    // repeated calls do not flip it back.
    const isBehind = holder.indexOfChild(this.aniPic) < holder.indexOfChild(this.effect);
    if (isBehind !== !!look.effectLayer) holder.swapChildren(this.aniPic, this.effect);
    return true;
  }

  #showNext(plan: PlanBInfo): void {
    // Stages are looked up by consecutive IDs, so stage 4 previews stage 5. If there is no such
    // stage, the window switches to the state 'full'.
    const next = Plan.instance?.getPlanDataByPlanId(plan.id + 1);
    this.currentState = next ? 'normal' : 'full';
    if (next) this.#preview(next);
    else {
      // After the last stage there is nothing to preview, so the movement, the image and both
      // effects that were started earlier in the redraw are taken away again.
      Tween.stop(this.iconImg);
      this.iconImg.visible = false;
      this.#glow.dispose();
      this.#stoic.dispose();
    }
  }

  #preview(next: PlanBInfo): void {
    const [item] = next.dropItems;
    const { newFuncCfg } = next;
    this.lvNumTxt.text = FontMerge.getKey('target_1', next.id);
    this.planTitle.text = Msg.getPHE('plan_finish_title', next.name);
    this.planTitleTxt.text = Msg.getPHE('plan_preview_title', next.id + 1);
    this.descTxt.markup = next.desc;
    this.item.visible = !!item;
    if (item) this.item.data = item;
    // The unlocked function takes precedence over the item as the name of the next reward. With
    // neither of them, the text is empty.
    this.itemNameTxt.markup = newFuncCfg
      ? Msg.getPHE('activity_hall_pre_time_form_1', newFuncCfg.name)
      : (item?.itemTipsColorName ?? '');
    show(this.funcBtn, !!newFuncCfg);
    // The icon and title below come from the function's configuration, so a stage that unlocks
    // nothing ends here.
    if (!newFuncCfg) return;
    this.updateImage(this.icon, ConstD.getOpenFunctionIcon(String(newFuncCfg.icon ?? '')));
    this.updateImage(this.title, newFuncCfg.titleRes);
  }

  #showTasks(): void {
    if (this.#plan) this.itemList.collection = this.#plan.items;
  }

  #showProgress(): void {
    this.#showTasks();
    const isNeeded = !!Plan.instance?.planNeedShow();
    // The button and the text `maxTxt` exclude each other, depending on whether Plan still needs
    // to show a stage.
    this.completeBtn.visible = isNeeded;
    this.maxTxt.visible = !isNeeded;
    this.#showOffer();
  }

  #explain(): void {
    const plan = this.#plan;
    if (plan) UI.in.openUI('IntroductionView', { content: Msg.getPHE(plan.funcDesc) });
  }

  get #offer(): Offer | undefined {
    const plan = this.#plan;
    if (!plan) return undefined;
    // The parameter holds JSON text under the stage ID. A stage without an entry has no guide, so
    // its offer never applies, although canPass can still be true.
    const text = Data.getSystemParam('PLAN_GIFT_GUIDE')?.[plan.id];
    const guide: GiftGuide | undefined = text ? StringUtils.parseJson(text) : undefined;
    // The guide lists the server days on which it is valid. With [3, 4], the offer is possible on
    // days 3 and 4. A guide without days is valid on none.
    const isToday = !!guide?.day?.includes(NewFunction.openServerDay());
    // Skipping is possible only if the stage accepts passes and judgeIsFitPlanId does not hold for
    // it.
    const mayPass = plan.canUsePass && !Plan.instance?.judgeIsFitPlanId(plan.id, false);
    const isShown = !!guide && (NewFunction.isShow(guide.funcId) || plan.hasPass);
    // On a listed day with mayPass true, a player with enough pass items gets both flags. A player
    // without them gets only applies, and only if the guide's function is shown.
    return { guide, canPass: mayPass && plan.hasPass, applies: isShown && mayPass && isToday };
  }

  #showOffer(): void {
    const offer = this.#offer;
    const plan = this.#plan;
    if (!offer || !plan) return;
    const { applies, canPass } = offer;
    // While the offer applies, exactly one of the two is visible: the link if pass items are
    // lacking, or the cost if there are enough.
    this.opGrp1.visible = applies && !canPass;
    this.wakeCost.visible = applies && canPass;
    this.wakeCost.isTipColor = true;
    this.wakeCost.itemId_1 = plan.passItemId;
    this.wakeCost.costNum_1 = plan.consumeNum;
    this.completeBtn.label = Msg.getPHE(`plan_complete_btn_label_${applies && canPass ? 1 : 2}`);
    this.totalOpGrp.visible = applies;
    // Stopped before the check below, so that an offer that no longer applies does not keep
    // moving. It also prevents a second loop when the offer is shown again.
    Tween.stop(this.totalOpGrp);
    if (!applies) return;
    Tween.on(this.totalOpGrp, { loop: true })
      .set({ x: SWING.from })
      .to({ x: SWING.to }, SWING.ms, Ease.sineInOut)
      .to({ x: SWING.from }, SWING.ms, Ease.sineInOut);
  }

  onCompleteClick(): void {
    const plan = this.#plan;
    const offer = this.#offer;
    if (!plan || !offer) return;
    const { applies, canPass, guide } = offer;
    // Both flags can be true at once. canPass is tested first, so a player who has the pass items
    // gets the window for skipping and not the guide's link. With neither flag, the stage is
    // reported to Plan.
    if (canPass) UI.in.openUI('TargetStraightWindowView');
    else if (applies) this.#followGuide(guide);
    else Plan.instance?.reportPlanB(plan.id);
  }

  #followGuide(guide: GiftGuide | undefined): void {
    if (guide) LinkUtils.openTypeLink(guide.linkType, guide.linkParam);
  }

  #showRechargeHint(): void {
    // If 'FirstPopUpWindow' is not available, the optional call gives undefined and the hint stays
    // hidden.
    const isHinted =
      Player.in?.planId === RECHARGE_STAGE && !!use('FirstPopUpWindow')?.checkShowWindow(false);
    this.opGrp2.visible = isHinted;
    if (isHinted) bob(this.opGrp2, 502, 512);
    else stopBob(this.opGrp2);
  }

  protected override removeUI(): void {
    this.#clearFigures();
    // These tweens repeat endlessly and would otherwise go on after the window is gone.
    // #clearFigures does not stop them.
    for (const control of [this.iconImg, this.totalOpGrp, this.opGrp2]) Tween.stop(control);
  }
}

classes.register('TargetPlanStackView', TargetPlanStackView);
