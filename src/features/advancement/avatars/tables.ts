import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AvatarGradeData: AvatarGradeData[];
  }

  interface AvatarData {
    /** Resource of the figure that windows show while the avatar wears no fashion. */
    effectRes?: string;
    heroName?: string;
    quality?: number;
  }

  interface SystemParamData {
    /** Player level that unlocks each skill of the avatar. Unlocked skills have at least level 1. */
    AVATAR_SKILL_UNLOCK: number[];
  }
}

/** Grade of the player's avatar. */
export interface AvatarGradeData {
  id: number;
  /** ID of the item that one upgrade step costs. */
  propId?: number;
  /** Number of items `propId` that one upgrade step costs. */
  costNum?: number;
  /** Currency that one upgrade step costs in addition to the items. */
  moneyType?: number;
  /** Amount that one upgrade step costs. */
  moneyNum?: number;
  itemMarketId?: number;
  /** Experience that one upgrade step adds. */
  addExp?: number;
  /** Experience required for the next grade. */
  consumeNum?: number;
  /** ID of the `EquipRandomAttData` row with the attributes of the grade. */
  addAttId?: number;
  /** ID of the `EquipRandomAttData` row with the attributes of each upgrade step. */
  baseAttId?: number;
  /** Buff that this grade unlocks. The avatar keeps those of earlier grades. */
  buffId?: number;
  /** Skill levels that the avatar has from this grade on, by skill slot. */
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
