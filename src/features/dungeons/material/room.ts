/*
 * Handles a victory in a material dungeon: it decides whether the additional award is offered,
 * records the passed round in `DungeonCon`, and then ends the fight with `win`.
 */
import { ItemUtils } from '#data/ItemUtils';
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';
import { DungeonCon } from './DungeonCon';

featureRoom('MaterialRoom', LRoom, {
  onPass(items) {
    const dungeons = DungeonCon.in;
    // `showHalo` must be called before `onPassMaterialPlot` stores the victory.
    const showHalo = !!dungeons?.showHalo(this.materialId);
    Object.assign(this, { showHalo });
    // `showHalo` can only be true if `dungeons` exists, so the `!` holds.
    if (showHalo) dungeons!.haloItems = ItemUtils.decodeDropItems(items);
    dungeons?.onPassMaterialPlot(this.materialId, this.roundId);
    this.win(items);
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'MaterialRoom', typeof LRoom> {}
}
