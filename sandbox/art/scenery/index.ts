import { createCanvas } from '@napi-rs/canvas';
import type { Brush } from '../paint';
import { hashOf } from '../random';
import { moods } from './moods';
import { paintPlane } from './pictures';
import { mapHeight, mapWidth, type PlaneName, planes, roadFloor, roadTop, tileSize } from './plane';

const columns = Math.ceil(mapWidth / tileSize);

/** A tile, the tenth-size thumbnail or the description of one picture of a map; `path` counts from the map folder. */
export function sceneryArt(path: string): Brush | object | undefined {
  const tile = /([^/]+)\/(\d+)\.(?:png|jpg)$/.exec(path);
  if (tile) return cutTile(tile[1]!, Number(tile[2]));
  const [, name, ending] = /([^/]+?)(_min\.(?:png|jpg)|\.json)$/.exec(path) ?? [];
  if (!name) return undefined;
  return ending === '.json'
    ? { column: columns, row: planes[planeOf(name)].rows, mapId: name }
    : thumbnail(name);
}

/** The last picture is kept, since its tiles are asked for one after another. */
let kept: { name: string; picture: Brush } | undefined;

function pictureOf(name: string): Brush {
  if (kept?.name !== name) {
    const plane = planeOf(name);
    const map = name.replace(/_[^_]*$/, '');
    kept = { name, picture: paintPlane(plane, moodOf(map), map) };
  }
  return kept.picture;
}

function cutTile(name: string, key: number): Brush | undefined {
  const row = Math.floor(key / columns);
  if (row >= planes[planeOf(name)].rows) return undefined;
  const brush = createCanvas(tileSize, tileSize).getContext('2d');
  brush.drawImage(pictureOf(name).canvas, -(key % columns) * tileSize, -row * tileSize);
  return brush;
}

function thumbnail(name: string): Brush {
  const { canvas } = pictureOf(name);
  const [width, height] = [canvas.width / 10, canvas.height / 10];
  const brush = createCanvas(Math.ceil(width), Math.ceil(height)).getContext('2d');
  brush.imageSmoothingQuality = 'high';
  brush.drawImage(canvas, 0, 0, width, height);
  return brush;
}

/** By the last word of the name, or by the layer number there. */
function planeOf(name: string): PlaneName {
  const last = /[^_]*$/.exec(name)![0];
  const found = Object.entries(planes).find(
    ([plane, { layer }]) => last === plane || last.replace(/^l/, '') === `${layer}`,
  );
  return (found?.[0] as PlaneName) ?? 'sky';
}

function moodOf(map: string) {
  const names = Object.keys(moods);
  return moods[names.find(name => map.includes(name)) ?? names[hashOf(map) % names.length]!]!;
}

export const moodNames: readonly string[] = Object.keys(moods);

/**
 * The rows that put these pictures on a map: one for "MapData" and those of its elements for
 * "SceneElementData", numbered from `firstElement`. A name such as "snow2" gives the mood with other places.
 */
export function sceneryRows(map: string, firstElement: number) {
  const entries = Object.entries(planes);
  return {
    map: {
      sceneMap: map,
      mapWide: mapWidth,
      mapHeight,
      roadTop,
      roadFloor,
      ground: Object.fromEntries(
        entries.map(([, { layer, speed }], i) => [`l${layer}`, { speed, item: [firstElement + i] }]),
      ),
    },
    elements: entries.map(([plane, { y, rows }], i) => ({
      id: firstElement + i,
      guise: `${map}_${plane}`,
      x: 0,
      y,
      width: mapWidth,
      height: rows * tileSize,
    })),
  };
}
