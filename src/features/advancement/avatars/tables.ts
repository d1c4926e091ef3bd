import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AvatarGradeData: AvatarGradeData[];
  }

  interface AvatarData {
    /** Its body without a dress, in windows. */
    effectRes?: string;
    heroName?: string;
    quality?: number;
  }

  interface SystemParamData {
    /** The player's level that opens each of the avatar's skills. */
    AVATAR_SKILL_UNLOCK: number[];
  }
}

/** A grade of the player's avatar. */
export interface AvatarGradeData {
  id: number;
  /** What a step takes, and how far it leads. */
  propId?: number;
  costNum?: number;
  moneyType?: number;
  moneyNum?: number;
  itemMarketId?: number;
  addExp?: number;
  /** What fills the grade. */
  consumeNum?: number;
  /** What the grade gives, and each step inside it: rows of EquipRandomAttData. */
  addAttId?: number;
  baseAttId?: number;
  /** It comes with this grade. */
  buffId?: number;
  /** The level that each skill has from here on. */
  skillLv?: number[];
}

export const rules: TableRules = {
  refs: {
    AvatarGradeData: {
      propId: 'ItemData',
      moneyType: 'MoneyListData',
      addAttId: 'EquipRandomAttData',
      baseAttId: 'EquipRandomAttData',
      buffId: 'BuffDataNew',
    },
  },
  growth: {
    AvatarGradeData: rows => [
      rows.map(({ addAttId, baseAttId, addExp = 1, consumeNum = 0 }) => ({
        gives: [addAttId],
        within: [baseAttId, consumeNum / addExp],
      })),
    ],
  },
};
