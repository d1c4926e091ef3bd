import { classes } from '#platform/core/classes';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { StackViewBase } from './StackViewBase';

/** Class of a page. Undefined for a tab without a page. */
type PageClass = (new () => StackViewBase) | undefined;

/** Shows one of several pages in a container. Each page is created when its tab is first selected. */
export class TabSwitch {
  subViews: (StackViewBase | undefined)[] = [];
  viewDatas: unknown[] | undefined;
  private _selectedIndex = -1;

  constructor(
    public subViewClass: readonly PageClass[],
    public container: DisplayContainer | undefined,
  ) {}

  get selectedIndex(): number {
    return this._selectedIndex;
  }
  /** Index of the visible page. -1 hides the page. Windows set -1 when they close. */
  set selectedIndex(index: number) {
    if (index === this._selectedIndex) return;
    this._selectedIndex = index;
    for (const [at, page] of [...this.subViews].entries()) {
      if (!page) continue;
      if (page.isShow) {
        page.parent?.removeChild(page);
        page.hide();
      }
      if (page.autoDestroy) this.subViews[at] = undefined;
    }
    const PageType = this.subViewClass[index];
    const page = this.subViews[index] ?? (PageType && new PageType());
    if (!page) return;
    this.subViews[index] = page;
    if (this.viewDatas) page.viewData = this.viewDatas[index];
    if (!page.parent) this.container?.addChild(page);
    page.show();
  }

  get selectedView(): StackViewBase | undefined {
    return this.subViews[this._selectedIndex];
  }

  /** Unused in this project, but kept for extensions. */
  get selectedData(): unknown {
    return this.viewDatas?.[this._selectedIndex];
  }

  /** Sets the data of all pages. Call `updateView` to refresh the current page. */
  setData(viewDatas: unknown[] | undefined): void {
    this.viewDatas = viewDatas;
    const page = this.selectedView;
    if (page) page.viewData = viewDatas?.[this._selectedIndex];
  }

  updateDataByIndex(index: number, data: unknown): void {
    this.viewDatas ??= [];
    this.viewDatas[index] = data;
    const page = this.subViews[index];
    if (page) page.viewData = data;
  }

  updateView(index: number): void {
    this.subViews[index]?.updateIfReady();
  }

  updateViewClass(subViewClass: readonly PageClass[]): void {
    this.subViewClass = subViewClass;
    this.container?.removeChildren();
    this.subViews = [];
    this.viewDatas = undefined;
    this._selectedIndex = -1;
  }

  dispose(): void {
    for (const page of this.subViews) page?.parent?.removeChild(page);
    this.subViews = [];
    this.subViewClass = [];
    this.viewDatas = undefined;
    this.container = undefined;
  }
}

classes.register('com.TabSwitch', TabSwitch);
