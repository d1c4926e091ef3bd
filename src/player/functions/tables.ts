import type { TableRules } from '#data/tables';

/** How a control of a closed function looks. Anything else leaves its colours, and it only explains itself. */
export const UnOpenShow = { HIDDEN: 1, GREY: 2 } as const;

/** The lists in which a function is announced before it opens. */
export const ShowType = { NORMAL: 1, TARGET: 2, OPEN_DAY: 3 } as const;

/** Where the icons of functions stand: in the home city, and at both sides of the fight. */
export const IconPlace = { cityTop: 1, cityFoot: 2, cityLeft: 3, cityRight: 4, left: 5, right: 6 } as const;

declare module '#data/tables' {
  interface Tables {
    StoryGuidanceData: StoryGuidanceData[];
  }

  interface OpenFunctionData {
    unOpenShowType?: number;
    /** Why it is closed, as players read it. */
    unOpenShowDes?: string;

    /** The groups that have an icon for it, by `IconPlace`, and its order in them. */
    functionLocation?: number[];
    functionList?: number;

    /** It shows from here on, although it is closed: once one of these is met, with `condition` all. */
    preShowLevel?: number;
    preShowTaskId?: number;
    preShowOpenDay?: number;
    condition?: boolean;

    /** The window of its icon, and maybe a page (`'DungeonView:1'`), where the client knows no other way. */
    opens?: string;
    /** The red point on its icon. */
    red?: number;

    /** Its opening is celebrated, with the items of this drop group. */
    openShow?: boolean;
    openReward?: number;
    icon?: string | number;
    titleRes?: string;
    /** In markup; "{$0}" takes the names of the items. */
    description?: string;
    /** The control to which its icon flies, by the name that guides use. */
    flyTo?: string;

    isShowType?: number[];
    /** Its place in these lists. */
    forecastList?: number;
    /** The day of the server under which it is announced. */
    dayNum?: number;
    linkType?: number;
    linkProcess?: number | string;

    /** What opens it, for the progress that players see. */
    openLevel?: number;
    openTask?: number;
    customId?: number;
    showResId?: string;
    showAnimator?: string;

    /** Of its icon in the main interface. */
    show?: boolean;
    isShowEffect?: boolean;
  }
}

/** A plot that plays in a room of its own. */
export interface StoryGuidanceData {
  id: number;
  /** The function whose first opening begins it. */
  triggerFuncId?: number;
}

export const rules: TableRules = {
  refs: {
    OpenFunctionData: { openReward: 'DropGroupData', preShowTaskId: 'TaskDataNew', openTask: 'TaskDataNew' },
    StoryGuidanceData: { triggerFuncId: 'OpenFunctionData' },
  },
};
