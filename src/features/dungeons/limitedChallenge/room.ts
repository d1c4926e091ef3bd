/*
 * Connects the boss fight's room to the challenge component: a result updates the challenge first,
 * then the room shows victory or defeat.
 */
import { Data } from '#data/Data';
import { LRoom } from '#scene/LRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';
import { TimeChallengeCon } from './TimeChallengeCon';

function end(id: number, isWon: boolean): void {
  const con = TimeChallengeCon.in;
  const challenge = con?.getTimeChallengeInfoById(id);
  // Must precede `triggerRedTip`, whose check reads this flag.
  if (challenge) challenge.showRedTip = isWon;
  con?.triggerRedTip();
}

featureRoom('LimitedTimeBossRoom', LRoom, {
  // Boss numbers count from 1, so boss 5 reads `data[4]`.
  countDown: ({ groupId, bossId }) => Data.getItem('TimeChallengeData', groupId)?.data?.[bossId - 1]?.time,
  onPass(items) {
    const { groupId, bossId } = this;
    TimeChallengeCon.in?.setTimeChallengeInfoPass(groupId, bossId);
    end(groupId, true);
    this.win(items, { groupId, bossId });
  },
  onFail(items) {
    const { groupId, bossId } = this;
    end(groupId, false);
    this.lose(items, { groupId, bossId });
  },
});

declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'LimitedTimeBossRoom', typeof LRoom> {}
}
