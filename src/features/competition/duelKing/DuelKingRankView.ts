/*
 * Shows the ranking of the ladder and, below the same data source, the player's own standing.
 * `update` draws the stored ranking and requests a new one, and the reply makes `command` draw
 * again. Each row converts a rank in the whole ladder to a grade and a place within it through
 * `DuelKingCon`.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import { DuelKingCon, type KingInfo } from './DuelKingCon';
import type { DuelKingRankListItemSkin, DuelKingRankViewSkin } from './skins';

export interface DuelKingRankView extends PartsOf<typeof DuelKingRankViewSkin> {}

export class DuelKingRankView extends DialogView {
  static override skin = 'DuelKingRankViewSkin';
  override commands = [Events.kingRankingKnown, 'ladderStandingChanged'] as const;

  override update(): void {
    this.command();
    // Requested only here. In `command`, each reply would cause another request.
    DuelKingCon.in?.getKingRankList();
  }

  /**
   * Both events lead to the same full redraw, so the code of the event isn't read.
   */
  override command(): void {
    const ladder = DuelKingCon.in;
    if (!ladder) return;
    this.rankList.collection = ladder.rankList;
    this.myRankTxt.text = Msg.getPHE('duel_king_rank_show', ladder.guardName, ladder.relaRank);
  }
}

type ItemParts = PartsOf<typeof DuelKingRankListItemSkin>;
export interface DuelKingRankListItem extends Pick<ItemParts, 'powerTxt' | 'segmentTxt' | 'guardImg'> {}

export class DuelKingRankListItem extends RankListBaseView<KingInfo> {
  static override skin = 'DuelKingRankListItemSkin';

  override update(): void {
    const { data } = this;
    const ladder = DuelKingCon.in;
    if (!data || !ladder) return;
    super.update();
    const { rank = 0, ability = 0 } = data;
    this.powerTxt.text = ability;
    // If the grade above ends at 3, rank 5 is shown as the name of its grade followed by place 2.
    this.segmentTxt.text =
      ladder.getGuard2Name(rank) + Msg.getPHE('common_rank_form_0', ladder.getRelaRank(rank));
    // Read after `super.update()`, so that both texts use the color that applies to the current
    // data.
    this.powerTxt.textColor = this.segmentTxt.textColor = this.textColor;
    this.guardImg.source = `icon_${ladder.getIcon(rank)}`;
  }
}

classes.register('DuelKingRankView', DuelKingRankView);
classes.register('DuelKingRankListItem', DuelKingRankListItem);
