import { type Classes, classes } from '../classes';
import { EntityManager } from '../entity/EntityManager';
import type { GameCom } from '../entity/GameCom';
import type { GameEntity } from '../entity/GameEntity';
import { ObjectPool } from '../ObjectPool';
import { handleCall } from './answers';
import type { ByteReader } from './bytes';
import type { Struct, StructName } from './calls';
import { Mailbox, type Remote } from './Mailbox';
import type { IncomingCall } from './packets';
import { RpcDef } from './RpcDef';
import type { Schema } from './Schema';
import { SocketService } from './SocketService';

/** Server objects that belong to a connection, not to a player. */
export interface Channel {
  readonly gateway: Remote<'Gateway', 'server'>;
}

/** Type of the entities of a registered class. For other names, it is `GameEntity`. */
type Named<K> = K extends keyof Classes
  ? Classes[K] extends new (
      ...args: any[]
    ) => infer E
    ? E & GameEntity
    : GameEntity
  : GameEntity;

/**
 * Main interface to the connection, remote calls and entities. There is only one connection, so every `channel` is 0.
 */
export class GameService {
  static readonly instance = new GameService();
  readonly socketSvc = SocketService.instance;

  /** Object that receives calls from the server that aren't addressed to an entity. */
  static #handler: object = {};
  static #channel: Channel | undefined;

  /** Sets the declarations of all calls, and the object that receives calls that aren't addressed to an entity. */
  static initialize(schema: Schema, handler: object): void {
    RpcDef.schema = schema;
    Mailbox.reset();
    GameService.#channel = undefined;
    GameService.#handler = handler;
    SocketService.instance.onCall = GameService.#deliver;
  }

  static connect(): void {
    SocketService.instance.connect();
  }

  static get connected(): boolean {
    return SocketService.instance.connected;
  }

  static disconnect(_channel = 0): void {
    SocketService.instance.disconnect();
  }

  static setEncryptSeed(seed: number, _channel = 0): void {
    SocketService.instance.encryptSeed = seed;
  }

  static get rpcVersion(): number {
    return RpcDef.schema.version;
  }

  static get(channel = 0): Channel {
    GameService.#channel ??= { gateway: Mailbox.createNew('Gateway', 'server', 0, channel) };
    return GameService.#channel;
  }

  static registerEntityClass(name: string, type: new () => GameEntity): void {
    EntityManager.instance.register(name, type);
  }

  /**
   * Creates an entity. Its properties are read from a block sent by the server. A client that creates the entity itself
   * can pass a record instead. If the ID is 0, the entity gets an unused ID.
   */
  static createEntity<K extends string | number>(
    classIdOrName: K,
    id = 0,
    block?: ByteReader | null,
    record?: unknown,
    channel = 0,
  ): Named<K> | undefined {
    return EntityManager.instance.create(classIdOrName, id, block, record, channel) as Named<K> | undefined;
  }

  /** Updates the properties of an entity, or creates it if it doesn't exist. */
  static refEntity(
    classId: number,
    id: number,
    block?: ByteReader | null,
    channel = 0,
  ): GameEntity | undefined {
    const living = GameService.getEntity(id);
    if (!living) return GameService.createEntity(classId, id, block, undefined, channel);
    if (block) living.readProp(block, true);
    return living;
  }

  static getEntity(id: number, _channel = 0): GameEntity | undefined {
    return EntityManager.instance.getEntity(id);
  }

  static removeEntity(id: number, _channel = 0): void {
    EntityManager.instance.remove(id);
  }

  static removeEntities(): void {
    EntityManager.instance.removeAll();
  }

  /**
   * Creates a component. Its `onCreate` is called when all components of the owner exist. With `now` or `pooled`, it is
   * called immediately. With `pooled`, the component comes from the object pool, and the owner has to put it back after
   * `onDestroy`.
   */
  static createGameCom<C extends GameCom<any>>(
    type: new () => C,
    owner: C['owner'],
    now = false,
    pooled = false,
  ): C {
    const com = pooled ? ObjectPool.pop(type) : new type();
    com.initialize(owner);
    owner.coms.push(com);
    if (now || pooled || owner.$comsCreated) com.$create();
    return com;
  }

  /** Creates an empty structure for an outgoing call. */
  static newStruct<N extends StructName>(name: N): Struct<N> {
    return RpcDef.schema.newStruct(name) as Struct<N>;
  }

  /** Creates an empty list of numbers ("int") or structures for an outgoing call. */
  static newArray<N extends StructName | 'int'>(element: N): (N extends StructName ? Struct<N> : number)[] {
    return RpcDef.schema.newArray(element);
  }

  static #deliver({ entry, eid, args }: IncomingCall): void {
    handleCall(entry, () => {
      if (entry.isStatic) SocketService.instance.run(GameService.#handler, entry.name, args);
      else GameService.getEntity(eid)?.receive(entry.name, args);
    });
  }
}

classes.register('core.GameService', GameService);
