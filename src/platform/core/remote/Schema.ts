import type { CallList, CallSpec, Role } from './calls';
import { type Property, parseField, type Struct, type WireType, WireTypes } from './types';

type Texts = Readonly<Record<string, string>>;

/** Highest byte of a method's ID, by the role that receives the call. */
const KINDS: Readonly<Record<Role, number>> = { client: 3, gateway: 0, hall: 1, server: 0xf0 };
const ROLES = Object.keys(KINDS) as Role[];

/** Number of the first method, unless a class declares another one with `first`. */
const FIRST_COUNTER = 1001;
/** Maximum number of base classes. Ends the search if two classes are declared as the base of each other. */
const MAX_BASES = 20;

function compare(a: string | number, b: string | number): number {
  if (a === b) return 0;
  return a < b ? -1 : 1;
}

/** Declaration of a remote method. */
export class MethodEntry {
  readonly id: number;
  readonly isStatic: boolean;
  /** True if the server calls this method on the client. */
  readonly toClient: boolean;

  constructor(
    readonly className: string,
    /** Receiver of the call. */
    readonly server: Role,
    readonly name: string,
    /** Unique number of the method. Only this part of the ID is sent. */
    readonly counter: number,
    /** Names and types of the arguments. The type of each list is "array". */
    readonly args: readonly { readonly name: string; readonly type: string }[],
    /** Types that read and write the arguments. Undefined if an argument has an unknown type. */
    readonly wire: readonly WireType[] | undefined,
  ) {
    this.id = ((KINDS[server] << 24) | counter) >>> 0;
    this.isStatic = server === 'server';
    this.toClient = server === 'client' || className === 'Client';
  }

  /**
   * Returns the method's name and the types of its arguments for the log. The values of arguments are never logged,
   * because some are secret.
   */
  toString(): string {
    return `${this.name}(${this.args.map(arg => `${arg.name}: ${arg.type}`).join(', ')})`;
  }
}

export interface ClassEntry {
  readonly name: string;
  /** Number of the class, which the server sends when it creates an entity. */
  readonly id: number;
  readonly props: readonly Property[];
  readonly methods: readonly MethodEntry[];
  /** Names of all base classes, starting with the direct one. */
  readonly bases: readonly string[];
}

const PARTS = ['client', 'gateway', 'hall', 'server', 'props'] as const;

/** Merged declarations of a class. */
class Declared {
  base: string | undefined;
  first = Number.POSITIVE_INFINITY;
  abstract = false;
  counters: Readonly<Record<string, number>> = {};
  answers: Texts = {};
  readonly client = new Map<string, string>();
  readonly gateway = new Map<string, string>();
  readonly hall = new Map<string, string>();
  readonly server = new Map<string, string>();
  readonly props = new Map<string, string>();

  constructor(readonly name: string) {}
}

/**
 * All remote calls, entity classes and structures. Client and server create the schema from the same declarations, so
 * that calls and classes have the same numbers on both sides. The order of the declarations does not matter.
 */
export class Schema {
  readonly MethodList: readonly MethodEntry[];
  /** Mistakes in the declarations. The affected calls and properties don't work. */
  readonly problems: string[] = [];
  /** Hash of all declarations. Client and server are compatible if their versions are equal. */
  readonly version: number;

  /** Declared fields, by name of the structure. */
  readonly structs = new Map<string, Texts>();
  readonly types: WireTypes;
  readonly #declared = new Map<string, Declared>();
  readonly #classes = new Map<string | number, ClassEntry>();
  readonly #methods = new Map<number, MethodEntry>();

  constructor(
    /** Version of the protocol. */
    readonly Digi: number,
    lists: readonly CallList[],
  ) {
    for (const list of lists) this.#merge(list.className, list.spec);
    this.types = new WireTypes(this.structs, this.problems);
    const names = [...this.#declared.keys()]
      .filter(name => !this.#declared.get(name)!.abstract)
      .sort(compare);
    let counter = FIRST_COUNTER;
    for (const name of [...names].sort((a, b) => compare(this.#first(a), this.#first(b)))) {
      if (Number.isFinite(this.#first(name))) counter = this.#first(name);
      counter = this.#number(name, names.indexOf(name) + 1, counter);
    }
    for (const { name, answers } of this.#declared.values()) this.#checkAnswers(name, answers);
    this.MethodList = [...this.#methods.values()];
    this.version = this.#fingerprint(names);
  }

  /** Returns the method with this counter. */
  method(counter: number): MethodEntry | undefined {
    return this.#methods.get(counter);
  }

  classOf(idOrName: number | string): ClassEntry | undefined {
    return this.#classes.get(idOrName);
  }

  /**
   * Returns the methods of a class for one receiver, such as the client or the hall, by name. The own methods of a
   * class replace inherited methods with the same name.
   */
  methodsOf(className: string, role: Role): ReadonlyMap<string, MethodEntry> {
    const methods = this.classOf(className)?.methods ?? [];
    return new Map(methods.filter(entry => entry.server === role).map(entry => [entry.name, entry]));
  }

  /**
   * Returns the name of the call that answers a request. Empty if there is none, undefined if that isn't declared. For
   * `buy`, this is `buyResult`, `onBuy` or `onReqBuy`.
   */
  answerTo({ className, name }: MethodEntry): string | undefined {
    const declared = this.#declared.get(className)?.answers[name];
    if (declared !== undefined) return declared;
    const bare = name.replace(/^req(?=[A-Z])/, '').replace(/^./, first => first.toUpperCase());
    const calls = this.methodsOf(className, 'client');
    return [`${name}Result`, `on${bare}`, `onReq${bare}`].find(call => calls.has(call));
  }

  newStruct(name: string): Struct {
    return this.types.newStruct(name);
  }

  newArray(element: string): any[] {
    return this.types.newArray(element);
  }

  #first(name: string): number {
    return this.#declared.get(name)!.first;
  }

  #merge(className: string, spec: CallSpec): void {
    let declared = this.#declared.get(className);
    if (!declared) {
      declared = new Declared(className);
      this.#declared.set(className, declared);
    }
    declared.base ??= spec.base;
    declared.abstract ||= !!spec.abstract;
    declared.first = Math.min(declared.first, spec.first ?? declared.first);
    declared.counters = { ...declared.counters, ...spec.counters };
    declared.answers = { ...declared.answers, ...spec.answers };
    for (const part of PARTS) {
      for (const [name, text] of Object.entries(spec[part] ?? {})) {
        const known = declared[part].get(name) ?? text;
        if (known !== text)
          this.problems.push(`${className}.${name} is declared as "${known}" and "${text}"`);
        declared[part].set(name, text);
      }
    }
    for (const [name, fields] of Object.entries(spec.structs ?? {})) {
      const known = this.structs.get(name) ?? fields;
      if (JSON.stringify(known) !== JSON.stringify(fields))
        this.problems.push(`Two structures are named ${name}`);
      this.structs.set(name, fields);
    }
  }

  #checkAnswers(className: string, answers: Texts): void {
    const requests = this.methodsOf(className, 'hall');
    const calls = this.methodsOf(className, 'client');
    const report = (name: string) =>
      this.problems.push(`"answers" of ${className} contains the unknown call ${name}`);
    for (const [request, answer] of Object.entries(answers)) {
      if (!requests.has(request)) report(request);
      else if (answer && !calls.has(answer)) report(answer);
    }
  }

  /** Returns a class with all of its base classes, starting with the most basic one. */
  #lineage(name: string): Declared[] {
    const line: Declared[] = [];
    for (let next: string | undefined = name; next && line.length < MAX_BASES; next = line[0].base) {
      const declared = this.#declared.get(next);
      if (!declared) {
        this.problems.push(`${name} has the base class ${next}, which is not declared`);
        break;
      }
      line.unshift(declared);
    }
    return line;
  }

  /** Creates the methods of a class, starting with the counter `next`. Returns the next free counter. */
  #number(name: string, id: number, next: number): number {
    const line = this.#lineage(name);
    const own: MethodEntry[] = [];
    for (const role of ROLES) {
      for (const { [role]: texts } of line) {
        for (const method of [...texts.keys()].sort(compare)) {
          const counter = this.#declared.get(name)!.counters[method] ?? next++;
          const entry = this.#entry(name, role, method, counter, texts.get(method)!);
          const taken = this.#methods.get(counter);
          if (taken)
            this.problems.push(
              `${name}.${method} has the same counter as ${taken.className}.${taken.name}: change "first" or "counters"`,
            );
          this.#methods.set(counter, entry);
          own.push(entry);
        }
      }
    }
    const entry: ClassEntry = {
      name,
      id,
      props: this.#props(name, new Map(line.flatMap(declared => [...declared.props]))),
      methods: own,
      bases: line
        .map(declared => declared.name)
        .reverse()
        .slice(1),
    };
    this.#classes.set(name, entry).set(id, entry);
    return next;
  }

  #props(className: string, texts: ReadonlyMap<string, string>): Property[] {
    const props: Property[] = [];
    for (const name of [...texts.keys()].sort(compare)) {
      const { type: typeName, optional, first } = parseField(texts.get(name)!);
      const type = this.types.find(typeName);
      if (type) props.push({ name, type, first: optional ? undefined : (first ?? type.empty) });
      else this.problems.push(`${className}.${name} has the unknown type ${typeName}`);
    }
    return props;
  }

  #entry(className: string, role: Role, name: string, counter: number, text: string): MethodEntry {
    const args = text ? text.split(', ').map(arg => arg.split(': ')) : [];
    const wire = args.map(([, type]) => this.types.find(type));
    const unknown = wire.indexOf(undefined);
    if (unknown >= 0) this.problems.push(`${className}.${name} has the unknown type ${args[unknown][1]}`);
    return new MethodEntry(
      className,
      role,
      name,
      counter,
      args.map(([arg, type = '']) => ({ name: arg, type: type.endsWith('[]') ? 'array' : type })),
      unknown < 0 ? (wire as WireType[]) : undefined,
    );
  }

  #fingerprint(classNames: readonly string[]): number {
    const all = [
      [...this.structs].sort(([a], [b]) => compare(a, b)),
      this.MethodList.map(({ counter, name, wire }) => [counter, name, wire?.map(type => type.name)]),
      classNames.map(name => [
        name,
        this.classOf(name)!.props.map(prop => [prop.name, prop.type.name, prop.first]),
      ]),
    ];
    const text = JSON.stringify(all);
    let hash = this.Digi;
    for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 0x01000193);
    return hash;
  }
}
