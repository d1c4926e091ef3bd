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
    /** Claims today's payout of the month card. The server also sets `monthCardPrize_m`. `kind` is always 2. */
    getMonthCardPrize: 'kind: int',
    /**
     * Signs in for today. The reward is entry `signDay` of the current month in SignData, counted from 0. The server
     * also sets `signDay` and `signFlag`.
     */
    signUp: '',
    /** Claims the next reward in AddSignData for `signDay`. The server also sets `pileReward`. */
    reqSignGetPileReward: '',
    /** The client never sends this call. */
    getOLRewardInfo: '',
    /** Claims a reward of OnLineRewardData. */
    getOnlineRewardPrize: 'id: int',
    /** Claims a reward of SupplyData. */
    reqDayTimingGetRewar: 'id: int',
    /** The client never sends this call. */
    reqSeventDayLoginInfo: '',
    /** Claims a reward of SevenDaysLoginData, when `loginDay` has reached its ID. */
    reqSeventDayLoginGetRewar: 'id: int',
    /**
     * Redeems a code. The server sends `useGiftResult` with the items, or the reason for a refusal with `onUseGift`.
     */
    useGift: 'code: string',
    /**
     * Checks a code. If it is wrong, refuse with `onCommonRet`. Otherwise, no answer is needed. The client never sends
     * this call.
     */
    getGiftInfo: 'code: string',
    getLevelGiftInfo: '',
    /** Claims a reward of LevelGiftData. */
    receiveLevelGiftPrize: 'id: int',
  },
  answers: {
    getMonthCardPrize: 'onMonthCardPrize',
    signUp: 'onSignResult',
    getOnlineRewardPrize: 'onGetOLRewardResult',
    reqSeventDayLoginInfo: 'onSevenDayLoginInfo',
    reqSeventDayLoginGetRewar: 'onSevenDayLoginGetRewar',
  },
  client: {
    onMonthCardPrize: 'ret: int, unused: int',
    onSignResult: 'ret: int, unused: int',
    onSignGetPileReward: 'ret: int, unused: int',
    /**
     * `seconds` is today's playing time. `index` is the ID in OnLineRewardData. Also sent when a reward can be claimed.
     */
    onGetOLRewardInfo: 'seconds: int, list: IndexedPrize[]',
    onGetOLRewardResult: 'id: int, ret: int, unused: int',
    /** States of the rewards in SupplyData. Sent again when their `cycleId` begins or ends. */
    onDayTimingInfo: 'list: PrizeStatus[]',
    onDayTimingGetRewar: 'ret: int, id: int, unused: int',
    /** `index` is the ID in SevenDaysLoginData. */
    onSevenDayLoginInfo: 'list: IndexedPrize[]',
    onSevenDayLoginGetRewar: 'ret: int, id: int, unused: int',
    onUseGift: 'ret: int',
    useGiftResult: 'itemIds: int[]',
    /** States of the rewards in LevelGiftData. Also sent after a new level. */
    onGetLevelGiftInfo: 'list: PrizeStatus[]',
    receiveLevelGiftPrizeResult: 'id: int, unused: int',
  },
});

export const roundCalls = calls('Player', {
  hall: {
    reqExcGoldInfo: '',
    /**
     * Buys gold for MONEY_CONVERSION_COST: for the items, if the player has them, otherwise for the money. Only the
     * latter counts for `moneyConverTimes`, whose maximum is in VipData.
     */
    reqMoneyConversion: '',
  },
  client: {
    /** Gold that the player gets for the next purchase. `moneyType` is gold. The server chooses the amount `num`. */
    onExcGoldInfo: 'moneyType: int, num: int48',
    /** The client only uses `ret`. */
    onMoneyConversion: 'ret: int, kind: int, num: int48, times: int',
    /**
     * Opens a window with the gains since the last login, or since the page went to the background. `seconds` is the
     * time since then. The server has already given them: the income of the main stage per minute, as in RoundInfo, and
     * items that it chooses.
     */
    onOfflineRewards: 'ret: int, seconds: int, gold: int48, exp: int48, items: ItemInfo[]',
  },
});
