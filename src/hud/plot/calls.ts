import { calls } from '#platform/core/remote/calls';

export const plotCalls = calls('Player', {
  hall: {
    clearDonePlotIds: '',
    finishPlot: 'plotId: int',
    finishStep: 'value: int',
  },
  client: {
    onFinishPlot: 'plotId: int',
    /** All that are done. No plot begins before the first such list. */
    onSyncPolt: 'plotIds: int[]',
  },
});
