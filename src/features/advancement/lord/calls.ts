import { calls } from '#platform/core/remote/calls';

// `Player` handles the answers to these requests. The new values arrive as changes of the player's
// properties.
export const lordCalls = calls('Player', {
  hall: {
    /** The server changes the player's property `icon`. */
    changeIcon: 'id: int',
    /** The answer is `onChangeName`. The server also changes the player's property `name`. */
    changeName: 'name: string',
    /** `sex` 1: male, 2: female. The server changes the player's property `sex`. */
    changeSex: 'sex: int',
    /** Changes the sex and the avatar. If `name` isn't empty, changes the name, too. The answer is `onChangeJob`. */
    changeJob: 'sex: int, name: string',
  },
  answers: { changeSex: '' },
});
