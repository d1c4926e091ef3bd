import { Dump } from '#calls';
import type { GameEntity } from '#platform/core/entity/GameEntity';
import { ByteReader } from '#platform/core/remote/bytes';
import { GameService } from '#platform/core/remote/GameService';
import { writeProps } from '#platform/core/remote/packets';

/** Registers entity classes by name, as the game does when it starts. */
export function registerEntities(types: Record<string, new () => GameEntity>): void {
  GameService.initialize(Dump.instance, {});
  for (const [name, type] of Object.entries(types)) GameService.registerEntityClass(name, type);
}

const packed = (name: string, values: Record<string, unknown>) =>
  new ByteReader(writeProps(Dump.instance.classOf(name)!, values));

/** Creates an entity with these properties, as the server does. */
export function makeEntity(name: string, values: Record<string, unknown> = {}, record?: object): any {
  return GameService.createEntity(name, 0, packed(name, values), record);
}

/** Changes properties of an entity, as the server does. */
export function changeProps(entity: GameEntity, values: Record<string, unknown>): void {
  entity.readProp(packed(entity.$className, values), true);
}
