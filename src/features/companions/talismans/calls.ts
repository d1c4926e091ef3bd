import { calls } from '#platform/core/remote/calls';

export const talismanCalls = calls('Player', {
  structs: {
    /** The talisman that a slot wears. */
    TalismanWorn: { slotId: 'int', id: 'int', extra: 'string' },
    TalismanSlotState: { slotId: 'int', lv: 'int', soulLv: 'int', soulExp: 'int' },
  },
  hall: {
    talismanUpLv: 'slotId: int, autoBuy: int',
    soulUpLv: 'slotId: int, autoBuy: int',
    useTalismanEquip: 'slotId: int, idx: int',
    talismanLock: 'idx: int, isLocked: bool',
    talismanResolve: 'items: ItemInfo[]',
  },
  client: {
    onLoadTalismanInfos: 'worn: TalismanWorn[], slots: TalismanSlotState[]',
    onTalismanUpLv: 'ret: int, slotId: int, lv: int, autoBuy: int, itemNum: int, moneyNum: int',
    onSoulUpLv: 'ret: int, slotId: int, soulLv: int, soulExp: int, autoBuy: int, itemNum: int, moneyNum: int',
    onTalismanEquipsChange: 'type: int, slotId: int, id: int, extra: string',
    onTalismanResolve: 'ret: int, num: int',
    onTalismanLock: 'type: int, idx: int, isLocked: bool',
  },
});
