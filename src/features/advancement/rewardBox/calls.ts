import { calls } from '#platform/core/remote/calls';

export const rewardBoxCalls = calls('Player', {
  hall: {
    reqGetRewardBox: '',
    reqLevelUpRewardBox: 'id: int',
  },
  client: {
    onLoadRewardBox: 'id: int, lv: int',
    onLevelUpRewardBox: 'ret: int, id: int',
    onGetRewardBox: 'ret: int, money: int, exp: int, money1: int',
    onRewardBoxBag: 'items: ItemInfo[]',
    onRewardBoxBagChange: 'changes: ItemChange[]',
  },
});
