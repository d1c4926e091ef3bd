/*
 * Shows the two rankings in windows. Opening a window requests its ranking; the answer is stored
 * in `TroBattleCon`, whose event makes the window read its values again. Until then, the window
 * shows the rows that the component already has.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { showHead } from '#ui/widgets/icons/showHead';
import type {
  TroubledBattlefieldMonthRankViewSkin,
  TroubledBattlefieldScoreRankViewSkin,
  TroubledBattleRankItemSkin,
} from './skins';
import { RankType, TroBattleCon } from './TroBattleCon';
import type { TroubledBattleRankItemInfo } from './TroubledBattleRankItemInfo';

export interface TroubledBattleScoreRankView extends PartsOf<typeof TroubledBattlefieldScoreRankViewSkin> {}

/** Window with the ranking of the current battle. */
export class TroubledBattleScoreRankView extends PanelView {
  static override skin = 'TroubledBattlefieldScoreRankViewSkin';
  /**
   * The event of the other ranking isn't listed, so its answer doesn't redraw this window.
   */
  override commands = [Events.battlePointsRanked];

  protected override addUI(): void {
    super.addUI();
    TroBattleCon.in?.reqTroubledBattleGroundRank(RankType.SCORE);
  }

  override update(): void {
    const ground = TroBattleCon.in;
    if (!ground) return;
    this.ownRankTxt.text = ground.viewGetSelfScoreRank();
    // A new array around the same row objects. The component changes `info` inside these rows, so
    // they must be read again after each answer.
    this.rankList.collection = [...ground.viewGetScoreRankList()];
  }
}

export interface TroubledBattleMonthRankView extends PartsOf<typeof TroubledBattlefieldMonthRankViewSkin> {}

/** Window with the ranking of the month, and the portrait of the first player. */
export class TroubledBattleMonthRankView extends PanelView {
  static override skin = 'TroubledBattlefieldMonthRankViewSkin';
  override commands = [Events.monthPointsRanked];

  protected override addUI(): void {
    super.addUI();
    TroBattleCon.in?.reqTroubledBattleGroundRank(RankType.MONTH);
  }

  override update(): void {
    const ground = TroBattleCon.in;
    if (!ground) return;
    const rows = ground.viewGetMonthRankList();
    const [first] = rows;
    // Rows exist even before a ranking has arrived, since they come from the award table.
    // `playerName` then returns the text for no owner, and the portrait uses icon 1. The fallback
    // here covers a table without rows.
    this.championTxt.text = first?.playerName ?? Msg.getContent('scramble_boss_no_owner');
    this.championIcon.visible = !!first;
    if (first) showHead(this.championIcon, { icon: first.playerIcon });
    this.ownRankTxt.text = ground.viewGetSelfMonthRank();
    this.ownPointTxt.text = ground.selfMonthPiont;
    this.rankList.collection = [...rows];
  }
}

export interface TroubledBattleRankItemView extends PartsOf<typeof TroubledBattleRankItemSkin> {}

export class TroubledBattleRankItemView extends ItemView<TroubledBattleRankItemInfo> {
  override update(): void {
    const { data } = this;
    if (!data) return;
    this.rankTxt.text = data.rankText;
    this.nameTxt.text = data.playerName;
    this.scoreTxt.text = data.playerScore;
    // The items come from the award table, so a rank that nobody holds still shows its reward.
    this.itemList.collection = data.itemList;
  }
}

classes.register('TroubledBattleScoreRankView', TroubledBattleScoreRankView);
classes.register('TroubledBattleMonthRankView', TroubledBattleMonthRankView);
// The list in the skins creates its rows by this name, so both have to change together.
classes.register('TroubledBattleRankItemView', TroubledBattleRankItemView);
