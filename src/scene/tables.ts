import type { TableRules } from '#data/tables';

type MapLayer = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 | 11 | 12;

declare module '#data/tables' {
  interface Tables {
    CitySceneData: CitySceneData[];
    CopyData: CopyData[];
    MainChapterData: MainChapterData[];
    MapData: MapData[];
    SceneElementData: SceneElementData[];
  }

  interface RoomData {
    /** Scene types that players can enter from this one. */
    canEnterRoom?: number[];
    /** View that opens when the player returns to the main stage, as "View" or "View:parameter". */
    quitUi?: string;
    /** Health bars in the battle interface: 1 for a duel, 2 for teams, 3 for the player's units. */
    hpType?: number;
    /** Layouts of the battle result. */
    winState?: string;
    failState?: string;
  }

  /** Missing, zero or empty columns have defaults. */
  interface MapData {
    id: number;
    /** Folder of the pictures. */
    sceneMap?: string;
    mapWide?: number;
    mapHeight?: number;
    /** Upper edge of the road in pixels. */
    roadTop?: number;
    /** Lower edge of the road in pixels. */
    roadFloor?: number;
    music?: string;
    /** Elements of each layer, and its scroll speed relative to the camera. */
    ground?: { [L in MapLayer as `l${L}`]?: { speed?: number; item?: number[] } };
  }

  /** Picture of a map, as wide as the map. */
  interface SceneElementData {
    id: number;
    guise: string;
    x?: number;
    y?: number;
    width?: number;
    height?: number;
  }

  interface CitySceneData {
    id: number;
    mapId: number;
    /** 2 allows players to challenge each other, 3 forbids it within a guild. */
    battleType?: number[];
    /** Whether health bars are shown. */
    keepHp?: boolean;
  }

  /** Round of the main stage. */
  interface CopyData {
    id: number;
    /** Round number that players see. */
    serialNumber: number;
    /** Next round; 0 for the last one. */
    posId?: number;
    sectionId: number;
    /** Map of the round, so that it can be preloaded. Missing: the map loads when the round begins. */
    roundMap?: number;
    /** Rewards of the first victory. */
    firstDropId?: number;
    dropId?: number;
  }

  interface MainChapterData {
    id: number;
    /** Chapter number and name, separated by a space. */
    section: string;
    levelLimit: number;
    preChapterId?: number;
  }

  interface SystemParamData {
    /** Seconds between a won round and the next one. */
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
