import { type AnyClass, classes, type KnownClass } from '#platform/core/classes';

/** Whether a record is of a class that may not be there. */
export function isA(record: unknown, name: KnownClass): boolean {
  const type = classes.find<AnyClass>(name);
  return !!type && record instanceof type;
}
