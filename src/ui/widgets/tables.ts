declare module '#data/tables' {
  interface AttData {
    /** Name of the image that shows the attribute's name, without the suffix "_yellow" or "_red". */
    propIcon?: string;
  }

  interface SkillDataNew {
    icon?: string;
    /** Kind of skill: index of the name in the message "skill_type_str_arr", from 0. */
    type?: number;
  }

  interface BuffDataNew {
    icon?: string;
  }

  interface ResSourceData {
    /** IDs of the activity cycles in which the source is available. */
    cycle?: readonly number[];
  }

  interface SystemParamData {
    /** Maximum number of items that the player can use with one tap. */
    ITEM_USE_NUM_LIMIT: number;
    /**
     * Price of an exchange for gold. The item is used if the player has enough of it, otherwise the money.
     */
    MONEY_CONVERSION_COST: {
      item?: Record<number, { id: number; num: number }>;
      money?: Record<number, { moneyType: number; num: number }>;
    };
  }
}

export type {};
