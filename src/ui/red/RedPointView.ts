/*
 * Adds the hand effect to a marker. The effect is requested only while the style is `HAND`, the
 * marker is visible and `isEntered` is true. Setting the style, changing the visibility and
 * calling `update` all lead to `#updateHand`, which works out the result again from these three
 * values, so their order doesn't matter.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { Group } from '#platform/kit/Group';
import { EffectSlot } from '../widgets/EffectSlot';
import { RedMarker } from './RedMarker';

/** Style of markers that show a pointing hand. */
export const HAND = 2;

/** Marker for the red points of `RedManager`: a dot, or a pointing hand. */
export class RedPointView extends RedMarker {
  declare effect: Group | undefined;
  #style = 1;
  readonly #hand = new EffectSlot();

  get style(): number {
    return this.#style;
  }
  set style(value: number | undefined) {
    // Without a style the marker counts as a dot, because only `HAND` requests the effect.
    this.#style = value ?? 1;
    this.#updateHand();
  }

  override get visible(): boolean {
    return super.visible;
  }
  override set visible(value: boolean) {
    if (value === super.visible) return;
    super.visible = value;
    this.#updateHand();
  }

  override update(): void {
    this.#updateHand();
  }

  protected override removeUI(): void {
    this.#hand.dispose();
  }

  #updateHand(): void {
    const isShown = this.#style === HAND && this.visible && this.isEntered;
    this.#hand.show(this.effect, ConstD.getUIEffect('yindao_shou'), isShown ? 'xiaoshouzhi' : undefined);
  }
}

classes.register('com.RedPointView', RedPointView);
