import { calls } from '#platform/core/remote/calls';

export const rebirthCalls = calls('Player', {
  structs: {
    RebirthEquip: { slotId: 'int', id: 'int', extra: 'string' },
    /** An attribute of a slot: its kind, and the step that it has reached. */
    RebirthAtt: { attSlotId: 'int', attId: 'int', index: 'int', lock: 'bool' },
    RebirthAtts: { slotId: 'int', attSlots: 'RebirthAtt[]' },
  },
  hall: {
    upGradeLv: '',
    changeCultivation: 'count: int',
    buyCultivateCount: '',
    useReincarnationEquip: 'slotId: int, idx: int',
    upReincarnationEquip: 'slotId: int, autoBuy: int',
    reincarnationResolve: 'items: ItemInfo[]',
    reincarnationClear: 'slotId: int, autoBuy: int',
    replaceSlotAtts: 'slotId: int',
    reincarnationLock: 'slotId: int, attSlotId: int, isLock: bool',
  },
  client: {
    /** The last are drawn attributes that may still replace the others. */
    onLoadReincarnationInfos: 'equips: RebirthEquip[], atts: RebirthAtts[], drawn: RebirthAtts[]',
    onChangeCultivation: 'ret: int, num: int',
    onUpGradeLv: 'ret: int, drops: ItemInfo[]',
    onBuyCultivateCount: 'ret: int',
    /** Kind 1: the slot now holds this; 2: it is empty. */
    onReincarnationEquipsChange: 'kind: int, slotId: int, itemId: int, extra: string',
    onReincarnationResolve: 'ret: int, drops: ItemInfo[]',
    onReincarnationClear: 'ret: int, slotId: int, autoBuy: int, drawn: RebirthAtt[]',
    onReplaceSlotAtts: 'ret: int, slotId: int',
    onReincarnationLock: 'ret: int, slotId: int, attSlotId: int, isLock: bool',
  },
});
