import { Tween } from '#platform/engine/tween/Tween';
import type { Component } from '#platform/kit/Component';
import type { List } from '#platform/kit/List';
import type { Scroller } from '#platform/kit/Scroller';

const TURN_MS = 300;

/**
 * List with two arrows that scroll the list page by page. If `hidesArrows` is set, the left arrow is hidden at the
 * start of the list, and the right arrow at the end.
 */
export class PagedStrip {
  /** Current scroll position. During an animation, the scroll position at its end. */
  #place = 0;
  #glides = false;

  constructor(
    private readonly scroller: Scroller,
    private readonly list: List,
    private readonly arrows: readonly [left: Component, right: Component],
    private readonly hidesArrows = false,
  ) {
    // Updates the arrows when the player drags the list.
    list.addListener('propertyChange', () => {
      if (this.#glides) return;
      this.#place = list.scrollH;
      this.updatePageBtn();
    });
  }

  get #end(): number {
    return Math.max(0, this.list.contentWidth - this.scroller.width);
  }

  /** Scrolls to the page that contains an entry, without an animation. */
  showEntry(index: number, pageSize: number): void {
    Tween.stop(this.list);
    this.#place = Math.min(Math.floor(Math.max(0, index) / pageSize) * this.scroller.width, this.#end);
    this.list.scrollH = this.#place;
    this.#letTurn(true);
  }

  turn(direction: -1 | 1): void {
    Tween.stop(this.list);
    const place = Math.max(0, Math.min(this.list.scrollH + direction * this.scroller.width, this.#end));
    const isThere = place === this.list.scrollH;
    this.#place = place;
    this.#letTurn(isThere);
    if (isThere) return;
    this.#glides = true;
    Tween.on(this.list)
      .to({ scrollH: place }, TURN_MS)
      .call(() => this.#letTurn(true));
  }

  stop(): void {
    Tween.stop(this.list);
    this.#letTurn(true);
  }

  updatePageBtn(): void {
    if (!this.hidesArrows) return;
    const [left, right] = this.arrows;
    left.visible = this.#place > 0;
    right.visible = this.#place < this.#end;
  }

  #letTurn(isFree: boolean): void {
    if (isFree) this.#glides = false;
    for (const arrow of this.arrows) arrow.touchEnabled = isFree;
    this.updatePageBtn();
  }
}
