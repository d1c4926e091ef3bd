import { mapHeight, mapWidth, planes, roadFloor, roadTop, tileSize } from './plane';

/**
 * Returns the table rows of a map with these pictures: one for "MapData", and its elements for "SceneElementData" with
 * IDs from `firstElement`. Names such as "snow2" have the same mood with a different arrangement.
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
