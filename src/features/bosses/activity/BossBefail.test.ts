/*
 * Plays server calls and schedule changes against a fresh `BossBefail`, and checks which flags and
 * requests follow. The recording `hall` writes requests to `sent`, which the tests share and which
 * is emptied after each one.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { daily, stub, useTables } from '#data/testing';
import { DateUtils } from '#platform/core/DateUtils';
import { recording } from '#player/testing';
import { BossBefail } from './BossBefail';

const sent: unknown[] = [];
const hall = recording(sent);
const owner = { rid: 7, hall, bossBefailAwardGet: false };
let boss: BossBefail;

beforeEach(() => {
  DateUtils.serverNow = Date.now();
  useTables({
    ActivityMgrData: [{ id: 1014, cycleList: [3] }],
    CycleData: [{ id: 3, desc: '', duration: 3600, crontab: daily('*') }],
  });
  stub('Player', { in: { ...owner, openServerTime: 0, combineServerTime: 0 } });
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  stub('BagItems', { in: { checkAllCapability: () => true } });
  boss = new BossBefail();
  boss.initialize(owner as never);
  boss.onCreate();
});
afterEach(() => {
  boss.onDestroy();
  sent.length = 0;
});

test('`hasReward` is true for ranked players from the death of the boss until the end of the activity', () => {
  // The empty ranking row has no `rid`, so it doesn't match the player's 7 and `hasRank` stays
  // false.
  boss.onBossBefailInfo({ hp: 5, maxHp: 9 }, {});
  expect([boss.isLive, boss.hasRank, boss.checkCanChallenge()]).toEqual([true, false, true]);
  boss.onRank([{ rid: 3 }, { rid: 7 }]);
  expect(boss.hasReward()).toBe(false);
  // After the first call of `onBossBefailInfo`, only `onUpdateBossBefailState` changes `isLive`.
  boss.onBossBefailInfo({ hp: 0, maxHp: 9 }, { rid: 7 });
  expect([boss.isLive, boss.hasReward()]).toEqual([true, false]);
  boss.onUpdateBossBefailState(false);
  expect([boss.hasReward(), boss.checkCanChallenge()]).toEqual([true, false]);
  boss.reqGetBossBefailAward();
  expect(sent).toEqual([['reqGetBossBefailAward']]);
  // The end of the activity clears `hasRank`, which `hasReward` needs, so the claim ends although
  // the award was never received.
  boss.onCron(false);
  expect(boss.hasReward()).toBe(false);
});

test('sends one challenge request at a time, and shows the red point for challenges until the player has fought', () => {
  boss.onUpdateBossBefailState(true);
  // The second call fails because `isBattleReq` stays set until `onChallenegBossBefail` arrives.
  expect([boss.reqChallenegBossBefail(), boss.reqChallenegBossBefail()]).toEqual([true, false]);
  expect(sent).toEqual([['reqChallenegBossBefail']]);
  boss.onChallenegBossBefail(0);
  expect(boss.checkCanChallenge()).toBe(false);
  // A new start clears `isBattled`. `isLive` is still true, so a challenge is possible again.
  boss.onCron(true);
  expect(boss.checkCanChallenge()).toBe(true);
});
