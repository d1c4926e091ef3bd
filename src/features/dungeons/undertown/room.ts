import { use } from '#platform/core/classes';
import { RRoom } from '#scene/RRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';

featureRoom('UndertownRoom', RRoom, {
  leftSide: 'players',
  loading: 'WantedLoadingView',
  countDown: ({ chaId, dunId }) => use('Undertown')?.getDunInfo(chaId, dunId)?.time,
  /** Does nothing, because the server reports the victory with `onUndertownBattleEnd`. */
  onPass() {},
  onFail() {
    this.waiting = true;
    const { chaId, dunId, leaderRid } = this;
    use('Undertown')?.onUndertownBattleEnd(chaId, dunId, leaderRid, false, []);
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'UndertownRoom', typeof RRoom> {}
}
