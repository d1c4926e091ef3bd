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
  /** The folder of the tiles, inside that of the map. */
  mapId: string;
}

/** A tile, the tenth-size thumbnail or the description of one picture of a map; `path` counts from the map folder. */
export function sceneryArt(path: string): Brush | TileDescription | undefined {
  const tile = /([^/]+)\/(\d+)\.(?:png|jpg)$/.exec(path);
  if (tile) return cutTile(tile[1], Number(tile[2]));
  const [, name, ending] = /([^/]+?)(_min\.(?:png|jpg)|\.json)$/.exec(path) ?? [];
  if (!name) return undefined;
  return ending === '.json' ? { column: columns, row: rowsOf(name), mapId: name } : thumbnail(name);
}

/** The last picture is kept, since its tiles are asked for one after another. */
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

/** Land that is seen from above has one picture. */
const isField = (name: string) => name.endsWith('_field');
const rowsOf = (name: string) => (isField(name) ? field : planes[planeOf(name)]).rows;

/** By the last word of the name, or by the layer number there. */
function planeOf(name: string): PlaneName {
  const last = /[^_]*$/.exec(name)![0];
  const found = Object.entries(planes).find(
    ([plane, { layer }]) => last === plane || last.replace(/^l/, '') === `${layer}`,
  );
  return (found?.[0] as PlaneName) ?? 'sky';
}
