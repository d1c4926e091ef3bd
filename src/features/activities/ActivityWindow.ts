import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Group } from '#platform/kit/Group';
import type { List } from '#platform/kit/List';
import { PanelView } from '#ui/PanelView';
import type { StackViewBase } from '#ui/StackViewBase';
import { TabSwitch } from '#ui/TabSwitch';

export interface Tab {
  readonly type: number;
}

/** Base class of windows with a tab for each activity. All activities of the same type use the same page. */
export abstract class ActivityWindow<T extends Tab> extends PanelView<number | string> {
  declare readonly viewStack: Group;
  #tabSwitch!: TabSwitch;
  #dataList: readonly T[] = [];
  /** Index of the page in `#tabSwitch` for each activity type. */
  #subViewClassIndexMap: ReadonlyMap<number, number> = new Map();
  #defaultSelectIndex = 0;
  override commands = [Events.activitiesChanged];

  protected abstract readonly tabList: List;

  /** Character between the two parts of the window's parameter, such as the colon in "1000:31". */
  protected abstract readonly separator: string;

  /** Returns the tabs to show, or undefined to keep the current ones. An empty list closes the window. */
  protected abstract tabsOf(mainType: number): readonly T[] | undefined;

  protected abstract keyOf(tab: T): number | undefined;

  protected abstract pageOf(type: number): string | undefined;

  /** Called when a tab has been selected. */
  protected onTab(_tab: T): void {}

  protected override initUI(): void {
    this.tabList.needSelection = false;
    this.#tabSwitch = new TabSwitch([], this.viewStack);
  }

  protected override addUI(): void {
    super.addUI();
    this.tabList.scrollH = this.tabList.scrollV = 0;
    this.onProperty(this.tabList, 'selectedIndex', this.#showTab);
  }

  /** First part of the window's parameter. Determines which activities the window shows. */
  protected get defaultSelectMainType(): number {
    return Number(String(this.params ?? '').split(this.separator)[0]);
  }

  /** Key of the tab to select, from the second part of the window's parameter. NaN selects the first tab. */
  get #defaultSelectSubActivityId(): number {
    const [, key = ''] = String(this.params ?? '').split(this.separator);
    return key.trim() ? Number(key) : Number.NaN;
  }

  /** Shows a message if the activity in the window's parameter has ended. The window then shows another tab. */
  protected override onOpen(): void {
    const wanted = this.#defaultSelectSubActivityId;
    const tabs = Number.isNaN(wanted) ? [] : (this.tabsOf(this.defaultSelectMainType) ?? []);
    if (tabs.length && !tabs.some(tab => this.keyOf(tab) === wanted)) Prompt.msgId('activity_over');
  }

  /** Updates the window only once if many activities change at the same time. */
  override command(): void {
    this.later(this.update);
  }

  /**
   * Creates the tabs and pages again, and selects the tab that the window's parameter names. Closes the window if no
   * tab is left.
   */
  override update(): void {
    const tabs = this.tabsOf(this.defaultSelectMainType);
    if (!tabs) return;
    if (!tabs.length) {
      this.close();
      return;
    }
    const wanted = this.#defaultSelectSubActivityId;
    const index = tabs.findIndex(tab => this.keyOf(tab) === wanted);
    if (index >= 0) this.#defaultSelectIndex = index;
    else if (Number.isNaN(wanted)) this.#defaultSelectIndex = 0;
    this.tabList.selectedIndex = -1;
    this.#dataList = tabs;
    this.tabList.collection = tabs;
    const types = [...new Set(tabs.map(({ type }) => type))];
    this.#subViewClassIndexMap = new Map(types.map((type, index) => [type, index]));
    this.#tabSwitch.updateViewClass(
      types.map(type => classes.find<typeof StackViewBase>(this.pageOf(type) ?? '')),
    );
    this.tabList.selectedIndex = Math.min(this.#defaultSelectIndex, tabs.length - 1);
  }

  #showTab(): void {
    const tab: T | undefined = this.#dataList[this.tabList.selectedIndex];
    if (!tab) return;
    this.onTab(tab);
    const index = this.#subViewClassIndexMap.get(tab.type)!;
    const isSamePage = index === this.#tabSwitch.selectedIndex;
    this.#tabSwitch.updateDataByIndex(index, tab);
    this.#tabSwitch.selectedIndex = index;
    if (isSamePage) this.#tabSwitch.selectedView?.renew();
    else this.#tabSwitch.updateView(index);
  }

  protected override removeUI(): void {
    this.#defaultSelectIndex = 0;
    this.tabList.selectedIndex = -1;
    this.#tabSwitch.updateViewClass([]);
  }

  protected override onDestroy(): void {
    this.#tabSwitch.dispose();
    super.onDestroy();
  }
}
