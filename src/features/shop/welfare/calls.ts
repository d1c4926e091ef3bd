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
    /** `kind` is always 2. */
    getMonthCardPrize: 'kind: int',
    signUp: '',
    /** Claims the next reward for `signDay`. */
    reqSignGetPileReward: '',
    getOLRewardInfo: '',
    getOnlineRewardPrize: 'id: int',
    reqDayTimingGetRewar: 'id: int',
    reqSeventDayLoginInfo: '',
    reqSeventDayLoginGetRewar: 'id: int',
    /**
     * Redeems a code. The server sends `useGiftResult` with the items, or the reason for a refusal with `onUseGift`.
     */
    useGift: 'code: string',
    getGiftInfo: 'code: string',
    getLevelGiftInfo: '',
    receiveLevelGiftPrize: 'id: int',
  },
  answers: {
    getMonthCardPrize: 'onMonthCardPrize',
    signUp: 'onSignResult',
    getOnlineRewardPrize: 'onGetOLRewardResult',
    reqSeventDayLoginInfo: 'onSevenDayLoginInfo',
    reqSeventDayLoginGetRewar: 'onSevenDayLoginGetRewar',
    getGiftInfo: 'getGiftInfoResult',
    receiveLevelGiftPrize: 'receiveLevelGiftPrizeResult',
  },
  client: {
    onMonthCardPrize: 'ret: int, unused: int',
    onSignResult: 'ret: int, unused: int',
    onSignGetPileReward: 'ret: int, unused: int',
    /** `seconds` is today's playing time. */
    onGetOLRewardInfo: 'seconds: int, list: IndexedPrize[]',
    onGetOLRewardResult: 'id: int, ret: int, unused: int',
    onDayTimingInfo: 'list: PrizeStatus[]',
    onDayTimingGetRewar: 'ret: int, id: int, unused: int',
    onSevenDayLoginInfo: 'list: IndexedPrize[]',
    onSevenDayLoginGetRewar: 'ret: int, id: int, unused: int',
    onUseGift: 'ret: int',
    useGiftResult: 'itemIds: int[]',
    onGetLevelGiftInfo: 'list: PrizeStatus[]',
    receiveLevelGiftPrizeResult: 'id: int, unused: int',
  },
});

export const roundCalls = calls('Player', {
  hall: {
    reqExcGoldInfo: '',
    /** Buys gold. */
    reqMoneyConversion: '',
  },
  client: {
    /** Gold that the player gets for the next purchase. */
    onExcGoldInfo: 'moneyType: int, num: int48',
    /** The client only uses `ret`. */
    onMoneyConversion: 'ret: int, kind: int, num: int48, times: int',
    /** Opens a window with the gains since the last login. `seconds` is the time since then. */
    onOfflineRewards: 'ret: int, seconds: int, gold: int48, exp: int48, items: ItemInfo[]',
  },
});
