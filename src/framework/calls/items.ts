import { calls } from '#platform/core/remote/calls';

/** Item records, which are part of calls in several areas. */
export const itemStructs = calls('Player', {
  structs: {
    ItemInfo: {
      /** Position in the bag, starting at 1, or 0 outside of the bag. */
      idx: 'int',
      /** ID of the row in ItemData. */
      id: 'int',
      num: 'int',
      /**
       * JSON with the properties of this single item, such as `{ bind, lock, fa, ra, diamond, gtime }`, or
       * empty. Clients may send the keys without quotes.
       */
      extra: 'string',
      /** ID of the item's source. */
      fromId: 'int?',
    },
    SoulSlotReqInfo: { slotId: 'int', idx: 'int' },
  },
});
