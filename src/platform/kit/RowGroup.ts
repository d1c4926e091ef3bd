import { classes, type KnownClass } from '../core/classes';
import { GameLog } from '../core/log';
import { Group, type GroupProperty } from './Group';
import { Image } from './Image';
import { ItemRenderer } from './ItemRenderer';
import { Label } from './Label';
import { type CollectionChange, ListCollection } from './ListCollection';
import { ColumnLayout } from './layout/BoxLayout';
import { type Cell, newCell } from './layout/Layout';
import { isLayoutItem, type Size, wantedSize } from './layout/LayoutItem';
import type { TextName } from './style';
import './TextRenderer';

/** Height in pixels of an empty list that shows `emptyText`. */
const EMPTY_HEIGHT = 120;

type RendererClass = new () => ItemRenderer;

/**
 * Shows a collection, with a renderer for each record. If `virtual` is set, only visible rows have a renderer, and the
 * sizes of the others are estimated.
 */
export class RowGroup extends Group {
  /** Name of the skin for renderers that have no skin of their own. */
  itemRendererSkinName = '';
  /** Parameters that the renderers can read. */
  params: any = undefined;
  /** Returns the renderer class for a record. Only needed if the records use different classes. */
  rendererFor: ((record: any) => RendererClass | KnownClass | undefined) | undefined;
  /** Text that is shown if the collection is empty. */
  emptyText = '';
  emptyStyle: TextName = 'quiet';
  /** Minimum number of rows. Missing rows are shown as empty frames. */
  places = 0;
  readonly #emptyPlaces: Image[] = [];
  #emptyLabel: Label | undefined;
  #isVirtual = true;
  #records: ListCollection | undefined;
  #rendererClass: RendererClass | KnownClass = 'TextRenderer';
  /** Renderers that are currently used, by row index. */
  readonly #shown = new Map<number, ItemRenderer>();
  /** Unused renderers, which can show other records. */
  readonly #idle = new Map<RendererClass, ItemRenderer[]>();
  /** Indexes of rows that have to be updated. */
  readonly #stale = new Set<number>();
  /** Number of records at the last update. */
  #seenCount = 0;
  /** Known sizes of rows by index. */
  #sizes: (Size | undefined)[] = [];
  /** Estimated size of a row whose size isn't known yet. */
  #typical: (Size & { grow: number }) | undefined;
  #rowCells: Cell[] = [];
  /** Indexes of rows that take no space, because their renderer has `inLayout` set to false. */
  readonly #outsideLayout = new Set<number>();

  constructor() {
    super();
    this.fillsWidth = true;
    this.layout = new ColumnLayout({ align: 'fill' });
  }

  get collection(): ListCollection | undefined {
    return this.#records;
  }
  set collection(value: ListCollection | readonly any[] | undefined | null) {
    const next = Array.isArray(value)
      ? new ListCollection(value)
      : ((value ?? undefined) as ListCollection | undefined);
    if (next === this.#records) return;
    this.#records?.removeListener('collectionChange', this.onCollection, this);
    this.#records = next;
    next?.addListener('collectionChange', this.onCollection, this);
    this.onCollection({ kind: 'all', index: -1 });
    this.tellChange('collection');
  }

  get itemRenderer(): RendererClass | KnownClass {
    return this.#rendererClass;
  }
  set itemRenderer(value: RendererClass | KnownClass) {
    if (value === this.#rendererClass) return;
    this.#rendererClass = value;
    this.#typical = undefined;
    this.onCollection({ kind: 'all', index: -1 });
  }

  get virtual(): boolean {
    return this.#isVirtual;
  }
  set virtual(value: boolean) {
    this.#isVirtual = value;
    this.invalidateLayout();
  }

  get elementCount(): number {
    return this.#records?.length ?? 0;
  }

  /** Returns the renderer of a row, or undefined if the row isn't visible. */
  rendererAt(index: number): ItemRenderer | undefined {
    this.validateNow();
    return this.#shown.get(index);
  }

  indexOfRenderer(renderer: unknown): number {
    for (const [index, each] of this.#shown) if (each === renderer) return index;
    return -1;
  }

  get shownRenderers(): IterableIterator<[number, ItemRenderer]> {
    return this.#shown.entries();
  }

  protected onCollection({ kind, index }: CollectionChange): void {
    // The list was empty until now, so the player hasn't seen its rows, even if a tap has requested them.
    if (this.isNoticed && !this.#shown.size && this.elementCount) this.noteChange();
    if (kind !== 'refresh' && kind !== 'update') this.#outsideLayout.clear();
    if (kind === 'all' || kind === 'refresh') {
      if (kind === 'all') this.#sizes = [];
      for (const row of this.#shown.keys()) this.#stale.add(row);
    } else if (kind === 'add' || kind === 'remove') {
      // The rows behind the added or removed row keep their renderers, and get new indexes.
      const shift = kind === 'add' ? 1 : -1;
      const gone = kind === 'remove' ? this.#shown.get(index) : undefined;
      if (gone) this.#release(index, gone);
      const behind = [...this.#shown].filter(([row]) => row >= index);
      for (const [row] of behind) this.#shown.delete(row);
      for (const [row, renderer] of behind) {
        this.#shown.set(row + shift, renderer);
        renderer.itemIndex = row + shift;
        renderer.noteChange();
      }
      if (kind === 'add') this.#sizes.splice(index, 0, undefined);
      else this.#sizes.splice(index, 1);
    } else {
      this.#stale.add(index);
    }
    this.invalidateLayout();
  }

  protected override cells(): Cell[] {
    const count = this.elementCount;
    if (!count) return [];
    this.#typical ??= this.#probe();
    const typical = this.#typical;
    this.#rowCells = Array.from({ length: Math.max(count, this.places) }, (_, index) => {
      const size = this.#sizes[index] ?? typical;
      const cell = newCell(size.width, size.height);
      cell.grow = typical.grow;
      return cell;
    });
    return this.#rowCells;
  }

  /** Returns the cells that take space in the layout. */
  protected cellsInLayout(cells: Cell[]): Cell[] {
    const without = this.#outsideLayout;
    return without.size ? cells.filter((_, index) => !without.has(index)) : cells;
  }

  protected override measure(): Size {
    if (this.#showsEmptyText) return { width: 0, height: EMPTY_HEIGHT };
    return this.layout.measure(this.cellsInLayout(this.cells()));
  }

  /** Rows that scroll into view can be tapped at once. */
  protected override get pausesNewChildren(): boolean {
    return false;
  }

  protected override onAddedToStage(): void {
    super.onAddedToStage();
    if (this.elementCount) this.invalidateLayout();
  }

  protected override resized(width: number, height: number): void {
    const before = this.arranged;
    const cells = this.cellsInLayout(this.cells());
    this.arranged = cells.length ? this.layout.arrange(cells, width, height) : { width: 0, height: 0 };
    this.#showEmpty(width, height);
    this.#showPlaces(cells.slice(this.elementCount));
    // The height of the list is only limited while the list is on the stage. Without a limit, the list would create a
    // renderer for each record.
    if (this.stage) this.#updateRows(width, height);
    this.#placeOthers();
    this.contentPlaced(before);
  }

  protected override scrollTo(axis: 'x' | 'y', value: number, property: GroupProperty): void {
    super.scrollTo(axis, value, property);
    if (!this.layoutDirty) this.#updateRows(this.shownSize.width, this.shownSize.height);
  }

  /** Called after a renderer has received the record of a row. */
  protected rowShown(_renderer: ItemRenderer, _index: number): void {}

  /** Creates or updates the renderers of all visible rows. Reuses the renderers of rows that are no longer visible. */
  #updateRows(width: number, height: number): void {
    // Set during the update, so that changes of the rows don't request another layout of the parents.
    this.layoutDirty = true;
    const wanted: number[] = [];
    for (const [index, cell] of this.#rowCells.entries()) {
      if (index < this.elementCount && (!this.#isVirtual || this.#isInView(cell, width, height)))
        wanted.push(index);
    }
    const keep = new Set(wanted);
    for (const [index, renderer] of [...this.#shown]) if (!keep.has(index)) this.#release(index, renderer);
    let misjudged = false;
    for (const index of wanted) if (this.#showRow(index)) misjudged = true;
    for (const renderers of this.#idle.values()) for (const renderer of renderers) this.removeChild(renderer);
    this.#stale.clear();
    this.#seenCount = this.elementCount;
    this.layoutDirty = false;
    // If estimated sizes were wrong, the layout runs again with the real ones.
    if (misjudged) this.invalidateLayout();
  }

  get #showsEmptyText(): boolean {
    return !!this.emptyText && this.#records?.length === 0;
  }

  #showEmpty(width: number, height: number): void {
    if (this.#showsEmptyText && !this.#emptyLabel) {
      const label = new Label();
      label.style = this.emptyStyle;
      label.fontSize = 24;
      label.touchEnabled = false;
      label.text = this.emptyText;
      this.#emptyLabel = this.addChild(label);
    }
    const label = this.#emptyLabel;
    if (!label) return;
    label.visible = this.#showsEmptyText;
    label.measureTree();
    const { measured } = label;
    label.place((width - measured.width) / 2, (height - measured.height) / 2, Number.NaN, Number.NaN);
  }

  #showPlaces(cells: readonly Cell[]): void {
    while (this.#emptyPlaces.length > cells.length) this.removeChild(this.#emptyPlaces.pop()!);
    for (const [index, { x, y, width, height, givenWidth }] of cells.entries()) {
      this.#emptyPlaces[index] ??= this.addChildAt(
        Object.assign(new Image(), { frame: 'veil', alpha: 0.7, touchEnabled: false }),
        0,
      );
      this.#emptyPlaces[index].place(x, y, givenWidth || width, height);
    }
  }

  #isInView(cell: Cell, width: number, height: number): boolean {
    const x = (cell.x ?? 0) - this.scrollH;
    const y = (cell.y ?? 0) - this.scrollV;
    const right = x + (cell.givenWidth || cell.width);
    const bottom = y + (cell.givenHeight || cell.height);
    return right >= 0 && bottom >= 0 && x <= width && y <= height;
  }

  /** Creates or updates the renderer of a row. Returns true if its size differs from the estimated one. */
  #showRow(index: number): boolean {
    const record = this.#records!.itemAt(index);
    const type = this.#classOf(record);
    let renderer = this.#shown.get(index);
    if (renderer && renderer.constructor !== type) {
      this.#release(index, renderer);
      renderer = undefined;
    }
    if (!renderer || this.#stale.has(index)) {
      // The row was added, or its record needs another renderer. Rows that only scroll into view can be tapped at once.
      // `onCollection` handles the first rows of an empty list.
      const isAdded = this.#seenCount > 0 && index >= this.#seenCount;
      const isNew = !renderer && (isAdded || this.#stale.has(index)) && this.isNoticed;
      renderer ??= this.#take(type);
      if (isNew) renderer.noteChange();
      this.#shown.set(index, renderer);
      renderer.itemIndex = index;
      // Sets the record before the renderer is added, so that the row is only drawn once.
      renderer.data = record;
      if (renderer.parent !== this) this.addChild(renderer);
      this.rowShown(renderer, index);
    }
    const wasInLayout = !this.#outsideLayout.has(index);
    if (renderer.inLayout !== wasInLayout) {
      if (wasInLayout) this.#outsideLayout.add(index);
      else this.#outsideLayout.delete(index);
      return true;
    }
    if (!wasInLayout) {
      // The layout of the list skips this row, so the row has to update its own layout.
      renderer.validateTree();
      return false;
    }
    const cell = this.#rowCells[index];
    renderer.measureTree();
    renderer.place(cell.x, cell.y, cell.givenWidth, cell.givenHeight);
    // The width of the row is now known. Texts may need more lines than before, which makes the row higher.
    if (renderer.layoutDirty) {
      renderer.measureTree();
      renderer.place(cell.x, cell.y, cell.givenWidth, cell.givenHeight);
    }
    const size = this.#sizes[index] ?? this.#typical!;
    const next = wantedSize(renderer);
    if (next.height === size.height && next.width === size.width) return false;
    this.#sizes[index] = next;
    return next.height !== size.height || Number.isNaN(cell.givenWidth);
  }

  #classOf(record: unknown): RendererClass {
    const wanted = this.rendererFor?.(record) ?? this.#rendererClass;
    const type = typeof wanted === 'string' ? classes.find(wanted) : wanted;
    if (type) return type as RendererClass;
    GameLog.warning(`The renderer ${wanted} is not registered: the list uses TextRenderer`);
    return classes.find('TextRenderer') as RendererClass;
  }

  #take(type: RendererClass): ItemRenderer {
    const idle = this.#idle.get(type)?.pop();
    idle?.reuse();
    if (idle) return idle;
    const renderer = new type();
    if (this.itemRendererSkinName && !renderer.skinName) renderer.skinName = this.itemRendererSkinName;
    return renderer;
  }

  #release(index: number, renderer: ItemRenderer): void {
    this.#shown.delete(index);
    const type = renderer.constructor as RendererClass;
    const idle = this.#idle.get(type);
    if (idle) idle.push(renderer);
    else this.#idle.set(type, [renderer]);
  }

  /** Estimates the size of the rows by creating the first one. */
  #probe(): Size & { grow: number } {
    const renderer = this.#take(this.#classOf(this.#records!.itemAt(0)));
    renderer.buildSkin();
    renderer.data = this.#records!.itemAt(0);
    renderer.measureTree();
    const size = { ...wantedSize(renderer), grow: renderer.grow };
    this.#release(-1, renderer);
    return size;
  }

  /** Updates the layout of children that are not rows. */
  #placeOthers(): void {
    for (const child of this.children) {
      if (isLayoutItem(child) && !(child instanceof ItemRenderer) && child.layoutDirty) child.validateTree();
    }
  }
}

classes.register('RowGroup', RowGroup);
