import { calls } from '#platform/core/remote/calls';

export const campWarCalls = calls('Player', {
  hall: { reqEnterThreeCity: '', reqEnterCaptureCity: '' },
  client: {
    /** `value` is a number that the error message contains. */
    onEnterThreeCity: 'ret: int, value: int',
    onEnterCaptureCity: 'ret: int, value: int',
  },
});
