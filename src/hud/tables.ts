declare module '#data/tables' {
  interface Tables {
    HomeItemData: HomeItemData[];
    LeaderHeadPic: LeaderHeadPic[];
  }

  interface AvatarData {
    /** Portrait beside a health bar. */
    heroIcon?: string;
    /** Picture on the loading screen of a team. */
    res?: string;
  }

  interface CaromData {
    /** Colour of the digits: green, blue, purple, orange or red. */
    comboColor?: string;
  }

  interface ExteriorData {
    res?: string;
  }

  interface HeroResData {
    /** Portrait beside the health bar of a boss. */
    bhHeadIcon?: string;
  }

  interface RoomData {
    /** Set if the name of the scene is visible during the fight. */
    isShowBattleName?: boolean;
  }

  interface SoldierData {
    head?: string;
  }

  interface SystemParamData {
    /** Windows that open after the login, each once per player. JSON texts of `LoginPopUp`. */
    LOGIN_POP_UI: string[];
  }
}

/** Part of the main interface. */
export interface HomeItemData {
  /** Order in which the rows are processed. */
  id: number;
  /** Name of a part of the main interface's skin, or class name of a view. */
  key: string;
  /** Scene types in which the part is visible. */
  scenes?: number[];
  /** Inverts `scenes`. */
  isHide?: boolean;
  /** On the main stage, and in other scenes. 1: always, 2: while no boss is shown, 3: while a boss is shown. */
  showType?: { main?: number; other?: number };
  /** Set if homeItems.ts has an additional condition. */
  special?: boolean;
  /** Set if `key` is a class name. The view is created when it is first shown. */
  createNew?: boolean;
  /** Part of the skin that contains the view. Without it, a hidden view can't be shown again. */
  parent?: string;
  /** JSON: distances from the edges, and `type`: 1 avoids the notch, 2 the system bar at the bottom, 3 both. */
  layout?: string;
}

export interface LoginPopUp {
  cycleId: number;
  linkType: number;
  linkProcess: string;
}

/** Portrait that players can choose. */
export interface LeaderHeadPic {
  id: number;
  headPic: string;
}
