import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Group } from '#platform/kit/Group';
import type { List } from '#platform/kit/List';
import { Layer } from '#platform/views/LayerManager';
import type { StackViewBase } from '#ui/StackViewBase';
import { TabSwitch } from '#ui/TabSwitch';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { UIView } from '#ui/UIView';
import { TimeLimitSubData } from './TimeLimitSubData';

/** What has a tab: an activity, or something that joins them. */
export interface Tab {
  readonly type: number;
  readonly label: string;
}

/** The same for an activity that a new list has replaced. */
const idOf = (tab: Tab): string =>
  tab instanceof TimeLimitSubData ? `${tab.mainActivityId}:${tab.index}` : `${tab.type}`;

/** An activity of the table keeps its record when it begins anew. */
const endOf = (tab: Tab): number | undefined => (tab instanceof TimeLimitSubData ? tab.endTime : undefined);

/** What its page has opened goes with it. */
function closeDialogsOf(tab: Tab): void {
  for (const view of UI.in.opened) {
    if (!(view instanceof UIView) || !view.params) continue;
    const { params, className } = view;
    const isOwn = params instanceof TimeLimitSubData && idOf(params) === idOf(tab);
    if (isOwn || (tab instanceof TimeLimitSubData && params === tab.data)) UI.in.closeUI(className);
  }
}

/** Stands where a kind has no page: its tab shows nothing. */
const NO_PAGE = undefined as unknown as new () => StackViewBase;

/** Activities with a tab each, and a page for each of their kinds. The tabs follow all that comes and goes. */
export abstract class ActivityWindow<T extends Tab> extends UIView<number | string> {
  declare readonly viewStack: Group;
  override layerIndex = Layer.GROUND_PANEL;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  private tabSwitch!: TabSwitch;
  /** The kinds in the order of their pages. */
  private types: number[] = [];
  private shown: T | undefined = undefined;
  private shownEnd: number | undefined = undefined;
  override commands = [Events.activitiesChanged];

  protected abstract readonly tabList: List;

  /** Between the two parts of what the window is opened with: whose activities, and which tab. */
  protected abstract readonly separator: string;

  /** What to show. The window closes when that is nothing, and stays as it is while it isn't known. */
  protected abstract tabsOf(owner: number): readonly T[] | undefined;

  protected abstract keyOf(tab: T): number | undefined;

  protected abstract pageOf(type: number): string | undefined;

  /** Another tab is open, or the same one stands among others. */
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
    this.onProperty(this.tabList, 'selectedIndex', this.showTab);
    this.addCycle(1000, this.dropEnded, `${this.hashCode} tabs`);
  }

  /** Some show their result for a while, and nobody tells when that is over. */
  private dropEnded(): void {
    const count = this.tabsOf(this.owner)?.length ?? 0;
    if (count < this.tabList.elementCount) this.showTabs();
  }

  private get owner(): number {
    return Number(String(this.params ?? '').split(this.separator)[0]);
  }

  /**
   * What the player looks at stays, with all that runs there, as long as it is among them. Many may end at once, and
   * none of those is worth turning to.
   */
  override command(_code: string): void {
    this.later(this.showTabs);
  }

  private get wanted(): number {
    const [, key = ''] = String(this.params ?? '').split(this.separator);
    return key.trim() ? Number(key) : Number.NaN;
  }

  /** From one of its pages a link may lead to an activity that has ended: nothing would happen. */
  protected override onOpen(): void {
    super.onOpen();
    const { wanted } = this;
    const tabs = Number.isNaN(wanted) || !this.isReady ? [] : (this.tabsOf(this.owner) ?? []);
    if (tabs.length && !tabs.some(tab => this.keyOf(tab) === wanted)) Prompt.msgId('activity_over');
  }

  override update(): void {
    super.update();
    const { wanted } = this;
    if (Number.isNaN(wanted)) this.reset();
    this.showTabs(wanted);
  }

  private showTabs(wanted = Number.NaN): void {
    const tabs = this.tabsOf(this.owner);
    if (!tabs) return;
    const { shown } = this;
    if (shown && !tabs.some(tab => idOf(tab) === idOf(shown))) closeDialogsOf(shown);
    if (!tabs.length) {
      this.close();
      return;
    }
    const places = [
      tabs.findIndex(tab => this.keyOf(tab) === wanted),
      tabs.findIndex(tab => !!shown && idOf(tab) === idOf(shown)),
    ];
    const place = places.find(at => at >= 0) ?? 0;
    this.tabList.selectedIndex = -1;
    this.tabList.collection = tabs;
    this.types = [...new Set([...this.types, ...tabs.map(({ type }) => type)])];
    this.tabSwitch.subViewClass = this.types.map(
      type => classes.find<typeof StackViewBase>(this.pageOf(type) ?? '') ?? NO_PAGE,
    );
    this.tabList.selectedIndex = place;
    this.showTab();
  }

  /** Its page gets the activity before it shows, and shows anew when another one of its kind had it. */
  private showTab(): void {
    const tab: T | undefined = this.tabList.collection?.itemAt(this.tabList.selectedIndex);
    if (!tab) return;
    this.onTab(tab);
    if (tab === this.shown && endOf(tab) === this.shownEnd) return;
    this.shown = tab;
    this.shownEnd = endOf(tab);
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
    this.shown = undefined;
    this.tabList.selectedIndex = -1;
    this.tabSwitch.selectedIndex = -1;
  }

  protected override removeUI(): void {
    this.reset();
    this.types = [];
    this.tabSwitch.updateViewClass([]);
    super.removeUI();
  }

  protected override onDestroy(): void {
    this.tabSwitch.dispose();
    super.onDestroy();
  }
}
