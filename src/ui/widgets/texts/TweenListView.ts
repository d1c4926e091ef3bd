import { FiltersUtils } from '#data/FiltersUtils';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { Button } from '#platform/kit/Button';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { type ArrowOptions, ArrowRed } from '#ui/red/ArrowRed';
import { View } from '#ui/View';
import type { TweenListViewSkin } from '../skins';

const PAGE_MS = 500;
const GAP = 10;

const AXES = {
  across: { scroll: 'scrollH', content: 'contentWidth', size: 'width' },
  down: { scroll: 'scrollV', content: 'contentHeight', size: 'height' },
} as const;

export interface TweenListView extends PartsOf<typeof TweenListViewSkin> {}

/**
 * List with two arrows that scroll it by one or more entries. An arrow has a red point if an entry in its
 * direction has one and isn't visible.
 */
export class TweenListView extends View {
  isHorizontal = true;
  #hidesArrows = false;
  #options: ArrowOptions = {};
  #codes: readonly number[] = [];
  #red: ArrowRed | undefined;

  protected override defaultSkin() {
    return findSkin('TweenListViewSkin');
  }

  /** Set if an arrow is hidden at the end of the list. Otherwise, the arrow is disabled there. */
  get isHideBtn(): boolean {
    return this.#hidesArrows;
  }
  set isHideBtn(value: boolean) {
    this.#hidesArrows = value;
    this.#showArrows();
  }

  /** Name of the field that tells whether an entry of the list has a red point. */
  set checkField(value: string | undefined) {
    this.#watch({ ...this.#options, checkField: value });
  }
  set checkFuncTionName(value: string | undefined) {
    this.#watch({ ...this.#options, checkFuncTionName: value });
  }
  /** Unused in this project, but kept for extensions. */
  set checkFunction(value: ArrowOptions['checkFunction']) {
    this.#watch({ ...this.#options, checkFunction: value });
  }
  /**
   * Codes of red points. The arrows are updated each time one of these codes was checked. Unused in this project,
   * but kept for extensions.
   */
  set triggerType(value: readonly number[] | undefined) {
    this.#watch(this.#options, value ?? []);
  }

  get #axis() {
    return this.isHorizontal ? AXES.across : AXES.down;
  }

  /** Maximum scroll position. */
  get #end(): number {
    const { content, size } = this.#axis;
    return Math.max(0, this.itemList[content] - this.scroller[size]);
  }

  get #entryLength(): number {
    return this.itemList[this.#axis.content] / this.itemList.elementCount || 0;
  }

  protected override initUI(): void {
    this.#layOut();
  }

  protected override addUI(): void {
    super.addUI();
    this.#bindParts();
  }

  /** Adds the listeners to the new parts if the skin changes while the view is on the stage. */
  protected override childrenCreated(): void {
    super.childrenCreated();
    if (!this.isEntered) return;
    this.#layOut();
    this.#bindParts();
  }

  #layOut(): void {
    if (this.isHorizontal) this.itemList.layout = new RowLayout({ gap: GAP });
  }

  #bindParts(): void {
    if (this.leftBtn) this.onTap(this.leftBtn, () => this.#page(-1));
    if (this.rightBtn) this.onTap(this.rightBtn, () => this.#page(1));
    this.addL(this.itemList, 'propertyChange', this.#onProperty);
    this.#watch(this.#options, this.#codes);
  }

  override update(): void {
    this.#keepSelection();
    this.#showArrows();
    this.#red?.update();
  }

  protected override removeUI(): void {
    Tween.stop(this.itemList);
    // Enables the arrows again, because the list can leave the stage while it is scrolling.
    this.#allowArrows(true);
    this.#red?.end();
    this.#red = undefined;
    this.#options = {};
    this.#codes = [];
  }

  scrollToIndex(index: number, duration: number, centre = false): void {
    const length = this.#entryLength;
    const shift = centre ? (length - this.itemList[this.#axis.size]) / 2 : 0;
    this.#glide(length * index + shift, duration);
  }

  #page(direction: 1 | -1): void {
    const { scroll, size } = this.#axis;
    const length = this.#entryLength;
    if (!length) return;
    const target = (this.itemList[scroll] + direction * this.scroller[size]) / length;
    this.#glide(length * (direction > 0 ? Math.floor(target) : Math.ceil(target)), PAGE_MS);
  }

  #glide(target: number, duration: number): void {
    const { itemList } = this;
    if (!itemList.elementCount) return;
    this.scroller.stopScroll();
    Tween.stop(itemList);
    this.#allowArrows(false);
    const at = Math.max(0, Math.min(target, this.#end));
    Tween.on(itemList)
      .to({ [this.#axis.scroll]: at }, duration, Ease.quadInOut)
      .call(this.#onGlided, this);
  }

  #onGlided(): void {
    this.#allowArrows(true);
    this.#showArrows();
    this.#red?.update();
  }

  #allowArrows(flag: boolean): void {
    for (const arrow of [this.leftBtn, this.rightBtn]) if (arrow) arrow.touchEnabled = flag;
  }

  #onProperty({ data: { property } }: DisplayEvent<{ property: string }>): void {
    const { scroll, content } = this.#axis;
    if (property === content || property === scroll) this.later(this.#showArrows);
    if (property === content || property === 'selectedIndex') this.later(this.#keepSelection);
  }

  #showArrows(): void {
    if (!this.isReady) return;
    const at = this.itemList[this.#axis.scroll];
    this.#showArrow(this.leftBtn, at > 0);
    this.#showArrow(this.rightBtn, at < this.#end);
  }

  #showArrow(arrow: Button | undefined, canMove: boolean): void {
    if (!arrow) return;
    arrow.enabled = canMove;
    arrow.visible = canMove || !this.#hidesArrows;
    arrow.filters = canMove || this.#hidesArrows ? null : FiltersUtils.GRAY_FILTER;
  }

  #keepSelection(): void {
    const { itemList } = this;
    const { scroll, size } = this.#axis;
    if (!this.isReady || itemList.selectedIndex < 0) return;
    const start = itemList.selectedIndex * this.#entryLength;
    const least = start + this.#entryLength - this.scroller[size];
    itemList[scroll] = Math.min(Math.max(itemList[scroll], least, 0), start, this.#end);
  }

  #watch(options: ArrowOptions, codes = this.#codes): void {
    this.#options = options;
    this.#codes = codes;
    this.#red?.end();
    this.#red = undefined;
    if (!this.isEntered) return;
    const { scroller, itemList, leftBtn, rightBtn } = this;
    this.#red = new ArrowRed(
      this.hashCode,
      scroller,
      itemList,
      leftBtn,
      rightBtn,
      options,
      codes,
      !this.isHorizontal,
    );
  }
}

classes.register('TweenListView', TweenListView);
