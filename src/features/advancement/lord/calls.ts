import { calls } from '#platform/core/remote/calls';

// The answers for names and sexes are handled by `Player`. Changed values arrive as properties.
export const lordCalls = calls('Player', {
  hall: {
    changeIcon: 'id: int',
    changeName: 'name: string',
    changeSex: 'sex: int',
    changeJob: 'sex: int, name: string',
  },
});
