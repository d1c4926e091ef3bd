import { classes, use } from '#platform/core/classes';

/**
 * Condition of a suit. Types 2, 4, 6, 11, 14, 16 and 18 select the slots whose item has at least the `value`: 2
 * `equipConditionLevel`, 4 `equipLv`, 6 `quality`, 11 grade of the slot, 14 `equipConditionGrade`, 16 `equipLevel`, 18
 * `rLv` of the slot. The other types are totals of the selected slots: 1 number of slots, 3 `equipConditionLevel`, 5
 * `equipLv`, 7 `intensifyLv`, 8 `gemLv`, 9 `castingLv`, 10 level of the cameo gem, 13 level of the goddess, 15 grade,
 * 17 `equipLevel`.
 */
export interface SuitCondition {
  type: number;
  value: number;
}

export interface SuitCount {
  /** True if the required total of each condition in `TOTALS` is reached. */
  isMeet: boolean;
  /**
   * Total value of the matching slots for each condition type in `TOTALS`. For other types, the number of slots that
   * fulfil this condition and all conditions before it.
   */
  valueMap: Record<number, number>;
}

/** Record of an equipment slot. Its fields depend on the kind of equipment. */
type Slot = any;
type Slots = readonly (Slot | null | undefined)[] | undefined;

const worn = (): Slots => use('HeroEquips')?.getNormalEquipInfos();
const levels = (): Slots => use('HeroEquips')?.getEquipLevelInfos();
const rebirth = (): Slots => use('RebirthCon')?.sysInfo.slotInfoArr;
const god = (): Slots => use('GodEquipCon')?.sysInfo.slotInfoArr;
const runes = (): Slots => use('Rune')?.getAllRuneInfo();
const talismans = (): Slots => use('TalismanCon')?.viewGetSlotList();
const seals = (): Slots => use('SoulSeal')?.getInfoArr();

/** Functions that return the player's slots, by suit type. */
const FAMILIES: Readonly<Record<number, () => Slots>> = {
  1: worn,
  14: worn,
  15: worn,
  16: worn,
  17: worn,
  3: rebirth,
  4: levels,
  5: levels,
  6: levels,
  7: levels,
  8: runes,
  9: talismans,
  10: god,
  11: god,
  12: god,
  18: seals,
};

/**
 * Functions that decide whether a slot counts for a suit. The key is a field that only this kind of slot has. Slots
 * without any of these fields always count.
 */
const KINDS: Readonly<Record<string, (slot: Slot, item: Slot) => unknown>> = {
  soulSealEquip: () => true,
  rebirthEquip: (_slot, item) => item,
  godEquip: (slot, item) => slot.isOpen && item,
  // Slots of other players have no `hasEquip`.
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

/**
 * Conditions that each slot has to fulfil, by condition type. The function returns the slot's value, or NaN if the slot
 * can't fulfil the condition.
 */
const SINGLES: Readonly<Record<number, Value>> = {
  2: ofItem('equipConditionLevel', Number.NaN),
  4: ofItem('equipLv', Number.NaN),
  6: ofItem('quality', Number.NaN),
  11: slot => (slot.gradeModuleInfo ? slot.gradeModuleInfo.grade || 0 : Number.NaN),
  14: ofItem('equipConditionGrade', Number.NaN),
  16: ofItem('equipLevel', Number.NaN),
  18: (slot, item) => (item ? slot.rLv || 0 : Number.NaN),
};

/**
 * Conditions for the total of all matching slots, by condition type. The function returns the value that a slot adds to
 * the total.
 */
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

/** Checks whether equipment fulfils the conditions of a suit. */
export class SuitConstD {
  /**
   * Counts the slots that fulfil the conditions. `slots` are the slots of another player. By default, the player's own
   * equipment is checked.
   */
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
