import type { TableRules } from '#data/tables';
import type { TaskCondition } from '../main/tables';

declare module '#data/tables' {
  interface Tables {
    PlanBData: PlanBData[];
    AchievementData: AchievementData[];
    AchievementUpLevelData: AchievementUpLevelData[];
  }

  interface SystemParamData {
    /** Offers to skip a stage: `GiftGuide` records as JSON, by stage ID. */
    PLAN_GIFT_GUIDE: Readonly<Record<number, string>>;
  }
}

export interface GiftGuide {
  readonly funcId: number;
  /** Days since the server was opened. */
  readonly day: readonly number[];
  readonly linkType: number;
  readonly linkParam: string;
}

/** Stage of the target plan. */
export interface PlanBData {
  id: number;
  name: string;
  dropId?: number;
  /** Whether the stage can be skipped for `consumeNum` pass items. */
  canUsePass?: boolean;
  passItemId?: number;
  consumeNum?: number;
  /** Attributes of all heroes during this stage. */
  attId?: number;
  itemPic?: string;
  desc?: string;
  functionId?: number;
  /** Key of the message that explains the function. */
  funcDesc?: string;
  funcRes?: string;
  items: PlanBTask[];
}

export interface PlanBTask extends TaskCondition {
  /** Unique within the stage. */
  id: number;
  dropId: number;
  /** Drop group whose first item is the picture of the task. */
  entryItemId?: number;
  unit?: string;
  desc?: string;
}

export interface AchievementData extends TaskCondition {
  id: number;
  name: string;
  /** ID of the achievement chain. */
  groupId: number;
  dropId: number;
  growExp?: number;
  funcId?: number;
}

export interface AchievementUpLevelData {
  id: number;
  name: string;
  titleIcon: string;
  /** Total achievement experience required for the level. */
  growExp: number;
  buffId: number;
  buffLevel: number;
  /** Time after the first login in which the level gives an additional reward, in seconds. */
  reachTime?: number;
  dropId: number;
  limitDropId?: number;
  dailyDropId: number;
  attId: number;
}

export const rules: TableRules = {
  refs: {
    PlanBData: {
      dropId: 'DropGroupData',
      passItemId: 'ItemData',
      attId: 'EquipRandomAttData',
      functionId: 'OpenFunctionData',
      funcDesc: 'MsgData.msgId',
      'items.dropId': 'DropGroupData',
      'items.entryItemId': 'DropGroupData',
    },
    AchievementData: { dropId: 'DropGroupData', funcId: 'OpenFunctionData' },
    AchievementUpLevelData: {
      buffId: 'BuffDataNew',
      dropId: 'DropGroupData',
      limitDropId: 'DropGroupData',
      dailyDropId: 'DropGroupData',
      attId: 'EquipRandomAttData',
    },
  },
};
