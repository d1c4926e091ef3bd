declare module '#data/tables' {
  interface AttData {
    /** Picture of the attribute's name, without the colour. See `SystemPropItem`. */
    propIcon?: string;
  }

  interface SkillDataNew {
    icon?: string;
    /** Index in the message "skill_type_str_arr". */
    type?: number;
  }

  interface BuffDataNew {
    icon?: string;
  }

  interface ResSourceData {
    /** IDs of the cycles in which the source is available. */
    cycle?: readonly number[];
  }

  interface SystemParamData {
    /** Maximum number of an item that can be used at once. */
    ITEM_USE_NUM_LIMIT: number;
    /** Price of an exchange for gold: the item if the player has enough of it, otherwise the money. */
    MONEY_CONVERSION_COST: {
      item?: Record<number, { id: number; num: number }>;
      money?: Record<number, { moneyType: number; num: number }>;
    };
  }
}

export type {};
