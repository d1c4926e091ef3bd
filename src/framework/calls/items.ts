import { calls } from '#platform/core/remote/calls';

/** Records that several areas send. */
export const itemStructs = calls('Player', {
  structs: {
    ItemInfo: { idx: 'int', id: 'int', num: 'int', extra: 'string', fromId: 'int?' },
    SoulSlotReqInfo: { slotId: 'int', idx: 'int' },
  },
});
