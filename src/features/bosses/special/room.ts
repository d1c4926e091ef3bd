/*
 * Ends a won special boss fight: it passes both rewards to win, then reports the boss and the
 * difficulty to SpecialBossCon, which updates the progress.
 */
import { ItemUtils } from '#data/ItemUtils';
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';
import { SpecialBossCon } from './SpecialBossCon';

featureRoom('TrialBossRoom', LRoom, {
  countDown: true,
  onPass(items, firstItems) {
    this.win(items, { firstItems: ItemUtils.decodeDropItems(firstItems) });
    SpecialBossCon.in?.onPass(this.bossId, this.roundId);
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'TrialBossRoom', typeof LRoom> {}
}
