/*
 * Groups the announced features by day once, in `initUI`, and then shows one day at a time.
 * Opening the window and tapping a tab both go through `setDay`, which changes the tab, the list
 * and the banner together. It reads the map and the tabs that `initUI` fills, so these must exist
 * before `addUI` runs.
 */
import { ConstD } from '#data/ConstD';
import { GradeUtils } from '#data/GradeUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { ListCollection } from '#platform/kit/ListCollection';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { Func } from './Func';
import type { FuncInfo } from './FuncInfo';
import { FuncPreItem } from './FuncPreItem';
import { NewFunction } from './NewFunction';
import type { FuncPreViewSkin } from './skins';
import { ShowType } from './tables';

interface DayTab {
  readonly label: string;
  readonly day: number;
}

/**
 * Stands for a day that isn't chosen yet, and as a list index for no selection.
 */
const NONE = -1;

export interface FuncPreView extends PartsOf<typeof FuncPreViewSkin> {}

/** Window that lists the game features by the day on which they open. */
export class FuncPreView extends DialogView {
  static override skin = 'FuncPreViewSkin';
  override autoClose = true;

  readonly #days = new Map<number, FuncInfo[]>();
  readonly #items = new ListCollection<FuncInfo>();
  #tabs: DayTab[] = [];
  private day = NONE;

  protected override initUI(): void {
    for (const info of Func.in?.getFuncsByType(ShowType.OPEN_DAY) ?? []) {
      this.#days.set(info.dayNum, [...(this.#days.get(info.dayNum) ?? []), info]);
    }
    // Compares the days as numbers, because a sort without a comparison goes by text and would put
    // 10 before 2.
    this.#tabs = [...this.#days.keys()]
      .sort((a, b) => a - b)
      .map(day => ({ day, label: Msg.getPHE('common_day_form_0', GradeUtils.toGradeUpper(day)) }));
    this.tabList.itemRenderer = 'TabBarItem2';
    // Tabs are as wide as their label, and scroll if there are many days.
    this.tabList.layout = new GridLayout({ rows: 1, gap: 8 });
    this.tabList.collection = this.#tabs;
    this.itemList.itemRenderer = FuncPreItem;
    this.itemList.collection = this.#items;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.closeBtn, this.close);
    this.addL(this.tabList, 'itemTap', () => this.setDay(this.tabList.selectedItem.day));
    // Forgets the day of an earlier opening. Otherwise `setDay` would return early on the same
    // day, and the list would keep its old order and scroll position.
    this.day = this.tabList.selectedIndex = NONE;
    this.setDay(NewFunction.openServerDay());
  }

  setDay(day: number): void {
    if (day === this.day) return;
    this.day = day;
    this.itemScroller.stopScroll();
    this.itemList.scrollV = 0;
    // For a day without features, `findIndex` returns -1, so no tab is selected. The banner then
    // keeps its picture.
    this.#chooseTab(this.#tabs.findIndex(tab => tab.day === day));
    const infos = this.#days.get(day);
    this.#items.replaceAll(infos && sorted(infos));
    if (infos) this.updateImage(this.banner, ConstD.getFuncPreBanner(day));
  }

  /** Selects a tab. Scrolls only as far as necessary to show the whole tab. */
  #chooseTab(index: number): void {
    const { tabList } = this;
    tabList.selectedIndex = index;
    // With a list 600 wide and `scrollH` 0, a tab at 700 with width 100 gives 700 + 100 - 600 =
    // 200, which shows it at the right edge. With `scrollH` 200, a tab at 50 gives 50, which shows
    // it at the left edge.
    const tab = tabList.rendererAt(index);
    if (!tab) tabList.scrollH = 0;
    else tabList.scrollH = Math.min(tab.x, Math.max(tab.x + tab.width - tabList.width, tabList.scrollH));
  }
}

/**
 * Sorts closed game features before open ones. Closed features are sorted by `forecastList`, open features in
 * the opposite order.
 */
function sorted(infos: readonly FuncInfo[]): FuncInfo[] {
  // Closed features with 5 and 9 and open ones with 20 and 30 come out as 5, 9, 30, 20.
  const rankOf = ({ id, forecastList }: FuncInfo) =>
    NewFunction.isOpen(id) ? 1e9 - forecastList : forecastList;
  // Sorts a copy, so the arrays in `#days` keep their order.
  return infos.toSorted((a, b) => rankOf(a) - rankOf(b));
}

classes.register('com.FuncPreView', FuncPreView);
