import { Dump } from '#calls';
import type { GameEntity } from '#platform/core/entity/GameEntity';
import { ByteReader } from '#platform/core/remote/bytes';
import { GameService } from '#platform/core/remote/GameService';
import { writeProps } from '#platform/core/remote/packets';

/** Lets these be made by their names, as the game's start does. */
export function registerEntities(types: Record<string, new () => GameEntity>): void {
  GameService.initialize(Dump.instance, {});
  for (const [name, type] of Object.entries(types)) GameService.registerEntityClass(name, type);
}

const packed = (name: string, values: Record<string, unknown>) =>
  new ByteReader(writeProps(Dump.instance.classOf(name)!, values));

/** An entity as the server makes it, with these properties. */
export function makeEntity(name: string, values: Record<string, unknown> = {}, record?: object): any {
  return GameService.createEntity(name, 0, packed(name, values), record);
}

/** The server's word that these have other values now. */
export function changeProps(entity: GameEntity, values: Record<string, unknown>): void {
  entity.readProp(packed(entity.$className, values), true);
}
