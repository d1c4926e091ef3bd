/*
 * Draws the plan button with its number, halo and red point, and opens the plan window on a tap.
 * Unlike `HomeTargetView`, its `update` doesn't set `visible`; the condition is only offered
 * through `getVisible`.
 */
import { ConstD } from '#data/ConstD';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { isPlanShown } from './isPlanShown';
import { showPresses } from './pressing';
import type { HomeWakeBtnSkin } from './skins';

/** Code of the button's red point. */
const RED = 20_700;

export interface HomeWakeBtn extends PartsOf<typeof HomeWakeBtnSkin> {}

/** Button that opens the player's target plan. Shows the number of the plan. */
export class HomeWakeBtn extends View {
  static override skin = 'HomeWakeBtnSkin';
  /** `MainView` calls this function before it creates the button. */
  static readonly getVisible = isPlanShown;
  readonly #halo = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    // Sets the states `down` and `up` of `HomeWakeBtnSkin`, which dim the icon during a touch.
    showPresses(this);
    this.addL(this, 'tap', this.onOpenTarget);
    this.regUI(this, 'ZD-JXAN');
    // The guide gets the same handler as the tap, so both ways open the same window.
    this.regGuide('HomeWakeBtn.onOpenTarget', this.onOpenTarget);
  }

  override update(): void {
    const plan = use('Plan')?.getPlanDataByPlanId(Player.in?.planId);
    // If there is no plan, the label keeps its earlier number.
    if (plan) this.lvTxt.text = plan.id;
    this.#halo.show(this.effect, ConstD.getUIEffect('guangquan02/'), 'idle');
    this.bindItem(this, RED);
  }

  onOpenTarget(): void {
    UI.in.openUI('TargetPlanStackView');
  }

  protected override removeUI(): void {
    this.#halo.dispose();
  }
}

classes.register('HomeWakeBtn', HomeWakeBtn);
