/*
 * Leads into king honor and shows the progress towards the next reward for battles. The schedule
 * and the shown rewards come from the activity and are drawn with the whole window, while the
 * progress comes from `KingHonor` and is redrawn alone when an event arrives. Opening the window
 * requests the ranking, whose arrival triggers such a redraw.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { bindHeaderButtons } from './headerButtons';
import { CHALLENGE_RED, KingHonor } from './KingHonor';
import type { CrossServerHonorStackViewSkin } from './skins';

const ENOUGH_COLOR = '#FFFFFF';
const SHORT_COLOR = '#c00c0c';

export interface CrossServerHonorStackView extends PartsOf<typeof CrossServerHonorStackViewSkin> {}

/**
 * Window from which the player enters king honor. It shows the schedule, the rewards, and the next reward for
 * the number of battles.
 */
export class CrossServerHonorStackView extends PanelView {
  static override skin = 'CrossServerHonorStackViewSkin';
  override commands = [Events.honorRankingKnown, Events.honorAwardTaken];

  /**
   * Looked up at each access, so it can be undefined at one time and present later. Callers treat
   * a missing activity as a normal case.
   */
  get #activity() {
    return ActivityHallCon.in?.getInfo_id(KingHonor.KING_HONOR_ACTIVITY_MGR_ID);
  }

  protected override onOpen(): void {
    KingHonor.in?.reqKingHonorRank();
  }

  protected override addUI(): void {
    super.addUI();
    bindHeaderButtons(this, CrossServerHonorStackView.skin);
    this.onTap(this.challengeBtn, this.#challenge);
    this.onTap(this.practiceBtn, () => UI.in.openUI('HonorLineUpView', { state: 'practice_state' }));
    this.addL(this.specialFlag, 'tap', this.#claim);
    this.bindItem(this.challengeBtn, CHALLENGE_RED);
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getKingHonorBg('4'));
    // Puts the schedule on one line by removing `<br>`, `<br/>` and line feeds. Nothing is
    // inserted in their place, so `A<br/>B` becomes `AB`.
    this.timeTxt.text = (this.#activity?.cycleDesc ?? '').replace(/<br\s*\/?>|\n/g, '');
    this.rewardList.collection = this.#activity?.showItemArr ?? [];
    this.#showAward();
  }

  /**
   * Both events concern just the battle reward, so the background and the schedule are left alone.
   */
  override command(): void {
    this.#showAward();
  }

  #challenge(): void {
    // Blocks the way just if the activity is known to be outside its cycle. If its info is
    // missing, the window opens.
    if (this.#activity && !this.#activity.isInCycle) Prompt.msgId('activity_hall_not_in_cycle');
    else UI.in.openUI('HonorStackView');
  }

  /** Shows the next reward for the number of battles. If all rewards were claimed, shows the last one. */
  #showAward(): void {
    const honor = KingHonor.in;
    const steps = Data.getSystemParam('KING_HONOR_TIMES_AWARD');
    // Hidden until the player's own ranking entry is there, because the number of battles comes
    // from it.
    this.specialGrp.visible = !!this.#activity?.isInCycle && !!honor?.myRank && !!steps;
    if (!honor || !steps) return;
    const { nextStep } = honor;
    // `nextStep` is an index into the steps. With three steps all claimed it is 3, so `steps[3]`
    // is missing and `steps[2]` is shown. An empty table gives 0 for both values.
    const { times = 0, dropId = 0 } = steps[nextStep] ?? steps[nextStep - 1] ?? {};
    const battles = honor.myRank?.battleTimes ?? 0;
    // `specialFlag` covers the item. Therefore a tap claims the reward and doesn't open the item's tip.
    this.redPrompt.visible = this.specialFlag.visible = !!steps[nextStep] && battles >= times;
    // There is room for one item, so just the first of the drop group is shown.
    this.specialItem.data = DropGroupUtils.getAllDropItems(dropId)[0];
    const color = battles >= times ? ENOUGH_COLOR : SHORT_COLOR;
    this.specialTxt.markup = Msg.getPHE('king_honor_award_progress', color, battles, times);
  }

  #claim(): void {
    const honor = KingHonor.in;
    // The flag reflects the last redraw, so the condition is checked again at the tap before the
    // request is sent.
    if (honor?.checkCanClaim()) honor.reqKingHonorTimesAward(honor.nextStep);
  }
}

classes.register('CrossServerHonorStackView', CrossServerHonorStackView);
