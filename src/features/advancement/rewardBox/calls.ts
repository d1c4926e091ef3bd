import { calls } from '#platform/core/remote/calls';

export const rewardBoxCalls = calls('Player', {
  hall: {
    /**
     * Empties the reward box, which fills while time passes. The server also sets `rewardBoxLastTime` and sends
     * `onRewardBoxBag`.
     */
    reqGetRewardBox: '',
    /** `id` is the next row of the box in its table. */
    reqLevelUpRewardBox: 'id: int',
  },
  client: {
    onLoadRewardBox: 'id: int, lv: int',
    onLevelUpRewardBox: 'ret: int, id: int',
    /** The client only uses `ret`. The other values are the gained amounts. */
    onGetRewardBox: 'ret: int, money: int, exp: int, money1: int',
    /** All items that are in the reward box. */
    onRewardBoxBag: 'items: ItemInfo[]',
    onRewardBoxBagChange: 'changes: ItemChange[]',
  },
});
