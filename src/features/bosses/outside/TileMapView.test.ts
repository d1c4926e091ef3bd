/*
 * Checks which tiles `TileMapView` fills at a scroll position and that it reuses display objects.
 * The maps record each filled tile as "row,column", and the tests compare these records and the
 * number of visible children.
 */
import { beforeEach, expect, test } from 'vitest';
import { Component } from '#platform/kit/Component';
import { TileMapData } from './TileMapData';
import { TileMapView } from './TileMapView';

class Tile extends Component {}

let view: TileMapView;
let filled: string[];
/**
 * A tile is exactly as large as the visible part, so an aligned position shows a single tile
 * before preloading.
 */
const map = (rows: number, columns: number, preloadNumber = 1) =>
  Object.assign(new TileMapData(), {
    heights: Array(rows).fill(100),
    widths: Array(columns).fill(200),
    stageWidth: 200,
    stageHeight: 100,
    preloadNumber,
    onPositionChange: (_: unknown, row: number, column: number) => filled.push(`${row},${column}`),
  });
/**
 * Empties the record, so that the next check sees new fills alone.
 */
const take = () => filled.splice(0).join(' ');
const shown = () => view.children.filter(({ visible }) => visible).length;

beforeEach(() => {
  view = new TileMapView();
  filled = [];
});

// At 400,200 the visible tile is 2,2, and preloading adds its eight neighbours. At 50,50 the
// visible part spans two rows and two columns even without preloading.
test.each<[string, [rows: number, columns: number, preload?: number], [x: number, y: number], string]>([
  ['the tiles around a corner', [5, 5], [0, 0], '0,0 0,1 1,0 1,1'],
  ['a tile and all tiles around it', [5, 5], [400, 200], '1,1 1,2 1,3 2,1 2,2 2,3 3,1 3,2 3,3'],
  ['only the visible tiles without preloading', [3, 3, 0], [50, 50], '0,0 0,1 1,0 1,1'],
  ['nothing if the map is empty', [0, 5], [0, 0], ''],
])('`initialData` shows %s', (_, [rows, columns, preload], [x, y], tiles) => {
  view.initialData(map(rows, columns, preload), Tile, x, y);
  expect(take()).toBe(tiles);
});

test('reuses the display objects of hidden tiles while the map scrolls', () => {
  // Starting at `NaN` shows no tiles, so the first real position does the filling.
  view.initialData(map(20, 20), Tile, Number.NaN);
  expect(shown()).toBe(0);
  view.onPositionChange(400, 200);
  take();
  view.onPositionChange(400, 200);
  expect(take()).toBe('');
  // Ends at tile 17,17, whose neighbours still lie inside the map, so nine tiles show. Nine
  // children in total prove that no extra objects were created on the way.
  for (let at = 0; at < 18; at++) view.onPositionChange(200 * at, 100 * at);
  expect([shown(), view.children.length]).toEqual([9, 9]);
  take();
  view.refresh();
  expect(filled).toHaveLength(9);
  view.initialData(map(2, 2), Tile);
  // The smaller map needs four objects; the other five stay as hidden children.
  expect([shown(), view.children.length]).toEqual([4, 9]);
});
