import { calls } from '#platform/core/remote/calls';

export const materialCalls = calls('Player', {
  structs: {
    /** Number of today's uses, and the highest passed round. */
    MaterialPlot: { dungeonId: 'int', times: 'int', passId: 'int' },
  },
  hall: {
    /** Starts a fight, or gives the rewards at once if the round was passed. */
    reqChallengeMaterialPlot: 'dungeonId: int',
    reqAutoSweepMaterialPlot: '',
    /** `kind`: 1 free, 2 paid. */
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
