/*
 * Draws one star of the ring in the awakening window. The star's place in the list picks its
 * picture and effect, and the data decides only whether it is lit.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { PromoteAwakeItemSkin } from './skins';

export interface AwakeStar {
  isLit: boolean;
}

export interface PromoteAwakeItem extends PartsOf<typeof PromoteAwakeItemSkin> {}

/** One of the ten stars of an awakening stage. */
export class PromoteAwakeItem extends ItemView<AwakeStar | undefined> {
  static override skin = 'PromoteAwakeItemSkin';
  readonly #light = new EffectSlot();

  override update(): void {
    // `itemIndex` starts at 0, the pictures at 1: the first star uses `promote_figure_1`.
    if (!this.data) return;
    const number = this.itemIndex + 1;
    const { isLit } = this.data;
    this.signImg.source = `promote_figure_${number}`;
    // An unlit star stays visible, but faded and without an effect name.
    this.signImg.alpha = isLit ? 1 : 0.45;
    this.#light.show(this.effect, ConstD.getUIEffect('fuwenkong/'), isLit ? String(number) : undefined);
  }

  protected override removeUI(): void {
    this.#light.dispose();
  }
}

classes.register('PromoteAwakeItem', PromoteAwakeItem);
