import { Data } from '#data/Data';
import { MapElementItem, type Place } from './MapElementItem';

/** Loads the scenery of a map as it lies behind this camera, and keeps it until the function returned is called. */
export function loadGround(mapId: number, { mapWidth, mapHeight, camera }: Place): () => void {
  const map = Data.getItem('MapData', mapId);
  const width = map?.mapWide || mapWidth;
  const place: Place = {
    mapWidth: width,
    mapHeight: map?.mapHeight || mapHeight,
    sceneMap: map?.sceneMap ?? '',
    // It repeats to the left, so its end shows as well.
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
