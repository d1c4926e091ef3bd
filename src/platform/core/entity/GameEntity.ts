import { classes } from '../classes';
import { type Handler, Listeners } from '../Listeners';
import type { ByteReader } from '../remote/bytes';
import type { Mailbox } from '../remote/Mailbox';
import { readProps } from '../remote/packets';
import { RpcDef } from '../remote/RpcDef';
import { SocketService } from '../remote/SocketService';
import type { GameCom } from './GameCom';
import { TimerOwner } from './TimerOwner';

/**
 * An object that the server shows to the client, or that the client makes in the same way. Its replicated
 * properties are plain members, typed by `interface Player extends Props<'Player'> {}`.
 */
export class GameEntity extends TimerOwner {
  $eid = 0;
  $className = '';
  $channel = 0;
  /** The service has removed it. */
  $isRemoved = false;
  /** The record from which the client made it. */
  params: any;
  /** Components, in the order of their making. */
  readonly coms: GameCom[] = [];

  // The object on the server, for classes that take calls. A class narrows the one it has:
  // `declare readonly hall: Remote<'Player', 'hall'>`.
  declare readonly hall: Mailbox;
  declare readonly gateway: Mailbox;

  /** New components need not wait any more. */
  $comsCreated = false;

  private readonly events = new Map<string, Listeners>();

  setParams(record: any): void {
    this.params = record;
  }

  /** Runs once, when the properties stand. */
  onCreate(): void {}

  /** Creates the components that waited until all of them existed. */
  onComsCreate(): void {
    this.$comsCreated = true;
    for (const com of this.coms) com.$create();
  }

  onPropChange(_name: string, _old: unknown): void {}

  /** Ends components, timers and listeners; overriding methods call it last. */
  onDestroy(): void {
    // The last first: until its end each may need those that were there before it.
    for (const com of this.coms.splice(0).reverse()) com.$end();
    this.endTimers();
    this.events.clear();
  }

  /** Takes changed properties. `notify` runs `on_level(old)` and `onPropChange('level', old)` after each. */
  readProp(block: ByteReader, notify: boolean): void {
    const { instance } = SocketService;
    for (const [name, value] of readProps(RpcDef.schema.classOf(this.$className)!, block)) {
      const old = (this as any)[name];
      (this as any)[name] = value;
      if (!notify) continue;
      instance.run(this, `on_${name}`, [old]);
      instance.run(this, 'onPropChange', [name, old]);
    }
  }

  /** Takes what the server calls on it. */
  receive(name: string, args: readonly unknown[]): void {
    SocketService.instance.run(this, name, args);
  }

  addListener(name: string, fn: Handler, owner?: unknown): void {
    let listeners = this.events.get(name);
    if (!listeners) this.events.set(name, (listeners = new Listeners()));
    listeners.add(fn, owner);
  }

  removeListener(name: string, fn: Handler, owner?: unknown): void {
    this.events.get(name)?.remove(fn, owner);
  }

  dispatch(name: string, record?: unknown): void {
    this.events.get(name)?.emit([record]);
  }
}

classes.register('core.GameEntity', GameEntity);
