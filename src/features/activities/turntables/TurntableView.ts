/*
 * Opens a turntable by its ID, with the wheel on the first tab and the sharing tasks on the
 * second. `update` builds the tabs, chooses the page classes and hands them the ID; `#showTab`
 * then keeps the title and the visible page in step with the tab bar. The tab bar and `#pages`
 * each store a selected index, and both have to be reset when the window closes.
 */
import { Feature } from '#data/features';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { PanelView } from '#ui/PanelView';
import { TabSwitch } from '#ui/TabSwitch';
import type { TabRecord } from '#ui/widgets/tabs/TabBarItemBase';
import type { TurntableViewSkin } from './skins';
import { Turntable } from './Turntable';
import { TurntableBestStack2 } from './TurntableBestStack2';
import { TurntableShareStackView } from './TurntableShareStackView';
import { TurntableBestStack } from './WheelPage';

const WINDOW_RED = 13_700;

const tab = (label: string, funcId: number, type?: number): TabRecord => ({
  label: Msg.getContent(label),
  funcId,
  redIndex: `[${funcId}]`,
  type,
});

/** Functions that return the tabs, by the turntable's ID. The tabs of the skin fill the remaining places. */
const TABS: Readonly<Record<number, () => readonly TabRecord[]>> = {
  // Each entry is a function, so `Msg.getContent` looks up the labels when `update` runs, not
  // while the module loads.
  1: () => [tab('turntable_best_title', Feature.TURNTABLE, WINDOW_RED)],
  2: () => [tab('turntable_gift_title', 90_051, WINDOW_RED)],
  20: () => [tab('turntable_share_title', 71_021, WINDOW_RED), tab('turntable_share_title_2', 71_022)],
};

export interface TurntableView extends Pick<PartsOf<typeof TurntableViewSkin>, 'tabBar' | 'viewStack'> {}

/**
 * Window of a turntable from the game's tables. Some turntables have a second tab with tasks for sharing the game. The
 * parameter is the turntable's ID.
 */
export class TurntableView extends PanelView<number | string> {
  static override skin = 'TurntableViewSkin';
  #pages!: TabSwitch;
  #skinTabs: readonly TabRecord[] = [];

  protected override initUI(): void {
    // Copied before `update` replaces the collection. Otherwise tabs of one turntable would remain
    // as defaults for the next one.
    this.#skinTabs = [...(this.tabBar.collection ?? [])];
    this.#pages = new TabSwitch([], this.viewStack);
  }

  protected override addUI(): void {
    super.addUI();
    this.onProperty(this.tabBar, 'selectedIndex', this.#showTab);
  }

  override update(): void {
    // A missing, zero or non-numeric parameter opens turntable 1.
    const id = Number(this.params) || 1;
    const own = TABS[id]?.() ?? [];
    // Deselects first, so that selecting tab 0 below is a change even if it was selected before.
    this.tabBar.selectedIndex = -1;
    // The skin determines the number of tabs. Turntable 1 replaces only the first one, and an ID
    // without an entry in `TABS` replaces none.
    this.tabBar.collection = this.#skinTabs.map((record, index) => own[index] ?? record);
    const hasLamps = Turntable.instance?.getTurntableByType(id)?.viewClass === 'TurntableBestStack2';
    // The order must match the tabs, because `#showTab` uses the tab's index for the page.
    this.#pages.updateViewClass([
      hasLamps ? TurntableBestStack2 : TurntableBestStack,
      TurntableShareStackView,
    ]);
    this.#pages.setData([id, id]);
    this.tabBar.selectedIndex = 0;
    // If the selection above has already shown the page, this call only sets the title again.
    this.#showTab();
  }

  #showTab(): void {
    const { selectedIndex } = this.tabBar;
    const record: TabRecord | undefined = this.tabBar.collection?.itemAt(selectedIndex);
    if (!record) return;
    this.panelBottomView.title = record.label ?? '';
    if (this.#pages.selectedIndex === selectedIndex) return;
    this.#pages.selectedIndex = selectedIndex;
    this.#pages.updateView(selectedIndex);
  }

  protected override removeUI(): void {
    // If the page index stayed at 0, `#showTab` would return early at the next opening and skip
    // `updateView`.
    this.tabBar.selectedIndex = -1;
    this.#pages.selectedIndex = -1;
  }

  protected override onDestroy(): void {
    this.#pages.dispose();
    super.onDestroy();
  }
}

classes.register('TurntableView', TurntableView);
