import { calls } from '#platform/core/remote/calls';

export const diamondCalls = calls('Player', {
  structs: {
    /** Active tier of a suit. `num` is the number of slots that the tier requires. */
    DiamondStep: { id: 'int', num: 'int' },
    /** Jewellery slot. `type` 1: red slot, 2: colour slot. */
    JewelrySlot: { slotId: 'int', type: 'int', id: 'int' },
  },
  hall: {
    /**
     * Activates a tier of a suit, as in DiamondStep, if enough slots contain fitting equipment. The previous tier must
     * be active. Only the highest active tier gives its attributes.
     */
    activeSuitAtt: 'id: int, num: int',
    /**
     * Makes a diamond or a piece of equipment from others: the entry `level` of the row `id` in EquipSynthData. If the
     * player wears one of the materials, the new piece replaces it.
     */
    composeEquip: 'id: int, level: int',
    /**
     * Puts the diamond at the place `idx` of the bag into the worn god equipment of the slot. A diamond is equipment
     * with the `subType` 50, and must be better than the previous one, which returns to the bag. The server also sends
     * the new `extra` with `onHeroEquipsChange`. In the sample, new god equipment keeps the diamond of the previous
     * piece.
     */
    mountEquip: 'slotId: int, idx: int',
    /**
     * Puts the jewel at the place `idx` of the bag into a slot, whose ID is in DiamondEquipOutfit. All tiers of the
     * suit must be active. For the colour slot, the player must also wear god equipment (`subType` 5) in all slots.
     * Jewels have the `subType` 61, and the `color` 6 for red slots, 7 for colour slots.
     */
    mountJewelry: 'slotId: int, idx: int',
    /** Replaces a jewel by `nextItemId` of SynthesisLvData. */
    reqLevelUpJewelry: 'slotId: int',
  },
  client: {
    /** All active tiers. */
    onLoadSuitInfo: 'steps: DiamondStep[]',
    onActiveSuitAtt: 'ret: int, id: int, num: int',
    /** `id` is the item in the slot; 0 for none. */
    onLoadJewelrySlots: 'slots: JewelrySlot[]',
    /** `itemId` is the item that is now in the slot. */
    onMountJewelry: 'ret: int, slotId: int, itemId: int',
    /** `itemId` is the item that is now in the slot. */
    onLevelUpJewelry: 'ret: int, slotId: int, itemId: int',
    onComposeEquip: 'ret: int, id: int, level: int',
    onMountEquip: 'ret: int, slotId: int, idx: int',
  },
});
