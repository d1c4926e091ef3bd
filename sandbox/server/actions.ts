import type { TaskCondition } from '#player/tasks/tables';
import { action } from '#sandbox/content/actions';
import type { Entity } from './core/Entity';

// Actions of players that count for tasks and achievements. Report each action once, which updates all tasks that count
// the action. Examples for feeding a pet once, and 5 times:
//   did(player, 'feedPet');
//   did(player, 'feedPet', 5);
//
// Values such as levels are measured. Call `remeasure(player)` when such a value has changed:
//   addMeasure(action('petLevel'), player => …);
//
// Tasks register a function that updates the values of their conditions:
//   whenDone((player, done) => {
//     task.values = conditions.map((condition, index) => valueAfter(player, condition, task.values[index], done));
//   });

type Player = Entity<'Player'>;

export interface Done {
  /** Type of the conditions that count this action, or 0 if only a measured value has changed. */
  readonly condType: number;
  readonly num: number;
  readonly about?: string;
}

const NOTHING: Done = { condType: 0, num: 0 };

type Listener = (player: Player, done: Done) => void;
const listeners: Listener[] = [];
export function whenDone(listener: Listener): void {
  listeners.push(listener);
}

export function did(player: Player, name: string, num = 1, about?: string): void {
  tell(player, { condType: action(name), num, about });
}

export function remeasure(player: Player): void {
  tell(player, NOTHING);
}

function tell(player: Player, done: Done): void {
  for (const listener of listeners) player.session.run('an action', () => listener(player, done));
}

type Measure = (player: Player, condition: TaskCondition) => number;
const measures = new Map<number, Measure>();
export function addMeasure(condType: number, by: Measure): void {
  measures.set(condType, by);
}

/** Returns the new value of a condition after an action. The value never exceeds the condition's target. */
export function valueAfter(player: Player, condition: TaskCondition, value = 0, done = NOTHING): number {
  const { condType, condParam, condValue = 0 } = condition;
  const wanted = [condParam ?? []].flat().map(String);
  const isAbout = done.about === undefined || !wanted.length || wanted.includes(done.about);
  const counts = condType === done.condType && isAbout;
  const measured = measures.get(condType)?.(player, condition);
  return Math.min(measured ?? value + (counts ? done.num : 0), condValue);
}
