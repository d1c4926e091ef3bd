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

/** Whether two records without a class of their own say the same. */
function isCopy(one: any, other: any): boolean {
  if ([one, other].some(each => !each || Object.getPrototypeOf(each) !== Object.prototype)) return false;
  const keys = Object.keys(one);
  return keys.length === Object.keys(other).length && keys.every(key => one[key] === other[key]);
}

/** Rows of which one or several can be selected, by the player or by code. */
export class List extends RowGroup {
  /** Each tap adds or takes away a row. */
  multiSelect = false;
  #chosen: number[] = [];
  #alwaysOne = false;
  /** What the player has chosen himself, until code chooses something else. Of several ticks all are his, or none. */
  #own: readonly any[] | undefined = undefined;
  static #isKept = false;

  /** Shows something anew: rows that the player has chosen stay chosen, whatever his screen chooses at first. */
  static keepChoices(show: () => void): void {
    List.#isKept = true;
    try {
      show();
    } finally {
      List.#isKept = false;
    }
  }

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
    this.#set(index >= 0 ? [index] : []);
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
    this.#set(value);
  }

  get selectedItems(): any[] {
    return this.#chosen.map(index => this.collection?.itemAt(index)).filter(item => item !== undefined);
  }
  set selectedItems(value: readonly any[]) {
    this.#set(value.map(item => this.collection?.indexOf(item) ?? -1).filter(index => index >= 0));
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
    this.#own = this.selectedItems;
    this.dispatch('change');
    const renderer = this.rendererAt(index);
    const item = this.collection?.itemAt(index);
    if (renderer) this.dispatch('itemTap', { item, index, renderer } satisfies ItemTap);
  }

  /** Where a record is, or the one that was made anew for the same. */
  placeOf(item: any): number {
    const place = this.collection?.indexOf(item) ?? -1;
    if (place >= 0 || !item) return place;
    const isSame = (each: any) =>
      item.id === undefined ? isCopy(each, item) : each?.id === item.id && each.idx === item.idx;
    // Of two that say the same it is the one in his place.
    if (isSame(this.selectedItem)) return this.selectedIndex;
    return [...(this.collection ?? [])].findIndex(isSame);
  }

  #set(indexes: readonly number[]): void {
    const own = List.#isKept ? this.#own : undefined;
    const kept = own?.map(item => this.placeOf(item)).filter(place => place >= 0);
    // Of what he has chosen nothing may be left.
    if (!kept || kept.length < Math.min(1, own!.length)) {
      this.#select(indexes);
      this.#own = this.multiSelect ? this.selectedItems : undefined;
      return;
    }
    this.#select(kept);
    // Whoever shows the chosen row shows it as it is now.
    this.tellChange('selectedIndex');
    this.tellChange('selectedItem');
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
    if (kind === 'all' && !List.#isKept) this.#followOwn();
    this.#showSelection();
    if (this.selectedIndex !== before) this.tellChange('selectedIndex');
    if (this.#chosen.length && (kind !== 'replace' || this.#chosen.includes(index)))
      this.tellChange('selectedItem');
  }

  /** What stands in the place of his choice now, as for another grade, is chosen by him as well. */
  #followOwn(): void {
    const own = this.#own ?? [];
    const { selectedItems } = this;
    if (own.length && selectedItems.length && own.every(item => this.placeOf(item) < 0))
      this.#own = selectedItems;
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
    // Whoever hears the tap may have the last word.
    if (next) this.#own = this.selectedItems;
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
