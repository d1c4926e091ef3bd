import { calls } from '#platform/core/remote/calls';

export const runeCalls = calls('Player', {
  structs: {
    /** Place for a rune. `ruenType` is the kind of rune that fits, `ruenItemId` the rune in it; 0 for none. */
    RunePlace: { ruenType: 'int', ruenItemId: 'int' },
    /** There are eight slots, from 1. Each has a place for each `runeType` from 1 to 5. */
    RuneSlot: { slotId: 'int', ruenTypeInfo: 'RunePlace[]' },
  },
  hall: {
    /** Puts a rune from the bag into its place. The previous one returns to the bag. */
    reqInleyRuen: 'slotId: int, runeType: int, itemId: int',
    /** Puts the best runes of the bag into all places of the slot. Keeps runes that are better. */
    reqAutoInleyRuen: 'slotId: int',
    /** Replaces a rune by `nextItemId` of RuneData. Lower runes can replace missing ones. */
    reqLevelUpRuen: 'slotId: int, runeType: int',
    /** Upgrades all runes of the slot as far as possible. */
    reqAutoLevelUpRuen: 'slotId: int',
    /**
     * Resolves runes of the bag into runes of the lowest grade with the same `runeType`. The sample gives half of those
     * that are needed to make them, and refuses runes of the lowest grade.
     */
    reqResolveRuen: 'items: ItemInfo[]',
  },
  client: {
    /** Empty slots and places can be left out. */
    onRuenInfos: 'slots: RuneSlot[]',
    /** `itemId` is the rune that is now in the place. */
    onInleyRuen: 'ret: int, slotId: int, ruenType: int, itemId: int',
    /** `ruenInfo` contains all places of the slot. Empty after a refusal, for example if the bag has no better rune. */
    onAutoInleyRuen: 'ret: int, slotId: int, ruenInfo: RunePlace[]',
    /** `itemId` is the rune that is now in the place. */
    onLevelUpRuen: 'ret: int, slotId: int, ruenType: int, itemId: int',
    /** `ruenInfo` contains all places of the slot. Empty after a refusal, for example if no upgrade is possible. */
    onAutoLevelUpRuen: 'ret: int, slotId: int, ruenInfo: RunePlace[]',
    /** `count` is the number of resolved runes. */
    onResolveRuen: 'ret: int, count: int',
  },
});
