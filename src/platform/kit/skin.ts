import type { AnyClass, Classes } from '../core/classes';
import { GameLog } from '../core/log';
import type { Padding } from './layout/Layout';
import type { FrameName } from './style';

/**
 * A part of a skin: which class to make, and what to set on it. `T` is only for the types: the member that
 * the host gets.
 */
export interface PartSpec<T = unknown> {
  readonly type: string;
  readonly props: Readonly<Record<string, unknown>>;
  /** Parts inside this one. They become members of the skin's host as well. */
  readonly parts?: PartSpecs;
  readonly layout?: LayoutSpec;
  readonly made?: T;
}

export type PartSpecs = Readonly<Record<string, PartSpec>>;

/** How parts stand to one another: names of parts, and boxes of them. */
export type LayoutSpec = string | BoxSpec;

export interface BoxSpec {
  readonly box: 'row' | 'column' | 'grid' | 'layers' | 'fill' | 'space';
  readonly items: readonly LayoutSpec[];
  readonly gap?: number;
  readonly pad?: Padding;
  readonly align?: 'start' | 'center' | 'end' | 'fill';
  readonly justify?: 'start' | 'center' | 'end' | 'between' | 'even';
  readonly columns?: number;
  readonly width?: number;
  readonly height?: number;
  readonly grow?: number;
  /** A frame behind the box. */
  readonly frame?: FrameName;
}

/** What a state changes. The state "" is the look without any. */
export interface StateSpec<P extends PartSpecs = PartSpecs> {
  /** Parts that leave the stage. */
  readonly without?: readonly (keyof Members<P> & string)[];
  /** Properties of parts, by part. */
  readonly set?: { readonly [K in keyof Members<P>]?: Readonly<Record<string, unknown>> };
}

export interface SkinSpec<P extends PartSpecs = PartSpecs> {
  readonly width?: number;
  readonly height?: number;
  /** The frame behind everything. */
  readonly frame?: FrameName;
  readonly parts: P;
  /** Left out, the parts flow in order; see `autoLayout`. */
  readonly layout?: LayoutSpec;
  readonly states?: Readonly<Record<string, StateSpec<P>>>;
}

/** A declared skin, which remembers the types of its parts. */
export interface Skin<P extends PartSpecs = PartSpecs> extends Omit<SkinSpec, 'parts'> {
  readonly parts: P;
}

type Made<S> = S extends PartSpec<infer T> ? T : never;
type Inner<P> = { [K in keyof P]: P[K] extends { parts: infer Q } ? Members<Q> : never }[keyof P];
type Intersect<U> = (U extends unknown ? (each: U) => void : never) extends (all: infer I) => void
  ? I
  : never;
type Members<P> = { [K in keyof P]: Made<P[K]> } & ([Inner<P>] extends [never]
  ? unknown
  : Intersect<Inner<P>>);

/** The members that a view gets from its skin: `interface PetView extends PartsOf<typeof PetSkin> {}`. */
export type PartsOf<S extends { parts: unknown }> = Members<S['parts']>;

/**
 * Declares a skin. A misspelt part does not compile, neither here nor in the view:
 *
 *     export const PetSkin = skin({
 *       frame: 'paper',
 *       parts: { nameTxt: label('heading'), upBtn: button('jade', '升级') },
 *       layout: column({ pad: 24, gap: 12 }, 'nameTxt', 'upBtn'),
 *       states: { full: { without: ['upBtn'] } },
 *     });
 */
export function skin<const P extends PartSpecs>(spec: SkinSpec<P>): Skin<P> {
  return spec as Skin<P>;
}

const skins = new Map<string, SkinSpec>();

/** Adds skins under their names; those of an area come as they are exported from its `skins.ts`. */
export function registerSkins(all: Readonly<Record<string, unknown>>): void {
  for (const [name, spec] of Object.entries(all)) {
    if (!spec || typeof spec !== 'object' || !('parts' in spec)) continue;
    const former = skins.get(name);
    if (former && former !== spec && !import.meta.hot) GameLog.error(`Two skins are named ${name}`);
    skins.set(name, spec as SkinSpec);
  }
}

export function findSkin(name: string): SkinSpec | undefined {
  return skins.get(name);
}

export function skinNames(): string[] {
  return [...skins.keys()];
}

type Registered<K> = K extends keyof Classes ? InstanceType<Extract<Classes[K], AnyClass>> : never;

/** What a skin, being plain data, says in place of an object. */
interface Plain {
  collection: readonly any[];
  clipRect: { x: number; y: number; width: number; height: number };
  origin: { x: number; y: number };
  /** Of buttons that put each other out. */
  group: string;
}

/** What a skin may set on a part. */
export type Settings<T> = { [K in keyof T]?: K extends keyof Plain ? Plain[K] : T[K] };

/**
 * A registered class as a part, the game's own ones included: `part('ComBattleHeadItem', { infoId: 3 })`.
 *
 * Its types are put off with `infer` until the class is known: looked into at once, they would make the type of a
 * skin wait for that of its own view.
 */
export function part<K extends string>(
  type: K & keyof Classes,
  props?: Registered<K> extends infer T ? Settings<T> : never,
): PartSpec<Registered<K>> {
  return { type, props: (props ?? {}) as Record<string, unknown> };
}

const box =
  (kind: BoxSpec['box']) =>
  (options: Omit<BoxSpec, 'box' | 'items'>, ...items: LayoutSpec[]): BoxSpec => ({
    box: kind,
    ...options,
    items,
  });

export const row = box('row');
export const column = box('column');
export const grid = box('grid');
/** One behind the other, the last in front. */
export const layers = box('layers');
/** Each part stands where its own properties put it. */
export const free = layers({});

/** Takes the room that the others leave. */
export function fill(item: LayoutSpec, grow = 1): BoxSpec {
  return { box: 'fill', items: [item], grow };
}

/** Room between items: a number of points, or all that is left over. */
export function space(size?: number): BoxSpec {
  return size === undefined
    ? { box: 'space', items: [], grow: 1 }
    : { box: 'space', items: [], width: size, height: size };
}
