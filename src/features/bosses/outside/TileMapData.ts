import { classes } from '#platform/core/classes';
import type { DisplayObject } from '#platform/engine/displayed';

/** One cell of a map of tiles. */
export class TileInfo {
  x!: number;
  y!: number;
  /** The row, and the column: in this order they reach the callback. */
  xIndex!: number;
  yIndex!: number;
  show!: boolean;
  showItem: DisplayObject | undefined;
}

/** What a map of tiles is made from. */
export class TileMapData {
  heights!: readonly number[];
  widths!: readonly number[];
  /** The part that shows. */
  stageWidth!: number;
  stageHeight!: number;
  /** Rows and columns around it that are there already. */
  preloadNumber = 1;
  onPositionChange: ((item: DisplayObject, row: number, column: number) => void) | undefined;
}

classes.register('TileInfo', TileInfo);
classes.register('TileMapData', TileMapData);
