import { classes } from '#platform/core/classes';
import type { DisplayObject } from '#platform/engine/displayed';

/** A tile of the map. */
export class TileInfo {
  x!: number;
  y!: number;
  /** Row index. `yIndex` is the column index. */
  xIndex!: number;
  yIndex!: number;
  show!: boolean;
  showItem: DisplayObject | undefined;
}

/** Configuration of a `TileMapView`. */
export class TileMapData {
  heights!: readonly number[];
  widths!: readonly number[];
  /** Size of the visible part in pixels. */
  stageWidth!: number;
  stageHeight!: number;
  /** Rows and columns to load around the visible part. */
  preloadNumber = 1;
  onPositionChange: ((item: DisplayObject, row: number, column: number) => void) | undefined;
}

classes.register('TileInfo', TileInfo);
classes.register('TileMapData', TileMapData);
