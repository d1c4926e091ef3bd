import { type AnyClass, classes, type Reachable } from '#platform/core/classes';

/** Whether a record is of a class that may not be there. */
export function isA(record: unknown, name: Reachable): boolean {
  const type = classes.find<AnyClass>(name);
  return !!type && record instanceof type;
}
