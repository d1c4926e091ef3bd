import { calls } from '#platform/core/remote/calls';

export const materialCalls = calls('Player', {
  structs: {
    /**
     * `dungeonId` is a row of MaterialData. `times` is the number of today's uses, `passId` the highest passed round,
     * from 1.
     */
    MaterialPlot: { dungeonId: 'int', times: 'int', passId: 'int' },
  },
  hall: {
    /**
     * Starts the fight of the last round whose `powerNum` isn't above `maxAbility`. If the player has already passed
     * this round, the server sends the rewards without a fight, with `onSweepMaterialPlot`. When the `challengeTimss`
     * free uses are used up, the server takes the price in `cleanConsume`, as often as `materialSweepCount` of the VIP
     * level allows. A defeat doesn't count as a use and costs nothing.
     */
    reqChallengeMaterialPlot: 'dungeonId: int',
    /**
     * Claims the rewards of all passed dungeons with free uses, without a fight. If there are none, each passed dungeon
     * is used once for ingots.
     */
    reqAutoSweepMaterialPlot: '',
    /**
     * Claims an additional award after the first victory in dungeon 2: the items of this victory once more. `kind` is 1
     * for the free award, and 2 for the doubled award, which costs money.
     */
    reqHaloDungeonAward: 'kind: int',
  },
  // If a fight begins instead, the window closes.
  answers: { reqChallengeMaterialPlot: 'onSweepMaterialPlot' },
  client: {
    /** Sent after the login and each day. The client itself counts the uses in between. */
    onMaterialPlotInfo: 'list: MaterialPlot[]',
    onSweepMaterialPlot: 'ret: int, dungeonId: int, items: ItemInfo[]',
    /** `materIds` contains the dungeons. */
    onAutoSweepMaterialPlot: 'materIds: int[], awardItems: ItemInfo[]',
    onHaloDungeonAward: 'ret: int',
  },
});

export const materialRoom = calls('MaterialRoom', {
  props: {
    /** Row of MaterialData. */
    materialId: 'int',
    /** Round, as a position in `datas` from 1. */
    roundId: 'int',
  },
});
