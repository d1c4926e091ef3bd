import { calls } from '#platform/core/remote/calls';

/** Item records, which are part of calls in several areas. */
export const itemStructs = calls('Player', {
  structs: {
    ItemInfo: {
      /** Position in the bag, starting at 1. 0 if the item isn't in the bag. */
      idx: 'int',
      /** ID of the row in ItemData. */
      id: 'int',
      num: 'int',
      /**
       * JSON with the properties of this single item, or empty. `{ gtime }` is the time at which the player gained it,
       * which items with `existSeconds` need. `{ fa: { 0: 5000 } }` contains random numbers from 0 (`min`) to 10000
       * (`max`) for the attributes `equipAtt` with type 4, by position from 0. `{ ra: [{ aid, asel, rand }] }` contains
       * random attributes: the row `aid` of EquipRandomAttData, the position in `att` from 1 (for buffs from 0), and the
       * random number for the value. `{ diamond }` is the ID of the inlaid diamond, `{ lock }` true for a locked talisman.
       */
      extra: 'string',
      /**
       * Source of the item, which only decides how a gain is shown: 0 normally, 1320 without a message and an animation,
       * 1032 with an item that flies to the bag.
       */
      fromId: 'int?',
    },
    SoulSlotReqInfo: { slotId: 'int', idx: 'int' },
  },
});
