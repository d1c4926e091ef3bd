import { Outcome } from '#data/scenes';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { BattleWantdResultViewSkin } from '../skins';
import { ResultPanel } from './ResultPanel';

/** Result page for a wanted order, with the damage of each team member. */
export interface BattleWantdResultView extends PartsOf<typeof BattleWantdResultViewSkin> {}
export class BattleWantdResultView extends ResultPanel {
  static override skin = 'BattleWantdResultViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this.getBtn, 'tap', this.quitBattleScene);
  }

  override update(): void {
    this.playEffect(this.#isVictory);
    this.memberList.collection = use('Wanted')?.rankList ?? [];
    if (this.#isVictory) this.showTime();
    else {
      this.startCountdown();
      // Subtracts the first second immediately, so that the button first shows 4.
      this.onSecond();
    }
  }

  get #isVictory(): boolean {
    return this.info?.result === Outcome.VICTORY;
  }

  protected override showTime(): void {
    this.countOn(this.getBtn, this.#isVictory ? 'get_item_and_quit' : 'fail_and_quit_count_down');
  }
}

classes.register('com.BattleWantdResultView', BattleWantdResultView);
