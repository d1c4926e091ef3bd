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

/**
 * The units of a room by kind: `heros` by id, `heroList` in the order of ids, `onAddHero`, `onRemoveHero`,
 * `getHeroByEid`, and the same for every other kind. A hero is also an avatar, a soldier or a goddess.
 */
export interface Units extends ById, Lists, Entering, Leaving, Search {}

const lower = (kind: UnitKind) => kind[0].toLowerCase() + kind.slice(1);
const mapOf = (kind: UnitKind) => `${lower(kind)}s`;
const listOf = (kind: UnitKind) => `${lower(kind)}List`;

/** Its maps and lists, for a new room. */
export const registers = (): Partial<Units> =>
  Object.fromEntries(
    KINDS.flatMap((kind): [string, object][] => [
      [mapOf(kind), new Map()],
      [listOf(kind), []],
    ]),
  );

/** What the room does with each kind. */
export const unitsByKind: Partial<Units> = Object.assign(
  {},
  ...KINDS.map(kind => {
    const [map, list] = [mapOf(kind), listOf(kind)];
    return {
      [`onAdd${kind}`](this: any, unit: Of<UnitKind>) {
        // Goddesses count among the heroes only.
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
);

/** Those of one player. */
export const playersUnits = {
  getPlayerAvatar(rid: number): Of<'Avatar'> | undefined {
    return this.avatars.get(this.getAgentByRid(rid)?.avatareid ?? 0);
  },

  getPlayerSoldier(rid: number): Of<'Soldier'> | undefined {
    return this.soldiers.get(this.getAgentByRid(rid)?.soldiereid ?? 0);
  },

  getPlayerPet(rid: number): Of<'Pet'> | undefined {
    return this.pets.get(this.getAgentByRid(rid)?.peteid ?? 0);
  },

  getPlayerPeri(rid: number): Of<'Peri'> | undefined {
    return this.peris.get(this.getAgentByRid(rid)?.perieid ?? 0);
  },

  getPlayerStoic(rid: number): Of<'Stoic'> | undefined {
    return this.stoics.get(this.getAgentByRid(rid)?.stoiceid ?? 0);
  },

  getPlayerSpirit(rid: number): Of<'Spirit'> | undefined {
    return this.spirits.get(this.getAgentByRid(rid)?.spiriteid ?? 0);
  },

  getPlayerUnDeadHero(rid: number): Of<'Hero'> | undefined {
    const { avatareid = 0, soldiereid = 0, goddesseid = 0 } = this.getAgentByRid(rid) ?? {};
    const heros = [this.avatars.get(avatareid), this.soldiers.get(soldiereid), this.goddesss.get(goddesseid)];
    return heros.find(hero => hero && !hero.isDead);
  },
} satisfies ThisType<Room>;
export type PlayersUnits = typeof playersUnits;

export function forgetUnits(room: Room): void {
  const registers = room as any;
  for (const kind of KINDS) {
    registers[mapOf(kind)].clear();
    registers[listOf(kind)].length = 0;
  }
}
