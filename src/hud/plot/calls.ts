import { calls } from '#platform/core/remote/calls';

export const plotCalls = calls('Player', {
  hall: {
    clearDonePlotIds: '',
    finishPlot: 'plotId: int',
    finishStep: 'value: int',
  },
  client: {
    onFinishPlot: 'plotId: int',
    /** IDs of all finished plots. No plot starts before the first list. */
    onSyncPolt: 'plotIds: int[]',
  },
});
