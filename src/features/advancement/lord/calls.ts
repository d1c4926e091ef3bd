import { calls } from '#platform/core/remote/calls';

// `Player` handles the answers to these requests. The new values arrive as changes of the player's
// properties.
export const lordCalls = calls('Player', {
  hall: {
    /** Changes the portrait to the row `id` of LeaderHeadPic. The server changes the player's property `icon`. */
    changeIcon: 'id: int',
    /**
     * Changes the name, for one item CHANGE_NAME_COST_ITEM_ID. The answer is `onChangeName`. The server also changes
     * the player's property `name`.
     */
    changeName: 'name: string',
    /**
     * `sex` 1: male, 2: female. Costs one item CHANGE_SEX_COST_ITEM_ID. The server changes the player's properties
     * `sex` and `upAvatarId`.
     */
    changeSex: 'sex: int',
    /**
     * Changes the sex and the avatar, for one item CHANGE_SEX_COST_ITEM_ID. If `name` isn't empty, changes the name,
     * too. The answer is `onChangeJob`.
     */
    changeJob: 'sex: int, name: string',
  },
  answers: { changeSex: '' },
});
