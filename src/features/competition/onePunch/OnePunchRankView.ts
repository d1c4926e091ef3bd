/*
 * Shows the player's rank and score above two lists, one with the ranked fighters and one with the
 * player's own fights. The page hands whole collections from `FighterMathCon` to the lists, and a
 * row class fills each entry. The skin names these row classes as text in `itemRenderer`, so the
 * names registered at the end must stay equal to those strings.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { type Fighter, FighterMathCon, type FightRecord } from './FighterMathCon';
import type { OnePunchRankListItem1Skin, OnePunchRankListItem2Skin, OnePunchRankViewSkin } from './skins';

/**
 * States of `OnePunchFlagSkin`, which holds the text and colour for both.
 */
const WIN = '1';
const LOSS = '2';
/** Returns the skin state of a row. Two states alternate from row to row. */
const lookOf = (number = 0) => (number % 2 ? '2' : '1');

/**
 * Shared with the bracket page, which opens the same rules from its own button.
 */
export const openRules = () =>
  UI.in.openUI('IntroductionView', { content: Msg.getPHE('fighter_math_ruler') });

export interface OnePunchRankView extends PartsOf<typeof OnePunchRankViewSkin> {}

/** Page that ranks the fighters by score, and lists the player's fights. */
export class OnePunchRankView extends StackViewBase {
  static override skin = 'OnePunchRankViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.infoBtn, openRules);
  }

  override update(): void {
    const tournament = FighterMathCon.in;
    if (!tournament) return;
    this.mathNameTxt.text = tournament.mathName;
    this.rankTxt.text = tournament.myRank;
    this.scoreTxt.text = tournament.myScore;
    this.rankList.collection = tournament.players;
    this.recordList.collection = tournament.recoves;
  }

  protected override onShow(): void {
    this.updateIfReady();
  }
}

export interface OnePunchRankListItem1 extends PartsOf<typeof OnePunchRankListItem1Skin> {}

export class OnePunchRankListItem1 extends ItemView<Fighter> {
  static override skin = 'OnePunchRankListItem1Skin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    // The stripes follow the rank: rank 3 gives '2', and rank 4 gives '1'. A missing rank counts
    // as 0 and gives '1'.
    this.currentState = lookOf(data.rank);
    this.rankTxt.text = data.rank ?? 0;
    this.nameTxt.text = data.name ?? '';
    this.scoreTxt.text = data.score ?? 0;
  }
}

export interface OnePunchRankListItem2 extends PartsOf<typeof OnePunchRankListItem2Skin> {}

export class OnePunchRankListItem2 extends ItemView<FightRecord> {
  static override skin = 'OnePunchRankListItem2Skin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.currentState = lookOf(data.num);
    this.numTxt.text = data.num ?? 0;
    this.nameTxt.text = data.name ?? '';
    this.onameTxt.text = data.oname ?? '';
    // The two flags are always opposite, so there is no look for a draw. A missing `result` shows
    // as a loss of the fighter on the left.
    this.ownFlag.currentState = data.result ? WIN : LOSS;
    this.otherFlag.currentState = data.result ? LOSS : WIN;
  }
}

classes.register('OnePunchRankView', OnePunchRankView);
classes.register('OnePunchRankListItem1', OnePunchRankListItem1);
classes.register('OnePunchRankListItem2', OnePunchRankListItem2);
