import type { TableRules } from '#data/tables';
import type { TaskCondition } from '../main/tables';

declare module '#data/tables' {
  interface Tables {
    PlanBData: PlanBData[];
    AchievementData: AchievementData[];
    AchievementUpLevelData: AchievementUpLevelData[];
  }

  interface SystemParamData {
    /** What a stage may offer to whoever is in a hurry: a `GiftGuide` as JSON, by stage. */
    PLAN_GIFT_GUIDE: Readonly<Record<number, string>>;
  }
}

export interface GiftGuide {
  readonly funcId: number;
  /** Days of the server. */
  readonly day: readonly number[];
  readonly linkType: number;
  readonly linkParam: string;
}

/** A stage of the player's plan. */
export interface PlanBData {
  id: number;
  name: string;
  dropId?: number;
  /** It may be skipped for so many of an item. */
  canUsePass?: boolean;
  passItemId?: number;
  consumeNum?: number;
  /** What it gives to all heroes while the player is there. */
  attId?: number;
  itemPic?: string;
  desc?: string;
  functionId?: number;
  /** A message that explains the function. */
  funcDesc?: string;
  funcRes?: string;
  items: PlanBTask[];
}

export interface PlanBTask extends TaskCondition {
  /** Unique within its stage. */
  id: number;
  dropId: number;
  /** A group whose first item is the task's picture. */
  entryItemId?: number;
  unit?: string;
  desc?: string;
}

export interface AchievementData extends TaskCondition {
  id: number;
  name: string;
  /** The chain that it belongs to. */
  groupId: number;
  dropId: number;
  growExp?: number;
  funcId?: number;
}

export interface AchievementUpLevelData {
  id: number;
  name: string;
  titleIcon: string;
  /** The experience at which it is reached. */
  growExp: number;
  buffId: number;
  buffLevel: number;
  /** Who reaches it so many seconds after his first login gets more. */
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
