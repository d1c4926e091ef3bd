import { mapHeight, mapWidth, planes, roadFloor, roadTop, tileSize } from './plane';

/**
 * Returns the table rows for a map with these pictures: one row for the table "MapData", and several for
 * "SceneElementData", whose IDs start with `firstElement`. A number at the end of a name, as in "snow2", gives the same
 * kind of landscape with objects at other places.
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
