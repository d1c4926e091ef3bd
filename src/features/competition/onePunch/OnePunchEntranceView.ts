import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { bindShop } from '../bindShop';
import { FighterMathCon, Stage } from './FighterMathCon';
import type { OnePunchEntranceViewSkin } from './skins';

export const SHOP = 12_001;
/** Code of the red point on the button with which players apply. */
const APPLY_RED = 23_410;

export interface OnePunchEntranceView extends PartsOf<typeof OnePunchEntranceViewSkin> {}

/** Page with the rules of the tournament, and a button with which players apply. */
export class OnePunchEntranceView extends StackViewBase {
  static override skin = 'OnePunchEntranceViewSkin';
  override commands = [Events.tournamentKnown];

  protected override addUI(): void {
    super.addUI();
    const tournament = FighterMathCon.in;
    this.onTap(this.applyBtn, () => FighterMathCon.in?.reqApplyFighterMath());
    this.regRed(this.applyBtn, APPLY_RED, tournament?.checkApply, tournament, undefined, ...TAB_CORNER);
    bindShop(this, this.shopBtn, SHOP);
    this.bindSound(this.shopBtn);
  }

  override update(): void {
    this.ruleTxt.markup = Msg.getPHE('fighter_math_ruler');
    this.command();
  }

  /**
   * Makes the button grey if the player can't apply. The grey button still accepts taps, which show the
   * reason.
   */
  override command(): void {
    const { states, isAppled } = FighterMathCon.in ?? {};
    if (states !== Stage.APPLY && states !== Stage.SCORE) return;
    const isGrey = isAppled || states === Stage.SCORE;
    this.applyBtn.filters = isGrey ? FiltersUtils.GRAY_FILTER : null;
  }
}

classes.register('OnePunchEntranceView', OnePunchEntranceView);
