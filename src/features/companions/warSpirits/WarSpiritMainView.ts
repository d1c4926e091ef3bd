import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { WarSpiritExteriorView } from './WarSpiritExteriorView';
import { WarSpiritStackView } from './WarSpiritStackView';

/** Title index of each page. */
const TITLES = [0, 2, 3, 1];
/** Title index of the page with the soul seals. */
const SEAL_PAGE = 2;

/**
 * Window of the war spirits and soul seals. The parameter "2,4" opens the page with the soul seals and selects slot 4.
 */
export class WarSpiritMainView extends TabWindow {
  static override skin = 'BattleSoulViewSkin';

  protected override get pages() {
    return [WarSpiritStackView, 'SoulSealView', 'SoulCpsView', WarSpiritExteriorView] as const;
  }
  protected override get titles() {
    return TITLES;
  }

  protected override get wantedTab(): number {
    const title = Number.parseInt(String(super.wantedTab), 10);
    return TITLES.includes(title) ? title : 0;
  }
  protected override get pageData(): unknown[] {
    const { params } = this;
    if (this.wantedTab !== SEAL_PAGE || typeof params !== 'string') return [];
    return [undefined, Number.parseInt(params.split(',')[1], 10)];
  }
}

classes.register('WarSpiritMainView', WarSpiritMainView);
