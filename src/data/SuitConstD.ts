import { classes, use } from '#platform/core/classes';

export interface SuitCondition {
  type: number;
  value: number;
}

export interface SuitCount {
  /** Set if all totals are reached. */
  isMeet: boolean;
  /** Total or number of matching slots, by condition type. */
  valueMap: Record<number, number>;
}

/** Record of an equipment slot, of any kind. */
type Slot = any;
type Slots = readonly (Slot | null | undefined)[] | undefined;

const worn = (): Slots => use('HeroEquips')?.getNormalEquipInfos();
const levels = (): Slots => use('HeroEquips')?.getEquipLevelInfos();
const rebirth = (): Slots => use('RebirthCon')?.sysInfo.slotInfoArr;
const god = (): Slots => use('GodEquipCon')?.sysInfo.slotInfoArr;
const runes = (): Slots => use('Rune')?.getAllRuneInfo();
const talismans = (): Slots => use('TalismanCon')?.viewGetSlotList();
const seals = (): Slots => use('SoulSeal')?.getInfoArr();

/** Slots of the player that count for each suit type. */
const FAMILIES: Readonly<Record<number, () => Slots>> = {
  ...{ 1: worn, 14: worn, 15: worn, 16: worn, 17: worn },
  3: rebirth,
  ...{ 4: levels, 5: levels, 6: levels, 7: levels },
  8: runes,
  9: talismans,
  ...{ 10: god, 11: god, 12: god },
  18: seals,
};

/**
 * Returns the content of a slot if the slot counts, by the field that identifies the kind of slot. Level
 * records have none of these fields. They always count and have no content.
 */
const KINDS: Readonly<Record<string, (slot: Slot, item: Slot) => unknown>> = {
  soulSealEquip: () => true,
  rebirthEquip: (_slot, item) => item,
  godEquip: (slot, item) => slot.isOpen && item,
  // Slots of other players only have the item.
  equip: (slot, item) => slot.hasEquip ?? item,
  item: slot => !slot.isEmpty,
};

type Value = (slot: Slot, item: Slot) => number;

const ofItem =
  (field: string, missing: number): Value =>
  (_slot, item) =>
    item ? item[field] || 0 : missing;
const ofSlot =
  (field: string): Value =>
  slot =>
    slot[field] || 0;

/** Values that each slot must reach, by condition type. NaN never reaches a value. */
const SINGLES: Readonly<Record<number, Value>> = {
  2: ofItem('equipConditionLevel', Number.NaN),
  4: ofItem('equipLv', Number.NaN),
  6: ofItem('quality', Number.NaN),
  11: slot => (slot.gradeModuleInfo ? slot.gradeModuleInfo.grade || 0 : Number.NaN),
  14: ofItem('equipConditionGrade', Number.NaN),
  16: ofItem('equipLevel', Number.NaN),
  18: (slot, item) => (item ? slot.rLv || 0 : Number.NaN),
};

/** Values that the matching slots must reach in total, by condition type. */
const TOTALS: Readonly<Record<number, Value>> = {
  1: () => 1,
  3: ofItem('equipConditionLevel', 0),
  5: ofItem('equipLv', 0),
  7: ofSlot('intensifyLv'),
  8: ofSlot('gemLv'),
  9: ofSlot('castingLv'),
  10: ofSlot('newGemLv'),
  13: slot => slot.goddessFlLevelInfo?.level || 0,
  15: ofSlot('grade'),
  17: ofItem('equipLevel', 0),
};

/** Checks whether equipment forms a suit. */
export class SuitConstD {
  /** Pass `slots` for another player's suit. By default, the player's own equipment counts. */
  static getCurNum(suitType: number, conditions: readonly SuitCondition[], slots?: Slots | null): SuitCount {
    const valueMap: Record<number, number> = {};
    for (const { type } of conditions) valueMap[type] = 0;

    const passing: [slot: Slot, item: Slot][] = [];
    for (const slot of slots ?? FAMILIES[suitType]?.() ?? []) {
      const kind = slot && Object.keys(KINDS).find(field => field in slot);
      const item = kind && slot[kind];
      const counts = slot && (!kind || KINDS[kind](slot, item));
      const passes = ({ type, value }: SuitCondition): boolean => {
        if (!counts || (type in SINGLES && !(SINGLES[type](slot, item) >= value))) return false;
        valueMap[type]++;
        return true;
      };
      if (conditions.every(passes)) passing.push([slot, item]);
    }

    let isMeet = true;
    for (const { type, value } of conditions) {
      if (!(type in TOTALS)) continue;
      valueMap[type] = passing.reduce((sum, [slot, item]) => sum + TOTALS[type](slot, item), 0);
      if (valueMap[type] < value) isMeet = false;
    }
    return { isMeet, valueMap };
  }
}

classes.register('com.SuitConstD', SuitConstD);
