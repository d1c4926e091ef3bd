import { use } from '#platform/core/classes';
import { LRoom } from '#scene/LRoom';
import { featureRoom } from '#scene/rooms/featureRoom';

featureRoom('MaterialRoom', LRoom, {
  onPass(items) {
    const dungeons = use('DungeonCon');
    // The pass that is counted next would end it.
    Object.assign(this, { showHalo: !!dungeons?.showHalo(this.materialId) });
    dungeons?.onPassMaterialPlot(this.materialId, this.roundId);
    this.win(items);
  },
});
