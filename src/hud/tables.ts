declare module '#data/tables' {
  interface Tables {
    HomeItemData: HomeItemData[];
    LeaderHeadPic: LeaderHeadPic[];
  }

  interface AvatarData {
    /** Name of the avatar's portrait beside the avatar's health bar. */
    heroIcon?: string;
    /** Name of the avatar's picture on the loading screen of a team. */
    res?: string;
  }

  interface CaromData {
    /** Colour of the combo digits: green, blue, purple, orange or red. */
    comboColor?: string;
  }

  interface ExteriorData {
    /** Name of the picture on the loading screen of a team, for an avatar with this exterior. */
    res?: string;
  }

  interface HeroResData {
    /** Name of the boss portrait beside the health bar. */
    bhHeadIcon?: string;
  }

  interface RoomData {
    /** Set if the name of the room is visible during the fight. */
    isShowBattleName?: boolean;
  }

  interface SoldierData {
    /** Name of the soldier's portrait beside the soldier's health bar. */
    head?: string;
  }

  interface SystemParamData {
    /** Windows that can open after the login. Each text is a `LoginPopUp` as JSON. */
    LOGIN_POP_UI: string[];
    /** Names that the map button shows in plot rooms instead of the current chapter and round. */
    STAGE_MAP_NAME: { chapterName?: string; stageName?: string };
  }
}

export interface HomeItemData {
  /** ID of the row. The rows are processed in the order of their IDs. */
  id: number;
  /** Name of a part in the skin of `MainView`. */
  key: string;
  /** Scene types in which the part is visible. */
  scenes?: number[];
  /** If set, the part is hidden in `scenes`, and visible elsewhere. */
  isHide?: boolean;
  /**
   * When the part is visible on the main stage (`main`) and in other scenes (`other`). 1: always, 2: only
   * without a boss, 3: only with a boss.
   */
  showType?: { main?: number; other?: number };
  /** Set if the client checks an additional condition before it shows the part. */
  special?: boolean;
  /** Set if `key` is the class name of a view. The view is created when it is first shown. */
  createNew?: boolean;
  /**
   * Name of the skin part to which the view is added. Without a parent, a removed view can't be shown again.
   */
  parent?: string;
  /**
   * Position as JSON, such as `{"top":10,"type":1}`. `type` adds the height of the notch (1), of the system
   * bar at the bottom (2) or of both (3).
   */
  layout?: string;
}

/** Window that opens after the login while the period `cycleId` is running. */
export interface LoginPopUp {
  cycleId: number;
  /** Type of the link to the window. `linkProcess` is the parameter of the link. */
  linkType: number;
  linkProcess: string;
}

/** Portrait that players can choose for themselves. */
export interface LeaderHeadPic {
  id: number;
  /** Name of the picture. */
  headPic: string;
}
