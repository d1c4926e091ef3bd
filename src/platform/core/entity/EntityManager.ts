import { classes } from '../classes';
import { GameLog, guarded } from '../log';
import type { ByteReader } from '../remote/bytes';
import { Mailbox } from '../remote/Mailbox';
import { RpcDef } from '../remote/RpcDef';
import type { GameEntity } from './GameEntity';

type EntityClass = new () => GameEntity;

/** Ids of entities that only this client knows. No server counts so far. */
const LOCAL_IDS = 2 ** 46;

/** All living entities, by channel and id. */
export class EntityManager {
  static readonly instance = new EntityManager();

  private readonly types = new Map<string, EntityClass>();
  private readonly living = new Map<number, Map<number, GameEntity>>();
  private lastLocalId = LOCAL_IDS;

  /** The later of two classes under one name wins. */
  register(name: string, type: EntityClass): void {
    this.types.set(name, type);
  }

  getEntity(id: number, channel = 0): GameEntity | undefined {
    return this.living.get(channel)?.get(id);
  }

  create(
    classIdOrName: number | string,
    id = 0,
    block?: ByteReader | null,
    record?: unknown,
    channel = 0,
  ): GameEntity | undefined {
    const entry = RpcDef.schema?.classOf(classIdOrName);
    const name = entry?.name ?? String(classIdOrName);
    const type = this.types.get(name);
    if (!type) {
      GameLog.warning(`No class for the entity ${name}`);
      return undefined;
    }
    const eid = id || ++this.lastLocalId;
    this.remove(eid, channel);

    const entity = new type();
    entity.$eid = eid;
    entity.$className = name;
    entity.$channel = channel;
    for (const role of ['hall', 'gateway'] as const) {
      if (!entry?.methods.some(method => method.server === role)) continue;
      Object.defineProperty(entity, role, { value: Mailbox.createNew(name, role, eid, channel), configurable: true });
    }
    const values = entity as unknown as Record<string, unknown>;
    for (const prop of entry?.props ?? []) values[prop.name] ??= prop.first;

    let living = this.living.get(channel);
    if (!living) this.living.set(channel, (living = new Map()));
    living.set(eid, entity);
    if (block) entity.readProp(block, false);
    if (record) entity.setParams(record);
    entity.onCreate();
    return entity;
  }

  /** Its `onDestroy` still finds it among the living. */
  remove(id: number, channel = 0): void {
    const entity = this.getEntity(id, channel);
    if (!entity || entity.$isRemoved) return;
  }
}
