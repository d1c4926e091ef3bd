import { Data } from '#data/Data';
import { MapElementItem, type Place } from './MapElementItem';

/** Preloads the scenery of a map. Call the returned function to release it. */
export function loadGround(mapId: number, { mapWidth, mapHeight, camera }: Place): () => void {
  const map = Data.getItem('MapData', mapId);
  const width = map?.mapWide || mapWidth;
  const place: Place = {
    mapWidth: width,
    mapHeight: map?.mapHeight || mapHeight,
    sceneMap: map?.sceneMap ?? '',
    // The scenery repeats to the left, so its right end is also visible.
    camera: camera.clone().set(0, camera.y, width, camera.height),
  };
  const pictures = Object.values(map?.ground ?? {}).flatMap(({ item = [] }) =>
    item.flatMap(id => {
      const row = Data.getItem('SceneElementData', id);
      return row ? new MapElementItem(place, map, row) : [];
    }),
  );
  return () => {
    for (const picture of pictures) picture.destroy();
  };
}
