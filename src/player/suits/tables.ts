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
  skilllv?: number;
}

export interface SuitGroupData {
  id: number;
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
