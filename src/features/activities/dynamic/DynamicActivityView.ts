import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ActivityWindow } from '../ActivityWindow';
import { Activity, typeOf } from '../activityTypes';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import { DynamicActivityCon } from './DynamicActivityCon';
import { ScrollingTabs } from './ScrollingTabs';
import type { DynamicActivityViewSkin } from './skins';

/** Value of `viewClass` for turntables that have no tab, because they are part of a sign-in page. */
const HIDDEN = 'hideUI';

export interface DynamicActivityView extends PartsOf<typeof DynamicActivityViewSkin> {}

/**
 * Window with the activities of one game feature. The parameter is the feature's ID (`funcId`), or "funcId,orderIndex"
 * to select the tab of an activity.
 */
export class DynamicActivityView extends ActivityWindow<TimeLimitSubData> {
  static override skin = 'DynamicActivityViewSkin';
  protected readonly separator = ',';

  protected get tabList() {
    return this.tabBar;
  }

  protected override initUI(): void {
    super.initUI();
    this.tabBar.layout = new ScrollingTabs({ gap: 8 });
  }

  protected tabsOf(funcId: number): readonly TimeLimitSubData[] {
    const all = DynamicActivityCon.in?.getInfoArrByFuncId(funcId) ?? [];
    return all.filter(({ type, data }) => type !== Activity.TURNTABLE || data?.viewClass !== HIDDEN);
  }

  protected keyOf({ orderIndex }: TimeLimitSubData): number {
    return orderIndex;
  }

  protected pageOf(type: number): string | undefined {
    return typeOf(type)?.operationPage;
  }

  protected override onTab({ label }: TimeLimitSubData): void {
    this.panelBottomView.title = label;
    this.later(this.#showWholeTab);
  }

  /** Scrolls to the selected tab. */
  #showWholeTab(): void {
    const { tabBar, tabScroller } = this;
    // Updates the layout first, because the tabs may have no widths yet.
    tabBar.invalidateLayout();
    tabBar.validateNow();
    const length = tabBar.contentWidth / tabBar.elementCount || 0;
    const start = length * tabBar.selectedIndex;
    const minimum = start + length - tabScroller.width;
    tabBar.scrollH = Math.max(0, Math.min(Math.max(tabBar.scrollH, minimum), start));
  }
}

classes.register('DynamicActivityView', DynamicActivityView);
