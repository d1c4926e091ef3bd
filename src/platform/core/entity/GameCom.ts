import { App, type DataHandler, type EventCode, type Named } from '../App';
import { classes } from '../classes';
import type { Heard } from '../heard';
import type { Handler } from '../Listeners';
import { guarded } from '../log';
import { type TaskId, TimerManager } from '../TimerManager';
import type { GameEntity } from './GameEntity';
import { TimerOwner } from './TimerOwner';

/** Base class of the components of an entity. When a component ends, its timers, tasks and listeners are removed. */
export class GameCom<Owner extends GameEntity = GameEntity> extends TimerOwner {
  owner!: Owner;
  /** Codes of the app's events for which `command` is called. */
  commands: readonly string[] = [];

  #state: 'waiting' | 'created' | 'ended' = 'waiting';
  readonly #tasks = new Set<TaskId>();
  readonly #busHandlers: [code: string, handler: Handler][] = [];
  readonly #ownerHandlers: [name: string, handler: Handler][] = [];
  readonly #commandHandlers = new Map<string, Handler>();

  /** Sets the entity that owns this component. Also resets a component that comes from the object pool. */
  initialize(owner: Owner): void {
    if (this.#state === 'created') this.$end();
    this.owner = owner;
    this.#state = 'waiting';
    this.renewTimers();
  }

  onCreate(): void {}

  command(..._heard: Heard<this>): void {}

  onDestroy(): void {
    this.#state = 'ended';
    this.endTimers();
    for (const id of [...this.#tasks]) this.removeTask(id);
    for (const [code, handler] of this.#busHandlers.splice(0)) App.removeL(code, handler, this);
    for (const [name, handler] of this.#ownerHandlers.splice(0))
      this.owner.removeListener(name, handler, this);
    this.#commandHandlers.clear();
  }

  /** Listens to an event of the app. */
  addL<C extends string>(code: Named<C, EventCode>, handler: DataHandler<C>): void {
    App.addL(code, handler, this);
    this.#busHandlers.push([code, handler]);
  }

  /** Unused in this project, but kept for extensions. */
  removeL<C extends string>(code: Named<C, EventCode>, handler: DataHandler<C>): void {
    App.removeL(code, handler, this);
    drop(this.#busHandlers, code, handler);
  }

  /** Listens to an event of the entity that owns this component. */
  addListener(name: string, handler: (record: any) => unknown): void {
    this.owner.addListener(name, handler, this);
    this.#ownerHandlers.push([name, handler]);
  }

  /** Unused in this project, but kept for extensions. */
  removeListener(name: string, handler: (record: any) => unknown): void {
    this.owner.removeListener(name, handler, this);
    drop(this.#ownerHandlers, name, handler);
  }

  /** Calls the handler every `ms` milliseconds. Each further task of the component needs its own key. */
  addCycle(ms: number, handler: () => unknown, key: TaskId = this.hashCode): void {
    TimerManager.addCycleTask(ms, handler, this, 0, key);
    this.#tasks.add(key);
  }

  removeTask(key: TaskId = this.hashCode): void {
    TimerManager.removeTask(key);
    this.#tasks.delete(key);
  }

  /** Calls `onCreate` once. */
  $create(): void {
    if (this.#state !== 'waiting') return;
    this.#state = 'created';
    this.#followCommands();
    guarded(this.onCreate, this);
    // Called again, because extensions can set `commands` in `onCreate`.
    this.#followCommands();
  }

  /** Calls `onDestroy` once. Then calls the base method, because an overriding method may not have called it. */
  $end(): void {
    if (this.#state === 'ended') return;
    guarded(this.onDestroy, this);
    GameCom.prototype.onDestroy.call(this);
  }

  #followCommands(): void {
    if (this.#state === 'ended') return;
    for (const code of this.commands) {
      if (this.#commandHandlers.has(code)) continue;
      const handler = (data: unknown) => this.command(...([code, data] as Heard<this>));
      this.#commandHandlers.set(code, handler);
      this.addL(code, handler);
    }
  }
}

function drop(list: [string, Handler][], name: string, handler: Handler): void {
  const index = list.findIndex(entry => entry[0] === name && entry[1] === handler);
  if (index >= 0) list.splice(index, 1);
}

classes.register('core.GameCom', GameCom);
