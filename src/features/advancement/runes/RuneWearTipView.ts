/*
 * Shows a rune from the bag and requests its inlay into the slot selected on the rune page. The
 * params are the rune itself.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { RuneItem } from '#player/items/RuneItem';
import { Rune } from './Rune';
import { RuneTipView } from './RuneTipView';
import type { RuneWearTipsViewSkin } from './skins';

export interface RuneWearTipView extends Pick<PartsOf<typeof RuneWearTipsViewSkin>, 'wearBtn'> {}

/** Tip of a rune in the bag, with a button that inlays it. */
export class RuneWearTipView extends RuneTipView<RuneItem> {
  static override skin = 'RuneWearTipsViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.wearBtn, () => {
      // The slot is read at the time of the tap. The runeType of the rune decides the place within
      // the slot.
      if (this.params) Rune.in?.reqInleyRuen(Rune.in.slotId, this.params.runeType, this.params.id);
    });
  }

  override update(): void {
    if (!this.params) return;
    this.showRune(this.params);
  }
}

classes.register('RuneWearTipView', RuneWearTipView);
