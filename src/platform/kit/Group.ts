import { classes } from '../core/classes';
import { Rectangle } from '../engine/geometry';
import { Component } from './Component';
import type { Layout } from './layout/Layout';
import type { Size } from './layout/LayoutItem';

/** What a group tells of, and lists and tab bars besides. */
export type GroupProperty =
  'scrollH' | 'scrollV' | 'contentWidth' | 'contentHeight' | 'selectedIndex' | 'selectedItem' | 'collection';

/** Holds controls in a layout, and may show a part of them: what scrolls is clipped. */
export class Group extends Component {
  #anchorAt = { x: 0, y: 0 };
  #scrolled = { x: 0, y: 0 };
  #clips = false;

  /** Room between the children, as far as the layout knows of any. */
  get gap(): number {
    return (this.layout as Layout & { gap?: number }).gap ?? 0;
  }
  set gap(value: number) {
    (this.layout as Layout & { gap?: number }).gap = value;
    this.invalidateLayout();
  }

  get contentWidth(): number {
    this.validateNow();
    return this.arranged.width;
  }

  get contentHeight(): number {
    this.validateNow();
    return this.arranged.height;
  }

  /** How far the content has moved left and up. */
  get scrollH(): number {
    return this.#scrolled.x;
  }
  set scrollH(value: number) {
    this.scrollTo('x', value, 'scrollH');
  }

  get scrollV(): number {
    return this.#scrolled.y;
  }
  set scrollV(value: number) {
    this.scrollTo('y', value, 'scrollV');
  }

  /** Shows nothing outside the group's own size. */
  get clipContent(): boolean {
    return this.#clips;
  }
  set clipContent(value: boolean) {
    this.#clips = value;
    this.#showScrolled();
  }

  override get anchorX(): number {
    return this.#anchorAt.x;
  }
  override set anchorX(value: number) {
    this.#anchorAt.x = value;
    this.#showScrolled();
  }

  override get anchorY(): number {
    return this.#anchorAt.y;
  }
  override set anchorY(value: number) {
    this.#anchorAt.y = value;
    this.#showScrolled();
  }

  override hits(x: number, y: number): boolean {
    return super.hits(x - this.#scrolled.x, y - this.#scrolled.y);
  }

  protected override resized(width: number, height: number): void {
    const before = this.arranged;
    super.resized(width, height);
    this.contentPlaced(before);
  }

  protected contentPlaced(before: Readonly<Size>): void {
    this.#showScrolled();
    if (before.width !== this.arranged.width) this.tellChange('contentWidth');
    if (before.height !== this.arranged.height) this.tellChange('contentHeight');
  }

  protected scrollTo(axis: 'x' | 'y', value: number, property: GroupProperty): void {
    const next = Number.isFinite(value) ? value : 0;
    if (next === this.#scrolled[axis]) return;
    this.#scrolled[axis] = next;
    this.#showScrolled();
    this.tellChange(property);
  }

  protected tellChange(property: GroupProperty): void {
    if (this.hasListener('propertyChange')) this.dispatch('propertyChange', { property });
  }

  #showScrolled(): void {
    const { x, y } = this.#scrolled;
    this.pivot.set(this.#anchorAt.x + x, this.#anchorAt.y + y);
    if (!this.#clips && !x && !y) return;
    this.mask = new Rectangle(x, y, this.shownSize.width, this.shownSize.height);
  }
}

declare module '../engine/events' {
  interface DisplayEvents {
    /** Scroll positions, content sizes and selections, whoever changed them. */
    propertyChange: DisplayEvent<{ property: GroupProperty }>;
  }
}

classes.register('Group', Group);
