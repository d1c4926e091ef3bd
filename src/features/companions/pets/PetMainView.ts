import { classes, use } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { PetUpLevelStackView } from './PetUpLevelStackView';
import { PetUpStarStackView } from './PetUpStarStackView';

/** Window of the pets: levels, stars, and two promotions. */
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
    // The next opening selects the first pet of the list.
    use('PetCon')?.petSysInfo.set_curSelectedId(-1);
  }
}

classes.register('PetMainView', PetMainView);
