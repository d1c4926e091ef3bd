/*
 * Defines the tower's room: a pass sets `isAutoChallengeTower` to true before `win`, and a failure
 * sets it to false before `lose`.
 */
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';
import { DungeonCon } from '../material/DungeonCon';

/**
 * Does nothing while there is no `DungeonCon`.
 */
function setAuto(isOn: boolean): void {
  const dungeons = DungeonCon.in;
  if (dungeons) dungeons.isAutoChallengeTower = isOn;
}

featureRoom('TowerRoom', LRoom, {
  countDown: true,
  onPass(items, exp) {
    setAuto(true);
    this.win(items, { exp });
  },
  onFail() {
    setAuto(false);
    this.lose();
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'TowerRoom', typeof LRoom> {}
}
