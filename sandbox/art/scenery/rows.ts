import { mapHeight, mapWidth, planes, roadFloor, roadTop, tileSize } from './plane';

/**
 * Returns the table rows of a map: one row for the table "MapData", and several rows for the table "SceneElementData".
 * The IDs of the elements start with `firstElement`. If two names only differ in a number at the end, as "snow" and
 * "snow2" do, the maps show the same kind of landscape with objects at other places.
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
