import { classes } from '#platform/core/classes';
import type { DisplayObject } from '#platform/engine/displayed';

export class TileInfo {
  x!: number;
  y!: number;
  /** Index of the tile's row. */
  xIndex!: number;
  /** Index of the tile's column. */
  yIndex!: number;
  /** Unused in this project, but kept for extensions. */
  show!: boolean;
  showItem: DisplayObject | undefined;
}

/** Settings of a `TileMapView`. */
export class TileMapData {
  heights!: readonly number[];
  widths!: readonly number[];
  /** Width of the map's visible part in pixels. */
  stageWidth!: number;
  /** Height of the map's visible part in pixels. */
  stageHeight!: number;
  /** Number of rows and columns that are loaded on each side of the visible part. */
  preloadNumber = 1;
  onPositionChange: ((item: DisplayObject, row: number, column: number) => void) | undefined;
}

classes.register('TileInfo', TileInfo);
classes.register('TileMapData', TileMapData);
