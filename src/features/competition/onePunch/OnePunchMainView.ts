/*
 * Draws the bracket of the finals: the fighters' cells, their coloured lines, the champion and the
 * buttons for betting. The parts are looked up by names computed from match numbers, with the same
 * helpers of `bracket` that the skin uses to create them, so view and skin have to change
 * together. The content comes from `FighterMathCon`. `tournamentKnown` redraws the whole page,
 * while `betPlaced` refreshes the bet buttons alone.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import type { PathGraph } from '#ui/PathGraph';
import { StackViewBase } from '#ui/StackViewBase';
import { bindShop } from '../bindShop';
import { betBtnOf, FIGHTS, fighterOf, PLACES, pathOf, SIDES } from './bracket';
import { type Fighter, FighterMathCon, Stage } from './FighterMathCon';
import { SHOP } from './OnePunchEntranceView';
import { openRules } from './OnePunchRankView';
import type { OnePunchMainViewSkin, OnePunchPlayerItemSkin } from './skins';

/** Colour of the line segments that a fighter hasn't reached. */
const AHEAD = 0x58260f;

/**
 * The index signatures give types to the parts with computed names, such as `betBtn_13`,
 * `fighter_12` and `path_12`.
 */
export interface OnePunchMainView extends PartsOf<typeof OnePunchMainViewSkin> {
  readonly [name: ReturnType<typeof betBtnOf>]: Button;
  readonly [fighter: ReturnType<typeof fighterOf>]: OnePunchPlayerItem;
  readonly [path: ReturnType<typeof pathOf>]: PathGraph;
}

/** Page with the bracket of the sixteen best players. */
export class OnePunchMainView extends StackViewBase {
  static override skin = 'OnePunchMainViewSkin';
  override commands = [Events.tournamentKnown, Events.betPlaced];

  protected override addUI(): void {
    super.addUI();
    this.updateImage(this.bgImg, ConstD.getDuelBg('bg_2'));
    bindShop(this, this.shopBtn, SHOP);
    this.bindSound(this.shopBtn);
    this.onTap(this.infoBtn, openRules);
    // `flat` removes one level, which leaves one list of matches for each fight: 8 + 4 + 2 + 1 =
    // 15 buttons.
    for (const matches of Object.values(FIGHTS).flat()) {
      this.onTap(this[betBtnOf(matches)], () => FighterMathCon.in?.checkBetBtn(matches));
    }
  }

  override update(): void {
    const tournament = FighterMathCon.in;
    if (!tournament) return;
    const { states, champion, mathName, stateName, stateTime } = tournament;
    this.championGrp.visible = states === Stage.OVER;
    this.championIcon.data = champion.icon;
    this.championItem.data = champion;
    this.mathNameTxt.text = mathName;
    this.stateNameTxt.text = stateName;
    this.stateTimeTxt.text = stateTime;
    // Eight matches with two places each, so 16 cells and 16 lines.
    for (const match of SIDES.flat()) for (const place of PLACES) this.#showFighter(match, place);
    this.#showBets();
  }

  protected override onShow(): void {
    this.updateIfReady();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.tournamentKnown) this.update();
    else this.#showBets();
  }

  /**
   * Needs an existing tournament, which `update` has checked before it calls this.
   */
  #showFighter(match: number, place: number): void {
    const tournament = FighterMathCon.in!;
    this[fighterOf(match, place)].data = tournament.getPlayerInfoByMathId(match, place);
    const { color, alpha, count } = tournament.getPlayerColor(match, place);
    const path = this[pathOf(match, place)];
    // `count` comes from `getPlayerColor`, and `AHEAD` colours the rest of the line. `draw`
    // follows once the new colours are set.
    path.updateAllSegmentColor(color, alpha, count, AHEAD);
    path.draw();
  }

  #showBets(): void {
    const tournament = FighterMathCon.in;
    // Before the finals the buttons stay as they are, and the skin creates them hidden.
    if (!tournament || tournament.states < Stage.MATCHES) return;
    for (const [stage, fights] of Object.entries(FIGHTS)) {
      for (const matches of fights) {
        const button = this[betBtnOf(matches)];
        const { isShown, isMarked } = tournament.getBetBtnShow(matches);
        // Keys of `FIGHTS` arrive as strings, hence `Number`. In stage 4 just `betBtn_13`,
        // `betBtn_57`, `betBtn_24` and `betBtn_68` can appear. A stage without a key, such as the
        // one after the final, hides all buttons.
        button.visible = isShown && Number(stage) === tournament.states;
        if (button.visible) button.skinName = isMarked ? 'OnePunchBetBtnSkin2' : 'OnePunchBetBtnSkin';
      }
    }
  }
}

export interface OnePunchPlayerItem extends PartsOf<typeof OnePunchPlayerItemSkin> {}

/** Cell of a fighter in the bracket. */
export class OnePunchPlayerItem extends ItemView<Fighter> {
  static override skin = 'OnePunchPlayerItemSkin';

  protected override addUI(): void {
    super.addUI();
    // Looks at the data when tapped, so one listener serves whichever fighter the cell shows. A
    // cell without a fighter ID ignores the tap.
    this.addL(this, 'tap', () => {
      if (this.data?.rid) Player.in?.getAnotherPlayerInfo(this.data.rid);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { name, isWin } = this.data;
    // State '2' dims the name. A missing `isWin` counts as lost.
    this.currentState = isWin ? '1' : '2';
    this.nameTxt.text = name || Msg.getContent('fighter_math_bookmake_no_player');
  }
}

classes.register('OnePunchMainView', OnePunchMainView);
classes.register('OnePunchPlayerItem', OnePunchPlayerItem);
