import type { AnyClass, Classes } from '../core/classes';
import type { Intersection } from '../core/Intersection';
import { GameLog } from '../core/log';
import type { Padding } from './layout/Layout';
import type { FrameName } from './style';

/** A part of a skin: its registered class, and the properties to set. `T` is the type of the member in the view. */
export interface PartSpec<T = unknown> {
  readonly type: string;
  readonly props: Readonly<Record<string, unknown>>;
  /** Parts inside this part. They also become members of the view. */
  readonly parts?: PartSpecs;
  readonly layout?: LayoutSpec;
  /** Never set. Only used by the compiler to derive the type of the member. */
  readonly made?: T;
}

export type PartSpecs = Readonly<Record<string, PartSpec>>;

/** Layout of parts: the name of a part, or a box with further items. */
export type LayoutSpec = string | BoxSpec;

/** A box of a layout. All sizes are in pixels. */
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
  /** Frame behind the box. */
  readonly frame?: FrameName;
}

/** Changes to the parts of a skin in one state. The normal state has the name "" and no changes. */
export interface StateSpec<P extends PartSpecs = PartSpecs> {
  /** Names of the parts that are removed in this state. */
  readonly without?: readonly (keyof Members<P> & string)[];
  /** Properties that have other values in this state, by the name of the part. */
  readonly set?: { readonly [K in keyof Members<P>]?: Readonly<Record<string, unknown>> };
}

export interface SkinSpec<P extends PartSpecs = PartSpecs> {
  readonly width?: number;
  readonly height?: number;
  /** Frame behind all parts. */
  readonly frame?: FrameName;
  readonly parts: P;
  /** Layout of the parts. By default, `autoLayout` creates one. */
  readonly layout?: LayoutSpec;
  readonly states?: Readonly<Record<string, StateSpec<P>>>;
}

/** A skin with the types of its parts. Unlike `SkinSpec<P>`, it can be used wherever a `SkinSpec` is expected. */
export interface Skin<P extends PartSpecs = PartSpecs> extends Omit<SkinSpec, 'parts'> {
  readonly parts: P;
}

/** Type of the member that a part becomes. */
type Made<S> = S extends PartSpec<infer T> ? T : never;
/** Members for the parts inside other parts. */
type Inner<P> = { [K in keyof P]: P[K] extends { parts: infer Q } ? Members<Q> : never }[keyof P];
/** Members for all parts of a skin, by name. */
type Members<P> = { [K in keyof P]: Made<P[K]> } & ([Inner<P>] extends [never]
  ? unknown
  : Intersection<Inner<P>>);

/** Members that a view gets from its skin: `interface PetView extends PartsOf<typeof PetSkin> {}`. */
export type PartsOf<S extends { parts: unknown }> = Members<S['parts']>;

/**
 * Declares a skin. The compiler reports misspelt names of parts, here and in the view:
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

/** Returns all skins in the exports of a `skins.ts`, with their names. */
export function skinsIn(all: Readonly<Record<string, unknown>>): [name: string, spec: SkinSpec][] {
  return Object.entries(all).filter(
    (entry): entry is [string, SkinSpec] => !!entry[1] && typeof entry[1] === 'object' && 'parts' in entry[1],
  );
}

/** Registers all skins in the exports of a `skins.ts`, by name. */
export function registerSkins(all: Readonly<Record<string, unknown>>): void {
  for (const [name, spec] of skinsIn(all)) {
    const previous = skins.get(name);
    if (previous && previous !== spec && !import.meta.hot)
      GameLog.error(`Two skins are named ${name}: rename one of them`);
    skins.set(name, spec);
  }
}

export function findSkin(name: string): SkinSpec | undefined {
  return skins.get(name);
}

export function skinNames(): string[] {
  return [...skins.keys()];
}

type Registered<K> = K extends keyof Classes ? InstanceType<Extract<Classes[K], AnyClass>> : never;

/** Types of properties that a skin sets with plain data instead of objects. */
interface Plain {
  collection: readonly any[];
  clipRect: { x: number; y: number; width: number; height: number };
  origin: { x: number; y: number };
  /** Name of a group of radio buttons. */
  group: string;
}

/** Properties that a skin can set. */
export type Settings<T> = { [K in keyof T]?: K extends keyof Plain ? Plain[K] : T[K] };

/**
 * Declares a part of any registered class: `part('ComBattleHeadItem', { infoId: 3 })`.
 *
 * `infer` delays the evaluation of the types. Otherwise the type of a skin would depend on the type of the view that
 * uses the skin.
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
/** Items on top of each other. The last one is in front. */
export const layers = box('layers');
/** No layout: parts are placed by their own properties. */
export const free = layers({});

/** Fills the space that the other items leave. */
export function fill(item: LayoutSpec, grow = 1): BoxSpec {
  return { box: 'fill', items: [item], grow };
}

/** Space between items, in pixels. By default, all remaining space. */
export function space(size?: number): BoxSpec {
  return size === undefined
    ? { box: 'space', items: [], grow: 1 }
    : { box: 'space', items: [], width: size, height: size };
}
