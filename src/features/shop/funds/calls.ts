import { calls } from '#platform/core/remote/calls';

export const fundCalls = calls('Player', {
  structs: {
    /** `status` is 0 if the payout can't be claimed yet, 1 if it can, 2 if it was claimed. */
    LevelPayout: { level: 'int', status: 'int' },
    /** `status` is 0 if the payout can't be claimed yet, 1 if it can, 2 if it was claimed. */
    DayPayout: { day: 'int', status: 'int' },
    /**
     * `buyStatus` is 0 if the fund isn't for sale, 1 if it is, 2 if it was bought. `endTime` is on the server's clock,
     * in seconds.
     */
    InvestFundState: { id: 'int', buyStatus: 'int', endTime: 'int', claimItems: 'DayPayout[]' },
  },
  hall: {
    /**
     * Buys the fund with real money. The server sends an order with `onBuyGoods`. After the payment, it sets
     * `levelFundBought` and sends `onBuyLevelFund`.
     */
    buyLevelFund: '',
    claimLevelFund: 'level: int',
    getLevelFundList: '',
    buyInvestFund: 'id: int',
    claimInvestFund: 'id: int, day: int',
    getInvestFundList: '',
  },
  client: {
    onSyncLevelFund: 'list: LevelPayout[]',
    onGetLevelFundList: 'list: LevelPayout[]',
    onBuyLevelFund: 'errcode: int',
    onClaimLevelFund: 'errcode: int',
    claimLevelFundResult: 'level: int, items: ItemInfo[]',
    onSyncInvestFundList: 'list: InvestFundState[]',
    onGetInvestFundList: 'list: InvestFundState[]',
    onBuyInvestFund: 'errcode: int, id: int',
    onClaimInvestFund: 'errcode: int',
    claimInvestFundResult: 'id: int, day: int, items: ItemInfo[]',
  },
});
