import { calls } from '#platform/core/remote/calls';

export const talismanCalls = calls('Player', {
  structs: {
    /** The talisman that a slot wears. */
    TalismanWorn: { slotId: 'int', id: 'int', extra: 'string' },
    /** Levels of a slot. There are five slots, from 1. All start with the levels 1 and without experience. */
    TalismanSlotState: { slotId: 'int', lv: 'int', soulLv: 'int', soulExp: 'int' },
  },
  hall: {
    /** Raises the level of a slot that contains a talisman. */
    talismanUpLv: 'slotId: int, autoBuy: int',
    /**
     * Takes an upgrade step to the next soul level of a slot. The sample adds 10 points of experience. A slot without
     * enough `lv` (`baseLv`) refuses.
     */
    soulUpLv: 'slotId: int, autoBuy: int',
    /**
     * Puts a talisman into a slot. The previous one returns to the bag. All worn talismans must have different values
     * of `equipPart`.
     */
    useTalismanEquip: 'slotId: int, idx: int',
    /** Sets `lock` in the item's `extra`. Locked talismans can't be resolved. */
    talismanLock: 'idx: int, isLocked: bool',
    /** Destroys talismans. The player gets the drop groups `decomposeDropId`. */
    talismanResolve: 'items: ItemInfo[]',
  },
  answers: {
    useTalismanEquip: 'onTalismanEquipsChange',
  },
  client: {
    onLoadTalismanInfos: 'worn: TalismanWorn[], slots: TalismanSlotState[]',
    /** The client doesn't use `itemNum` and `moneyNum`. */
    onTalismanUpLv: 'ret: int, slotId: int, lv: int, autoBuy: int, itemNum: int, moneyNum: int',
    /**
     * The client doesn't use `itemNum` and `moneyNum`. `autoBuy` must be the value from the request, because an
     * automatic series continues with it.
     */
    onSoulUpLv: 'ret: int, slotId: int, soulLv: int, soulExp: int, autoBuy: int, itemNum: int, moneyNum: int',
    /** The slot now holds the talisman `id`. The client doesn't use `type`. */
    onTalismanEquipsChange: 'type: int, slotId: int, id: int, extra: string',
    /** `num` is the number of resolved talismans. */
    onTalismanResolve: 'ret: int, num: int',
    /** `idx` is the place in the bag. The client doesn't use `type`. */
    onTalismanLock: 'type: int, idx: int, isLocked: bool',
  },
});
