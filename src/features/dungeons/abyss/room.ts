/*
 * Connects the results of an abyss fight with the automatic fight, then shows victory or defeat.
 */
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';
import { AbyssCon } from './AbyssCon';

featureRoom('AbyssDungeonRoom', LRoom, {
  countDown: true,
  onPass(items) {
    const { dungeonId } = this;
    const abyss = AbyssCon.in;
    // Passing stage `maxAbyssDungeonId` turns the automatic fight off; passing another stage turns
    // it on.
    abyss?.setAutoFight(dungeonId !== abyss.maxAbyssDungeonId);
    this.win(items, { dungeonId });
  },
  onFail() {
    AbyssCon.in?.resetAutoState();
    this.lose();
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'AbyssDungeonRoom', typeof LRoom> {}
}
