import { calls } from '#platform/core/remote/calls';

export const talismanCalls = calls('Player', {
  structs: {
    /** The talisman that a slot wears. */
    TalismanWorn: { slotId: 'int', id: 'int', extra: 'string' },
    TalismanSlotState: { slotId: 'int', lv: 'int', soulLv: 'int', soulExp: 'int' },
  },
  hall: {
    talismanUpLv: 'slotId: int, autoBuy: int',
    /** Raises the soul level of a slot. */
    soulUpLv: 'slotId: int, autoBuy: int',
    useTalismanEquip: 'slotId: int, idx: int',
    talismanLock: 'idx: int, isLocked: bool',
    talismanResolve: 'items: ItemInfo[]',
  },
  answers: {
    useTalismanEquip: 'onTalismanEquipsChange',
  },
  client: {
    onLoadTalismanInfos: 'worn: TalismanWorn[], slots: TalismanSlotState[]',
    onTalismanUpLv: 'ret: int, slotId: int, lv: int, autoBuy: int, itemNum: int, moneyNum: int',
    onSoulUpLv: 'ret: int, slotId: int, soulLv: int, soulExp: int, autoBuy: int, itemNum: int, moneyNum: int',
    /** The slot now holds the talisman `id`. The client doesn't use `type`. */
    onTalismanEquipsChange: 'type: int, slotId: int, id: int, extra: string',
    /** `num` is the number of resolved talismans. */
    onTalismanResolve: 'ret: int, num: int',
    /** `idx` is the place in the bag. The client doesn't use `type`. */
    onTalismanLock: 'type: int, idx: int, isLocked: bool',
  },
});
