import type { Container } from 'pixi.js';
import type { Constructor, DisplayObject } from '../engine/displayed';
import { type Constraint, isLayoutItem, type LayoutItem, type Size } from './layout/LayoutItem';
import { queueLayout, validateLayout } from './layout/layoutQueue';

function askArranging(item: LayoutItem): void {
  item.needsArranging = true;
  const parent = item.layoutParent;
  if (parent) parent.needsArranging = true;
}

/**
 * What a control has beyond a display object: a size that is its own, places bound to its parent's edges,
 * and being right when read. A size comes from the layout above, else from what was set, else from the content.
 */
export function layoutable<B extends Constructor<DisplayObject & Container>>(Base: B) {
  return class Layoutable extends Base implements LayoutItem {
    /** Whether the control takes room in its parent's layout, apart from `visible`. */
    #takesRoom = true;
    /** Share of the room that is left over in a row or column; 0 keeps the control's own size. */
    grow = 0;
    /** In a column the control gets the whole width, as texts, lists and bars want it. */
    fillsWidth = false;

    layoutDirty = false;
    needsArranging = false;
    measured: Size = { width: 0, height: 0 };
    #ownSize: Size = { width: Number.NaN, height: Number.NaN };
    #given: Size = { width: Number.NaN, height: Number.NaN };
    #current: Size = { width: Number.NaN, height: Number.NaN };
    #bound: Partial<Record<Constraint, number>> | undefined = undefined;

    /** The control in whose layout this one lies, if any. */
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

    /** The size that was set, NaN where none was. */
    get ownWidth(): number {
      return this.#ownSize.width;
    }

    get ownHeight(): number {
      return this.#ownSize.height;
    }

    get inLayout(): boolean {
      return this.#takesRoom;
    }
    set inLayout(value: boolean) {
      if (value === this.#takesRoom) return;
      this.#takesRoom = value;
      this.invalidateLayout();
    }

    /** Off, touches pass the control as if it weren't there; greying it is another thing. */
    get enabled(): boolean {
      return !this.touchBlocked;
    }
    set enabled(value: boolean) {
      this.touchBlocked = !value;
    }

    get left(): number | undefined {
      return this.#bound?.left;
    }
    set left(value: number | undefined) {
      this.#bind('left', value);
    }

    get right(): number | undefined {
      return this.#bound?.right;
    }
    set right(value: number | undefined) {
      this.#bind('right', value);
    }

    get top(): number | undefined {
      return this.#bound?.top;
    }
    set top(value: number | undefined) {
      this.#bind('top', value);
    }

    get bottom(): number | undefined {
      return this.#bound?.bottom;
    }
    set bottom(value: number | undefined) {
      this.#bind('bottom', value);
    }

    get horizontalCenter(): number | undefined {
      return this.#bound?.horizontalCenter;
    }
    set horizontalCenter(value: number | undefined) {
      this.#bind('horizontalCenter', value);
    }

    get verticalCenter(): number | undefined {
      return this.#bound?.verticalCenter;
    }
    set verticalCenter(value: number | undefined) {
      this.#bind('verticalCenter', value);
    }

    /** Something that counts for the layout has changed, here or further in. */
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

    /** Sizes first, from the inside out, then places, from the outside in. */
    validateTree(): void {
      this.measureTree();
      this.place(undefined, undefined, Number.NaN, Number.NaN);
    }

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

    /** The size that the content asks for. */
    protected measure(): Size {
      return { width: 0, height: 0 };
    }

    /** Called by the layout above; NaN leaves the size to the control. */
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
        this.#passInwards();
        return;
      }
      this.needsArranging = false;
      current.width = nextWidth;
      current.height = nextHeight;
      this.resized(nextWidth, nextHeight);
      if (resized && this.hasListener('resize')) this.dispatch('resize');
    }

    /** Lays out or redraws the content for a new size. */
    protected resized(_width: number, _height: number): void {}

    /** The size as it was last laid out. */
    get shownSize(): Readonly<Size> {
      return this.#current;
    }

    /** The size that the layout has given, NaN where it left it to the control. */
    get givenSize(): Readonly<Size> {
      return this.#given;
    }

    override hits(x: number, y: number): boolean {
      return x >= 0 && y >= 0 && x <= this.width && y <= this.height;
    }

    /** A bar that slides, or a number that counts, doesn't have the whole screen laid out at every frame. */
    #passInwards(): void {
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
      if (Object.is(this.#ownSize?.[side], value) || !this.#ownSize) return;
      this.#ownSize[side] = value;
      this.invalidateLayout();
    }

    #bind(constraint: Constraint, value: number | undefined): void {
      const next = value === undefined || value === null || Number.isNaN(value) ? undefined : value;
      if (this.#bound?.[constraint] === next) return;
      this.#bound = { ...this.#bound, [constraint]: next };
      this.invalidateLayout();
    }
  };
}
