import type { TableRules } from '#data/tables';
import type { TaskCondition } from '#player/tasks/tables';

declare module '#data/tables' {
  interface Tables {
    PlanBData: PlanBData[];
    AchievementData: AchievementData[];
    AchievementUpLevelData: AchievementUpLevelData[];
  }

  interface SystemParamData {
    /** Offers that let the player skip a stage, by the stage's ID. Each one is a `GiftGuide` as JSON. */
    PLAN_GIFT_GUIDE: Readonly<Record<number, string>>;
  }
}

export interface GiftGuide {
  readonly funcId: number;
  /** Days on which the offer is shown, counted from the server's opening. */
  readonly day?: readonly number[];
  readonly linkType: number;
  readonly linkParam: string;
}

/** A stage of the target plan. */
export interface PlanBData {
  id: number;
  name: string;
  dropId?: number;
  /** Whether the player can skip the stage. This costs `consumeNum` items of the type `passItemId`. */
  canUsePass?: boolean;
  /** Item that skipping the stage costs. */
  passItemId?: number;
  /** Number of items that skipping the stage costs. */
  consumeNum?: number;
  /** ID of the attributes that all heroes have during this stage. */
  attId?: number;
  itemPic?: string;
  desc?: string;
  functionId?: number;
  /** ID of a message. The message explains the stage, or the game feature that the stage unlocks. */
  funcDesc?: string;
  funcRes?: string;
  items: PlanBTask[];
}

export interface PlanBTask extends TaskCondition {
  /** ID of the task. Different stages can use the same IDs. */
  id: number;
  dropId: number;
  /** ID of a drop group. Its first item is the image of the task. */
  entryItemId?: number;
  /** Unit of the progress, such as "级". */
  unit?: string;
  desc?: string;
}

export interface AchievementData extends TaskCondition {
  id: number;
  name: string;
  /** ID of the group of achievements that follow one another. */
  groupId: number;
  dropId: number;
  /** Experience that the achievement adds to `achieveExp`. */
  growExp?: number;
  funcId?: number;
}

export interface AchievementUpLevelData {
  id: number;
  name: string;
  titleIcon: string;
  /** Total experience from achievements that the level requires. */
  growExp: number;
  /** Buff that the avatar has at this level. */
  buffId: number;
  /** Level of the buff `buffId`. */
  buffLevel: number;
  /** Number of seconds after the player's first login in which the level gives an additional reward. */
  reachTime?: number;
  /** Reward for reaching the level. */
  dropId: number;
  /** Additional reward for reaching the level within `reachTime`. */
  limitDropId?: number;
  /** Reward that the player can claim each day. */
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
