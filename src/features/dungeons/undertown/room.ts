/*
 * Registers the undertown's fight room on top of RRoom and `withShares`. The countdown comes from
 * the dungeon's `time`.
 */
import { RRoom } from '#scene/RRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';
import { withShares } from '#scene/rooms/remoteRooms';
import { Undertown } from './Undertown';

featureRoom('UndertownRoom', RRoom, {
  leftSide: 'players',
  loading: 'WantedLoadingView',
  countDown: ({ chaId, dunId }) => Undertown.instance?.getDunInfo(chaId, dunId)?.time,
  ...withShares,
  /** Does nothing, because the server reports the victory with `onUndertownBattleEnd`. */
  onPass() {},
  onFail() {
    this.waiting = true;
    const { chaId, dunId, leaderRid } = this;
    // The server sends no result after a defeat, so the client calls the handler itself, with
    // false and no items.
    Undertown.instance?.onUndertownBattleEnd(chaId, dunId, leaderRid, false, []);
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'UndertownRoom', typeof RRoom> {}
}
