import { classes } from '../core/classes';
import type { DisplayObject } from '../engine/displayed';
import type { TouchEvent } from '../engine/events';
import type { ItemRenderer } from './ItemRenderer';
import type { CollectionChange } from './ListCollection';
import { RowGroup } from './RowGroup';

export interface ItemTap<T = any> {
  item: T;
  index: number;
  renderer: ItemRenderer<T>;
}

declare module '../engine/events' {
  interface DisplayEvents {
    /** Before a choice by the player; `refuse()` keeps the old one. */
    changing: DisplayEvent<{ index: number }>;
    /** After a choice by the player, never after one by code. */
    change: DisplayEvent<any>;
    /** A tap by the player, also on the row that is selected already. */
    itemTap: DisplayEvent<ItemTap>;
  }
}

/** Rows of which one or several can be selected, by the player or by code. */
export class List extends RowGroup {
  /** Each tap adds or takes away a row. */
  multiSelect = false;
  #chosen: number[] = [];
  #alwaysOne = false;

  constructor() {
    super();
    this.addListener('touchBegin', this.#onPress, this);
    this.addListener('tap', this.#onTap, this);
  }

  /** −1 for none. May be set before there are rows; a refill keeps it while the position exists. */
  get selectedIndex(): number {
    return this.#chosen[0] ?? -1;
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
    return [...this.#chosen];
  }
  set selectedIndexes(value: readonly number[]) {
    this.#select(value);
  }

  get selectedItems(): any[] {
    return this.#chosen.map(index => this.collection?.itemAt(index)).filter(item => item !== undefined);
  }
  set selectedItems(value: readonly any[]) {
    this.#select(value.map(item => this.collection?.indexOf(item) ?? -1).filter(index => index >= 0));
  }

  /** One row is always selected, at first the first. */
  get needSelection(): boolean {
    return this.#alwaysOne;
  }
  set needSelection(value: boolean) {
    this.#alwaysOne = value;
    if (value && !this.#chosen.length && this.elementCount) this.#select([0]);
  }

  /** As the player does. */
  choose(index: number): void {
    if (index === this.selectedIndex) return;
    this.selectedIndex = index;
    this.dispatch('change');
    const renderer = this.rendererAt(index);
    const item = this.collection?.itemAt(index);
    if (renderer) this.dispatch('itemTap', { item, index, renderer } satisfies ItemTap);
  }

  #select(indexes: readonly number[]): void {
    const wanted = !indexes.length && this.#alwaysOne && this.elementCount ? [0] : [...indexes];
    if (wanted.length === this.#chosen.length && wanted.every((index, at) => index === this.#chosen[at]))
      return;
    this.#chosen = wanted;
    this.#showSelection();
    this.tellChange('selectedIndex');
    this.tellChange('selectedItem');
  }

  #showSelection(): void {
    for (const [index, renderer] of this.shownRenderers) renderer.selected = this.#chosen.includes(index);
  }

  protected override rowShown(renderer: ItemRenderer, index: number): void {
    renderer.selected = this.#chosen.includes(index);
  }

  protected override onCollection(change: CollectionChange): void {
    super.onCollection(change);
    const { kind, index } = change;
    if (kind === 'refresh' || kind === 'update') return;
    const before = this.selectedIndex;
    if (kind === 'add') {
      this.#chosen = this.#chosen.map(each => (each >= index ? each + 1 : each));
    } else if (kind === 'remove') {
      this.#chosen = this.#chosen
        .filter(each => each !== index)
        .map(each => (each > index ? each - 1 : each));
    } else if (this.collection) {
      // An empty list keeps what was chosen for it before it was filled.
      if (this.elementCount) this.#chosen = this.#chosen.filter(each => each < this.elementCount);
    }
    if (this.#alwaysOne && !this.#chosen.length && this.elementCount) this.#chosen = [0];
    this.#showSelection();
    if (this.selectedIndex !== before) this.tellChange('selectedIndex');
    if (this.#chosen.length && (kind !== 'replace' || this.#chosen.includes(index)))
      this.tellChange('selectedItem');
  }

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

  /** A row that stops its tap, or the end of its touch, chooses nothing. */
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

  /** The selection that a tap leads to, or none when it changes nothing. */
  #afterTap(index: number): number[] | undefined {
    if (this.multiSelect) {
      return this.#chosen.includes(index)
        ? this.#chosen.filter(each => each !== index)
        : [...this.#chosen, index];
    }
    return index === this.selectedIndex ? undefined : [index];
  }
}

classes.register('List', List);
