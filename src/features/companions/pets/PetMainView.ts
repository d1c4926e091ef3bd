import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { PetCon } from './PetCon';
import { PetUpLevelStackView } from './PetUpLevelStackView';
import { PetUpStarStackView } from './PetUpStarStackView';

/** Window of the pets. Has pages for their level and stars, and for two promotion systems. */
export class PetMainView extends TabWindow {
  static override skin = 'PetMainViewSkin';

  protected override get pages() {
    return [PetUpLevelStackView, PetUpStarStackView, 'PromoteStackView', 'PromoteStackView'] as const;
  }
  protected override get pageData() {
    // `promoteType` is the ID of the promotion system.
    return [undefined, undefined, { promoteType: 6 }, { promoteType: 7 }];
  }

  protected override removeUI(): void {
    super.removeUI();
    // Clears the selection, so that the window selects the first pet when it opens again.
    PetCon.in?.petSysInfo.set_curSelectedId(-1);
  }
}

classes.register('PetMainView', PetMainView);
