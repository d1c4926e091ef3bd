export interface Size {
  width: number;
  height: number;
}

/** Distances from the edges and the middle of the parent; none where nothing binds. */
export type Constraint = 'left' | 'right' | 'top' | 'bottom' | 'horizontalCenter' | 'verticalCenter';

/** What layouts see of a control. */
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
  /** Something has changed here or further in. */
  layoutDirty: boolean;
  /** It is the control itself or one of its children, so that its own layout has to run. */
  needsArranging: boolean;
  measureTree(): void;
  validateTree(): void;
  place(x: number | undefined, y: number | undefined, width: number, height: number): void;
}

export function isLayoutItem(object: unknown): object is LayoutItem {
  return typeof (object as Partial<LayoutItem> | null)?.validateTree === 'function';
}

/** The size that a control wants: its own, else that of its content. */
export function wanted(item: LayoutItem): Size {
  return {
    width: Number.isNaN(item.ownWidth) ? item.measured.width : item.ownWidth,
    height: Number.isNaN(item.ownHeight) ? item.measured.height : item.ownHeight,
  };
}
