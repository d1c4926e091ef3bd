import { calls } from '#platform/core/remote/calls';

export const diamondCalls = calls('Player', {
  structs: {
    /** Active tier of a suit. `num` is the number of slots that the tier requires. */
    DiamondStep: { id: 'int', num: 'int' },
    /** Jewellery slot. `type` 1: red slot, 2: colour slot. */
    JewelrySlot: { slotId: 'int', type: 'int', id: 'int' },
  },
  hall: {
    activeSuitAtt: 'id: int, num: int',
    composeEquip: 'id: int, level: int',
    mountEquip: 'slotId: int, idx: int',
    mountJewelry: 'slotId: int, idx: int',
    reqLevelUpJewelry: 'slotId: int',
  },
  client: {
    onLoadSuitInfo: 'steps: DiamondStep[]',
    onActiveSuitAtt: 'ret: int, id: int, num: int',
    onLoadJewelrySlots: 'slots: JewelrySlot[]',
    onMountJewelry: 'ret: int, slotId: int, itemId: int',
    onLevelUpJewelry: 'ret: int, slotId: int, itemId: int',
    onComposeEquip: 'ret: int, id: int, level: int',
    onMountEquip: 'ret: int, slotId: int, idx: int',
  },
});
