import { GameLog } from './log';

/** All registered classes, by name. `npm run check` generates the members in `src/classes.d.ts`. */
// biome-ignore lint/suspicious/noEmptyInterface: filled from elsewhere
export interface Classes {}

export type KnownClass = keyof Classes;

export type AnyClass = abstract new (...args: any[]) => any;

/** Return type of `use`: the single instance if the class has one, otherwise the class itself. */
type Served<C> = C extends { readonly in: infer I }
  ? NonNullable<I>
  : C extends { readonly instance: infer I }
    ? NonNullable<I>
    : C extends { readonly ins: infer I }
      ? NonNullable<I>
      : C;

/**
 * Classes by registered name. The name is given as a string, because minifying renames classes. A class that
 * is registered as "com.PetCon" is also found as "PetCon".
 */
export class ClassRegistry {
  static readonly #byName = new Map<string, AnyClass>();
  static readonly #names = new Map<AnyClass, string>();
  static readonly #interfaces = new Map<AnyClass, readonly string[]>();

  static register(name: string, type: AnyClass, interfaces: readonly string[] = []): void {
    const previous = ClassRegistry.#byName.get(name);
    // The development server reloads changed files, also in the browser. A reloaded file registers its classes again.
    const isReloaded = import.meta.hot || (import.meta.env.SSR && !import.meta.env.VITEST);
    if (previous && previous !== type && !isReloaded) GameLog.warning(`Class registered twice: ${name}`);
    ClassRegistry.#byName.set(name, type);
    ClassRegistry.#names.set(type, name);
    const dot = name.lastIndexOf('.');
    if (dot >= 0) ClassRegistry.#addShort(name.slice(dot + 1), type);
    if (interfaces.length) ClassRegistry.#interfaces.set(type, interfaces);
  }

  static #addShort(name: string, type: AnyClass): void {
    const previous = ClassRegistry.#byName.get(name);
    if (previous && ClassRegistry.#names.get(previous) !== ClassRegistry.#names.get(type))
      GameLog.warning(`Two registered classes have the short name ${name}`);
    ClassRegistry.#byName.set(name, type);
  }

  static find<K extends keyof Classes>(name: K): Classes[K] | undefined;
  static find<T extends AnyClass = AnyClass>(name: string): T | undefined;
  static find(name: string): AnyClass | undefined {
    return ClassRegistry.#byName.get(name);
  }

  /**
   * Returns the registered name of a class, or of the class of an object. If this class is not registered, returns the
   * name of its nearest registered base class.
   */
  static nameOf(subject: object): string {
    let type: unknown = typeof subject === 'function' ? subject : subject.constructor;
    while (typeof type === 'function') {
      const name = ClassRegistry.#names.get(type as unknown as AnyClass);
      if (name) return name;
      type = Object.getPrototypeOf(type);
    }
    return '';
  }

  /** Unused in this project, but kept for extensions. */
  static implements(subject: object, interfaceName: string): boolean {
    let type: unknown = typeof subject === 'function' ? subject : subject.constructor;
    while (typeof type === 'function') {
      if (ClassRegistry.#interfaces.get(type as unknown as AnyClass)?.includes(interfaceName)) return true;
      type = Object.getPrototypeOf(type);
    }
    return false;
  }

  static get registered(): readonly string[] {
    return [...ClassRegistry.#names.values()];
  }
}

export const classes = ClassRegistry;

/** Static members that can hold the single instance of a class. */
const ACCESSORS = ['in', 'instance', 'ins'];

/**
 * Settings for tests. If `all` is true, `use` logs an error once for each class whose instance does not exist yet.
 * `missed` contains the names of these classes.
 */
export const expected: { all: boolean; readonly missed: Set<string> } = { all: false, missed: new Set() };

/**
 * Returns a registered class, or its single instance if the class has one: `use('PetCon')?.getInfo(id)`. Used for
 * classes from folders that the caller is not allowed to import. Instances don't exist before the login.
 */
export function use<K extends keyof Classes>(name: K): Served<Classes[K]> | undefined {
  const type = ClassRegistry.find(name) as any;
  if (!type) return undefined;
  let served = type;
  // A loop without a callback, because this function is called thousands of times a second.
  for (const accessor of ACCESSORS) {
    if (!(accessor in type)) continue;
    served = type[accessor] ?? undefined;
    break;
  }
  if (!served && expected.all && !expected.missed.has(name)) {
    expected.missed.add(name);
    GameLog.error(`${name} is used, but has no instance yet`);
  }
  return served;
}

/** Instance type of a registered class. Used for classes from folders that a file is not allowed to import. */
export type Of<K extends KnownClass> = InstanceType<Classes[K]>;

export function isA<K extends KnownClass>(object: unknown, name: K): object is Of<K> {
  const type = ClassRegistry.find(name);
  return !!type && object instanceof type;
}
