import type { TableRules } from '#data/tables';

export type MapLayer = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 | 11 | 12;

declare module '#data/tables' {
  interface Tables {
    CitySceneData: CitySceneData[];
    CopyData: CopyData[];
    MainChapterData: MainChapterData[];
    MapData: MapData[];
    SceneElementData: SceneElementData[];
  }

  interface RoomData {
    /** Types of scenes that players can enter from this scene. */
    canEnterRoom?: number[];
    /**
     * Window that opens when the player returns to the main stage, in the form "View" or "View:parameter".
     */
    quitUi?: string;
    /**
     * Kind of health bars in the battle interface: 1 for a duel, 2 for teams, 3 only for the player's own
     * units.
     */
    hpType?: number;
    /** Name of the result window's state after a victory. The default is "1". */
    winState?: string;
    /** Name of the result window's state after a defeat. The default is "1". */
    failState?: string;
  }

  /** Map of a scene. If a column is missing, 0 or empty, a default value is used. */
  interface MapData {
    id: number;
    /** Name of the folder with the map's pictures. */
    sceneMap?: string;
    /** Width in pixels, 1340 by default. */
    mapWide?: number;
    /** Height in pixels, 1340 by default. */
    mapHeight?: number;
    /** Upper edge of the road in pixels. */
    roadTop?: number;
    /** Lower edge of the road in pixels. */
    roadFloor?: number;
    /** Name of the background music. */
    music?: string;
    /** For each layer, the IDs of its pictures (`item`) and its speed relative to the camera. */
    ground?: { [L in MapLayer as `l${L}`]?: { speed?: number; item?: number[] } };
  }

  /** Picture in a layer of a map. The picture is as wide as the map. */
  interface SceneElementData {
    id: number;
    /** Name of the background, see the resources. */
    guise: string;
    /** Position and size in pixels. */
    x?: number;
    y?: number;
    width?: number;
    height?: number;
  }

  interface CitySceneData {
    id: number;
    mapId: number;
    /**
     * List of rules for attacks on other players. 2: members of other guilds can be attacked. 3: members of the
     * own guild can't be attacked. Without 3, they can, even if the list is empty.
     */
    battleType?: number[];
    /** Whether the players in this city have health bars. */
    keepHp?: boolean;
  }

  /** Round of the main stage. */
  interface CopyData {
    id: number;
    /** Number of the round as shown to players. */
    serialNumber: number;
    /** ID of the next round, or 0 after the last round. */
    posId?: number;
    sectionId: number;
    /** ID of the map. If undefined, the map can't be loaded in advance. */
    roundMap?: number;
    /** ID of the drop group with the rewards for the first victory. */
    firstDropId?: number;
    dropId?: number;
  }

  interface MainChapterData {
    id: number;
    /** Number and name of the chapter, separated by a space. */
    section: string;
    /** Player level that the chapter requires. */
    levelLimit: number;
    preChapterId?: number;
  }

  interface SystemParamData {
    /** Seconds between a victory and the next round. */
    ROUND_BATTLE_OVER_DELAY: number;
  }
}

export const rules: TableRules = {
  refs: {
    CitySceneData: { mapId: 'MapData' },
    CopyData: {
      posId: 'CopyData',
      sectionId: 'MainChapterData',
      roundMap: 'MapData',
      firstDropId: 'DropGroupData',
      dropId: 'DropGroupData',
    },
    MainChapterData: { preChapterId: 'MainChapterData' },
    MapData: {
      'ground.l1.item': 'SceneElementData',
      'ground.l2.item': 'SceneElementData',
      'ground.l3.item': 'SceneElementData',
      'ground.l5.item': 'SceneElementData',
    },
    RoomData: { canEnterRoom: 'RoomData' },
  },
  ends: { CopyData: ['posId'], MainChapterData: ['preChapterId'] },
};
