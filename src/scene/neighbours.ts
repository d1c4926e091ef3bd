import { type AnyClass, type Classes, classes, type KnownClass, use } from '../platform/core/classes';

/** An object of a class that lies below this folder. */
export type Of<K extends KnownClass> = InstanceType<Classes[K]>;

/** Whether something is of a class that lies below. */
export function isA<K extends KnownClass>(object: unknown, name: K): object is Of<K> {
  const type = classes.find<AnyClass>(name);
  return !!type && object instanceof type;
}

/** The role of the player at this device; 0 before there is one. */
export const ownRid = (): number => use('Player')?.rid ?? 0;
