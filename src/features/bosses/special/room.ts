import { ItemUtils } from '#data/ItemUtils';
import { use } from '#platform/core/classes';
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';

featureRoom('TrialBossRoom', LRoom, {
  countDown: true,
  onPass(items, firstItems) {
    this.win(items, { firstItems: ItemUtils.decodeDropItems(firstItems) });
    use('SpecialBossCon')?.onPass(this.bossId, this.roundId);
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'TrialBossRoom', typeof LRoom> {}
}
