import { use } from '#platform/core/classes';
import { LRoom } from '#scene/LRoom';
import { featureRoom } from '#scene/rooms/featureRoom';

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
