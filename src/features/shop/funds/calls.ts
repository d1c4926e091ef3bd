import { calls } from '#platform/core/remote/calls';

export const fundCalls = calls('Player', {
  structs: {
    /** `status`: 0 not ready, 1 ready, 2 claimed. */
    LevelPayout: { level: 'int', status: 'int' },
    /** `status`: 0 not ready, 1 ready, 2 claimed. */
    DayPayout: { day: 'int', status: 'int' },
    /** `buyStatus`: 0 not for sale, 1 for sale, 2 bought. `endTime` is server time in seconds. */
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
