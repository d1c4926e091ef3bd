import { calls } from '#platform/core/remote/calls';

export const fundCalls = calls('Player', {
  structs: {
    /** `status` is 0 still to come, 1 to be taken, 2 taken. */
    LevelPayout: { level: 'int', status: 'int' },
    /** `status` is 0 still to come, 1 to be taken, 2 taken. */
    DayPayout: { day: 'int', status: 'int' },
    /** 0 not for sale, 1 for sale until this second of the server's clock, 2 bought. */
    InvestFundState: { id: 'int', buyStatus: 'int', endTime: 'int', claimItems: 'DayPayout[]' },
  },
  hall: {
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
