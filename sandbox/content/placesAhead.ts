/*
 * Builds one resource group for each listed level, with the scenery and the boss figures of the
 * places that open at exactly that level.
 */
import type { HeroResData } from '#data/tables';
import { mapWidth, planes, tileSize } from '../art/scenery/plane';
import { personalBosses } from './bosses/personal';
import { heroLooks } from './combat';
import { materialSorts } from './dungeons/material';
import type { Mood } from './stages';
import { group } from './table';

// Maps and bosses of fights that a new player unlocks on the first evening. They are downloaded when the player reaches
// the required level.

const COLUMNS = Math.ceil(mapWidth / tileSize);

interface Place {
  readonly level: number;
  readonly map: Mood;
  readonly boss: number;
}

const places: readonly Place[] = [
  ...materialSorts,
  ...personalBosses.map(({ level, map, look }) => ({ level, map, boss: look })),
];

/**
 * Tiles are numbered from 0 through all rows of a plane, so 2 rows have the files 0 to 2 * COLUMNS
 * - 1. `COLUMNS` is rounded up, because a partly filled last column needs tiles too.
 */
const sceneryOf = (map: Mood) =>
  Object.entries(planes).flatMap(([plane, { rows }]) => [
    `map/${map}_${plane}_min.png`,
    `map/${map}_${plane}.json`,
    ...Array.from({ length: rows * COLUMNS }, (_, tile) => `map/${map}/${map}_${plane}/${tile}.png`),
  ]);

const looks = heroLooks.rows as HeroResData[];
/**
 * The ID must exist in `heroLooks`; otherwise the path becomes `hero/undefined/`.
 */
const figureOf = (heroId: number) => `hero/${looks.find(({ id }) => id === heroId)?.res}/`;

function opening(level: number) {
  const files = places
    .filter(place => place.level === level)
    .flatMap(({ map, boss }) => [...sceneryOf(map), figureOf(boss)])
    .map(file => `assets/res/${file}`);
  // Each path is its own resource name. Places that share a map give equal keys, so the group
  // lists each file once.
  return group(`level_${level}`, Object.fromEntries(files.map(path => [path, path])));
}
/**
 * The levels are written out here, so a new level in the dungeon or boss lists needs its own
 * export.
 */
export const level9 = opening(9);
export const level12 = opening(12);
export const level16 = opening(16);
export const level21 = opening(21);
export const level22 = opening(22);
export const level27 = opening(27);
