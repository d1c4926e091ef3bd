import { classes, type KnownClass } from '#platform/core/classes';
import type { Group } from '#platform/kit/Group';
import type { TabBar } from '#platform/kit/TabBar';
import { PanelView } from './PanelView';
import type { StackViewBase } from './StackViewBase';
import { TabSwitch } from './TabSwitch';
import { UI } from './UI';
import { UISound } from './UISound';

/**
 * Index of the selected tab: a number, or a text that begins with the number. Links pass the index as the
 * first entry of `extra`.
 */
type Params =
  | number
  | string
  | {
      readonly extra?: readonly (number | string)[];
      /** Set if the player came from the home city. `leave` then opens the city again. */
      readonly closeShowCity?: boolean;
    };

type Page = new () => StackViewBase;

/**
 * Full-screen window with a page for each tab. The skin defines the tabs, their red points, and the game features that
 * must be unlocked.
 */
export abstract class TabWindow<P = Params> extends PanelView<P> {
  declare readonly tabBar: TabBar;
  declare readonly viewStack: Group;
  protected tabSwitch!: TabSwitch;

  /** Classes of the pages. A class can also be given by its registered name. */
  protected abstract get pages(): readonly (Page | KnownClass)[];

  /** Title index of each page. Callers also use this index to select a page. */
  protected get titles(): readonly number[] {
    return this.pages.map((_, place) => place);
  }

  /** `viewData` of each page. */
  protected get pageData(): unknown[] | undefined {
    return undefined;
  }

  protected override initUI(): void {
    const pages = this.pages.map(page => (typeof page === 'string' ? (classes.find(page) as Page) : page));
    this.tabSwitch = new TabSwitch(pages, this.viewStack);
    // Removes tabs without a page. Some skins have more tabs than their window has pages.
    for (let tab = this.tabBar.elementCount; tab > pages.length; tab--)
      this.tabBar.collection?.remove(tab - 1);
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.panelBottomView.backHandler = this.panelBottomView.closeHandler = () => this.leave();
    // Shows tabs whose game feature was unlocked since the window was last open.
    this.tabBar.collection?.refresh();
    this.onProperty(this.tabBar, 'selectedIndex', () => this.#show(this.tabBar.selectedIndex));
  }

  override update(): void {
    const { page, pageData } = this;
    this.tabSwitch.setData(pageData);
    this.#choose(this.titles.indexOf(Number.parseInt(String(this.wantedTab), 10) || 0));
    // Updates the page if the window is opened again while this page is visible.
    if (page && pageData && page === this.page) page.updateIfReady();
  }

  protected get wantedTab(): unknown {
    const params = this.params as Params | undefined;
    return typeof params === 'object' ? params?.extra?.[0] : params;
  }

  protected get page(): StackViewBase | undefined {
    return this.tabSwitch.selectedView;
  }

  protected leave(): void {
    const params = this.params as Params | undefined;
    this.close();
    if (typeof params === 'object' && params?.closeShowCity) UI.in.openUI('HomeCityView');
  }

  protected override removeUI(): void {
    // Hides the page, so that its `onShow` is called at the next opening.
    this.#choose(-1);
  }

  protected override onDestroy(): void {
    this.tabSwitch.dispose();
    super.onDestroy();
  }

  #choose(tab: number): void {
    this.tabBar.selectedIndex = tab;
    this.#show(tab);
  }

  #show(tab: number): void {
    this.tabSwitch.selectedIndex = tab;
    this.panelBottomView.titleIndex = this.titles[tab] ?? 0;
  }
}
