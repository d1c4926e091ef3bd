/*
 * Shows the complete ranking and supplies the row classes for both ranking lists of the exam. The
 * window sends no request itself: it draws what the shared exam info holds and redraws when the
 * ranking changes. Both row classes share one `update`, which adds the score and, if the skin has
 * a label for it, the power to what the base row shows.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Label } from '#platform/kit/Label';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import { ImperialExamCon } from './ImperialExamCon';
import { showOwnRank } from './ImperialExamMainView';
import type { ImperialExamRankInfo } from './ImperialExamRankInfo';
import type { ImperialExamRankViewSkin } from './skins';

export interface ImperialExamRankView extends PartsOf<typeof ImperialExamRankViewSkin> {}

/** Window with the complete ranking of the exam. */
export class ImperialExamRankView extends DialogView {
  static override skin = 'ImperialExamRankViewSkin';
  override commands = [Events.examRankingChanged];

  override update(): void {
    // Without a controller the list gets an empty array and can show its text for an empty
    // ranking.
    this.rankInfoList.collection = ImperialExamCon.in?.imperialExamInfo.imperialExamRankInfoArr ?? [];
    showOwnRank(this);
  }
}

export class ImperialExamRankListItem extends RankListBaseView<ImperialExamRankInfo> {
  static override skin = 'ImperialExamRankListItemSkin';
  /**
   * `declare` makes this a type and nothing more. A real field could be initialized to undefined
   * and overwrite the label from the skin.
   */
  declare readonly scoreTxt: Label;
  /**
   * Label with the power of a player. Undefined in the main window of the exam, which doesn't show the power.
   */
  declare readonly abilityTxt: Label | undefined;

  override update(): void {
    const { data } = this;
    if (!data) return;
    super.update();
    this.scoreTxt.text = Msg.getPHE('imperial_exam_score', data.score);
    this.scoreTxt.textColor = this.textColor;
    if (!this.abilityTxt) return;
    this.abilityTxt.text = CurrencyConstD.formatMoney(data.ability);
    this.abilityTxt.textColor = this.textColor;
  }
}

/**
 * Differs from its base class in the skin alone. That skin has `abilityTxt`, so the inherited
 * `update` goes on past its early return and fills in the power.
 */
export class ImperialExamRankListView extends ImperialExamRankListItem {
  static override skin = 'ImperialExamRankListViewSkin';
}

classes.register('ImperialExamRankView', ImperialExamRankView);
classes.register('ImperialExamRankListItem', ImperialExamRankListItem);
classes.register('ImperialExamRankListView', ImperialExamRankListView);
