import { calls } from '#platform/core/remote/calls';

export const plotCalls = calls('Player', {
  hall: {
    clearDonePlotIds: '',
    finishPlot: 'plotId: int',
    finishStep: 'value: int',
  },
  answers: {
    clearDonePlotIds: 'onSyncPolt',
  },
  client: {
    onFinishPlot: 'plotId: int',
    /** Sends the IDs of all finished plots. No plot starts before the first call. */
    onSyncPolt: 'plotIds: int[]',
  },
});
