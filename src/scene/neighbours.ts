import { type AnyClass, type Classes, classes, type KnownClass, use } from '../platform/core/classes';

/** An object of a class that lies below this folder. While nobody has written the class, anything. */
export type Of<K extends string> = K extends keyof Classes
  ? Classes[K] extends AnyClass
    ? InstanceType<Classes[K]>
    : any
  : any;

/** Whether something is of a class that may not be written, or loaded, here. */
export function isA<K extends keyof Classes>(object: unknown, name: K): object is Of<K>;
export function isA(object: unknown, name: KnownClass): boolean;
export function isA(object: unknown, name: string): boolean {
  const type = classes.find(name);
  return !!type && object instanceof type;
}

/** The role of the player at this device; 0 before there is one. */
export const ownRid = (): number => use('Player')?.rid ?? 0;
