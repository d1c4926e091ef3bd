/*
 * Handles both ends of a tower fight: each first records in DungeonCon whether automatic
 * challenges go on, then calls win or lose. Without DungeonCon, nothing is recorded.
 */
import { use } from '#platform/core/classes';
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';

const goOn = (isAuto: boolean) => {
  const dungeons = use('DungeonCon');
  if (dungeons) dungeons.isAutoChallengeTower = isAuto;
};

featureRoom('TowerRoom', LRoom, {
  countDown: true,
  onPass(items, exp) {
    goOn(true);
    this.win(items, { exp });
  },
  onFail() {
    goOn(false);
    this.lose();
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'TowerRoom', typeof LRoom> {}
}
