import { afterEach, expect, test } from 'vitest';
import '#features/equipment/forge/ForgeView';
import '#player/equipment/HeroEquips';
import '#features/equipment/role/RoleView';
import '#player/tasks/TaskCon';
import { use } from '#platform/core/classes';
import { Condition, type TaskCondition } from '#player/tasks/tables';
import '#player/bag/BagItems';
import '#player/bag/BagView';
import { Player } from '#player/Player';
import '#player/PlayerLevel';
import { action } from '#sandbox/content/actions';
import { mainLine } from '#sandbox/content/tasks/main';
import type { MainRoom } from '#scene/MainRoom';
import { SceneManager } from '#scene/SceneManager';
import { LinkUtils } from '#ui/links/LinkUtils';
import { Fight } from '../core/fight.testing';

let fight: Fight;
afterEach(() => fight?.end());

/** Actions that fulfil the condition of a task, by condition type. */
const ways: Readonly<Record<number, (condition: TaskCondition) => unknown>> = {
  [Condition.OPEN_SCREEN]: ({ condParam }) => use('TaskCon')!.onOpenTaskUI(String(condParam)),
  [Condition.LEVEL]: () => {
    for (const potion of use('BagItems')!.getItemsBySubType(3))
      use('BagItems')!.useItemIndex(potion.idx, potion.num);
    use('PlayerLevel')!.reqPlayerLvUp();
  },
  [action('wear')]: () => use('HeroEquips')!.autoWearEquip(),
  [action('intensify')]: () => use('HeroEquips')!.intensifyEquipsAll(false),
  [action('refine')]: () => use('HeroEquips')!.upGemEquipsAll(false),
  [action('chapter')]: () => Player.in!.stageHelp!.enterNewChapter(),
  [Condition.MAIN_STAGE]: () => {
    // Puts on better equipment. In the game, a card offers this to the player.
    use('HeroEquips')!.autoWearEquip();
    if ((SceneManager.in.room as MainRoom)?.bossCanChallenge) LinkUtils.openLink('CHALLENGE_BOSS:');
  },
};

/** Types of the upgrades that the defeat window offers. */
const GROWING = [Condition.LEVEL, action('intensify'), action('refine')];

test('leads a new player through the first three chapters within an hour', async () => {
  fight = await Fight.start();
  const tasks = () => use('TaskCon')!;
  const steps: string[] = [];
  // The tasks of the first three chapters. Later ones take longer than an hour.
  const road = mainLine.slice(0, 1 + mainLine.findIndex(({ name }) => name === '焦土之主'));
  const lost = new Set<unknown>();
  const isOver = () => tasks().isTaskDone(road.at(-1)!.id);
  for (let second = 0; second < 3600 && !isOver(); second++) {
    await fight.play(1);
    const room = SceneManager.in.room as MainRoom | undefined;
    if (room?.isFail) {
      lost.add(room);
      for (const way of GROWING) ways[way]({ condType: way });
    }
    const [task] = tasks().taskList;
    if (task.canSumbit) {
      steps.push(task.taskCfg!.name);
      Player.in!.reportTask(task.taskId);
    } else {
      for (const condition of task.taskCfg!.data!) ways[condition.condType]?.(condition);
      // A condition that requires the value 1 stays at 0 until it is met.
      if (task.getConditionValue() === 1) expect(task.valueList).toEqual([0]);
    }
    if (steps.length !== 5 || !task.canSumbit) continue;
    // Reconnects once, to check that the progress is saved.
    fight.disconnect();
    await fight.connect();
  }
  expect(steps).toEqual(road.map(({ name }) => name));
  expect(tasks().doneTaskIds).toHaveLength(road.length);
  // A player who follows the tasks loses some fights, but at most 15.
  expect(lost.size).toSatisfy(defeats => defeats >= 1 && defeats <= 15);
  expect(fight.faults).toEqual([]);
});
