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
 * Base class of objects that the server replicates to the client, or that the client creates in the same way.
 * Replicated properties are ordinary members, declared by `interface Player extends Props<'Player'> {}`.
 */
export class GameEntity extends TimerOwner {
  $eid = 0;
  $className = '';
  $channel = 0;
  /** True after the entity has been removed. */
  $isRemoved = false;
  /** Record passed to `createEntity` by the client. */
  params: any;
  /** Components in the order of creation. */
  readonly coms: GameCom[] = [];

  // Mailboxes that send calls to this entity on the hall and the gateway server. A mailbox is undefined if the server
  // accepts no calls for this class. Subclasses declare the exact type:
  // `declare readonly hall: Remote<'Player', 'hall'>`.
  declare readonly hall: Mailbox;
  declare readonly gateway: Mailbox;

  /** True after `onComsCreate`. New components are then created immediately. */
  $comsCreated = false;

  readonly #events = new Map<string, Listeners>();

  setParams(record: any): void {
    this.params = record;
  }

  /** Called once, after the properties have been set. */
  onCreate(): void {}

  /** Calls `onCreate` of all components. Called after all of them have been added. */
  onComsCreate(): void {
    this.$comsCreated = true;
    for (const com of this.coms) com.$create();
  }

  onPropChange(_name: string, _old: unknown): void {}

  /** Ends all components, timers and listeners. Overriding methods should call this method last. */
  onDestroy(): void {
    // Starts with the last component, because a component may still use the components that were created before it.
    for (const com of this.coms.splice(0).reverse()) com.$end();
    this.endTimers();
    this.#events.clear();
  }

  /**
   * Sets changed properties. With `notify`, calls two methods after each change. For the property `level` these are
   * `on_level(old)` and `onPropChange('level', old)`.
   */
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

  /** Runs a method called by the server. */
  receive(name: string, args: readonly unknown[]): void {
    SocketService.instance.run(this, name, args);
  }

  addListener(name: string, fn: Handler, owner?: unknown): void {
    let listeners = this.#events.get(name);
    if (!listeners) {
      listeners = new Listeners();
      this.#events.set(name, listeners);
    }
    listeners.add(fn, owner);
  }

  removeListener(name: string, fn: Handler, owner?: unknown): void {
    this.#events.get(name)?.remove(fn, owner);
  }

  dispatch(name: string, record?: unknown): void {
    this.#events.get(name)?.emit([record]);
  }
}

classes.register('core.GameEntity', GameEntity);
