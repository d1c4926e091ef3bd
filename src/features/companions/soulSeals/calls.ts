import { calls } from '#platform/core/remote/calls';

export const soulSealCalls = calls('Player', {
  structs: {
    SealItem: { idx: 'int', id: 'int', num: 'int', extra: 'string' },
    /**
     * State of a slot. The item ID is 0 if the slot is empty. `iLv` is the level from `reqSoulIntensify`, `rLv` the
     * level from `reqSoulRaise`, `awardLv` the highest grade whose reward the slot has earned.
     */
    SoulSlotState: { slotId: 'int', item: 'SealItem', iLv: 'int', rLv: 'int', awardLv: 'int' },
    SoulSlotWorn: { slotId: 'int', item: 'SealItem' },
    /** Request to put a seal into a slot. `idx` is the position of the seal in the bag. */
    SoulSlotReqInfo: { slotId: 'int', idx: 'int' },
  },
  hall: {
    reqSoulIntensify: 'slotId: int',
    reqSoulRaise: 'slotId: int',
    reqSoulEquipOnce: 'seals: SoulSlotReqInfo[]',
    /** Makes a seal with the given grade from seals of the previous grade. */
    reqCpsSoulEquip: 'slotId: int, grade: int',
  },
  client: {
    onLoadSoul: 'slots: SoulSlotState[]',
    onSoulEquip: 'ret: int, slotId: int, item: SealItem, awardLv: int',
    onSoulEquipOnce: 'ret: int, slots: SoulSlotWorn[], awardLv: int',
    onSoulIntensify: 'ret: int, slotId: int',
    onSoulRaise: 'ret: int, slotId: int',
    onCpsSoulEquip: 'ret: int, slotId: int, awardLv: int, item: SealItem',
  },
});
