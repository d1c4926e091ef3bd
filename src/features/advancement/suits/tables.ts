import type { SuitCondition } from '#data/SuitConstD';
import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    SuitGroupData: SuitGroupData[];
  }
}

export interface SuitLevelRow {
  /** All of these make the level; without any it is always reached. */
  para?: SuitCondition[];
  /** What it gives. */
  attId?: number;
  /** Only described: its effect reaches the heroes by other roads. */
  buffId?: number;
  /** Fought with. */
  skill?: number;
  skilllv?: number;
}

export interface SuitGroupData {
  id: number;
  type: number;
  name?: string;
  /** The message that tells a level's conditions. */
  des?: string | number;
  /** By level, from 1. */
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
