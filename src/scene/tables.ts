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
    /** The scene types that one may go to from here. */
    canEnterRoom?: number[];
    /** What opens when the player comes back to the main stage: a view, or "View:parameter". */
    quitUi?: string;
    /** The health bars that the battle interface keeps up: 1 of a duel, 2 of teams, 3 of the player's units. */
    hpType?: number;
    /** How the result of a battle looks. */
    winState?: string;
    failState?: string;
  }

  /** Columns that are left out, 0 or empty take the usual values. */
  interface MapData {
    id: number;
    /** The folder of the pictures. */
    sceneMap?: string;
    mapWide?: number;
    mapHeight?: number;
    /** The band that units walk on. */
    roadTop?: number;
    roadFloor?: number;
    music?: string;
    /** What lies on each layer, and which share of the camera's way it goes. */
    ground?: { [L in MapLayer as `l${L}`]?: { speed?: number; item?: number[] } };
  }

  /** A picture of a map, as wide as the map. */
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
    /** 2 lets players challenge each other, 3 keeps those of one guild from it. */
    battleType?: number[];
    /** Health bars show here. */
    keepHp?: boolean;
  }

  /** A round of the main stage. */
  interface CopyData {
    id: number;
    /** The number that players see. */
    serialNumber: number;
    /** The round behind it; 0 for the last. */
    posId?: number;
    sectionId: number;
    /** Its ground, which then is there when it begins. Without it, it loads as the round goes on. */
    roundMap?: number;
    /** What the first victory brings. */
    firstDropId?: number;
    dropId?: number;
  }

  interface MainChapterData {
    id: number;
    /** A word with its number and its name, with a blank between them. */
    section: string;
    levelLimit: number;
    preChapterId?: number;
  }

  interface SystemParamData {
    /** Seconds from a won round to the next. */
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
