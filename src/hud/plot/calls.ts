import { calls } from '#platform/core/remote/calls';

export const plotCalls = calls('Player', {
  hall: {
    /** The client never sends this call. */
    clearDonePlotIds: '',
    /** A story has ended. The server stores its ID and sends it with `onSyncPolt` after the next login. */
    finishPlot: 'plotId: int',
    /** The client never sends this call. */
    finishStep: 'value: int',
  },
  answers: {
    clearDonePlotIds: 'onSyncPolt',
  },
  client: {
    /** The client ignores this call. */
    onFinishPlot: 'plotId: int',
    /** Sends the IDs of all finished plots. No plot starts before the first call. */
    onSyncPolt: 'plotIds: int[]',
  },
});
