import { CallLater } from '#platform/core/CallLater';
import type { Component } from '#platform/kit/Component';
import type { List } from '#platform/kit/List';
import type { ListCollection } from '#platform/kit/ListCollection';
import type { Scroller } from '#platform/kit/Scroller';
import { addFuncByType, removeFuncByType } from './afterCheck';
import type { Carrier } from './RedMark';
import { RedPointView } from './RedPointView';

export type Arrow = Component | undefined | null;

/**
 * Field or method of a record that tells whether the record has a red point, or a function that is called with the record
 * as `this`. By default, the record's method `showRedTip` is called.
 */
export interface ArrowOptions {
  checkField?: string;
  checkFuncTionName?: string;
  checkFunction?(this: any): unknown;
}

/**
 * Adds red points to the two arrows of a scrolling list. An arrow has a red point if an entry in its
 * direction has one and isn't fully visible.
 */
export class ArrowRed {
  #followed: ListCollection | undefined;
  #isOver = false;

  constructor(
    readonly hashCode: number,
    private readonly scroll: Scroller,
    private readonly list: List,
    private readonly leftArrow: Arrow,
    private readonly rightArrow: Arrow,
    private readonly checkFiled: ArrowOptions,
    private readonly triggerType: readonly number[],
    private readonly isVertical = false,
  ) {
    list.addListener('propertyChange', this.#onProperty, this);
    for (const code of triggerType) addFuncByType(code, this.update, this);
    this.update();
  }

  end(): void {
    this.#isOver = true;
    this.#follow(undefined);
    this.list.removeListener('propertyChange', this.#onProperty, this);
    for (const code of this.triggerType) removeFuncByType(code, this);
    setButtonRed(this.leftArrow, false);
    setButtonRed(this.rightArrow, false);
  }

  update(): void {
    // This method can be called with a delay, when another instance has already replaced this one.
    if (this.#isOver) return;
    const { list, scroll, isVertical } = this;
    this.#follow(list.collection);
    const records = [...(list.collection ?? [])];
    const length = (isVertical ? list.contentHeight : list.contentWidth) / records.length;
    if (!(length > 0)) return;
    const start = isVertical ? list.scrollV : list.scrollH;
    const end = start + (isVertical ? scroll.height : scroll.width);
    // Entries of the list that are only partly visible count as hidden.
    const isRed = (record: unknown) => this.#getFlag(record);
    setButtonRed(this.leftArrow, records.slice(0, Math.max(0, Math.ceil(start / length))).some(isRed));
    setButtonRed(this.rightArrow, records.slice(Math.max(0, Math.floor(end / length))).some(isRed));
  }

  /** Returns whether a record has a red point. */
  #getFlag(record: any): boolean {
    const { checkField, checkFuncTionName, checkFunction } = this.checkFiled;
    if (checkField) return !!record?.[checkField];
    const check = checkFuncTionName ? record?.[checkFuncTionName] : (checkFunction ?? record?.showRedTip);
    return typeof check === 'function' && !!check.call(record);
  }

  #onProperty({ data: { property } }: { data: { property: string } }): void {
    const own = this.isVertical ? ['contentHeight', 'scrollV'] : ['contentWidth', 'scrollH'];
    if (property === 'collection' || own.includes(property)) CallLater.add(this.update, this);
  }

  /** Listens to the list's current collection instead of the previous one. */
  #follow(collection: ListCollection | undefined): void {
    if (collection === this.#followed) return;
    this.#followed?.removeListener('collectionChange', this.update, this);
    this.#followed = collection;
    collection?.addListener('collectionChange', this.update, this);
  }
}

function setButtonRed(button: Arrow, isRed: boolean): void {
  const arrow = button as (Component & Carrier) | undefined | null;
  if (!arrow || (!isRed && !arrow.redPrompt)) return;
  arrow.redPrompt ??= arrow.addChild(new RedPointView());
  arrow.redPrompt.visible = isRed;
}
