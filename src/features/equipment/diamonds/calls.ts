import { calls } from '#platform/core/remote/calls';

export const diamondCalls = calls('Player', {
  structs: {
    /** Active tier of a suit. `num` is the number of slots that the tier requires. */
    DiamondStep: { id: 'int', num: 'int' },
    /** Jewellery slot. `type` 1: red slot, 2: colour slot. */
    JewelrySlot: { slotId: 'int', type: 'int', id: 'int' },
  },
  hall: {
    /** Activates a tier of a suit, as in DiamondStep. */
    activeSuitAtt: 'id: int, num: int',
    /** Makes a diamond or a piece of equipment. `id` is the `mainId` of the recipe, `level` its `dLevel`. */
    composeEquip: 'id: int, level: int',
    /** Puts the diamond at the place `idx` of the bag into a piece of equipment. */
    mountEquip: 'slotId: int, idx: int',
    /** Puts the jewel at the place `idx` of the bag into a slot. */
    mountJewelry: 'slotId: int, idx: int',
    reqLevelUpJewelry: 'slotId: int',
  },
  client: {
    onLoadSuitInfo: 'steps: DiamondStep[]',
    onActiveSuitAtt: 'ret: int, id: int, num: int',
    /** `id` is the item in the slot; 0 for none. */
    onLoadJewelrySlots: 'slots: JewelrySlot[]',
    onMountJewelry: 'ret: int, slotId: int, itemId: int',
    onLevelUpJewelry: 'ret: int, slotId: int, itemId: int',
    onComposeEquip: 'ret: int, id: int, level: int',
    onMountEquip: 'ret: int, slotId: int, idx: int',
  },
});
