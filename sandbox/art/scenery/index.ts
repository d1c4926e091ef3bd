import { type Brush, newBrush } from '../paint';
import { randomOf } from '../random';
import { field } from './field';
import { moodOf } from './moods';
import { paintField } from './paintField';
import { paintPlane } from './pictures';
import { mapWidth, type PlaneName, planes, tileSize } from './plane';

const columns = Math.ceil(mapWidth / tileSize);

export interface TileDescription {
  column: number;
  row: number;
  /** Name of the folder that contains the tiles. It is inside the folder of the map. */
  mapId: string;
}

/**
 * Returns a file of one layer of a map: a tile, the description, or a small picture with a tenth of the size. `path` is
 * relative to the map folder.
 */
export function sceneryArt(path: string): Brush | TileDescription | undefined {
  const tile = /([^/]+)\/(\d+)\.(?:png|jpg)$/.exec(path);
  if (tile) return cutTile(tile[1], Number(tile[2]));
  const [, name, ending] = /([^/]+?)(_min\.(?:png|jpg)|\.json)$/.exec(path) ?? [];
  if (!name) return undefined;
  return ending === '.json' ? { column: columns, row: rowsOf(name), mapId: name } : thumbnail(name);
}

/**
 * The picture that was drawn last. It is kept, because tiles of the same picture are usually requested one after
 * another.
 */
let kept: { name: string; picture: Brush } | undefined;

function pictureOf(name: string): Brush {
  if (kept?.name !== name && isField(name)) {
    const picture = newBrush(mapWidth, field.rows * tileSize);
    picture.translate(0, -field.y);
    paintField(picture, randomOf(name));
    kept = { name, picture };
  }
  if (kept?.name !== name) {
    const plane = planeOf(name);
    const map = name.replace(/_[^_]*$/, '');
    kept = { name, picture: paintPlane(plane, moodOf(map), map) };
  }
  return kept.picture;
}

function cutTile(name: string, key: number): Brush | undefined {
  const row = Math.floor(key / columns);
  if (row >= rowsOf(name)) return undefined;
  const brush = newBrush(tileSize, tileSize);
  brush.drawImage(pictureOf(name).canvas, -(key % columns) * tileSize, -row * tileSize);
  return brush;
}

function thumbnail(name: string): Brush {
  const { canvas } = pictureOf(name);
  const [width, height] = [canvas.width / 10, canvas.height / 10];
  const brush = newBrush(Math.ceil(width), Math.ceil(height));
  brush.imageSmoothingQuality = 'high';
  brush.drawImage(canvas, 0, 0, width, height);
  return brush;
}

/** Returns whether a map is seen from above. Such a map has a single layer. */
const isField = (name: string) => name.endsWith('_field');
const rowsOf = (name: string) => (isField(name) ? field : planes[planeOf(name)]).rows;

/** Returns the layer for the last word of a map picture's name. This word is the name or the number of the layer. */
function planeOf(name: string): PlaneName {
  const last = /[^_]*$/.exec(name)![0];
  const found = Object.entries(planes).find(
    ([plane, { layer }]) => last === plane || last.replace(/^l/, '') === `${layer}`,
  );
  return (found?.[0] as PlaneName) ?? 'sky';
}
