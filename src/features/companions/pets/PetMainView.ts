import { classes, use } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { PetUpLevelStackView } from './PetUpLevelStackView';
import { PetUpStarStackView } from './PetUpStarStackView';

/** The pets: feeding, stars, and their two promotions. */
export class PetMainView extends TabWindow {
  static override skin = 'PetMainViewSkin';

  protected override get pages() {
    return [PetUpLevelStackView, PetUpStarStackView, 'PromoteStackView', 'PromoteStackView'] as const;
  }
  protected override get pageData() {
    return [undefined, undefined, { promoteType: 6 }, { promoteType: 7 }];
  }

  protected override removeUI(): void {
    super.removeUI();
    // The next opening begins with the first of the list.
    use('PetCon')?.petSysInfo.set_curSelectedId(-1);
  }
}

classes.register('PetMainView', PetMainView);
