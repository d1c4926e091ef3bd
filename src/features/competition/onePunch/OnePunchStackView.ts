/*
 * Switches between three pages of the tournament according to its stage and whether the player has
 * applied. Opening the window and each `tournamentKnown` event lead to the same choice in
 * `command`.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { PanelView } from '#ui/PanelView';
import { TabSwitch } from '#ui/TabSwitch';
import { FighterMathCon, Stage } from './FighterMathCon';
import { OnePunchEntranceView } from './OnePunchEntranceView';
import { OnePunchMainView } from './OnePunchMainView';
import { OnePunchRankView } from './OnePunchRankView';
import type { OnePunchStackViewSkin } from './skins';

/**
 * Positions in the array given to `TabSwitch`, so both must keep the same order.
 */
const ENTRANCE = 0;
const RANKING = 1;
const MATCHES = 2;

export interface OnePunchStackView extends PartsOf<typeof OnePunchStackViewSkin> {}

/** Window of the tournament. It shows the page that belongs to the current stage. */
export class OnePunchStackView extends PanelView {
  static override skin = 'OnePunchStackViewSkin';
  override commands = [Events.tournamentKnown];
  #pages!: TabSwitch;

  protected override initUI(): void {
    this.#pages = new TabSwitch([OnePunchEntranceView, OnePunchRankView, OnePunchMainView], this.viewStack);
  }

  override update(): void {
    this.command();
  }

  /**
   * Without a tournament the stage counts as 0 and leads to the entrance. During `SCORE`, players
   * who haven't applied stay there too.
   */
  override command(): void {
    const { states = 0, isAppled } = FighterMathCon.in ?? {};
    if (states >= Stage.MATCHES) this.#pages.selectedIndex = MATCHES;
    else this.#pages.selectedIndex = states === Stage.SCORE && isAppled ? RANKING : ENTRANCE;
  }

  /**
   * -1 matches no page, so none stays selected.
   */
  protected override removeUI(): void {
    this.#pages.selectedIndex = -1;
  }

  protected override onDestroy(): void {
    this.#pages.dispose();
    super.onDestroy();
  }
}

classes.register('OnePunchStackView', OnePunchStackView);
