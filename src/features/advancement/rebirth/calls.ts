import { calls } from '#platform/core/remote/calls';

export const rebirthCalls = calls('Player', {
  structs: {
    RebirthEquip: { slotId: 'int', id: 'int', extra: 'string' },
    /** Attribute slot: ID of the attribute, and its level. */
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
    /** `drawn` contains rerolled attributes that haven't replaced the current ones. */
    onLoadReincarnationInfos: 'equips: RebirthEquip[], atts: RebirthAtts[], drawn: RebirthAtts[]',
    onChangeCultivation: 'ret: int, num: int',
    onUpGradeLv: 'ret: int, drops: ItemInfo[]',
    onBuyCultivateCount: 'ret: int',
    /** Kind 1: the slot holds this item, 2: the slot is empty. */
    onReincarnationEquipsChange: 'kind: int, slotId: int, itemId: int, extra: string',
    onReincarnationResolve: 'ret: int, drops: ItemInfo[]',
    onReincarnationClear: 'ret: int, slotId: int, autoBuy: int, drawn: RebirthAtt[]',
    onReplaceSlotAtts: 'ret: int, slotId: int',
    onReincarnationLock: 'ret: int, slotId: int, attSlotId: int, isLock: bool',
  },
});
