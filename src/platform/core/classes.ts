import { GameLog } from './log';

/** Every class that others reach by name: `npm run check` lists in `src/classes.d.ts` what the files register. */
// biome-ignore lint/suspicious/noEmptyInterface: filled from elsewhere
export interface Classes {}

export type KnownClass = keyof Classes;

export type AnyClass = abstract new (...args: any[]) => any;

/** What `use` hands out: the one living object of a class that keeps one, else the class with its statics. */
type Served<C> = C extends { readonly in: infer I }
  ? NonNullable<I>
  : C extends { readonly instance: infer I }
    ? NonNullable<I>
    : C extends { readonly ins: infer I }
      ? NonNullable<I>
      : C;

/**
 * Classes by registered name. Names are written out where a class is registered, since minifying
 * renames classes. "com.PetCon" also answers to "PetCon".
 */
export class ClassRegistry {
  private static readonly byName = new Map<string, AnyClass>();
  private static readonly names = new Map<AnyClass, string>();
  private static readonly interfaces = new Map<AnyClass, readonly string[]>();

  static register(name: string, type: AnyClass, interfaces: readonly string[] = []): void {
    const former = ClassRegistry.byName.get(name);
    // Hot reloading, also that of the sandbox, registers a changed class again; two of one name in a run are a mistake.
    const isReloaded = import.meta.hot || (import.meta.env.SSR && !import.meta.env.VITEST);
    if (former && former !== type && !isReloaded) GameLog.warning(`Class registered twice: ${name}`);
    ClassRegistry.byName.set(name, type);
    ClassRegistry.names.set(type, name);
    const dot = name.lastIndexOf('.');
    if (dot >= 0) ClassRegistry.addShort(name.slice(dot + 1), type);
    if (interfaces.length) ClassRegistry.interfaces.set(type, interfaces);
  }

  private static addShort(name: string, type: AnyClass): void {
    const former = ClassRegistry.byName.get(name);
    if (former && ClassRegistry.names.get(former) !== ClassRegistry.names.get(type) && !import.meta.hot) {
      GameLog.warning(`Two classes answer to ${name}`);
    }
    ClassRegistry.byName.set(name, type);
  }

  static find<K extends keyof Classes>(name: K): Classes[K] | undefined;
  static find<T extends AnyClass = AnyClass>(name: string): T | undefined;
  static find(name: string): AnyClass | undefined {
    return ClassRegistry.byName.get(name);
  }

  /** The registered name of an object or a class; of an unregistered one the name of its nearest registered base. */
  static nameOf(subject: object): string {
    let type: unknown = typeof subject === 'function' ? subject : subject.constructor;
    while (typeof type === 'function') {
      const name = ClassRegistry.names.get(type as unknown as AnyClass);
      if (name) return name;
      type = Object.getPrototypeOf(type);
    }
    return '';
  }

  static implements(subject: object, interfaceName: string): boolean {
    let type: unknown = typeof subject === 'function' ? subject : subject.constructor;
    while (typeof type === 'function') {
      if (ClassRegistry.interfaces.get(type as unknown as AnyClass)?.includes(interfaceName)) return true;
      type = Object.getPrototypeOf(type);
    }
    return false;
  }

  static get registered(): readonly string[] {
    return [...ClassRegistry.names.values()];
  }
}

export const classes = ClassRegistry;

const ACCESSORS = ['in', 'instance', 'ins'];

/** While it is set, somebody ought to have made all that `use` is asked for. Each that is missing is told once. */
export const expected: { all: boolean; readonly missed: Set<string> } = { all: false, missed: new Set() };

/** Reaches what lies below or beside in the tree: `use('PetCon')?.getInfo(id)`. Nobody is there before the login. */
export function use<K extends keyof Classes>(name: K): Served<Classes[K]> | undefined {
  const type = ClassRegistry.find(name) as any;
  if (!type) return undefined;
  let served = type;
  // Asked for thousands of times a second: a search with a function would make one each time.
  for (const accessor of ACCESSORS) {
    if (!(accessor in type)) continue;
    served = type[accessor] ?? undefined;
    break;
  }
  if (!served && expected.all && !expected.missed.has(name)) {
    expected.missed.add(name);
    GameLog.error(`Nobody has made ${name}, and something asks for it`);
  }
  return served;
}

/** An object of a class that lies below or beside. */
export type Of<K extends KnownClass> = InstanceType<Classes[K]>;

export function isA<K extends KnownClass>(object: unknown, name: K): object is Of<K> {
  const type = ClassRegistry.find<AnyClass>(name);
  return !!type && object instanceof type;
}
