declare module '#data/tables' {
  interface Tables {
    HomeItemData: HomeItemData[];
    LeaderHeadPic: LeaderHeadPic[];
  }

  interface AvatarData {
    /** Its head where health bars stand in a column. */
    heroIcon?: string;
    /** Its picture while a team loads. */
    res?: string;
  }

  interface CaromData {
    /** Green, blue, purple, orange or red: the digits of the count. */
    comboColor?: string;
  }

  interface ExteriorData {
    /** The same for a dress, without the sex. */
    res?: string;
  }

  interface HeroResData {
    /** Beside its health, when it is a boss. */
    bhHeadIcon?: string;
  }

  interface RoomData {
    /** The name of the place shows over the fight. */
    isShowBattleName?: boolean;
  }

  interface SoldierData {
    head?: string;
  }

  interface SystemParamData {
    /** What opens by itself after the login, each once for a player: JSON texts with `LoginPopUp`. */
    LOGIN_POP_UI: string[];
  }
}

/** A part of the main interface: where it stands, and in which scenes it shows. */
export interface HomeItemData {
  /** All rows are walked in this order. */
  id: number;
  /** A part of the main interface's skin, or the class of a view. */
  key: string;
  /** Types of scenes. */
  scenes?: number[];
  /** It shows in all scenes but these. */
  isHide?: boolean;
  /** On the main stage, and elsewhere: 1 always, 2 while no boss is shown, 3 while one is. */
  showType?: { main?: number; other?: number };
  /** The client has a further rule of its own for this part. */
  special?: boolean;
  /** `key` is a class, made when it first shows. */
  createNew?: boolean;
  /** The part of the skin that holds it. What has none can't come back once it was hidden. */
  parent?: string;
  /** JSON: distances from the edges, and `type`: 1 keeps clear of a notch, 2 of the bar below, 3 of both. */
  layout?: string;
}

export interface LoginPopUp {
  cycleId: number;
  linkType: number;
  linkProcess: string;
}

/** A head that players choose for themselves. */
export interface LeaderHeadPic {
  id: number;
  headPic: string;
}
