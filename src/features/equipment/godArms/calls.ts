import { calls } from '#platform/core/remote/calls';

export const godArmsCalls = calls('Player', {
  hall: {
    /**
     * Upgrades the equipment in a slot: once, or as often as possible if `isWhole` is true. `flag` is always false. The
     * answer is `onHeroEquipsChange`.
     */
    upHeroEquip: 'slotId: int, flag: bool, isWhole: bool',
    /** Draws new kinds of attributes for the slot. */
    equipClear: 'slotId: int',
    /** Refines two attributes of the slot, chosen by chance. If `coin` is 1, the server buys missing material. */
    attUpClear: 'slotId: int, coin: int',
    /** Tries to raise the grade of the slot. `materials` are pieces of equipment in the bag, which are used up. */
    godUpGrade: 'slotId: int, materials: ItemInfo[]',
    godEquipResolve: 'items: ItemInfo[]',
  },
  answers: {
    upHeroEquip: 'onHeroEquipsChange',
  },
  client: {
    /** `opens` has one entry for each slot. The value is 1 if the slot is unlocked. */
    onLoadGodClears: 'clears: PlayerGodClears[], opens: int[]',
    /** `atts` contains the kind of each attribute, as a position in `TopEquipAttData`. */
    onEquipClear: 'ret: int, slotId: int, atts: int[]',
    /** `first` and `second` are the numbers of the refined attributes. They can be equal. */
    onAttUpClear: 'ret: int, slotId: int, first: int, second: int, coin: int, ingot: int, bindIngot: int',
    onGodUpGrade: 'ret: int, slotId: int, isSuccess: bool, atts: int[]',
    /** `num` is the number of resolved pieces. */
    onGodEquipResolve: 'ret: int, num: int',
  },
});
