import type { TableRules } from '#data/tables';

/**
 * Values of `unOpenShowType`, which defines how a control looks while its game feature is closed. With any
 * other value, the control keeps its colours. A tap on a visible control shows why the feature is closed.
 */
export const UnOpenShow = { HIDDEN: 1, GREY: 2 } as const;

/** States of a game feature. In the states 1 and 2, the feature is open and visible. */
export const FunctionState = { CLOSED: 0, OPEN: 1, HIDDEN: 3 } as const;

/** Lists in which game features are announced before they open. */
export const ShowType = { NORMAL: 1, TARGET: 2, OPEN_DAY: 3 } as const;

/** Positions of the icons of game features: in the home city, and on both sides of the fight. */
export const IconPlace = { cityTop: 1, cityFoot: 2, cityLeft: 3, cityRight: 4, left: 5, right: 6 } as const;

declare module '#data/tables' {
  interface Tables {
    StoryGuidanceData: StoryGuidanceData[];
  }

  interface OpenFunctionData {
    /** Look of the feature's controls while it is closed: 1 hidden, 2 grey, otherwise unchanged. */
    unOpenShowType?: number;
    /** Text that tells players why the game feature is closed. */
    unOpenShowDes?: string;

    /** Groups of the main interface that contain an icon for the game feature, as values of `IconPlace`. */
    functionLocation?: number[];
    /** Position among the icons. */
    functionList?: number;

    /**
     * Player level at which the closed game feature becomes visible. Any one of the `preShow` conditions is
     * enough, unless `condition` is set. Missing conditions count as fulfilled, so a row without all three needs
     * `condition`.
     */
    preShowLevel?: number;
    /** Task after which the closed game feature is visible. */
    preShowTaskId?: number;
    /** Day from which the closed game feature is visible, counted from the server's opening. */
    preShowOpenDay?: number;
    /** Set if all `preShow` conditions are required. */
    condition?: boolean;

    /**
     * Window that the icon opens, optionally with a page (`'DungeonView:1'`). Only used for game features
     * that aren't in `ENTRIES` of the main interface.
     */
    opens?: string;
    /** Code of the icon's red point. */
    red?: number;

    /** Set if a window with an animation announces that the game feature has opened. */
    openShow?: boolean;
    /** ID of the drop group that the player gets when the game feature opens. */
    openReward?: number;
    icon?: string | number;
    titleRes?: string;
    /** Description in markup. "{$0}" is replaced by the names of the items that the player receives. */
    description?: string;
    /** Name of the control to which the icon flies. Guides use the same names. */
    flyTo?: string;

    /** Lists that announce the game feature: 1 normal, 2 targets, 3 opening days. */
    isShowType?: number[];
    /** Position in the lists of announcements that `isShowType` selects. */
    forecastList?: number;
    /** Day under which the announcement is listed, counted from the opening of the server. */
    dayNum?: number;
    /** Number of the link that the announcement opens. `linkProcess` is the parameter of the link. */
    linkType?: number;
    linkProcess?: number | string;

    /** Player level at which the game feature opens. Only used to show the player's progress. */
    openLevel?: number;
    /** ID of the task after which the game feature opens. Only used to show the player's progress. */
    openTask?: number;
    /** ID of the stage after which the game feature opens. Only used to show the player's progress. */
    customId?: number;
    /** Name of the picture in the announcement. */
    showResId?: string;
    /** Name of the animation in the announcement. */
    showAnimator?: string;

    /** Set if the icon is visible in the main interface. */
    show?: boolean;
    /** Set if the icon glows. */
    isShowEffect?: boolean;
  }
}

/** Plot that plays in its own room. */
export interface StoryGuidanceData {
  id: number;
  /** ID of the game feature that starts the plot when it opens for the first time. */
  triggerFuncId?: number;
}

export const rules: TableRules = {
  refs: {
    OpenFunctionData: { openReward: 'DropGroupData', preShowTaskId: 'TaskDataNew', openTask: 'TaskDataNew' },
    StoryGuidanceData: { triggerFuncId: 'OpenFunctionData' },
  },
};
