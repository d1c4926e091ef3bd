import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { StoicEnchantingStackView } from './StoicEnchantingStackView';
import { StoicUpLevelStackView } from './StoicUpLevelStackView';

/** Window of the stoic. Has pages for its level and enchantments, and for two promotion systems. */
export class StoicMainView extends TabWindow {
  static override skin = 'StoicMainViewSkin';

  protected override get pages() {
    return [StoicUpLevelStackView, StoicEnchantingStackView, 'PromoteStackView', 'PromoteStackView'] as const;
  }
  protected override get pageData() {
    // `promoteType` is the ID of the promotion system.
    return [undefined, undefined, { promoteType: 10 }, { promoteType: 11 }];
  }
}

classes.register('StoicMainView', StoicMainView);
