import { calls } from '#platform/core/remote/calls';

export const materialCalls = calls('Player', {
  structs: {
    /** `times` is the number of today's uses, `passId` the highest passed round. */
    MaterialPlot: { dungeonId: 'int', times: 'int', passId: 'int' },
  },
  hall: {
    /**
     * Starts a fight. If the player has already passed the round, the server sends the rewards without a
     * fight.
     */
    reqChallengeMaterialPlot: 'dungeonId: int',
    reqAutoSweepMaterialPlot: '',
    /** `kind` is 1 for the free award, and 2 for the doubled award, which costs money. */
    reqHaloDungeonAward: 'kind: int',
  },
  client: {
    onMaterialPlotInfo: 'list: MaterialPlot[]',
    onSweepMaterialPlot: 'ret: int, dungeonId: int, items: ItemInfo[]',
    onAutoSweepMaterialPlot: 'materIds: int[], awardItems: ItemInfo[]',
    onHaloDungeonAward: 'ret: int',
  },
});

export const materialRoom = calls('MaterialRoom', { props: { materialId: 'int', roundId: 'int' } });
