/*
 * Shows the rune of a tapped position and requests its upgrade. The params are the RuneTypeInfo of
 * the position, not the rune itself, so the rune is looked up again at each update and tap.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { show } from '#ui/widgets/show';
import { Rune } from './Rune';
import { RuneTipView } from './RuneTipView';
import type { RuneTypeInfo } from './RuneTypeInfo';
import type { RuneUseTipViewSkin } from './skins';

export interface RuneUseTipView extends Pick<PartsOf<typeof RuneUseTipViewSkin>, 'upGroup' | 'upgradeBtn'> {}

/** Tip of an inlaid rune, with a button that upgrades it. */
export class RuneUseTipView extends RuneTipView<RuneTypeInfo> {
  static override skin = 'RuneUseTipViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.upgradeBtn, () => {
      // The position may have become empty since the tip opened, in which case no request is sent.
      const rune = this.params?.item;
      if (rune) Rune.in?.reqLevelUpRuen(Rune.in.slotId, rune.runeType);
    });
  }

  override update(): void {
    const rune = this.params?.item;
    if (!rune) return;
    this.showRune(rune);
    show(this.upGroup, rune.hasNext);
  }
}

classes.register('RuneUseTipView', RuneUseTipView);
