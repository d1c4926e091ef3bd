import { calls } from '#platform/core/remote/calls';

// `Player` handles the answers to these requests. The new values arrive as changes of the player's
// properties.
export const lordCalls = calls('Player', {
  hall: {
    changeIcon: 'id: int',
    changeName: 'name: string',
    changeSex: 'sex: int',
    changeJob: 'sex: int, name: string',
  },
});
