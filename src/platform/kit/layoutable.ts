import type { Container } from 'pixi.js';
import { engineTime } from '../core/clock';
import { seenAt } from '../core/frame';
import type { Constructor, DisplayObject } from '../engine/displayed';
import { type Constraint, isLayoutItem, type LayoutItem, type Size } from './layout/LayoutItem';
import { queueLayout, validateLayout } from './layout/layoutQueue';

/** Longest time in milliseconds for which a component can be hidden or missing without being noticed. */
const UNNOTICED = 50;

/** Requests that the layouts of a component and its parent run again. */
function askArranging(item: LayoutItem): void {
  item.needsArranging = true;
  const parent = item.layoutParent;
  if (parent) parent.needsArranging = true;
}

/**
 * Extends a display object class for use in layouts. The size is given by the parent's layout, otherwise by the value
 * that was set, otherwise by the content. Reading the size updates the layout first. `left`, `right` and so on bind the
 * component to the edges of its parent.
 */
export function layoutable<B extends Constructor<DisplayObject & Container>>(Base: B) {
  return class Layoutable extends Base implements LayoutItem {
    #inLayout = true;
    /** Share of the remaining space in a row or column. With 0, the component keeps its own size. */
    grow = 0;
    /** If true, the component gets the whole width of a column. */
    fillsWidth = false;

    layoutDirty = false;
    needsArranging = false;
    /** Size of the content. */
    measured: Size = { width: 0, height: 0 };
    /** Size that was set for the component, or NaN if none was set. */
    #ownSize: Size = { width: Number.NaN, height: Number.NaN };
    /** Size given by the parent's layout, or NaN. */
    #given: Size = { width: Number.NaN, height: Number.NaN };
    /** Size of the component after the last layout. */
    #current: Size = { width: Number.NaN, height: Number.NaN };
    #constraints: Partial<Record<Constraint, number>> | undefined;

    /** Engine time of the last call of `noteChange`. */
    replacedAt = Number.NEGATIVE_INFINITY;
    #hiddenAt = 0;

    /**
     * Called when the component has appeared or moved, or shows another label, player or item. It then ignores touches
     * for a moment. Otherwise a tap could expel the wrong player.
     */
    noteChange(): void {
      this.replacedAt = engineTime();
    }

    /** True if the component has been on the stage for long enough to be noticed. */
    protected get isNoticed(): boolean {
      return this.stage !== undefined && engineTime() - this.arrivedAt > UNNOTICED;
    }

    /** Called when the component is hidden or shown, also if it is removed from its parent or added. */
    noteVisible(isVisible: boolean): void {
      if (!isVisible) this.#hiddenAt = engineTime();
      else if (engineTime() - seenAt(this.#hiddenAt) > UNNOTICED) this.noteChange();
    }

    override get visible(): boolean {
      return super.visible;
    }
    override set visible(value: boolean) {
      if (value !== super.visible) this.noteVisible(value);
      super.visible = value;
    }

    /** The parent, if it has a layout. */
    get layoutParent(): LayoutItem | undefined {
      return isLayoutItem(this.parent) ? this.parent : undefined;
    }

    override get width(): number {
      validateLayout();
      return this.#finalSize('width');
    }
    override set width(value: number) {
      this.#setOwn('width', value);
    }

    override get height(): number {
      validateLayout();
      return this.#finalSize('height');
    }
    override set height(value: number) {
      this.#setOwn('height', value);
    }

    /** Width that was set for the component, or NaN if none was set. */
    get ownWidth(): number {
      return this.#ownSize.width;
    }

    /** Height that was set for the component, or NaN if none was set. */
    get ownHeight(): number {
      return this.#ownSize.height;
    }

    /** If false, the component takes no space in its parent's layout. Independent of `visible`. */
    get inLayout(): boolean {
      return this.#inLayout;
    }
    set inLayout(value: boolean) {
      if (value === this.#inLayout) return;
      this.#inLayout = value;
      this.invalidateLayout();
    }

    /** If false, touches reach the objects behind the component. Doesn't change its colours. */
    get enabled(): boolean {
      return !this.touchBlocked;
    }
    set enabled(value: boolean) {
      this.touchBlocked = !value;
    }

    get left(): number | undefined {
      return this.#constraints?.left;
    }
    set left(value: number | undefined) {
      this.#bind('left', value);
    }

    get right(): number | undefined {
      return this.#constraints?.right;
    }
    set right(value: number | undefined) {
      this.#bind('right', value);
    }

    get top(): number | undefined {
      return this.#constraints?.top;
    }
    set top(value: number | undefined) {
      this.#bind('top', value);
    }

    get bottom(): number | undefined {
      return this.#constraints?.bottom;
    }
    set bottom(value: number | undefined) {
      this.#bind('bottom', value);
    }

    get horizontalCenter(): number | undefined {
      return this.#constraints?.horizontalCenter;
    }
    set horizontalCenter(value: number | undefined) {
      this.#bind('horizontalCenter', value);
    }

    get verticalCenter(): number | undefined {
      return this.#constraints?.verticalCenter;
    }
    set verticalCenter(value: number | undefined) {
      this.#bind('verticalCenter', value);
    }

    /** Requests a layout. Called when the size or content of the component or a child has changed. */
    invalidateLayout(): void {
      askArranging(this);
      let item: LayoutItem = this;
      while (!item.layoutDirty) {
        item.layoutDirty = true;
        const parent = item.layoutParent;
        if (!parent) {
          queueLayout(item);
          return;
        }
        item = parent;
      }
    }

    /** Measures all descendants, children before parents. Then places them, parents before children. */
    validateTree(): void {
      this.measureTree();
      this.place(undefined, undefined, Number.NaN, Number.NaN);
    }

    /** Updates `measured` of this component and its descendants if necessary. */
    measureTree(): void {
      if (!this.layoutDirty) return;
      for (const child of this.children) {
        if (isLayoutItem(child)) child.measureTree();
      }
      if (!this.needsArranging) return;
      const { width, height } = this.measured;
      this.measured = this.measure();
      if (this.measured.width !== width || this.measured.height !== height) askArranging(this);
    }

    /** Returns the size that the content needs. */
    protected measure(): Size {
      return { width: 0, height: 0 };
    }

    /** Sets position and size. Called by the parent's layout. With NaN, the component uses its own size. */
    place(x: number | undefined, y: number | undefined, width: number, height: number): void {
      if (x !== undefined && x !== this.x) this.x = x;
      if (y !== undefined && y !== this.y) this.y = y;
      this.#given.width = width;
      this.#given.height = height;
      const current = this.#current;
      const nextWidth = this.#finalSize('width');
      const nextHeight = this.#finalSize('height');
      const resized = nextWidth !== current.width || nextHeight !== current.height;
      if (!resized && !this.layoutDirty) return;
      this.layoutDirty = false;
      if (!resized && !this.needsArranging) {
        this.#placeChildren();
        return;
      }
      this.needsArranging = false;
      current.width = nextWidth;
      current.height = nextHeight;
      this.resized(nextWidth, nextHeight);
      if (resized && this.hasListener('resize')) this.dispatch('resize');
    }

    /** Updates the layout or drawing of the content. */
    protected resized(_width: number, _height: number): void {}

    /** Size of the component after the last layout. */
    get shownSize(): Readonly<Size> {
      return this.#current;
    }

    /** Size given by the parent's layout, or NaN if the component uses its own size. */
    get givenSize(): Readonly<Size> {
      return this.#given;
    }

    override hits(x: number, y: number): boolean {
      return x >= 0 && y >= 0 && x <= this.width && y <= this.height;
    }

    /** Only updates changed children. So an animated bar or number doesn't cause a layout of the whole window. */
    #placeChildren(): void {
      for (const child of this.children) {
        if (isLayoutItem(child) && child.layoutDirty)
          child.place(undefined, undefined, child.givenSize.width, child.givenSize.height);
      }
    }

    #finalSize(side: keyof Size): number {
      const given = this.#given[side];
      if (!Number.isNaN(given)) return given;
      const own = this.#ownSize[side];
      return Number.isNaN(own) ? this.measured[side] : own;
    }

    #setOwn(side: keyof Size, value: number): void {
      if (Object.is(this.#ownSize[side], value)) return;
      this.#ownSize[side] = value;
      this.invalidateLayout();
    }

    #bind(constraint: Constraint, value: number | undefined): void {
      const next = value === undefined || value === null || Number.isNaN(value) ? undefined : value;
      if (this.#constraints?.[constraint] === next) return;
      this.#constraints = { ...this.#constraints, [constraint]: next };
      this.invalidateLayout();
    }
  };
}
