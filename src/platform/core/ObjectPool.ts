import { classes } from './classes';
import { nextHashCode } from './hash';
import { GameLog } from './log';

interface Pooled {
  /** The key under which the pool made the object. */
  $cname?: string;
  $idle?: boolean;
  /** How it stood when it was made. */
  $first?: unknown;
  $look?(): unknown;
  /** Makes it stand so again, and ends what its last user asked of it. */
  $renew?(first: unknown): void;
}

/**
 * Objects that are made and dropped many times a second. What shows comes out as it was made, whoever gave it
 * back: see `$renew` of display objects. The data of all others are cleared by those who give them back.
 */
export class ObjectPool {
  private static readonly idle = new Map<string, Pooled[]>();
  private static readonly keys = new Map<new () => object, string>();

  /** The object given back last, else a new one. A key of its own lets one class serve several pools. */
  static pop<T extends object>(type: new () => T, key?: string): T {
    const cname = key || ObjectPool.keyOf(type);
    const spare = ObjectPool.idle.get(cname)?.pop();
    if (spare) {
      spare.$idle = false;
      spare.$renew?.(spare.$first);
      return spare as T;
    }
    const made: T & Pooled = new type();
    made.$cname = cname;
    made.$idle = false;
    made.$first = made.$look?.();
    return made;
  }

  /** Objects that the pool did not make are ignored. */
  static push(object: object | null | undefined): void {
    const spare = object as Pooled | null | undefined;
    if (!spare?.$cname) return;
    // Twice in the pool, it would later serve two users at once.
    if (spare.$idle) {
      GameLog.warning(`Given back twice: ${spare.$cname}`);
      return;
    }
    spare.$idle = true;
    const list = ObjectPool.idle.get(spare.$cname);
    if (list) list.push(spare);
    else ObjectPool.idle.set(spare.$cname, [spare]);
  }

  /** Nothing in this game asks for it. */
  static getLen(key: string): number {
    return ObjectPool.idle.get(key)?.length ?? 0;
  }

  static clear(key: string): void {
    ObjectPool.idle.delete(key);
  }

  private static keyOf(type: new () => object): string {
    let key = ObjectPool.keys.get(type);
    if (key === undefined) {
      const name = classes.nameOf(type);
      // An unregistered class answers with its base's name, and must not get the base's objects.
      key = classes.find(name) === type ? name : `${type.name}#${nextHashCode()}`;
      ObjectPool.keys.set(type, key);
    }
    return key;
  }
}

classes.register('core.ObjectPool', ObjectPool);
