import { type Classes, use } from '../platform/core/classes';

/** What `use` finds, typed by what the caller needs of it: for classes that may not be written yet. */
export function late<T>(name: string): T | undefined {
  return use(name as keyof Classes) as T | undefined;
}
