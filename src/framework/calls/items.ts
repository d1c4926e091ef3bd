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
       * JSON with the properties of this single item, such as `{ bind, lock, fa, ra, diamond, gtime }`. Empty if there
       * are none. The keys can be unquoted.
       */
      extra: 'string',
      /** ID of the feature from which the player has received the item. See `ItemFromID_D`. */
      fromId: 'int?',
    },
    SoulSlotReqInfo: { slotId: 'int', idx: 'int' },
  },
});
