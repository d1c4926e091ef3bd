import { calls } from '#platform/core/remote/calls';

export const runeCalls = calls('Player', {
  structs: {
    RunePlace: { ruenType: 'int', ruenItemId: 'int' },
    RuneSlot: { slotId: 'int', ruenTypeInfo: 'RunePlace[]' },
  },
  hall: {
    reqInleyRuen: 'slotId: int, runeType: int, itemId: int',
    reqAutoInleyRuen: 'slotId: int',
    reqLevelUpRuen: 'slotId: int, runeType: int',
    reqAutoLevelUpRuen: 'slotId: int',
    reqResolveRuen: 'items: ItemInfo[]',
  },
  client: {
    onRuenInfos: 'slots: RuneSlot[]',
    onInleyRuen: 'ret: int, slotId: int, ruenType: int, itemId: int',
    onAutoInleyRuen: 'ret: int, slotId: int, ruenInfo: RunePlace[]',
    onLevelUpRuen: 'ret: int, slotId: int, ruenType: int, itemId: int',
    onAutoLevelUpRuen: 'ret: int, slotId: int, ruenInfo: RunePlace[]',
    onResolveRuen: 'ret: int, count: int',
  },
});
