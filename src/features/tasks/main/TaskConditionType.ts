import { classes, reach, use } from '#platform/core/classes';
import { Condition } from './tables';

/** How far the player has come where progress is counted in stages. */
const STAGES: Readonly<Record<number, () => number | undefined>> = {
  [Condition.MAIN_STAGE]: () => {
    const player = reach('Player');
    return player?.stageHelp?.getCurrentStage(player.maxRoundId);
  },
  [Condition.DREAM]: () => reach('FairylandCon')?.getCurrentStage(reach('Player')?.fairylandRecordId),
  [Condition.TOWER]: () => {
    const player = reach('Player');
    return player?.getTowerStage(player.maxTowerId);
  },
  [Condition.ABYSS]: () => use('AbyssCon')?.getCurrentStage(reach('Player')?.dayAbyssDungeonId ?? 0),
};

export class TaskConditionType {
  static getCurrentValueByCondType(condType: number): number | undefined {
    return STAGES[condType]?.();
  }
}

classes.register('com.TaskConditionType', TaskConditionType);
declare module '#platform/core/classes' {
  interface Classes {
    TaskConditionType: typeof TaskConditionType;
  }
}
