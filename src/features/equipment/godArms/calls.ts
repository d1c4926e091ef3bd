import { calls } from '#platform/core/remote/calls';

export const godArmsCalls = calls('Player', {
  hall: {
    upHeroEquip: 'slotId: int, flag: bool, isWhole: bool',
    equipClear: 'slotId: int',
    attUpClear: 'slotId: int, coin: int',
    godUpGrade: 'slotId: int, materials: ItemInfo[]',
    godEquipResolve: 'items: ItemInfo[]',
  },
  client: {
    /** `opens` has one entry for each slot. The value is 1 if the slot is unlocked. */
    onLoadGodClears: 'clears: PlayerGodClears[], opens: int[]',
    /** `atts` contains the kind of each attribute, as a position in `TopEquipAttData`. */
    onEquipClear: 'ret: int, slotId: int, atts: int[]',
    /** `first` and `second` are the numbers of the refined attributes. They can be equal. */
    onAttUpClear: 'ret: int, slotId: int, first: int, second: int, coin: int, ingot: int, bindIngot: int',
    onGodUpGrade: 'ret: int, slotId: int, isSuccess: bool, atts: int[]',
    onGodEquipResolve: 'ret: int, num: int',
  },
});
