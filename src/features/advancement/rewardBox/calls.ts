import { calls } from '#platform/core/remote/calls';

export const rewardBoxCalls = calls('Player', {
  hall: {
    /**
     * Empties the reward box, which fills while time passes: with the income of the main stage (`moneyPreHour` and so
     * on in RoundInfo) for each minute since `rewardBoxLastTime`, and with items that the server chooses. The server
     * also sets `rewardBoxLastTime` and sends `onRewardBoxBag`. The sample counts at most 24 hours.
     */
    reqGetRewardBox: '',
    /**
     * Upgrades the player's box `id` by one level for `costNum` items, or replaces it by a better box `id` for one
     * item. A new box keeps the level of the previous one.
     */
    reqLevelUpRewardBox: 'id: int',
  },
  client: {
    /** `id` is the row of RewardBoxData; 0 for no box. Also sent after the change to a better box. `lv` starts at 1. */
    onLoadRewardBox: 'id: int, lv: int',
    onLevelUpRewardBox: 'ret: int, id: int',
    /** The client only uses `ret`. The other values are the gained amounts. */
    onGetRewardBox: 'ret: int, money: int, exp: int, money1: int',
    /** All items that are in the reward box. */
    onRewardBoxBag: 'items: ItemInfo[]',
    onRewardBoxBagChange: 'changes: ItemChange[]',
  },
});
