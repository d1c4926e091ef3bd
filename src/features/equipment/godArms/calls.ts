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
    /** Whether each slot is open stands at its place, the first slot's at 0. */
    onLoadGodClears: 'clears: PlayerGodClears[], opens: int[]',
    /** Attributes by their places in the table, for each of the slot's own places. */
    onEquipClear: 'ret: int, slotId: int, atts: int[]',
    /** The two places that were refined; they may be the same. */
    onAttUpClear: 'ret: int, slotId: int, first: int, second: int, coin: int, ingot: int, bindIngot: int',
    onGodUpGrade: 'ret: int, slotId: int, isSuccess: bool, atts: int[]',
    onGodEquipResolve: 'ret: int, num: int',
  },
});
