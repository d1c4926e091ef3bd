import { calls } from '#platform/core/remote/calls';

export const rebirthCalls = calls('Player', {
  structs: {
    RebirthEquip: { slotId: 'int', id: 'int', extra: 'string' },
    /** Attribute slot. `attId` is the ID of the attribute, `index` its level. */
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
    /** `drawn` contains the rerolled attributes that the player hasn't accepted yet. */
    onLoadReincarnationInfos: 'equips: RebirthEquip[], atts: RebirthAtts[], drawn: RebirthAtts[]',
    onChangeCultivation: 'ret: int, num: int',
    onUpGradeLv: 'ret: int, drops: ItemInfo[]',
    onBuyCultivateCount: 'ret: int',
    /** Kind 1: the slot now holds the item `itemId`. Kind 2: the slot is empty. */
    onReincarnationEquipsChange: 'kind: int, slotId: int, itemId: int, extra: string',
    onReincarnationResolve: 'ret: int, drops: ItemInfo[]',
    onReincarnationClear: 'ret: int, slotId: int, autoBuy: int, drawn: RebirthAtt[]',
    onReplaceSlotAtts: 'ret: int, slotId: int',
    onReincarnationLock: 'ret: int, slotId: int, attSlotId: int, isLock: bool',
  },
});
