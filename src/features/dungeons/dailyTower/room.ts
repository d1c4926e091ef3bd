import { use } from '#platform/core/classes';
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';

featureRoom('TowerRoom', LRoom, {
  countDown: true,
  onPass(items, exp) {
    use('DungeonCon')?.autoTower.set(true);
    this.win(items, { exp });
  },
  onFail() {
    use('DungeonCon')?.autoTower.set(false);
    this.lose();
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'TowerRoom', typeof LRoom> {}
}
