import { use } from '#platform/core/classes';
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';

featureRoom('AbyssDungeonRoom', LRoom, {
  countDown: true,
  onPass(items) {
    const { dungeonId } = this;
    use('AbyssCon')?.auto.won();
    this.win(items, { dungeonId });
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'AbyssDungeonRoom', typeof LRoom> {}
}
