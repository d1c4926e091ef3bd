import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { PeriBoundaryStackView } from './PeriBoundaryStackView';
import { PeriCon } from './PeriCon';
import { PeriUpLevelStackView } from './PeriUpLevelStackView';

/** Window of the peris. Has pages for their level and boundary, and for two promotion systems. */
export class PeriMainView extends TabWindow {
  static override skin = 'PeriMainViewSkin';

  protected override get pages() {
    return [PeriUpLevelStackView, PeriBoundaryStackView, 'PromoteStackView', 'PromoteStackView'] as const;
  }
  protected override get pageData() {
    // `promoteType` is the ID of the promotion system.
    return [undefined, undefined, { promoteType: 8 }, { promoteType: 9 }];
  }

  protected override removeUI(): void {
    super.removeUI();
    // Clears the selection, so that the window selects the first peri when it opens again.
    PeriCon.in?.periSysInfo.set_curSelectedId(-1);
  }
}

classes.register('PeriMainView', PeriMainView);
