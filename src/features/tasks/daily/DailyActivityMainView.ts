import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { TabBarItemBase, toWhole } from '#ui/widgets/tabs/TabBarItemBase';
import { bindDailyRed } from './bindDailyRed';
import { DailyExpStackView } from './DailyExpStackView';
import { DailyPrestigeStackView } from './DailyPrestigeStackView';
import { DailySectStackView } from './DailySectStackView';
import { DailyStackView } from './DailyStackView';
import { DailyTeamStackView } from './DailyTeamStackView';

/**
 * Window of the daily activities. The parameter has the index of a page, and can have the index of a tab on this page:
 * "0,2".
 */
export class DailyActivityMainView extends TabWindow {
  static override skin = 'DailyActivityMainViewSkin';

  protected override get pages() {
    return [
      DailyStackView,
      DailySectStackView,
      DailyTeamStackView,
      DailyExpStackView,
      DailyPrestigeStackView,
    ];
  }

  protected override get pageData(): unknown[] {
    const [, subPage = 0] = String(this.wantedTab ?? '').split(',');
    return [toWhole(subPage)];
  }

  protected override initUI(): void {
    this.tabBar.itemRenderer = 'DailyTab';
    super.initUI();
  }
}

/** Tab of a page. `type` in its data is the code of the red point. */
export class DailyTab extends TabBarItemBase {
  static override skin = 'DailyTabSkin1';

  override redPoint(): void {
    bindDailyRed(this, this, toWhole(this.data?.type));
  }
}

classes.register('DailyActivityMainView', DailyActivityMainView);
classes.register('DailyTab', DailyTab);
