import { calls } from '#platform/core/remote/calls';

export const materialCalls = calls('Player', {
  structs: {
    /** How often a dungeon was used today, and the highest round that was passed. */
    MaterialPlot: { dungeonId: 'int', times: 'int', passId: 'int' },
  },
  hall: {
    /** One use: a fight, or the reward at once where the round was passed before. */
    reqChallengeMaterialPlot: 'dungeonId: int',
    reqAutoSweepMaterialPlot: '',
    /** 1 for nothing, 2 for money. */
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
