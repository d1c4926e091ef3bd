/*
 * Shows one row per achievement level reward and, apart from them, the daily reward of the level
 * that the player has now. Both parts read Plan.instance and Player.in anew at each refresh, and
 * claims go back through Plan. The window's command method picks the part that an event affects.
 * Each row draws its claim state in update and then keeps its own countdown running for the
 * additional reward that is available for a limited time.
 */
import { Claim } from '#data/Claims';
import { enoughColor } from '#data/ColorUtils';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { CommonUtils } from '#ui/CommonUtils';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { showClaim } from '#ui/widgets/claiming';
import { type AchievementAwardInfo, FIRST_LEVEL } from './achievements';
import { Plan, Red } from './Plan';
import type { TargetGrowRewardItemViewSkin, TargetGrowRewardWindowViewSkin } from './skins';

export interface TargetGrowRewardWindowView extends PartsOf<typeof TargetGrowRewardWindowViewSkin> {}

/** Window with the rewards for the achievement levels, and the daily reward of the current level. */
export class TargetGrowRewardWindowView extends UIView {
  static override skin = 'TargetGrowRewardWindowViewSkin';
  override autoClose = true;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  override commands = [
    Events.achieveLevelChanged,
    Events.achieveDailyAwardChanged,
    Events.achievementAwardsChanged,
  ];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.getBtn, 'tap', () => Plan.instance?.receiveAchievementDailyAward());
  }

  override update(): void {
    const plan = Plan.instance;
    const level = plan?.getAchieveLvDataById(Player.in?.achieveLevel ?? 0);
    this.#showLevels();
    // Before the player has reached a level there is no level data, so the list previews the daily
    // items of FIRST_LEVEL and the button below turns grey.
    this.rewardList.collection = (level ?? plan?.getAchieveLvDataById(FIRST_LEVEL))?.dailyItems ?? [];
    this.#showDaily();
    this.getBtn.filters = level ? null : FiltersUtils.GRAY_FILTER;
    this.bindItem(this.getBtn, Red.DAILY_REWARD);
  }

  override command(...[code]: Heard<this>): void {
    // A new level changes the daily items as well as the rows, so it needs the full update. The
    // other two events each touch one part only.
    if (code === Events.achieveLevelChanged) this.update();
    else if (code === Events.achieveDailyAwardChanged) this.#showDaily();
    else this.#showLevels();
  }

  #showLevels(): void {
    this.itemList.collection = Plan.instance?.achieveAwardList ?? [];
  }

  #showDaily(): void {
    // The value 1 means that today's reward was taken. The image and the button exclude each
    // other, so exactly one of them is visible.
    const isTaken = Player.in?.achieveDailyAward === 1;
    this.receivedImg.visible = isTaken;
    this.getBtn.visible = !isTaken;
  }

  protected override removeUI(): void {
    // Returns the list to the top, so that the window does not open at an old scroll position when
    // it is shown again.
    this.itemList.scrollV = 0;
  }
}

export interface TargetGrowRewardItemView extends PartsOf<typeof TargetGrowRewardItemViewSkin> {}

export class TargetGrowRewardItemView extends ItemView<AchievementAwardInfo> {
  static override skin = 'TargetGrowRewardItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    // The ID is read at the moment of the tap, so the claim concerns the level that the row shows
    // then.
    this.addL(this.getBtn, 'tap', () => Plan.instance?.receiveAchievementReachAward(this.data.id));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { canReceive, hasReceive, lvData } = data;
    // canReceive turns false once the reward is claimed, so both flags are needed to recognise a
    // reached level. A claimed level shows 1 of 1 and a level not yet reached 0 of 1.
    const isReached = canReceive || hasReceive;
    this.targetNameTxt.text = lvData.name;
    this.itemList.collection = lvData.dropItems;
    const waiting = hasReceive ? 'common_have_get' : 'common_no_get';
    this.getBtn.label = Msg.getPHE(canReceive ? 'common_get' : waiting);
    showClaim(this, hasReceive ? Claim.TAKEN : Number(canReceive));
    this.progressTxt.text = Msg.getPHE('common_progress_3', isReached ? 1 : 0, 1);
    this.progressTxt.textColor = enoughColor(isReached);
    this.bindItem(this.getBtn, Red.LEVEL_REWARD, [data.id]);
    if (hasReceive) this.removeTask(this.hashCode);
    else this.addCycle(SECOND, this.#showTime);
    // Called directly as well, so that the time is right at once and not only after the first
    // cycle.
    this.#showTime();
  }

  /** Shows how long the player can still get the additional reward of the achievement level. */
  #showTime(): void {
    const { hasReceive, lvData } = this.data;
    // remainTime is calculated from the server clock at each read. Reading it once keeps the test,
    // the visibility and the text consistent.
    const { remainTime } = lvData;
    // The time has ended, so the list must no longer contain the additional reward.
    if (this.timeTxt.visible && !remainTime) this.itemList.collection = lvData.dropItems;
    // Set after the test above, which relies on the visibility from the previous call. This way
    // the list is rebuilt when the time runs out and not again each second after that.
    this.timeTxt.visible = remainTime > 0 && !hasReceive;
    if (this.timeTxt.visible) this.timeTxt.text = CommonUtils.formatCycleTimeStr(remainTime);
  }
}

classes.register('TargetGrowRewardWindowView', TargetGrowRewardWindowView);
classes.register('TargetGrowRewardItemView', TargetGrowRewardItemView);
