/*
 * Shows how the player did in the exam that has ended. The rank and score come from the shared
 * exam info, and the rank then selects the reward from the table that the activity names. The
 * reward is just displayed here, since the server sends it by mail.
 */
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { FontMerge } from '#ui/FontMerge';
import { UI } from '#ui/UI';
import { ImperialExamCon } from './ImperialExamCon';
import type { ImperialExamResultViewSkin } from './skins';

export interface ImperialExamResultView extends PartsOf<typeof ImperialExamResultViewSkin> {}

/** Window with the player's final rank in the exam, and the reward. */
export class ImperialExamResultView extends DialogView {
  static override skin = 'ImperialExamResultViewSkin';
  override isRenewed = false;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, this.close);
  }

  /**
   * The exam is over when this window is shown, so closing it takes the main window along.
   */
  protected override onClose(): void {
    UI.in.closeUI('ImperialExamMainView');
  }

  override update(): void {
    const own = ImperialExamCon.in?.imperialExamInfo.myRankInfo;
    if (!own) return;
    this.rankTxt.text = FontMerge.getKey('imperialExam_1', String(own.rank));
    this.scoreTxt.markup = Msg.getPHE('imperial_exam_today_score', own.score);
    const activity = Data.getItem('ActivityMgrData', Data.getSystemParam('IMPERIAL_EXAM_ACTIVITY_ID') ?? 0);
    // Both ends of a range belong to it: a row with `minNum` 4 and `maxNum` 10 covers rank 4 as
    // well as rank 10. If ranges overlapped, the first would win.
    const reward = Data.getItem('RankAwardData', activity?.rankReward ?? 0)?.datas.find(
      ({ minNum, maxNum }) => minNum <= own.rank && own.rank <= maxNum,
    );
    // A rank outside the ranges, such as 0 for an unranked player when they begin with 1, leaves
    // the list empty.
    this.itemList.collection = reward ? DropGroupUtils.getAllDropItems(reward.award) : [];
  }
}

classes.register('ImperialExamResultView', ImperialExamResultView);
