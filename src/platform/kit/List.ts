import { classes } from '../core/classes';
import type { DisplayObject } from '../engine/displayed';
import type { TouchEvent } from '../engine/events';
import type { ItemRenderer } from './ItemRenderer';
import type { CollectionChange } from './ListCollection';
import { RowGroup } from './RowGroup';

/** Data of the event "itemTap". */
export interface ItemTap<T = any> {
  item: T;
  index: number;
  renderer: ItemRenderer<T>;
}

declare module '../engine/events' {
  interface DisplayEvents {
    /** The player is about to select a row. `refuse()` keeps the previous selection. */
    changing: DisplayEvent<{ index: number }>;
    /**
     * The player has changed the selection in a list, the state of a check box or the text of an input field. Setting
     * these properties by code doesn't raise the event.
     */
    change: DisplayEvent<any>;
    /** The player has tapped a row, which may already be selected. */
    itemTap: DisplayEvent<ItemTap>;
  }
}

/** A list whose rows can be selected by the player and by code. */
export class List extends RowGroup {
  /** If true, several rows can be selected. Each tap selects or deselects a row. */
  multiSelect = false;
  #selected: number[] = [];
  #needSelection = false;

  constructor() {
    super();
    this.addListener('touchBegin', this.#onPress, this);
    this.addListener('tap', this.#onTap, this);
  }

  /**
   * Index of the selected row, or −1. Can be set before the list has rows. If the records are replaced, the index stays
   * the same, unless the list has become too short.
   */
  get selectedIndex(): number {
    return this.#selected[0] ?? -1;
  }
  set selectedIndex(value: number) {
    const index = Math.trunc(value);
    this.#select(index >= 0 ? [index] : []);
  }

  get selectedItem(): any {
    return this.collection?.itemAt(this.selectedIndex);
  }
  set selectedItem(value: any) {
    this.selectedIndex = this.collection?.indexOf(value) ?? -1;
  }

  get selectedIndexes(): number[] {
    return [...this.#selected];
  }
  set selectedIndexes(value: readonly number[]) {
    this.#select(value);
  }

  get selectedItems(): any[] {
    return this.#selected.map(index => this.collection?.itemAt(index)).filter(item => item !== undefined);
  }
  set selectedItems(value: readonly any[]) {
    this.#select(value.map(item => this.collection?.indexOf(item) ?? -1).filter(index => index >= 0));
  }

  /** If true, one row is always selected. By default it is the first one. */
  get needSelection(): boolean {
    return this.#needSelection;
  }
  set needSelection(value: boolean) {
    this.#needSelection = value;
    if (value && !this.#selected.length && this.elementCount) this.#select([0]);
  }

  /** Selects a row, then raises "change" and "itemTap" as after a tap. Has no effect if the row is already selected. */
  choose(index: number): void {
    if (index === this.selectedIndex) return;
    this.selectedIndex = index;
    this.dispatch('change');
    const renderer = this.rendererAt(index);
    const item = this.collection?.itemAt(index);
    if (renderer) this.dispatch('itemTap', { item, index, renderer } satisfies ItemTap);
  }

  #select(indexes: readonly number[]): void {
    const wanted = !indexes.length && this.#needSelection && this.elementCount ? [0] : [...indexes];
    if (wanted.length === this.#selected.length && wanted.every((index, at) => index === this.#selected[at]))
      return;
    this.#selected = wanted;
    this.#showSelection();
    this.tellChange('selectedIndex');
    this.tellChange('selectedItem');
  }

  #showSelection(): void {
    for (const [index, renderer] of this.shownRenderers) renderer.selected = this.#selected.includes(index);
  }

  protected override rowShown(renderer: ItemRenderer, index: number): void {
    renderer.selected = this.#selected.includes(index);
  }

  protected override onCollection(change: CollectionChange): void {
    super.onCollection(change);
    const { kind, index } = change;
    if (kind === 'refresh' || kind === 'update') return;
    const before = this.selectedIndex;
    if (kind === 'add') {
      this.#selected = this.#selected.map(each => (each >= index ? each + 1 : each));
    } else if (kind === 'remove') {
      this.#selected = this.#selected
        .filter(each => each !== index)
        .map(each => (each > index ? each - 1 : each));
    } else if (this.elementCount) {
      // An empty list keeps its selection, which can be set before the records.
      this.#selected = this.#selected.filter(each => each < this.elementCount);
    }
    if (this.#needSelection && !this.#selected.length && this.elementCount) this.#selected = [0];
    this.#showSelection();
    if (this.selectedIndex !== before) this.tellChange('selectedIndex');
    if (this.#selected.length && (kind !== 'replace' || this.#selected.includes(index)))
      this.tellChange('selectedItem');
  }

  /** Returns the row that contains the target of a touch. */
  #rowUnder(target: DisplayObject): [number, ItemRenderer] | undefined {
    let at: any = target;
    while (at && at.parent !== this) at = at.parent;
    const index = this.indexOfRenderer(at);
    return index < 0 ? undefined : [index, at];
  }

  #onPress(event: TouchEvent): void {
    const row = this.#rowUnder(event.target);
    if (!row || !this.stage) return;
    const [, renderer] = row;
    const { stage } = this;
    renderer.showPressed(true);
    const release = () => {
      renderer.showPressed(false);
      for (const type of ['touchEnd', 'touchCancel'] as const) stage.removeListener(type, release);
    };
    for (const type of ['touchEnd', 'touchCancel'] as const) stage.addListener(type, release);
  }

  /** Selects the tapped row. Not called if the row has stopped the event. */
  #onTap(event: TouchEvent): void {
    const row = this.#rowUnder(event.target);
    if (!row) return;
    const [index, renderer] = row;
    const item = this.collection?.itemAt(index);
    const next = this.#afterTap(index);
    if (next) {
      if (this.dispatch('changing', { index }).refused) return;
      this.#select(next);
      this.dispatch('change');
    }
    if (this.dispatch('itemTap', { item, index, renderer } satisfies ItemTap).stopped) event.stop();
  }

  /** Returns the selection after a tap, or undefined if it doesn't change. */
  #afterTap(index: number): number[] | undefined {
    if (this.multiSelect) {
      return this.#selected.includes(index)
        ? this.#selected.filter(each => each !== index)
        : [...this.#selected, index];
    }
    return index === this.selectedIndex ? undefined : [index];
  }
}

classes.register('List', List);
