import { classes, use } from '#platform/core/classes';
import { Condition } from './tables';

/** Functions that turn the ID of a stage, floor or dungeon into its number, by condition type. */
export const ordinalOf: Readonly<Record<number, (id: number) => number | undefined>> = {
  [Condition.MAIN_STAGE]: id => use('Player')?.stageHelp?.getCurrentStage(id),
  [Condition.DREAM]: id => use('FairylandCon')?.getCurrentStage(id),
  [Condition.TOWER]: id => use('Player')?.getTowerStage(id),
  [Condition.ABYSS]: id => use('AbyssCon')?.getCurrentStage(id),
};

/** Player properties with the highest ID reached, by condition type. */
const REACHED = {
  [Condition.MAIN_STAGE]: 'maxRoundId',
  [Condition.DREAM]: 'fairylandRecordId',
  [Condition.TOWER]: 'maxTowerId',
  [Condition.ABYSS]: 'dayAbyssDungeonId',
} as const;

export class TaskConditionType {
  /** Not used by the client itself. */
  static getCurrentValueByCondType(condType: number): number | undefined {
    const player = use('Player');
    return player && ordinalOf[condType]?.(player[REACHED[condType as keyof typeof REACHED]] ?? 0);
  }
}

classes.register('com.TaskConditionType', TaskConditionType);
