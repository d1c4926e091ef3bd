import type { Intersection } from '../Intersection';

/**
 * Every remote call is declared once, in the `calls.ts` of its area. The ID, the packing and the types of a call are
 * derived from this declaration:
 *
 *   export const petCalls = calls('Player', {
 *     hall: { petLvUp: 'id: int, auto: int' },
 *     client: { onPetLvUp: 'ret: int, id: int, level: int, exp: int' },
 *   });
 *
 * Arguments are declared in a string, because the fields of a record type have no order.
 *
 * The requests `buy` and `reqBuy` are answered by `onBuy` or `onReqBuy`. `answers` declares answers with other names.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled from elsewhere
export interface CallLists {}

/**
 * The receiver of a call: an object on the client, in the hall or on the gateway. "server" is used for classes
 * without objects: `Client`, `Gateway` and `Battle`.
 */
export type Role = 'client' | 'hall' | 'gateway' | 'server';

type Texts = Readonly<Record<string, string>>;

export interface CallSpec {
  /** Base class, whose calls and properties are inherited. */
  readonly base?: string;
  /** True if the class is only used as a base for other classes. */
  readonly abstract?: boolean;
  /**
   * Number of the first call of this class. The other calls get the following numbers. Classes without this value are
   * numbered last.
   */
  readonly first?: number;
  /** Fixed numbers of some calls, by the name of the call. */
  readonly counters?: Readonly<Record<string, number>>;
  /** Replicated properties: 'int', 'int = 1' with an initial value, or 'string?' if undefined until received. */
  readonly props?: Texts;
  /** Types of records in calls, by name. Fields marked with '?' are optional. */
  readonly structs?: Readonly<Record<string, Texts>>;
  readonly client?: Texts;
  readonly hall?: Texts;
  readonly gateway?: Texts;
  readonly server?: Texts;
  /**
   * Names of the calls that answer requests, by the name of the request. An empty name declares that there is no such
   * call, for example because the server only sends changed properties.
   */
  readonly answers?: Texts;
}

export interface CallList<C extends string = string, S extends CallSpec = CallSpec> {
  readonly className: C;
  readonly spec: S;
}

type NoOther<S> = { readonly [K in Exclude<keyof S, keyof CallSpec>]: never };

/** Declares calls, properties and structures of an entity class. Several areas can add to the same class. */
export function calls<const C extends string, const S extends CallSpec>(
  className: C,
  spec: S & NoOther<S>,
): CallList<C, S> {
  return { className, spec };
}

// ---- Types of values

interface Basic {
  int: number;
  uint: number;
  int8: number;
  uint8: number;
  int48: number;
  float: number;
  double: number;
  bool: boolean;
  string: string;
  lstring: string;
  array: readonly any[];
  ar: any;
}

/** Type of a value in code, such as `number` for 'int', or `readonly number[]` for 'int[]'. */
type ValueOf<T> = T extends keyof Basic
  ? Basic[T]
  : T extends `${infer E}[]`
    ? readonly ValueOf<E>[]
    : T extends keyof AllStructs
      ? FieldsOf<AllStructs[T]>
      : `there is no type ${T & string}`;

type Optional<R> = { [K in keyof R]: R[K] extends `${string}?` ? K : never }[keyof R];
/** Removes the '?' or the initial value from a declared type: 'int' for 'int?' and 'int = 1'. */
type TypeIn<T> = T extends `${infer P}?` ? P : T extends `${infer P} = ${string}` ? P : T;
type FieldsOf<R> = { -readonly [K in Exclude<keyof R, Optional<R>>]: ValueOf<TypeIn<R[K]>> } & {
  -readonly [K in Optional<R>]?: ValueOf<TypeIn<R[K]>>;
};

/** Types of the declared arguments: `[number, string]` for 'id: int, name: string'. */
type ArgsOf<T extends string, A extends unknown[] = []> = T extends `${string}: ${infer V}, ${infer Rest}`
  ? ArgsOf<Rest, [...A, ValueOf<V>]>
  : T extends `${string}: ${infer V}`
    ? [...A, ValueOf<V>]
    : A;

/** Function type of a call. Editors show the declaration, with the names of the arguments. */
export type Call<T extends string> = (...args: ArgsOf<T>) => void;

// ---- Types of classes, merged from the declarations of all areas

/** Type of the member `K`, or never if `S` has no such member. */
type Part<S, K extends PropertyKey> = S extends { readonly [P in K]: infer P } ? P : never;

type AllLists = CallLists[keyof CallLists] extends infer L ? (L extends readonly (infer E)[] ? E : L) : never;
type AllStructs = Intersection<Part<Part<AllLists, 'spec'>, 'structs'>>;
type SpecOf<C> = Part<Extract<AllLists, { readonly className: C }>, 'spec'>;
/** Members that the declarations of a class contain, without inherited ones. */
type Own<C, K extends keyof CallSpec> = [Part<SpecOf<C>, K>] extends [never]
  ? unknown
  : Intersection<Part<SpecOf<C>, K>>;
type Wholes = {
  [C in ClassName]: {
    [K in Role | 'props']: Omit<Whole<Part<SpecOf<C>, 'base'>, K>, keyof Own<C, K>> & Own<C, K>;
  };
};
/** All members of a class, including inherited ones. Uses the table `Wholes`, because recursion is slow to compile. */
type Whole<C, K extends Role | 'props'> = [C] extends [never]
  ? unknown
  : C extends ClassName
    ? Wholes[C][K]
    : unknown;

export type ClassName = AllLists['className'];

/**
 * Methods of a class for the receiver `R`. For example, `Calls<'Player', 'hall'>` contains the calls that a player can
 * send to the hall.
 */
export type Calls<C extends string, R extends Role> = {
  readonly [K in keyof Whole<C, R>]: Whole<C, R>[K] extends string ? Call<Whole<C, R>[K]> : never;
};

type HandlersOf<M> = { readonly [K in keyof M]: M[K] extends string ? Call<M[K]> : never };

/** Methods that a class needs to receive calls of the server: `class PetCon implements Handles<typeof petCalls>`. */
export type Handles<L extends CallList> = HandlersOf<
  Part<L['spec'], L['className'] extends 'Client' ? 'server' : 'client'>
>;

/** Replicated properties of a class: `interface Player extends Props<'Player'> {}`. */
export type Props<C extends string> = FieldsOf<Whole<C, 'props'>>;

export type StructName = keyof AllStructs & string;

/** Type of a structure that calls can contain, by the name of the structure. */
export type Struct<N extends StructName> = ValueOf<N>;
