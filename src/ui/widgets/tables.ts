declare module '#data/tables' {
  interface AttData {
    /** The name as a picture, without its colour; see SystemPropItem. */
    propIcon?: string;
  }

  interface SkillDataNew {
    icon?: string;
    /** A place in the message "skill_type_str_arr". */
    type?: number;
  }

  interface BuffDataNew {
    icon?: string;
  }

  interface ResSourceData {
    /** Timetables: outside all of them there is nothing to find. */
    cycle?: readonly number[];
  }

  interface SystemParamData {
    /** How many of an item can be used at once. */
    ITEM_USE_NUM_LIMIT: number;
    /** What an exchange for gold costs: the item where the player has enough of it, else the money. */
    MONEY_CONVERSION_COST: {
      item?: Record<number, { id: number; num: number }>;
      money?: Record<number, { moneyType: number; num: number }>;
    };
  }
}

export type {};
