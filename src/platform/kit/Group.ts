import { classes } from '../core/classes';
import { Rectangle } from '../engine/geometry';
import { Component } from './Component';
import type { Layout } from './layout/Layout';
import type { Size } from './layout/LayoutItem';

/** Properties whose changes raise "propertyChange" in groups, lists and tab bars. */
export type GroupProperty =
  'scrollH' | 'scrollV' | 'contentWidth' | 'contentHeight' | 'selectedIndex' | 'selectedItem' | 'collection';

/** A component for children in a layout. Its content can be scrolled, and is then clipped. */
export class Group extends Component {
  #anchorAt = { x: 0, y: 0 };
  #scrolled = { x: 0, y: 0 };
  #clips = false;

  /** Space between the children in pixels, if the layout supports it. */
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

  /** Number of pixels by which the content has been scrolled to the left. */
  get scrollH(): number {
    return this.#scrolled.x;
  }
  set scrollH(value: number) {
    this.scrollTo('x', value, 'scrollH');
  }

  /** Number of pixels by which the content has been scrolled up. */
  get scrollV(): number {
    return this.#scrolled.y;
  }
  set scrollV(value: number) {
    this.scrollTo('y', value, 'scrollV');
  }

  /** If true, content outside of the group is hidden. */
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
    // A scrolled group stays clipped when it is scrolled back to the start.
    this.#clips ||= x !== 0 || y !== 0;
    if (this.#clips) this.mask = new Rectangle(x, y, this.shownSize.width, this.shownSize.height);
  }
}

declare module '../engine/events' {
  interface DisplayEvents {
    /** A scroll position, a content size or a selection has been changed by the player or by code. */
    propertyChange: DisplayEvent<{ property: GroupProperty }>;
  }
}

classes.register('Group', Group);
