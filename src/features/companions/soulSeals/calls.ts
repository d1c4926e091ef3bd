import { calls } from '#platform/core/remote/calls';

export const soulSealCalls = calls('Player', {
  structs: {
    SealItem: { idx: 'int', id: 'int', num: 'int', extra: 'string' },
    /**
     * State of a slot. The item ID is 0 if the slot is empty. `iLv` is the level from `reqSoulIntensify`, `rLv` the
     * level from `reqSoulRaise`; both start at 0. `awardLv` is the highest grade whose reward the slot has earned.
     */
    SoulSlotState: { slotId: 'int', item: 'SealItem', iLv: 'int', rLv: 'int', awardLv: 'int' },
    SoulSlotWorn: { slotId: 'int', item: 'SealItem' },
    /** Request to put a seal into a slot. `idx` is the position of the seal in the bag. */
    SoulSlotReqInfo: { slotId: 'int', idx: 'int' },
  },
  hall: {
    /** Raises `iLv` of a slot with a seal by one, for the price `s` in SoulSealData. */
    reqSoulIntensify: 'slotId: int',
    /** Raises `rLv` of a slot with a seal by one, for the price `r` in SoulSealData. */
    reqSoulRaise: 'slotId: int',
    /**
     * Puts seals from the bag into slots. The previous ones return to the bag. A seal with `equipPart` 81 belongs to
     * slot 1, and so on.
     */
    reqSoulEquipOnce: 'seals: SoulSlotReqInfo[]',
    /**
     * Makes a seal with the given grade from seals of the previous grade. A seal in the slot counts as material. The
     * new seal goes into the slot if it is better, otherwise into the bag.
     */
    reqCpsSoulEquip: 'slotId: int, grade: int',
  },
  client: {
    onLoadSoul: 'slots: SoulSlotState[]',
    /** Changes a single slot. The sample always sends `onSoulEquipOnce` instead. */
    onSoulEquip: 'ret: int, slotId: int, item: SealItem, awardLv: int',
    /** `slots` contains the changed slots. The client doesn't use `awardLv`. */
    onSoulEquipOnce: 'ret: int, slots: SoulSlotWorn[], awardLv: int',
    onSoulIntensify: 'ret: int, slotId: int',
    onSoulRaise: 'ret: int, slotId: int',
    /** `item` is the seal that is now in the slot. The client doesn't use `awardLv`. */
    onCpsSoulEquip: 'ret: int, slotId: int, awardLv: int, item: SealItem',
  },
});
