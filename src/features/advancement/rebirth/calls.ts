import { calls } from '#platform/core/remote/calls';

export const rebirthCalls = calls('Player', {
  structs: {
    RebirthEquip: { slotId: 'int', id: 'int', extra: 'string' },
    /** Attribute slot. `attId` is a row of ReincarnateEquipAttData, `index` the level in its `data`, from 1. */
    RebirthAtt: { attSlotId: 'int', attId: 'int', index: 'int', lock: 'bool' },
    /**
     * Attributes of a slot. There are eight slots, from 1. Each gets REINC_ATTSLOT_NUM attributes with its first
     * reroll, and has none before.
     */
    RebirthAtts: { slotId: 'int', attSlots: 'RebirthAtt[]' },
  },
  hall: {
    /** Raises the player's `grade`, which starts at 0. This costs `exp` cultivation points and needs `needLevel`. */
    upGradeLv: '',
    /**
     * Exchanges experience for cultivation points, `count` times. REINC_CULTIVATION_CHANGE_COUNT is the maximum of
     * `cultivateCount`.
     */
    changeCultivation: 'count: int',
    /**
     * Buys a further exchange. The server lowers `cultivateCount` by 1 and raises `culBuyCount`, whose maximum is
     * REINC_BUY_CULTIVATE_MAX_TIMES.
     */
    buyCultivateCount: '',
    /**
     * Puts on equipment from the bag. A piece with `equipPart` 11 belongs to slot 1, and so on. The previous piece
     * returns to the bag.
     */
    useReincarnationEquip: 'slotId: int, idx: int',
    /**
     * Replaces the equipment in a slot by `nextItemId` of ItemUpgradeData. The answer is `onReincarnationEquipsChange`.
     */
    upReincarnationEquip: 'slotId: int, autoBuy: int',
    /** Destroys equipment. The player gets the drop groups `decomposeDropId`. */
    reincarnationResolve: 'items: ItemInfo[]',
    /**
     * Draws new attributes for a slot with equipment, except locked ones. The slot keeps its attributes until
     * `replaceSlotAtts`. The price is REINC_CLEAR_COST, and REINC_LOCK_COST for the number of locked attributes.
     */
    reincarnationClear: 'slotId: int, autoBuy: int',
    /** Replaces the attributes of a slot by the drawn ones. */
    replaceSlotAtts: 'slotId: int',
    /**
     * Locks an attribute. One attribute of the slot must stay unlocked. If the player hasn't accepted the drawn attributes
     * yet, the server also sends them again with `onReincarnationClear`, because a locked attribute stays the same.
     */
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
