import { calls } from '#platform/core/remote/calls';

export const soulSealCalls = calls('Player', {
  structs: {
    SealItem: { idx: 'int', id: 'int', num: 'int', extra: 'string' },
    /** Item ID 0 means an empty slot. */
    SoulSlotState: { slotId: 'int', item: 'SealItem', iLv: 'int', rLv: 'int', awardLv: 'int' },
    SoulSlotWorn: { slotId: 'int', item: 'SealItem' },
    /** `idx` is the bag index of the seal that the slot should wear. */
    SoulSlotReqInfo: { slotId: 'int', idx: 'int' },
  },
  hall: {
    reqSoulIntensify: 'slotId: int',
    reqSoulRaise: 'slotId: int',
    reqSoulEquipOnce: 'seals: SoulSlotReqInfo[]',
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
