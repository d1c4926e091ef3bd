/*
 * Shows tabs that open an inner list when they are selected, and reports the chosen entry to the
 * page as an event. The abstract base controls the flow: `update` fills the label, icon and list,
 * `#follow` brings the inner selection in line with the state of the tab, and a change of that
 * selection triggers a delayed report through `tell`. The two subclasses supply the entries, the
 * preferred entry, the red point condition and the event, one for recipes and one for suits. A
 * suit tab with a single entry skips the list and reports that entry directly.
 */
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { callAhead } from '#platform/core/frame';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { DiamondComposeLevel, DiamondComposeQuality } from './DiamondCompose';
import { DiamondCon, Red } from './DiamondCon';
import type { DiamondSuitInfo } from './DiamondSuitInfo';
import type { DiamondSuitTab } from './DiamondSysInfo';
import type { DiamondTabListItemSkin } from './skins';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.diamondLevelChosen]: { selectedItem: DiamondComposeLevel };
    [Events.diamondSuitChosen]: { selectedItem: DiamondSuitInfo };
  }
}

/** Lowest equipment quality for which the tabs show a diamond icon. */
const LEAST_QUALITY = 6;
/** Position of the red point: the upper right corner, moved by some pixels. */
const CORNER = ['TR', { x: -12, y: 14 }] as const;

/**
 * The part of the data that the base class reads itself; the rest goes through the abstract
 * methods.
 */
interface Tab {
  readonly tabName: string;
  readonly dQuality: number;
}

// biome-ignore lint/correctness/noUnusedVariables: as the class has them
export interface DiamondTabBase<T extends Tab, D> extends PartsOf<typeof DiamondTabListItemSkin> {}

/** Tab with a list inside. The list opens when the tab is selected. */
export abstract class DiamondTabBase<T extends Tab, D> extends ItemView<T | undefined> {
  static override skin = 'DiamondTabListItemSkin';
  protected abstract readonly redPoint: number;
  protected abstract readonly cell: 'DiamondTabView' | 'DiamondTabView2';
  protected abstract detailsOf(data: T): readonly D[];
  /** Returns the list entry that is selected when the tab opens. */
  protected abstract preferred(details: readonly D[]): D | undefined;
  protected abstract isRed(details: readonly D[]): boolean;
  protected abstract tell(selectedItem: D): void;

  protected override initUI(): void {
    // `cell` is the name under which DiamondTabView.ts registers the renderer, so both must stay
    // equal.
    this.detailList.itemRenderer = this.cell;
  }

  protected override addUI(): void {
    super.addUI();
    // `#follow` relies on this watcher: it only sets the selection, and the report to the page
    // starts here, as it does when the player picks an entry.
    this.onProperty(this.detailList, 'selectedItem', () => callAhead(this.#tellChosen, this));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const details = this.detailsOf(data);
    this.tabTxt.text = data.tabName;
    this.iconImg.source = this.hasIcon(data)
      ? DiamondCon.in?.getStrOrIconByDQuality(data.dQuality, false)
      : '';
    // A tab with a single entry stands for that entry itself, so its inner list stays empty.
    this.detailList.collection = this.isAlone(details) ? [] : details;
    // The callback keeps the `details` of this update, so it must be registered again whenever the
    // data changes.
    this.regRed(this, this.redPoint, () => this.isRed(details), this, undefined, ...CORNER);
    this.#follow();
  }

  protected hasIcon(_data: T): boolean {
    return true;
  }
  /** Returns true if the tab needs no list, because it has only one entry. */
  protected isAlone(_details: readonly D[]): boolean {
    return false;
  }

  protected override onSelected(selected: boolean): void {
    super.onSelected(selected);
    // Before the view is entered, a change of selection needs no work here, because `update` also
    // calls `#follow`.
    if (this.isEntered) this.#follow();
  }

  /**
   * Closing the tab clears the inner selection, so the next opening chooses the preferred entry
   * again. An open tab keeps an entry that is still selected, so a refresh does not override the
   * choice of the player. If nothing is preferred, the first entry is used.
   */
  #follow(): void {
    const { data, detailList, selected } = this;
    if (!data) return;
    const details = this.detailsOf(data);
    if (!selected) detailList.selectedIndex = -1;
    else if (this.isAlone(details)) callAhead(this.#tellChosen, this);
    else if (detailList.selectedIndex < 0) detailList.selectedItem = this.preferred(details) ?? details[0];
  }

  /**
   * Reports the selected entry to the page. Called before the next frame, because the page must not change
   * during its layout.
   */
  #tellChosen(): void {
    // The call is delayed, so the tab can have lost its data or selection in the meantime. The
    // check also drops the report that follows when `#follow` clears the list of a closed tab.
    if (!this.data || !this.selected || !this.isEntered) return;
    const details = this.detailsOf(this.data);
    const chosen = this.isAlone(details) ? details[0] : this.detailList.selectedItem;
    if (chosen) this.tell(chosen);
  }
}

/** Tab with the recipes for one diamond colour. */
export class DiamondTabListItem extends DiamondTabBase<DiamondComposeQuality, DiamondComposeLevel> {
  protected override readonly redPoint = Red.RECIPE_TAB;
  protected override readonly cell = 'DiamondTabView';
  protected override detailsOf({ levelArr }: DiamondComposeQuality) {
    return levelArr;
  }
  protected override preferred(levels: readonly DiamondComposeLevel[]) {
    // Finds the first level that can be composed; if there is none, the base class takes the first
    // level.
    return levels.find(level => DiamondCon.in?.checkSuitCanCompose(level));
  }
  protected override isRed(levels: readonly DiamondComposeLevel[]): boolean {
    return !!DiamondCon.in?.checkSuitCanCompose(levels);
  }
  protected override tell(selectedItem: DiamondComposeLevel): void {
    App.dispatch(Events.diamondLevelChosen, { selectedItem });
  }
}

/** Tab that contains one suit, or all red suits of one grade. */
export class DiamondTabListItem2 extends DiamondTabBase<DiamondSuitTab, DiamondSuitInfo> {
  protected override readonly redPoint = Red.SUIT_TAB;
  protected override readonly cell = 'DiamondTabView2';

  override update(): void {
    super.update();
    // The base method returns early without data, but only from itself, so the check is needed
    // again here.
    if (!this.data) return;
    const { lvForFilter } = this.data;
    // Both keys contain `lvForFilter`, so the registration has to wait for the data.
    this.regUI(this, `YZTZ-TZYQ:${lvForFilter}`);
    this.regGuide(`DiamondTabListItem2.onPlotTap:${lvForFilter}`, this.onPlotTap);
  }
  /**
   * Selects the tab through its parent list, so the list knows about the change. Without a parent,
   * nothing happens.
   */
  onPlotTap(): void {
    const list = this.parent as { selectedItem?: unknown } | null;
    if (list) list.selectedItem = this.data;
  }

  /**
   * Compares the quality of the equipment, not the colour of the diamond: a tab of quality 5 has
   * no icon, even if its `dQuality` is set.
   */
  protected override hasIcon({ quality }: DiamondSuitTab): boolean {
    return quality >= LEAST_QUALITY;
  }
  /**
   * This is also true for a red grade that has just one suit.
   */
  protected override isAlone(suits: readonly DiamondSuitInfo[]): boolean {
    return suits.length === 1;
  }
  protected override detailsOf({ suits }: DiamondSuitTab) {
    return suits;
  }
  protected override preferred(suits: readonly DiamondSuitInfo[]) {
    return (
      suits.find(suit => DiamondCon.in?.checkSuitCanActive(suit)) ??
      suits.find(suit => DiamondCon.in?.checkSuitCanNotActive(suit))
    );
  }
  protected override isRed(suits: readonly DiamondSuitInfo[]): boolean {
    // Passes the whole list, while `preferred` passes single suits, so `checkSuitCanActive` must
    // accept both forms.
    return !!DiamondCon.in?.checkSuitCanActive(suits);
  }
  protected override tell(selectedItem: DiamondSuitInfo): void {
    App.dispatch(Events.diamondSuitChosen, { selectedItem });
  }
}

// The skins refer to both classes by these names as `itemRenderer`.
classes.register('DiamondTabListItem', DiamondTabListItem);
classes.register('DiamondTabListItem2', DiamondTabListItem2);
