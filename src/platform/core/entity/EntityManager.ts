import { classes } from '../classes';
import { GameLog, guarded } from '../log';
import type { ByteReader } from '../remote/bytes';
import { Mailbox } from '../remote/Mailbox';
import { readProps } from '../remote/packets';
import { RpcDef } from '../remote/RpcDef';
import { GameEntity } from './GameEntity';

/** Entities that only exist on this client have IDs above this number. Servers never use such large IDs. */
const LOCAL_IDS = 2 ** 46;

/** All existing entities. */
export class EntityManager {
  static readonly instance = new EntityManager();

  readonly #types = new Map<string, new () => GameEntity>();
  /** Entities by ID. */
  private readonly entities = new Map<number, GameEntity>();
  /** Entities whose `onDestroy` is running. */
  readonly #leaving = new Set<GameEntity>();
  #lastLocalId = LOCAL_IDS;

  /** Registers the class that `create` uses for entities with this name. */
  register(name: string, type: new () => GameEntity): void {
    this.#types.set(name, type);
  }

  getEntity(id: number): GameEntity | undefined {
    return this.entities.get(id);
  }

  create(
    classIdOrName: number | string,
    id: number,
    block: ByteReader | null | undefined,
    record: unknown,
    channel: number,
  ): GameEntity | undefined {
    const entry = RpcDef.schema?.classOf(classIdOrName);
    const name = entry?.name ?? String(classIdOrName);
    const type = this.#types.get(name);
    if (!type) {
      GameLog.warning(`No class is registered for the entity ${name}: it isn't created`);
      return undefined;
    }
    // Reads the properties first. If their data is invalid, the error is thrown before anything has changed.
    const sent = block && entry ? readProps(entry, block) : [];
    const eid = id || ++this.#lastLocalId;
    this.remove(eid);

    const entity = new type();
    entity.$eid = eid;
    entity.$className = name;
    entity.$channel = channel;
    for (const role of ['hall', 'gateway'] as const) {
      if (!entry?.methods.some(method => method.server === role)) continue;
      Object.defineProperty(entity, role, { value: Mailbox.createNew(name, role, eid, channel) });
    }
    const values = entity as unknown as Record<string, unknown>;
    for (const prop of entry?.props ?? []) values[prop.name] ??= prop.first;
    for (const [prop, value] of sent) values[prop] = value;

    this.entities.set(eid, entity);
    if (record) entity.setParams(record);
    entity.onCreate();
    return entity;
  }

  /**
   * Calls `onDestroy` of an entity, then removes the entity. During `onDestroy`, `getEntity` still returns the entity.
   */
  remove(id: number): void {
    const entity = this.getEntity(id);
    if (!entity || this.#leaving.has(entity)) return;
    this.#leaving.add(entity);
    guarded(entity.onDestroy, entity);
    // Called again in case the entity's own `onDestroy` threw before calling the base method.
    GameEntity.prototype.onDestroy.call(entity);
    entity.$isRemoved = true;
    this.entities.delete(id);
    this.#leaving.delete(entity);
  }

  removeAll(): void {
    for (const id of [...this.entities.keys()]) this.remove(id);
  }
}

classes.register('core.EntityManager', EntityManager);
