import type { SuitCondition } from '#data/SuitConstD';
import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    SuitGroupData: SuitGroupData[];
  }
}

export interface SuitLevelRow {
  /** Conditions of the level. A level without conditions is always reached. */
  para?: SuitCondition[];
  /** ID of the `EquipRandomAttData` row with the attributes of the level. */
  attId?: number;
  /** Buff that is only used in descriptions. */
  buffId?: number;
  /** Skill that the suit adds in fights. */
  skill?: number;
  /** Level of the skill `skill`. */
  skilllv?: number;
}

export interface SuitGroupData {
  id: number;
  /**
   * Equipment that the suit counts: 1 and 14 to 17 worn equipment, 3 rebirth equipment, 4 to 7 levels of the equipment
   * slots, 8 runes, 9 talismans, 10 to 12 weapons of the gods, 18 soul seals.
   */
  type: number;
  name?: string;
  /** ID of the message that describes the conditions. */
  des?: string | number;
  /** Levels of the suit, beginning with level 1. */
  data?: SuitLevelRow[];
}

export const rules: TableRules = {
  refs: {
    SuitGroupData: {
      des: 'MsgData.msgId',
      'data.attId': 'EquipRandomAttData',
      'data.buffId': 'BuffDataNew',
      'data.skill': 'SkillDataNew',
    },
  },
};
