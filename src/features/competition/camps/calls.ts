import { calls } from '#platform/core/remote/calls';

export const campWarCalls = calls('Player', {
  hall: {
    /**
     * Opens a ThreeCity. The camp is the `side` of the player's agent, from 1 to 3. The server distributes the players
     * among the camps.
     */
    reqEnterThreeCity: '',
    /** Opens a ThreeCity for the capture mode, with the same rules. */
    reqEnterCaptureCity: '',
  },
  client: {
    /** `value` is a number that the error message contains. */
    onEnterThreeCity: 'ret: int, value: int',
    /** `value` is a number that the error message contains. */
    onEnterCaptureCity: 'ret: int, value: int',
  },
});
