import { classes, use } from '#platform/core/classes';
import { Player } from '../Player';
import { Condition } from './tables';

/**
 * Functions that return the number of a stage, floor or dungeon as players see it. The key is the type of the task
 * condition. The parameter is the ID of the stage, floor or dungeon.
 */
export const ordinalOf: Readonly<Record<number, (id: number) => number | undefined>> = {
  [Condition.MAIN_STAGE]: id => Player.in?.stageHelp?.getCurrentStage(id),
  [Condition.DREAM]: id => use('FairylandCon')?.getCurrentStage(id),
  [Condition.TOWER]: id => Player.in?.getTowerStage(id),
  [Condition.ABYSS]: id => use('AbyssCon')?.getCurrentStage(id),
};

/**
 * Names of the properties of `Player` that contain the ID of the highest stage or floor reached. The key is the type of
 * the task condition.
 */
const REACHED = {
  [Condition.MAIN_STAGE]: 'maxRoundId',
  [Condition.DREAM]: 'fairylandRecordId',
  [Condition.TOWER]: 'maxTowerId',
  [Condition.ABYSS]: 'dayAbyssDungeonId',
} as const;

export class TaskConditionType {
  /** Unused in this project, but kept for extensions. */
  static getCurrentValueByCondType(condType: number): number | undefined {
    const player = Player.in;
    return player && ordinalOf[condType]?.(player[REACHED[condType as keyof typeof REACHED]] ?? 0);
  }
}

classes.register('com.TaskConditionType', TaskConditionType);
