export interface Size {
  width: number;
  height: number;
}

/** Distances from the edges or the centre of the parent. */
export type Constraint = 'left' | 'right' | 'top' | 'bottom' | 'horizontalCenter' | 'verticalCenter';

/** Members of a component that layouts use. */
export interface LayoutItem extends Partial<Record<Constraint, number>> {
  x: number;
  y: number;
  readonly inLayout: boolean;
  readonly grow: number;
  readonly fillsWidth: boolean;
  readonly measured: Size;
  readonly ownWidth: number;
  readonly ownHeight: number;
  readonly layoutParent: LayoutItem | undefined;
  readonly givenSize: Readonly<Size>;
  /** True if the component or a descendant has changed since the last layout. */
  layoutDirty: boolean;
  /** True if the component or a direct child has changed, so that the component's own layout has to run. */
  needsArranging: boolean;
  measureTree(): void;
  validateTree(): void;
  place(x: number | undefined, y: number | undefined, width: number, height: number): void;
}

export function isLayoutItem(object: unknown): object is LayoutItem {
  return typeof (object as Partial<LayoutItem> | null)?.validateTree === 'function';
}

/** Returns the size that a component needs: the one that was set, otherwise that of its content. */
export function wantedSize(item: LayoutItem): Size {
  return {
    width: Number.isNaN(item.ownWidth) ? item.measured.width : item.ownWidth,
    height: Number.isNaN(item.ownHeight) ? item.measured.height : item.ownHeight,
  };
}
