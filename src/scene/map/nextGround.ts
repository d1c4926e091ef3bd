import { Data } from '#data/Data';
import { MapElementItem, type SceneLike } from './MapElementItem';

/** Loads the pictures of a map in advance. Returns a function that releases them. */
export function loadGround(mapId: number, { mapWidth, mapHeight, camera }: SceneLike): () => void {
  const map = Data.getItem('MapData', mapId);
  const width = map?.mapWide || mapWidth;
  const place: SceneLike = {
    mapWidth: width,
    mapHeight: map?.mapHeight || mapHeight,
    sceneMap: map?.sceneMap ?? '',
    // The view contains the whole map, so that all tiles are loaded.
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
