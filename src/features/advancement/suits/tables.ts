import type { SuitCondition } from '#data/SuitConstD';
import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    SuitGroupData: SuitGroupData[];
  }
}

export interface SuitLevelRow {
  /** Conditions of the level. Without any, the level is always reached. */
  para?: SuitCondition[];
  /** Attributes, as a row of `EquipRandomAttData`. */
  attId?: number;
  /** Buff shown in descriptions. It isn't applied by the suit. */
  buffId?: number;
  /** Skill used in fights. */
  skill?: number;
  skilllv?: number;
}

export interface SuitGroupData {
  id: number;
  type: number;
  name?: string;
  /** Message with the condition text. */
  des?: string | number;
  /** Levels from 1 on. */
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
