import { classes, use } from '#platform/core/classes';
import { Condition } from './tables';

/** The place of a stage, a floor or a dungeon among its like, where progress is counted in these. */
export const ordinalOf: Readonly<Record<number, (id: number) => number | undefined>> = {
  [Condition.MAIN_STAGE]: id => use('Player')?.stageHelp?.getCurrentStage(id),
  [Condition.DREAM]: id => use('FairylandCon')?.getCurrentStage(id),
  [Condition.TOWER]: id => use('Player')?.getTowerStage(id),
  [Condition.ABYSS]: id => use('AbyssCon')?.getCurrentStage(id),
};

/** How far the player has come there. */
const REACHED = {
  [Condition.MAIN_STAGE]: 'maxRoundId',
  [Condition.DREAM]: 'fairylandRecordId',
  [Condition.TOWER]: 'maxTowerId',
  [Condition.ABYSS]: 'dayAbyssDungeonId',
} as const;

export class TaskConditionType {
  /** Nothing in this game asks for it. */
  static getCurrentValueByCondType(condType: number): number | undefined {
    const player = use('Player');
    return player && ordinalOf[condType]?.(player[REACHED[condType as keyof typeof REACHED]] ?? 0);
  }
}

classes.register('com.TaskConditionType', TaskConditionType);
