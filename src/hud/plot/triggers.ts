import { NewFunction } from '#player/functions/NewFunction';
import type { Player } from '#player/Player';
import { TaskCon } from '#player/tasks/TaskCon';
import { SceneManager } from '#scene/SceneManager';
import { isSet, type StoryData } from './tables';

type Ids = readonly number[] | undefined;
const one = (id: number | undefined): Ids => (id ? [id] : undefined);

/**
 * Functions that return the keys of a plot, by trigger. For example, the key for the trigger `win` is the ID
 * of the battle.
 */
const KEYS = {
  level: row => (row.levelMin ? [0] : undefined),
  map: row => (isSet(row.mapTrig) ? row.sceneMap : undefined),
  func: row => one(row.funcTrig),
  win: row => one(row.battleWinTrig),
  defeat: row => one(row.battleLoseTrig),
  task: row => [row.canAcceptTask, row.needTask, row.needReportTask].flatMap(ids => ids ?? []),
  doneTask: row => row.needDoneTask,
  donePlot: row => row.needDonePlot,
} satisfies Record<string, (row: StoryData) => Ids>;

export type Trigger = keyof typeof KEYS;

/**
 * Finds the plots that an event can start. The event is described by a trigger, such as `win`, and by a key,
 * such as the ID of the battle.
 */
export class TriggerIndex {
  readonly #rows = new Map<string, Set<StoryData>>();

  constructor(rows: readonly StoryData[]) {
    for (const row of rows) {
      for (const [trigger, keysOf] of Object.entries(KEYS)) {
        for (const key of keysOf(row) ?? []) {
          const name = `${trigger} ${key}`;
          this.#rows.set(name, (this.#rows.get(name) ?? new Set<StoryData>()).add(row));
        }
      }
    }
  }

  rowsOf(trigger: Trigger, key: number): Iterable<StoryData> {
    return this.#rows.get(`${trigger} ${key}`) ?? [];
  }
}

/**
 * Returns whether the player's level, open game features, scene and tasks meet the conditions of the plot.
 */
export function conditionsHold(row: StoryData, { level }: Pick<Player, 'level'>): boolean {
  const { levelMin, levelMax, funcTrig } = row;
  if (levelMin && (level < levelMin || (levelMax && level > levelMax))) return false;
  if (funcTrig && !NewFunction.isOpen(funcTrig)) return false;
  return isAtPlace(row) && hasTasks(row);
}

function isAtPlace(row: StoryData): boolean {
  const { room, sceneId = 0 } = SceneManager.in;
  if (row.areaTrig || (isSet(row.mapTrig) && row.sceneMap && !row.sceneMap.includes(sceneId))) return false;
  if (row.monsterBoShuId && String(room?.wave) !== String(row.monsterBoShuId)) return false;
  return [row.battleTrig, row.battleWinTrig, row.battleLoseTrig].every(id => !id || id === room?.battleId);
}

function hasTasks({
  canAcceptTask = [],
  needTask = [],
  needReportTask = [],
  needDoneTask = [],
}: StoryData): boolean {
  const tasks = TaskCon.in;
  const isReady = !canAcceptTask.length || canAcceptTask.some(id => tasks?.isTaskReady(id));
  const isHeld =
    !(needTask.length || needReportTask.length) ||
    needTask.some(id => tasks?.isTaskAcceptNotFinish(id)) ||
    needReportTask.some(id => tasks?.isTaskAcceptAndFinish(id));
  return isReady && isHeld && needDoneTask.every(id => tasks?.isTaskDone(id));
}
