import type { Of } from '#platform/core/classes';
import type { Room } from './Room';
import { delist, enlist } from './Scene';

const KINDS = [
  'Hero',
  'Avatar',
  'Soldier',
  'Goddess',
  'Pet',
  'Peri',
  'Stoic',
  'Spirit',
  'Monster',
  'Bullet',
] as const;
export type UnitKind = (typeof KINDS)[number];

type ById = { readonly [K in UnitKind as `${Uncapitalize<K>}s`]: Map<number, Of<K>> };
type Lists = { readonly [K in UnitKind as `${Uncapitalize<K>}List`]: Of<K>[] };
type Entering = { [K in UnitKind as `onAdd${K}`]: (unit: Of<K> | undefined) => void };
type Leaving = { [K in UnitKind as `onRemove${K}`]: (unit: Of<K> | undefined) => void };
type Search = { [K in UnitKind as `get${K}ByEid`]: (eid: number) => Of<K> | undefined };

/** Kinds of units of which a player has at most one. The player's agent contains their entity IDs. */
const OWN = ['Avatar', 'Soldier', 'Pet', 'Peri', 'Stoic', 'Spirit'] as const;
type Own = { [K in (typeof OWN)[number] as `getPlayer${K}`]: (rid: number) => Of<K> | undefined };

/**
 * Lists of the units in a room, separate for each kind. For heroes, there are `heros` by entity ID,
 * `heroList` sorted by entity ID, `onAddHero`, `onRemoveHero` and `getHeroByEid`. Avatars, soldiers and
 * goddesses are also in the lists of heroes. `getPlayerAvatar` returns the avatar of a player.
 */
export interface Units extends ById, Lists, Entering, Leaving, Search, Own {}

const lower = (kind: UnitKind) => kind[0].toLowerCase() + kind.slice(1);
const mapOf = (kind: UnitKind) => `${lower(kind)}s`;
const listOf = (kind: UnitKind) => `${lower(kind)}List`;

/** Creates the maps and lists of a new room. */
export const registers = (): Partial<Units> =>
  Object.fromEntries(
    KINDS.flatMap((kind): [string, object][] => [
      [mapOf(kind), new Map()],
      [listOf(kind), []],
    ]),
  );

/** Methods for each kind of unit, such as `onAddHero`. */
export const unitsByKind: Partial<Units> = Object.assign(
  {},
  ...KINDS.map(kind => {
    const [map, list] = [mapOf(kind), listOf(kind)];
    return {
      [`onAdd${kind}`](this: any, unit: Of<UnitKind>) {
        // Goddesses aren't added to their own list, only to the lists of heroes.
        if (!unit || kind === 'Goddess') return;
        enlist(unit, this[map], this[list]);
        this.onUnitAdded(kind, unit);
      },
      [`onRemove${kind}`](this: any, unit: Of<UnitKind>) {
        if (unit && delist(unit, this[map], this[list])) this.onUnitRemoved(kind, unit);
      },
      [`get${kind}ByEid`](this: any, eid: number) {
        return this[map].get(eid);
      },
    };
  }),
  ...OWN.map(kind => {
    const [map, eid] = [mapOf(kind), `${lower(kind)}eid`];
    return {
      [`getPlayer${kind}`](this: any, rid: number) {
        return this[map].get(this.getAgentByRid(rid)?.[eid] ?? 0);
      },
    };
  }),
);

export function forgetUnits(room: Room): void {
  const registers = room as any;
  for (const kind of KINDS) {
    registers[mapOf(kind)].clear();
    registers[listOf(kind)].length = 0;
  }
}
