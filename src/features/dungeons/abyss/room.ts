import { use } from '#platform/core/classes';
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';

featureRoom('AbyssDungeonRoom', LRoom, {
  countDown: true,
  onPass(items) {
    const { dungeonId } = this;
    const abyss = use('AbyssCon');
    abyss?.setAutoFight(dungeonId !== abyss.maxAbyssDungeonId);
    this.win(items, { dungeonId });
  },
  onFail() {
    use('AbyssCon')?.resetAutoState();
    this.lose();
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'AbyssDungeonRoom', typeof LRoom> {}
}
