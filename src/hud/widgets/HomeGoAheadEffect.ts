/*
 * Plays a single effect: `update` puts it into the slot, and `removeUI` disposes of the slot when
 * the view goes.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { HomeGoAheadEffectSkin } from './skins';

export interface HomeGoAheadEffect extends PartsOf<typeof HomeGoAheadEffectSkin> {}

/** Animated arrow that tells the player to continue. */
export class HomeGoAheadEffect extends View {
  static override skin = 'HomeGoAheadEffectSkin';
  /**
   * Together with `touchChildren`, this lets touches pass through the arrow to whatever lies
   * below.
   */
  override touchEnabled = false;
  override touchChildren = false;
  readonly #sign = new EffectSlot();

  override update(): void {
    // The same name denotes the folder and the animation in it.
    this.#sign.show(this.effect, ConstD.getUIEffect('qianjin_plot/'), 'qianjin_plot');
  }

  protected override removeUI(): void {
    this.#sign.dispose();
  }
}

classes.register('HomeGoAheadEffect', HomeGoAheadEffect);
