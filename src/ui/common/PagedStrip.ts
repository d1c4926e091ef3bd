import { Tween } from '#platform/engine/tween/Tween';
import type { Component } from '#platform/kit/Component';
import type { List } from '#platform/kit/List';
import type { Scroller } from '#platform/kit/Scroller';

const TURN_MS = 300;

/** A list that two arrows turn page by page. Where it can't be dragged, they hide at its ends. */
export class PagedStrip {
  /** Where it stands, or glides to. */
  #place = 0;

  constructor(
    private readonly scroller: Scroller,
    private readonly list: List,
    private readonly arrows: readonly [left: Component, right: Component],
    private readonly hidesArrows = false,
  ) {}

  get #end(): number {
    return Math.max(0, this.list.contentWidth - this.scroller.width);
  }

  /** At once, to the page of an entry. */
  showEntry(index: number, pageSize: number): void {
    Tween.stop(this.list);
    this.#place = Math.min(Math.floor(Math.max(0, index) / pageSize) * this.scroller.width, this.#end);
    this.list.scrollH = this.#place;
    this.#letTurn(true);
  }

  turn(way: -1 | 1): void {
    Tween.stop(this.list);
    const place = Math.max(0, Math.min(this.list.scrollH + way * this.scroller.width, this.#end));
    const isThere = place === this.list.scrollH;
    this.#place = place;
    this.#letTurn(isThere);
    if (isThere) return;
    Tween.on(this.list)
      .to({ scrollH: place }, TURN_MS)
      .call(() => this.#letTurn(true));
  }

  stop(): void {
    Tween.stop(this.list);
    this.#letTurn(true);
  }

  showArrows(): void {
    if (!this.hidesArrows) return;
    const [left, right] = this.arrows;
    left.visible = this.#place > 0;
    right.visible = this.#place < this.#end;
  }

  #letTurn(isFree: boolean): void {
    for (const arrow of this.arrows) arrow.touchEnabled = isFree;
    this.showArrows();
  }
}
