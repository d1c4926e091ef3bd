import { classes } from '#platform/core/classes';
import type { DisplayObject } from '#platform/engine/displayed';
import { Component } from '#platform/kit/Component';
import { TileInfo, TileMapData } from './TileMapData';

/**
 * Display object that shows a tile. If it has a method `onPositionChange`, this method is called instead of
 * the one in `TileMapData`.
 */
type TileItem = DisplayObject & { onPositionChange?(row: number, column: number): void };

/** Range of rows or columns. `start` and `end` are the indices of the first and the last one. */
type Range = readonly [start: number, end: number];
const NOTHING: Range = [-1, -1];

const isIn = (index: number, [start, end]: Range) => index >= start && index <= end;

/** Returns the position where each row or column starts, and the position where the last one ends. */
function boundaries(sizes: readonly number[]): number[] {
  const bounds = [0];
  for (const [index, size] of sizes.entries()) bounds.push(bounds[index] + size);
  return bounds;
}

/**
 * Large picture that consists of tiles. Only visible tiles have display objects. Tiles that become visible
 * reuse the display objects of hidden tiles.
 */
export class TileMapView extends Component {
  #map = new TileMapData();
  #itemClass: (new () => TileItem) | undefined;
  #tiles: TileInfo[][] = [];
  #lefts: readonly number[] = [0];
  #tops: readonly number[] = [0];
  #rows = NOTHING;
  #columns = NOTHING;
  readonly #free: TileItem[] = [];

  /** Sets the map. If `x` or `y` is NaN, no tile is shown until `onPositionChange` is called. */
  initialData(map: TileMapData, itemClass: new () => TileItem, x = 0, y = 0): void {
    this.pushAll();
    if (itemClass !== this.#itemClass) {
      for (const item of this.#free.splice(0)) item.removeFromParent();
    }
    this.#map = map;
    this.#itemClass = itemClass;
    this.#rows = this.#columns = NOTHING;
    this.#lefts = boundaries(map.widths);
    this.#tops = boundaries(map.heights);
    this.#tiles = map.heights.map((_, row) =>
      map.widths.map((_, column) =>
        Object.assign(new TileInfo(), {
          x: this.#lefts[column],
          y: this.#tops[row],
          xIndex: row,
          yIndex: column,
          show: false,
        }),
      ),
    );
    if (!Number.isNaN(x) && !Number.isNaN(y)) this.onPositionChange(x, y);
  }

  /** Shows the tiles at a new position. `x` and `y` are the upper left corner of the visible part. */
  onPositionChange(x: number, y: number): void {
    const oldRows = this.#rows;
    const oldColumns = this.#columns;
    const map = this.#map;
    this.#columns = this.#rangeOf(x, map.stageWidth, this.#lefts);
    this.#rows = this.#rangeOf(y, map.stageHeight, this.#tops);
    const entering: TileInfo[] = [];
    for (const tile of this.#tiles.flat()) {
      const was = isIn(tile.xIndex, oldRows) && isIn(tile.yIndex, oldColumns);
      const is = isIn(tile.xIndex, this.#rows) && isIn(tile.yIndex, this.#columns);
      if (was && !is) this.#release(tile);
      else if (is && !was) entering.push(tile);
    }
    for (const tile of entering) this.show(tile);
  }

  #rangeOf(from: number, size: number, bounds: readonly number[]): Range {
    const count = bounds.length - 1;
    const first = bounds.findIndex((bound, k) => k < count && bound <= from && from < bounds[k + 1]);
    const last = bounds.findIndex(
      (bound, k) => k < count && bound < from + size && from + size <= bounds[k + 1],
    );
    const { preloadNumber } = this.#map;
    return [
      Math.max(0, Math.max(0, first) - preloadNumber),
      Math.min(count, (last < 0 ? count : last) + preloadNumber),
    ];
  }

  /** Unused in this project, but kept for extensions. */
  refresh(): void {
    for (const tile of this.#tiles.flat()) if (tile.showItem?.visible) this.#fill(tile, tile.showItem);
  }

  private show(tile: TileInfo): void {
    const item = tile.showItem ?? this.pop();
    if (!item) return;
    tile.showItem = item;
    tile.show = true;
    item.visible = true;
    item.position.set(tile.x, tile.y);
    this.#fill(tile, item);
  }

  #fill({ xIndex, yIndex }: TileInfo, item: TileItem): void {
    if (item.onPositionChange) item.onPositionChange(xIndex, yIndex);
    else this.#map.onPositionChange?.(item, xIndex, yIndex);
  }

  #release(tile: TileInfo): void {
    const { showItem } = tile;
    tile.show = false;
    tile.showItem = undefined;
    if (!showItem) return;
    showItem.visible = false;
    this.push(showItem);
  }

  // Display objects that no tile uses

  create(count = 1): void {
    for (let i = 0; i < count && this.#itemClass; i++) {
      const item = new this.#itemClass();
      this.addChild(item);
      this.push(item);
    }
  }

  push(item: TileItem): number {
    return this.#free.push(item);
  }

  pop(): TileItem | undefined {
    if (!this.#free.length) this.create();
    return this.#free.pop();
  }

  pushAll(): void {
    for (const tile of this.#tiles.flat()) this.#release(tile);
  }

  protected override onRemovedFromStage(): void {
    super.onRemovedFromStage();
    this.pushAll();
    // Forgets the visible range, so that all tiles are shown when the map is added to the stage again.
    this.#rows = this.#columns = NOTHING;
  }
}

classes.register('com.TileMapView', TileMapView);
