import { App, type DataHandler, type EventCode, type Named } from '../App';
import { classes } from '../classes';
import type { Handler } from '../Listeners';
import { guarded } from '../log';
import { TimerManager } from '../TimerManager';
import type { GameEntity } from './GameEntity';
import { TimerOwner } from './TimerOwner';

type TaskId = number | string;

/** A part of an entity. What it starts and listens to ends with it. */
export class GameCom<Owner extends GameEntity = GameEntity> extends TimerOwner {
  owner!: Owner;
  /** Codes of the bus that reach `command`, for the whole life of the component. */
  commands: readonly string[] = [];

  private state: 'waiting' | 'created' | 'ended' = 'waiting';
  private readonly tasks = new Set<TaskId>();
  private readonly busHandlers: [code: string, handler: Handler][] = [];
  private readonly ownerHandlers: [name: string, handler: Handler][] = [];
  private readonly commandHandlers = new Map<string, Handler>();

  /** Also makes a component from the pool ready for its next owner. */
  initialize(owner: Owner): void {
    if (this.state === 'created') this.$end();
    this.owner = owner;
    this.state = 'waiting';
    this.renewTimers();
  }

  onCreate(): void {}

  command(_code: string, _data?: any): void {}

  onDestroy(): void {
    this.state = 'ended';
    this.endTimers();
    for (const id of [...this.tasks]) this.removeTask(id);
    for (const [code, handler] of this.busHandlers.splice(0)) App.removeL(code, handler, this);
    for (const [name, handler] of this.ownerHandlers.splice(0))
      this.owner.removeListener(name, handler, this);
    this.commandHandlers.clear();
  }

  /** Hears the bus. */
  addL<C extends string>(code: Named<C, EventCode>, handler: DataHandler<C>): void {
    App.addL(code, handler, this);
    this.busHandlers.push([code, handler]);
  }

  removeL<C extends string>(code: Named<C, EventCode>, handler: DataHandler<C>): void {
    App.removeL(code, handler, this);
    drop(this.busHandlers, code, handler);
  }

  /** Hears the owner. */
  addListener(name: string, handler: (record: any) => unknown): void {
    this.owner.addListener(name, handler, this);
    this.ownerHandlers.push([name, handler]);
  }

  removeListener(name: string, handler: (record: any) => unknown): void {
    this.owner.removeListener(name, handler, this);
    drop(this.ownerHandlers, name, handler);
  }

  /** Runs every so many milliseconds. A second task needs a key of its own. */
  addCycle(ms: number, handler: () => unknown, key: TaskId = this.hashCode): void {
    TimerManager.addCycleTask(ms, handler, this, 0, key);
    this.tasks.add(key);
  }

  removeTask(key: TaskId = this.hashCode): void {
    TimerManager.removeTask(key);
    this.tasks.delete(key);
  }

  /** The service's call: `onCreate`, once. */
  $create(): void {
    if (this.state !== 'waiting') return;
    this.state = 'created';
    this.followCommands();
    guarded(this.onCreate, this);
    // Some list their commands only there.
    this.followCommands();
  }

  /** The owner's call: `onDestroy`, once, whether or not it reaches the one above. */
  $end(): void {
    if (this.state === 'ended') return;
    guarded(this.onDestroy, this);
    GameCom.prototype.onDestroy.call(this);
  }

  private followCommands(): void {
    if (this.state === 'ended') return;
    for (const code of this.commands) {
      if (this.commandHandlers.has(code)) continue;
      const handler = (data: unknown) => this.command(code, data);
      this.commandHandlers.set(code, handler);
      this.addL(code, handler);
    }
  }
}

function drop(list: [string, Handler][], name: string, handler: Handler): void {
  const index = list.findIndex(entry => entry[0] === name && entry[1] === handler);
  if (index >= 0) list.splice(index, 1);
}

classes.register('core.GameCom', GameCom);
