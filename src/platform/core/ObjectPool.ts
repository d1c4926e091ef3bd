import { classes } from './classes';
import { nextHashCode } from './hash';
import { GameLog } from './log';

/** An object that may belong to a pool. Display objects implement `$snapshot` and `$renew`. */
interface Pooled {
  /** Key of the pool that created the object. */
  $cname?: string;
  /** True while the object is in the pool. */
  $idle?: boolean;
  /** Values that `$snapshot` returned when the object was created. */
  $first?: unknown;
  $snapshot?(): unknown;
  /** Resets a used object to the state `first`, and stops everything that its previous user has started. */
  $renew?(first: unknown): void;
}

/**
 * Reuses objects that are needed many times a second. Display objects are reset when they leave the pool; see
 * their `$renew`. Any other object has to be cleared by the caller of `push`.
 */
export class ObjectPool {
  static readonly #idle = new Map<string, Pooled[]>();
  static readonly #keys = new Map<new () => object, string>();

  /** Returns the object that was put back last, or a new one. With different keys, a class can have several pools. */
  static pop<T extends object>(type: new () => T, key?: string): T {
    const cname = key || ObjectPool.#keyOf(type);
    const spare = ObjectPool.#idle.get(cname)?.pop();
    if (spare) {
      spare.$idle = false;
      spare.$renew?.(spare.$first);
      return spare as T;
    }
    const made: T & Pooled = new type();
    made.$cname = cname;
    made.$idle = false;
    made.$first = made.$snapshot?.();
    return made;
  }

  /** Puts an object back. Objects that were not created by `pop` are ignored. */
  static push(object: object | null | undefined): void {
    const spare = object as Pooled | null | undefined;
    if (!spare?.$cname) return;
    // An object that is in the pool twice would later have two users at the same time.
    if (spare.$idle) {
      GameLog.warning(`Object was put back into the pool twice: ${spare.$cname}`);
      return;
    }
    spare.$idle = true;
    const list = ObjectPool.#idle.get(spare.$cname);
    if (list) list.push(spare);
    else ObjectPool.#idle.set(spare.$cname, [spare]);
  }

  /** Returns the number of objects in the pool. Unused in this project, but kept for extensions. */
  static getLen(key: string): number {
    return ObjectPool.#idle.get(key)?.length ?? 0;
  }

  /** Unused in this project, but kept for extensions. */
  static clear(key: string): void {
    ObjectPool.#idle.delete(key);
  }

  static #keyOf(type: new () => object): string {
    let key = ObjectPool.#keys.get(type);
    if (key === undefined) {
      const name = classes.nameOf(type);
      // An unregistered class needs its own pool, but `nameOf` returns the name of its registered base class.
      key = classes.find(name) === type ? name : `${type.name}#${nextHashCode()}`;
      ObjectPool.#keys.set(type, key);
    }
    return key;
  }
}

classes.register('core.ObjectPool', ObjectPool);
