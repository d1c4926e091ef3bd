import type { TaskCondition } from '#features/tasks/main/tables';
import { deed } from '#sandbox/content/deeds';
import type { Entity } from './core/Entity';

// What players do. The area where it happens tells of it once, and knows nothing of who listens:
//
//   did(player, 'feedPet');                   or did(player, 'feedPet', 5), or with what it was about
//   measure(deed('petLevel'), player => …);   what one has instead of does; `remeasure(player)` when it has changed
//
// Tasks, dailies and achievements listen, and have their conditions' values brought up to date:
//
//   whenDone((player, done) => {
//     task.values = conditions.map((condition, index) => valueAfter(player, condition, task.values[index], done));
//   });

type Player = Entity<'Player'>;

export interface Done {
  /** As conditions name it; 0 when only something measured has changed. */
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
  tell(player, { condType: deed(name), num, about });
}

export function remeasure(player: Player): void {
  tell(player, NOTHING);
}

function tell(player: Player, done: Done): void {
  for (const listener of listeners) player.session.run('a deed', () => listener(player, done));
}

type Measure = (player: Player, condition: TaskCondition) => number;
const measures = new Map<number, Measure>();
export function measure(condType: number, by: Measure): void {
  measures.set(condType, by);
}

/** How far a condition is met now, at most up to what it asks for. */
export function valueAfter(player: Player, condition: TaskCondition, value = 0, done = NOTHING): number {
  const { condType, condParam, condValue = 0 } = condition;
  const wanted = [condParam ?? []].flat().map(String);
  const isAbout = done.about === undefined || !wanted.length || wanted.includes(done.about);
  const counts = condType === done.condType && isAbout;
  const measured = measures.get(condType)?.(player, condition);
  return Math.min(measured ?? value + (counts ? done.num : 0), condValue);
}
