import { calls } from '#platform/core/remote/calls';

export const rebirthCalls = calls('Player', {
  structs: {
    RebirthEquip: { slotId: 'int', id: 'int', extra: 'string' },
    /** Attribute slot. `attId` is the ID of the attribute, `index` its level. */
    RebirthAtt: { attSlotId: 'int', attId: 'int', index: 'int', lock: 'bool' },
    RebirthAtts: { slotId: 'int', attSlots: 'RebirthAtt[]' },
  },
  hall: {
    /** Raises the player's `grade`, which costs cultivation points. */
    upGradeLv: '',
    /** Exchanges experience for cultivation points, `count` times. */
    changeCultivation: 'count: int',
    /** Buys a further exchange. The server lowers `cultivateCount` by 1. */
    buyCultivateCount: '',
    useReincarnationEquip: 'slotId: int, idx: int',
    /** Replaces the equipment in a slot by the next better one. The answer is `onReincarnationEquipsChange`. */
    upReincarnationEquip: 'slotId: int, autoBuy: int',
    reincarnationResolve: 'items: ItemInfo[]',
    /** Draws new attributes for a slot. The slot keeps its attributes until `replaceSlotAtts`. */
    reincarnationClear: 'slotId: int, autoBuy: int',
    /** Replaces the attributes of a slot by the drawn ones. */
    replaceSlotAtts: 'slotId: int',
    reincarnationLock: 'slotId: int, attSlotId: int, isLock: bool',
  },
  answers: { useReincarnationEquip: 'onReincarnationEquipsChange', upReincarnationEquip: '' },
  client: {
    /** `drawn` contains the rerolled attributes that the player hasn't accepted yet. */
    onLoadReincarnationInfos: 'equips: RebirthEquip[], atts: RebirthAtts[], drawn: RebirthAtts[]',
    /** `num` is the number of exchanges. */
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
