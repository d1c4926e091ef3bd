import { calls } from '#platform/core/remote/calls';

export const campWarCalls = calls('Player', {
  hall: { reqEnterThreeCity: '', reqEnterCaptureCity: '' },
  client: {
    /** The value goes into the refusal. */
    onEnterThreeCity: 'ret: int, value: int',
    onEnterCaptureCity: 'ret: int, value: int',
  },
});
