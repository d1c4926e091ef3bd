import { calls } from '#platform/core/remote/calls';

export const runeCalls = calls('Player', {
  structs: {
    /** Place for a rune. `ruenType` is the kind of rune that fits, `ruenItemId` the rune in it, or 0. */
    RunePlace: { ruenType: 'int', ruenItemId: 'int' },
    RuneSlot: { slotId: 'int', ruenTypeInfo: 'RunePlace[]' },
  },
  hall: {
    reqInleyRuen: 'slotId: int, runeType: int, itemId: int',
    /** Puts the best runes of the bag into all places of the slot. */
    reqAutoInleyRuen: 'slotId: int',
    reqLevelUpRuen: 'slotId: int, runeType: int',
    /** Upgrades all runes of the slot as far as possible. */
    reqAutoLevelUpRuen: 'slotId: int',
    reqResolveRuen: 'items: ItemInfo[]',
  },
  client: {
    onRuenInfos: 'slots: RuneSlot[]',
    onInleyRuen: 'ret: int, slotId: int, ruenType: int, itemId: int',
    onAutoInleyRuen: 'ret: int, slotId: int, ruenInfo: RunePlace[]',
    onLevelUpRuen: 'ret: int, slotId: int, ruenType: int, itemId: int',
    onAutoLevelUpRuen: 'ret: int, slotId: int, ruenInfo: RunePlace[]',
    /** `count` is the number of resolved runes. */
    onResolveRuen: 'ret: int, count: int',
  },
});
