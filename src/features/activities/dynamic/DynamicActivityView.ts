import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ActivityWindow } from '../ActivityWindow';
import { typeOf } from '../activityTypes';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import { ScrollingTabs } from './ScrollingTabs';
import type { DynamicActivityViewSkin } from './skins';

/** A turntable that another window shows. */
const HIDDEN = 'hideUI';

export interface DynamicActivityView extends PartsOf<typeof DynamicActivityViewSkin> {}

/** The activities that operators show under one function: opened with its id, and perhaps ",2" for a tab. */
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
    const all = use('DynamicActivityCon')?.getInfoArrByFuncId(funcId) ?? [];
    return all.filter(({ type, data }) => type !== 14 || data?.viewClass !== HIDDEN);
  }

  protected keyOf({ orderIndex }: TimeLimitSubData): number {
    return orderIndex;
  }

  protected pageOf(type: number): string | undefined {
    return typeOf(type)?.operationPage;
  }

  protected override onTab({ label }: TimeLimitSubData): void {
    this.panelBottomView.title = label;
    this.later(this.showWholeTab);
  }

  /** Once the tabs have their places. */
  private showWholeTab(): void {
    const { tabBar, tabScroller } = this;
    // They know their widths only now.
    tabBar.invalidateLayout();
    tabBar.validateNow();
    const length = tabBar.contentWidth / tabBar.elementCount || 0;
    const start = length * tabBar.selectedIndex;
    const least = start + length - tabScroller.width;
    tabBar.scrollH = Math.max(0, Math.min(Math.max(tabBar.scrollH, least), start));
  }
}

classes.register('DynamicActivityView', DynamicActivityView);
