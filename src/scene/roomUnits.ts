/*
 * Records which units are in a room, by kind, and tells the room about changes. A room gets its
 * collections from `createUnits` and its behaviour from `unitMethods`, whose `this` is the room.
 * The `onAdd…` and `onRemove…` handlers pass the matching map and list to `add` and `remove`,
 * which change both through `enlist` and `delist` and then notify the room. Lookups read only the
 * maps. `forgetUnits` empties everything at once and bypasses these notifications.
 */
import type { Of } from '#platform/core/classes';
import type { Room } from './Room';
import { delist, enlist } from './Scene';

/**
 * The kind ties a unit to its collections: in `add` and `remove`, `K` makes the compiler reject a
 * pet passed with the map of monsters. The room also gets it as the first argument of
 * `onUnitAdded` and `onUnitRemoved`.
 */
export type UnitKind =
  'Hero' | 'Avatar' | 'Soldier' | 'Goddess' | 'Pet' | 'Peri' | 'Stoic' | 'Spirit' | 'Monster' | 'Bullet';

/**
 * Creates the maps and lists for the units of a room. The maps contain the units by entity ID. The lists contain the same
 * units, sorted by entity ID. Avatars and soldiers are also in `heros` and `heroList`. Goddesses are only there:
 * `goddesss` and `goddessList` stay empty.
 */
export const createUnits = () => ({
  heros: new Map<number, Of<'Hero'>>(),
  heroList: [] as Of<'Hero'>[],
  avatars: new Map<number, Of<'Avatar'>>(),
  avatarList: [] as Of<'Avatar'>[],
  soldiers: new Map<number, Of<'Soldier'>>(),
  soldierList: [] as Of<'Soldier'>[],
  goddesss: new Map<number, Of<'Goddess'>>(),
  goddessList: [] as Of<'Goddess'>[],
  pets: new Map<number, Of<'Pet'>>(),
  petList: [] as Of<'Pet'>[],
  peris: new Map<number, Of<'Peri'>>(),
  periList: [] as Of<'Peri'>[],
  stoics: new Map<number, Of<'Stoic'>>(),
  stoicList: [] as Of<'Stoic'>[],
  spirits: new Map<number, Of<'Spirit'>>(),
  spiritList: [] as Of<'Spirit'>[],
  monsters: new Map<number, Of<'Monster'>>(),
  monsterList: [] as Of<'Monster'>[],
  bullets: new Map<number, Of<'Bullet'>>(),
  bulletList: [] as Of<'Bullet'>[],
});

/**
 * The names come from a throwaway result of `createUnits`, so a collection added there is also
 * emptied by `forgetUnits` without a change here. The cast is needed because `Object.keys` returns
 * plain strings.
 */
const COLLECTIONS = Object.keys(createUnits()) as (keyof ReturnType<typeof createUnits>)[];

/** Methods for the units of a room. The methods `get…ByEid` are unused in this project, but kept for extensions. */
export const unitMethods = {
  // Avatars, soldiers and goddesses must come through here too, because their own handlers don't
  // touch `heros`. An avatar passed to this method and to `onAddAvatar` is reported to the room
  // twice, as 'Hero' and as 'Avatar'.
  onAddHero(unit: Of<'Hero'> | undefined): void {
    add(this, 'Hero', unit, this.heros, this.heroList);
  },
  onRemoveHero(unit: Of<'Hero'> | undefined): void {
    remove(this, 'Hero', unit, this.heros, this.heroList);
  },
  getHeroByEid(eid: number): Of<'Hero'> | undefined {
    return this.heros.get(eid);
  },

  onAddAvatar(unit: Of<'Avatar'> | undefined): void {
    add(this, 'Avatar', unit, this.avatars, this.avatarList);
  },
  // Takes the unit out of the avatars only. Its entry in `heros` stays until `onRemoveHero` is
  // called for it as well.
  onRemoveAvatar(unit: Of<'Avatar'> | undefined): void {
    remove(this, 'Avatar', unit, this.avatars, this.avatarList);
  },
  getAvatarByEid(eid: number): Of<'Avatar'> | undefined {
    return this.avatars.get(eid);
  },

  onAddSoldier(unit: Of<'Soldier'> | undefined): void {
    add(this, 'Soldier', unit, this.soldiers, this.soldierList);
  },
  onRemoveSoldier(unit: Of<'Soldier'> | undefined): void {
    remove(this, 'Soldier', unit, this.soldiers, this.soldierList);
  },
  getSoldierByEid(eid: number): Of<'Soldier'> | undefined {
    return this.soldiers.get(eid);
  },

  /** Does nothing, because goddesses are only added to the lists of heroes. */
  onAddGoddess(_unit: Of<'Goddess'> | undefined): void {},
  onRemoveGoddess(unit: Of<'Goddess'> | undefined): void {
    remove(this, 'Goddess', unit, this.goddesss, this.goddessList);
  },
  // To find a goddess, use `getHeroByEid`, since `onAddGoddess` puts nothing into this map.
  getGoddessByEid(eid: number): Of<'Goddess'> | undefined {
    return this.goddesss.get(eid);
  },

  onAddPet(unit: Of<'Pet'> | undefined): void {
    add(this, 'Pet', unit, this.pets, this.petList);
  },
  onRemovePet(unit: Of<'Pet'> | undefined): void {
    remove(this, 'Pet', unit, this.pets, this.petList);
  },
  getPetByEid(eid: number): Of<'Pet'> | undefined {
    return this.pets.get(eid);
  },

  onAddPeri(unit: Of<'Peri'> | undefined): void {
    add(this, 'Peri', unit, this.peris, this.periList);
  },
  onRemovePeri(unit: Of<'Peri'> | undefined): void {
    remove(this, 'Peri', unit, this.peris, this.periList);
  },
  getPeriByEid(eid: number): Of<'Peri'> | undefined {
    return this.peris.get(eid);
  },

  onAddStoic(unit: Of<'Stoic'> | undefined): void {
    add(this, 'Stoic', unit, this.stoics, this.stoicList);
  },
  onRemoveStoic(unit: Of<'Stoic'> | undefined): void {
    remove(this, 'Stoic', unit, this.stoics, this.stoicList);
  },
  getStoicByEid(eid: number): Of<'Stoic'> | undefined {
    return this.stoics.get(eid);
  },

  onAddSpirit(unit: Of<'Spirit'> | undefined): void {
    add(this, 'Spirit', unit, this.spirits, this.spiritList);
  },
  onRemoveSpirit(unit: Of<'Spirit'> | undefined): void {
    remove(this, 'Spirit', unit, this.spirits, this.spiritList);
  },
  getSpiritByEid(eid: number): Of<'Spirit'> | undefined {
    return this.spirits.get(eid);
  },

  onAddMonster(unit: Of<'Monster'> | undefined): void {
    add(this, 'Monster', unit, this.monsters, this.monsterList);
  },
  onRemoveMonster(unit: Of<'Monster'> | undefined): void {
    remove(this, 'Monster', unit, this.monsters, this.monsterList);
  },
  getMonsterByEid(eid: number): Of<'Monster'> | undefined {
    return this.monsters.get(eid);
  },

  onAddBullet(unit: Of<'Bullet'> | undefined): void {
    add(this, 'Bullet', unit, this.bullets, this.bulletList);
  },
  onRemoveBullet(unit: Of<'Bullet'> | undefined): void {
    remove(this, 'Bullet', unit, this.bullets, this.bulletList);
  },
  getBulletByEid(eid: number): Of<'Bullet'> | undefined {
    return this.bullets.get(eid);
  },

  // Units of which each player has at most one. The player's agent contains their entity IDs.

  getPlayerAvatar(rid: number): Of<'Avatar'> | undefined {
    // Takes two lookups: the agent of player `rid` gives an entity ID, and the map gives the unit.
    // With `avatareid` 12, the result is `avatars.get(12)`. Without an agent or an ID, it looks up
    // 0, which gives undefined unless a unit has that ID. An ID whose unit hasn't been added, or
    // is already removed, gives undefined too.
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

  // Empties the collections without calling `onUnitRemoved`, so whatever the room does there for a
  // single unit doesn't happen here.
  forgetUnits(): void {
    for (const name of COLLECTIONS) {
      const units = this[name];
      // Maps and arrays are emptied in place rather than replaced, so code that holds a reference
      // to one of them sees it empty too.
      if (units instanceof Map) units.clear();
      else units.length = 0;
    }
  },
} satisfies ThisType<Room>;

/**
 * Derives the types from the values, so a new collection or method appears here by itself. It
 * exists only for the compiler and creates nothing at runtime.
 */
export interface Units extends ReturnType<typeof createUnits>, UnitMethods {}
type UnitMethods = typeof unitMethods;

/**
 * Shared by the `onAdd…` handlers. An undefined unit is ignored without a notification.
 */
function add<K extends UnitKind>(
  room: Room,
  kind: K,
  unit: Of<K> | undefined,
  map: Map<number, Of<K>>,
  list: Of<K>[],
): void {
  if (!unit) return;
  enlist(unit, map, list);
  // Runs after `enlist`, so the room already finds the unit in its collections. The result of
  // `enlist` isn't checked: adding the same unit again notifies the room again.
  room.onUnitAdded(kind);
}

function remove<K extends UnitKind>(
  room: Room,
  kind: K,
  unit: Of<K> | undefined,
  map: Map<number, Of<K>>,
  list: Of<K>[],
): void {
  // The room is notified only if `delist` reports success, unlike in `add`. It gets the unit
  // itself as well, because by then it can't rely on finding it in the collections.
  if (unit && delist(unit, map, list)) room.onUnitRemoved(kind, unit);
}
