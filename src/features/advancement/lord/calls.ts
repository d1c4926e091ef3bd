import { calls } from '#platform/core/remote/calls';

// The answers to names and sexes go to the player himself; what has changed comes with his properties.
export const lordCalls = calls('Player', {
  hall: {
    changeIcon: 'id: int',
    changeName: 'name: string',
    changeSex: 'sex: int',
    changeJob: 'sex: int, name: string',
  },
});
