import { Texture } from 'pixi.js';
import type { MapData } from '#data/tables';
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { Bitmap } from '#platform/engine/Bitmap';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { Rectangle } from '#platform/engine/geometry';
import { MapTile } from './MapTile';

/** Width and height of a tile in pixels. */
const TILE = 512;
/** Width of the picture divided by the width of its thumbnail. */
const REDUCTION = 10;

/** Describes how a picture is divided into tiles. */
export interface TileDescription {
  column: number;
  row: number;
  /** Name of the folder that contains the tiles. */
  mapId: string;
}

export interface TileRecord {
  row: number;
  column: number;
  w: number;
  h: number;
  url: string;
}

/** Contains the tiles of one picture. Below each tile is the corresponding part of the thumbnail. */
export class MapTileCanvas extends DisplayContainer {
  readonly gridW = TILE;
  readonly gridH = TILE;
  readonly thumbW = TILE / REDUCTION;
  readonly thumbH = TILE / REDUCTION;
  tileColumn = 0;
  /** Unused in this project, but kept for extensions. */
  tileRow = 0;
  /** Unused in this project, but kept for extensions. */
  mapId = '';
  sourceMapCfg: MapData | undefined;
  thumb: Bitmap | undefined;
  readonly mapData = new Map<string, TileRecord>();
  readonly mapTiles = new Map<string, MapTile>();
  readonly thumbTiles = new Map<string, Bitmap>();

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  initData({ column, row, mapId }: TileDescription, sceneMap: string, thumb: Bitmap, mapCfg: MapData): void {
    this.tileColumn = column;
    this.tileRow = row;
    this.mapId = mapId;
    this.thumb = thumb;
    this.sourceMapCfg = mapCfg;
    this.mapData.clear();
    for (let r = 0; r < row; r++) {
      for (let c = 0; c < column; c++) {
        const key = this.makeKey(r, c, column);
        this.mapData.set(key, { row: r, column: c, w: TILE, h: TILE, url: `${sceneMap}/${mapId}/${key}` });
      }
    }
  }

  makeKey(row: number, column: number, columns: number): string {
    return String(columns * row + column);
  }

  /** Shows the tiles within the rectangle `seen`, and hides all others. */
  update(seen: Rectangle): void {
    const firstRow = Math.trunc(seen.y / TILE);
    const lastRow = Math.trunc((seen.y + seen.height) / TILE);
    const firstColumn = Math.max(0, Math.trunc(seen.x / TILE));
    const lastColumn = Math.min(this.tileColumn, Math.trunc((seen.x + seen.width) / TILE));
    // Called in each step for each picture. Uses `forEach`, because `for...of` would allocate an array for
    // each tile.
    this.mapData.forEach((record, key) => {
      const { row, column } = record;
      const isSeen = row >= firstRow && row <= lastRow && column >= firstColumn && column <= lastColumn;
      if (isSeen) (this.mapTiles.get(key) ?? this.#makeTile(key, record)).inViewpoint();
      else this.mapTiles.get(key)?.outViewpoint();
    });
  }

  get isPainted(): boolean {
    return Array.from(this.mapTiles.values()).every(({ isPainted }) => isPainted);
  }

  /**
   * Returns the width of a tile up to the end of the map, in pixels. The next copy of the picture begins
   * there.
   */
  #filledWidth(column: number): number {
    return Math.min(TILE, (this.sourceMapCfg?.mapWide || Number.POSITIVE_INFINITY) - column * TILE);
  }

  #makeTile(key: string, record: TileRecord): MapTile {
    const { thumb } = this;
    if (thumb && thumb.texture !== Texture.EMPTY && !this.thumbTiles.has(key)) {
      const piece = ObjectPool.pop(Bitmap, 'thumbBitmap');
      const { column, row } = record;
      const texture = this.createTexture(
        thumb,
        column * this.thumbW,
        row * this.thumbH,
        this.thumbW,
        this.thumbH,
      );
      piece.texture = texture;
      piece.smoothing = true;
      piece.setBox(texture.frame.width * REDUCTION, texture.frame.height * REDUCTION);
      this.thumbTiles.set(key, piece);
    }
    const tile = ObjectPool.pop(MapTile);
    tile.init(record, this, this.thumbTiles.get(key), this.#filledWidth(record.column));
    this.mapTiles.set(key, tile);
    return tile;
  }

  /** Returns a texture for a part of the thumbnail. Cuts off the area beyond the edge of the thumbnail. */
  createTexture({ texture }: Bitmap, x: number, y: number, width: number, height: number): Texture {
    const { source, frame } = texture;
    const piece = ObjectPool.pop(Texture, 'thumbTexture');
    piece.source = source;
    piece.noFrame = false;
    piece.frame.x = frame.x + x;
    piece.frame.y = frame.y + y;
    piece.frame.width = Math.max(0, Math.min(width, frame.width - x));
    piece.frame.height = Math.max(0, Math.min(height, frame.height - y));
    piece.updateUvs();
    return piece;
  }

  dispose(): void {
    for (const tile of this.mapTiles.values()) {
      tile.destroy();
      ObjectPool.push(tile);
    }
    for (const piece of this.thumbTiles.values()) {
      piece.removeFromParent();
      const { texture } = piece;
      piece.texture = undefined;
      // The thumbnail would otherwise stay in memory.
      texture.source = Texture.EMPTY.source;
      ObjectPool.push(texture);
      ObjectPool.push(piece);
    }
    this.mapTiles.clear();
    this.thumbTiles.clear();
    this.mapData.clear();
    this.thumb = this.sourceMapCfg = undefined;
    this.removeFromParent();
  }
}

classes.register('MapTileCanvas', MapTileCanvas);
