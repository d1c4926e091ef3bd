import { mapHeight, mapWidth, planes, roadFloor, roadTop, tileSize } from './plane';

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
