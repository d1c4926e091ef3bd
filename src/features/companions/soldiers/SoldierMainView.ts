import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { SoldierBoneStackView } from './SoldierBoneStackView';
import { SoldierCon } from './SoldierCon';
import { SoldierUpLevelStackView } from './SoldierUpLevelStackView';

/** Window of the soldiers. Has pages for their level and general grade, and for two promotion systems. */
export class SoldierMainView extends TabWindow {
  static override skin = 'SoldierMainViewSkin';

  protected override get pages() {
    return [SoldierUpLevelStackView, SoldierBoneStackView, 'PromoteStackView', 'PromoteStackView'] as const;
  }
  protected override get pageData() {
    // `promoteType` is the ID of the promotion system.
    return [undefined, undefined, { promoteType: 2 }, { promoteType: 3 }];
  }

  protected override removeUI(): void {
    super.removeUI();
    // Clears the selection, so that the window selects the first soldier when it opens again.
    SoldierCon.in?.sysInfo.set_curSelectedId(0);
  }
}

classes.register('SoldierMainView', SoldierMainView);
