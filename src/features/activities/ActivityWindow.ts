import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import type { Group } from '#platform/kit/Group';
import type { List } from '#platform/kit/List';
import { Layer } from '#platform/views/LayerManager';
import type { StackViewBase } from '#ui/StackViewBase';
import { TabSwitch } from '#ui/TabSwitch';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { UIView } from '#ui/UIView';

/** What has a tab: an activity, or something that joins them. */
export interface Tab {
  readonly type: number;
  readonly label: string;
}

/** Stands where a kind has no page: its tab shows nothing. */
const NO_PAGE = undefined as unknown as new () => StackViewBase;

/**
 * Activities with a tab each, and a page for each of their kinds. The tabs are made anew whenever activities come or
 * go, so nothing is shown that is no longer there.
 */
export abstract class ActivityWindow<T extends Tab> extends UIView<number | string> {
  declare readonly viewStack: Group;
  override layerIndex = Layer.GROUND_PANEL;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  private tabSwitch!: TabSwitch;
  /** The kinds in the order of their pages. */
  private types: number[] = [];
  private defaultSelectIndex = -1;
  private shown: T | undefined = undefined;

  constructor() {
    super();
    this.commands = ['c411'];
  }

  protected abstract readonly tabList: List;

  /** Between the two parts of what the window is opened with: whose activities, and which tab. */
  protected abstract readonly separator: string;

  /** What to show; nothing when the window stays as it is. */
  protected abstract tabsOf(owner: number): readonly T[] | undefined;

  protected abstract keyOf(tab: T): number | undefined;

  protected abstract pageOf(type: number): string | undefined;

  /** Another tab is open. */
  protected onTab(_tab: T): void {}

  protected override initUI(): void {
    super.initUI();
    this.tabList.needSelection = false;
    this.tabSwitch = new TabSwitch([], this.viewStack);
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabList, UISound.BTN_MENU);
    this.tabList.scrollH = this.tabList.scrollV = 0;
    this.addL(this.tabList, 'propertyChange', ({ data }: DisplayEvent<{ property: string }>) => {
      if (data.property === 'selectedIndex') this.showTab();
    });
  }

  override command(_code: string): void {
    this.update();
  }

  override update(): void {
    if (!this.isReady) return;
    super.update();
    const [owner, key = ''] = String(this.params ?? '').split(this.separator);
    const wanted = key.trim() ? Number(key) : Number.NaN;
    if (Number.isNaN(wanted)) this.reset();
    const tabs = this.tabsOf(Number(owner));
    if (!tabs) return;

    const place = tabs.findIndex(tab => this.keyOf(tab) === wanted);
    if (place >= 0) this.defaultSelectIndex = place;
    this.tabList.selectedIndex = -1;
    this.tabList.collection = tabs;
    this.types = [...new Set(tabs.map(({ type }) => type))];
    this.tabSwitch.updateViewClass(
      this.types.map(type => classes.find<typeof StackViewBase>(this.pageOf(type) ?? '') ?? NO_PAGE),
    );
    this.shown = undefined;
    this.tabList.selectedIndex = this.defaultSelectIndex;
    this.showTab();
    if (!this.shown) this.tabSwitch.selectedIndex = 0;
  }

  /** Its page gets the activity before it shows, and shows anew when another one of its kind had it. */
  private showTab(): void {
    const tab: T | undefined = this.tabList.collection?.itemAt(this.tabList.selectedIndex);
    if (!tab || tab === this.shown) return;
    this.shown = tab;
    this.onTab(tab);
    const place = this.types.indexOf(tab.type);
    const former = this.tabSwitch.selectedView;
    this.tabSwitch.updateDataByIndex(place, tab);
    this.tabSwitch.selectedIndex = place;
    const page = this.tabSwitch.selectedView;
    if (page && page === former) {
      page.hide();
      page.show();
    }
    this.tabSwitch.updateView(place);
  }

  private reset(): void {
    this.defaultSelectIndex = 0;
    this.shown = undefined;
    this.tabList.selectedIndex = -1;
    this.tabSwitch.selectedIndex = -1;
  }

  protected override removeUI(): void {
    this.reset();
    super.removeUI();
  }

  protected override onDestroy(): void {
    this.tabSwitch.dispose();
    super.onDestroy();
  }
}
