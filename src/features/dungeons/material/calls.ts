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
     * Starts the fight of the next round. If the player has already passed the last round for the player's level, the
     * server sends the rewards without a fight, with `onSweepMaterialPlot`.
     */
    reqChallengeMaterialPlot: 'dungeonId: int',
    /** Claims the rewards of all passed dungeons without a fight. */
    reqAutoSweepMaterialPlot: '',
    /**
     * Claims the award for the first victory in dungeon 2. `kind` is 1 for the free award, and 2 for the doubled award,
     * which costs money.
     */
    reqHaloDungeonAward: 'kind: int',
  },
  client: {
    /** Also sent after each change. */
    onMaterialPlotInfo: 'list: MaterialPlot[]',
    onSweepMaterialPlot: 'ret: int, dungeonId: int, items: ItemInfo[]',
    /** `materIds` contains the dungeons. */
    onAutoSweepMaterialPlot: 'materIds: int[], awardItems: ItemInfo[]',
    onHaloDungeonAward: 'ret: int',
  },
});

export const materialRoom = calls('MaterialRoom', { props: { materialId: 'int', roundId: 'int' } });
