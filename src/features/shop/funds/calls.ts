import { calls } from '#platform/core/remote/calls';

export const fundCalls = calls('Player', {
  structs: {
    /**
     * `status` is 0 if the payout can't be claimed yet, 1 if it can, 2 if it was claimed. Before the purchase, it is 0
     * for all levels.
     */
    LevelPayout: { level: 'int', status: 'int' },
    /**
     * `status` is 0 if the payout can't be claimed yet, 1 if it can, 2 if it was claimed. Day 1 is the day of the
     * purchase.
     */
    DayPayout: { day: 'int', status: 'int' },
    /**
     * `buyStatus` is 0 if the fund isn't for sale, 1 if it is, 2 if it was bought. `endTime` is the end of the sale,
     * or 0 if the sale has no end.
     */
    InvestFundState: { id: 'int', buyStatus: 'int', endTime: 'int', claimItems: 'DayPayout[]' },
  },
  hall: {
    /**
     * Buys the fund with real money. The server sends an order with `onBuyGoods`. After the payment, it sets
     * `levelFundBought` and sends `onBuyLevelFund`. The price is that of the row in ChargeData with `type` 3. The client
     * only shows the price if `onGetRechargeList` contains this row.
     */
    buyLevelFund: '',
    /**
     * Claims the payout of a level. After a success, the server sends `claimLevelFundResult`, otherwise
     * `onClaimLevelFund`.
     */
    claimLevelFund: 'level: int',
    /** The client never sends this call. */
    getLevelFundList: '',
    /** Buys a fund. After the answer, the server also sends `onSyncInvestFundList`. */
    buyInvestFund: 'id: int',
    /**
     * Claims the payout of a day. After a success, the server sends `claimInvestFundResult`, otherwise
     * `onClaimInvestFund`.
     */
    claimInvestFund: 'id: int, day: int',
    /** The client never sends this call. */
    getInvestFundList: '',
  },
  answers: { buyLevelFund: 'onBuyGoods' },
  client: {
    onSyncLevelFund: 'list: LevelPayout[]',
    onGetLevelFundList: 'list: LevelPayout[]',
    onBuyLevelFund: 'errcode: int',
    onClaimLevelFund: 'errcode: int',
    claimLevelFundResult: 'level: int, items: ItemInfo[]',
    /** All funds that are for sale or were bought. */
    onSyncInvestFundList: 'list: InvestFundState[]',
    onGetInvestFundList: 'list: InvestFundState[]',
    onBuyInvestFund: 'errcode: int, id: int',
    onClaimInvestFund: 'errcode: int',
    claimInvestFundResult: 'id: int, day: int, items: ItemInfo[]',
  },
});
