/*
 * Joins the four talisman pages into one tabbed window and registers it by name.
 */
import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { TalismanIdentifyStackView } from './TalismanIdentifyStackView';
import { TalismanResolveStackView } from './TalismanResolveStackView';
import { TalismanStackView } from './TalismanStackView';
import { TalismanUpgradeStackView } from './TalismanUpgradeStackView';

/** Window of the talismans. Has pages for wearing, identifying, upgrading and dismantling them. */
export class TalismanMainView extends TabWindow {
  static override skin = 'TalismanMainViewSkin';

  /**
   * The getter builds a new array on each read, so changing a returned array has no effect on
   * later reads.
   */
  protected override get pages() {
    return [TalismanStackView, TalismanIdentifyStackView, TalismanUpgradeStackView, TalismanResolveStackView];
  }
}

classes.register('TalismanMainView', TalismanMainView);
