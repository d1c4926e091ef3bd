import { calls } from '#platform/core/remote/calls';

export const welfareCalls = calls('Player', {
  structs: {
    /** `status` is 0 if the reward can't be claimed yet, 1 if it can, 2 if it was claimed. */
    IndexedPrize: { index: 'int', status: 'int' },
    /**
     * `status` is 0 if the reward can't be claimed yet, 1 if it can, 2 if it was claimed, 3 if it is only available at
     * another time of day.
     */
    PrizeStatus: { id: 'int', status: 'int' },
  },
  hall: {
    getMonthCardPrize: 'kind: int',
    signUp: '',
    reqSignGetPileReward: '',
    getOLRewardInfo: '',
    getOnlineRewardPrize: 'id: int',
    reqDayTimingGetRewar: 'id: int',
    reqSeventDayLoginInfo: '',
    reqSeventDayLoginGetRewar: 'id: int',
    useGift: 'code: string',
    getGiftInfo: 'code: string',
    getLevelGiftInfo: '',
    receiveLevelGiftPrize: 'id: int',
  },
  client: {
    onMonthCardPrize: 'ret: int, value: int',
    onSignResult: 'ret: int, value: int',
    onSignGetPileReward: 'ret: int, value: int',
    onGetOLRewardInfo: 'seconds: int, list: IndexedPrize[]',
    onGetOLRewardResult: 'id: int, ret: int, value: int',
    onDayTimingInfo: 'list: PrizeStatus[]',
    onDayTimingGetRewar: 'ret: int, id: int, value: int',
    onSevenDayLoginInfo: 'list: IndexedPrize[]',
    onSevenDayLoginGetRewar: 'ret: int, id: int, value: int',
    onUseGift: 'ret: int',
    useGiftResult: 'itemIds: int[]',
    onGetLevelGiftInfo: 'list: PrizeStatus[]',
    receiveLevelGiftPrizeResult: 'id: int, value: int',
  },
});

export const roundCalls = calls('Player', {
  hall: { reqExcGoldInfo: '', reqMoneyConversion: '' },
  client: {
    onExcGoldInfo: 'moneyType: int, num: int48',
    onMoneyConversion: 'ret: int, kind: int, num: int48, times: int',
    onOfflineRewards: 'ret: int, seconds: int, gold: int48, exp: int48, items: ItemInfo[]',
  },
});
