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
    /** `opens` has one entry per slot, 1 if it is open. */
    onLoadGodClears: 'clears: PlayerGodClears[], opens: int[]',
    /** `atts` has the table position of each attribute. */
    onEquipClear: 'ret: int, slotId: int, atts: int[]',
    /** Positions of the two refined attributes, which can be equal. */
    onAttUpClear: 'ret: int, slotId: int, first: int, second: int, coin: int, ingot: int, bindIngot: int',
    onGodUpGrade: 'ret: int, slotId: int, isSuccess: bool, atts: int[]',
    onGodEquipResolve: 'ret: int, num: int',
  },
});
