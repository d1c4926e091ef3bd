import { type AnyClass, classes } from '#platform/core/classes';

/** Whether a record is of a class that may not be there. */
export function isA(record: unknown, name: string): boolean {
  const type = classes.find<AnyClass>(name);
  return !!type && record instanceof type;
}
