import { ItemUtils } from '#data/ItemUtils';
import { use } from '#platform/core/classes';
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';

featureRoom('MaterialRoom', LRoom, {
  onPass(items) {
    const dungeons = use('DungeonCon');
    // `showHalo` must be called before `onPassMaterialPlot` stores the victory.
    const showHalo = !!dungeons?.showHalo(this.materialId);
    Object.assign(this, { showHalo });
    if (showHalo) dungeons!.haloItems = ItemUtils.decodeDropItems(items);
    dungeons?.onPassMaterialPlot(this.materialId, this.roundId);
    this.win(items);
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'MaterialRoom', typeof LRoom> {}
}
