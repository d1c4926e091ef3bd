import { calls } from '#platform/core/remote/calls';

/** Records that several areas send. */
export const itemStructs = calls('Player', {
  structs: {
    ItemInfo: {
      /** Its place in the bag, from 1 on; 0 outside of it. */
      idx: 'int',
      /** A row of ItemData. */
      id: 'int',
      num: 'int',
      /**
       * JSON with what this one has of its own, such as `{ bind, lock, fa, ra, diamond, gtime }`; empty for none. A
       * client may send its keys without quotes.
       */
      extra: 'string',
      /** How it was gained. */
      fromId: 'int?',
    },
    SoulSlotReqInfo: { slotId: 'int', idx: 'int' },
  },
});
