import { calls } from '#platform/core/remote/calls';

export const godArmsCalls = calls('Player', {
  hall: {
    /**
     * Replaces the equipment in a slot by `nextItemId` of ItemUpgradeData: once, or as often as possible if `isWhole`
     * is true. `flag` is always false. The answer is `onHeroEquipsChange`.
     */
    upHeroEquip: 'slotId: int, flag: bool, isWhole: bool',
    /** Draws new kinds for all attributes of the slot. Their `mults` stay the same. */
    equipClear: 'slotId: int',
    /** Refines two attributes of the slot, chosen by chance. If `coin` is 1, the server buys missing material. */
    attUpClear: 'slotId: int, coin: int',
    /**
     * Tries to raise the grade of the slot. `materials` are `number` pieces of equipment in the bag, which are used up.
     * The probability is `successRate` plus `failTimes` times `addRate`.
     */
    godUpGrade: 'slotId: int, materials: ItemInfo[]',
    /** Destroys equipment. The player gets the drop groups `decomposeDropId`. */
    godEquipResolve: 'items: ItemInfo[]',
  },
  answers: {
    upHeroEquip: 'onHeroEquipsChange',
  },
  client: {
    /**
     * `opens` has one entry for each slot. It is 1 from the moment at which the player first wears god equipment
     * (`subType` 5) in the slot. New slots have the grade 1. The sample gives them two random attributes.
     */
    onLoadGodClears: 'clears: PlayerGodClears[], opens: int[]',
    /** `atts` contains the new kind of each attribute, from 1, as a position in `TopEquipAttData`. */
    onEquipClear: 'ret: int, slotId: int, atts: int[]',
    /**
     * `first` and `second` are the numbers of the refined attributes, from 1. The client adds 1 to `mults` of each; 2
     * if they are equal. `second` is 0 if no other attribute is below its maximum.
     */
    onAttUpClear: 'ret: int, slotId: int, first: int, second: int, coin: int, ingot: int, bindIngot: int',
    /**
     * `atts` contains the additional attributes of the new grade: `randomAttNumber` positions in `TopEquipAttData`. The
     * client only changes its window. The sample sends the result as a message, with `onCommonRet`.
     */
    onGodUpGrade: 'ret: int, slotId: int, isSuccess: bool, atts: int[]',
    /** `num` is the number of resolved pieces. */
    onGodEquipResolve: 'ret: int, num: int',
  },
});
