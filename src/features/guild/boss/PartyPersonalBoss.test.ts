/*
 * Runs the tower's component on a small table of four floors with a stubbed player. The tests call
 * its answer handlers directly, as if the server had replied, then read back floors, rankings and
 * sent requests. The tables must be in place before the component is created, because it builds
 * its floor objects from them at that moment.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { daily, stub, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { Player } from '#player/Player';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { PartyPersonalBoss } from './PartyPersonalBoss';

const MORNING = 5;
const EVENING = 6;
const window = (id: number, hour: number) => ({
  id,
  desc: '',
  duration: 3600,
  crontab: daily(hour),
});
/**
 * Floor 1 gets `preBattleId` 0, which `canChallenge` takes as "no earlier floor needed".
 */
const floor = (id: number, more = {}) => ({
  id,
  bossName: `妖${id}`,
  preBattleId: id - 1,
  firstReward: 0,
  passReward: 0,
  ...more,
});

let player: TestPlayer;
let con: PartyPersonalBoss;
let prompts: unknown[][];

/**
 * Half past lies inside a window of 3600 seconds that starts on the hour: 8:30 is open, 12:30 is
 * closed.
 */
const at = (hour: number) => {
  DateUtils.serverNow = DateUtils.getSummerTime(2026, 6, 1, hour, 30);
};

beforeEach(() => {
  useTables({
    GuildPersonalBossData: [
      floor(3, { isShow: true }),
      floor(1, { battle: [{}, [], null, { percent: '-5%' }, { percent: '-9%' }] }),
      floor(2),
      floor(4),
    ],
    CycleData: [window(MORNING, 8), window(EVENING, 20)],
    SystemParamData: { PARTY_PER_BOSS_CYCLE_ID: MORNING, PARTY_PER_BOSS_CYCLE_ID_2: EVENING },
  });
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  player = stubPlayer({ rid: 7, partyId: 1 });
  // Half of 5, rounded down, is 2, so floors 1 and 2 can be swept but floor 3 must be fought.
  Player.in = { partyPerBossMaxId: 5 } as never;
  con = GameService.createGameCom(PartyPersonalBoss, player, true);
});
afterEach(() => {
  con.onDestroy();
  Player.in = undefined;
  vi.restoreAllMocks();
});

const pass = (rid: number, time: number, name = `侠${rid}`) => ({ rid, name, icon: 1, time });

test('clearing a floor of the tower opens the next floor, and `getProgressReward` finds the next special reward', () => {
  // `canMopUp` is asked first because it implies `canChallenge`. In the other order, 'sweep' would
  // never appear.
  const state = () =>
    con.bossInfoList.map(info => (info.canMopUp() ? 'sweep' : info.canChallenge() ? 'fight' : '-')).join();
  const seen = () => [state(), con.getDefaultBossInfo()?.id, con.getProgressReward()?.id];
  expect(seen()).toEqual(['sweep,-,-,-', 1, 3]);
  con.onMopPartyPerBoss(0, 1);
  expect(seen()).toEqual(['-,sweep,-,-', 2, 3]);
  con.onLoadPartyPerBoss([1, 2], [], 2);
  con.onLoadPartyPerBoss(undefined, undefined, 3);
  expect([...seen(), con.maxBossId]).toEqual(['-,-,fight,-', 3, 3, 3]);
  // With no floor left, the default is the last one, 4. No floor from 4 upwards has `isShow`, so
  // there is no reward to announce.
  con.onLoadPartyPerBoss([1, 2, 3, 4], [], 4);
  expect(seen()).toEqual(['-,-,-,-', 4, undefined]);
});

test("sorts the members who have cleared a floor by time, and makes the floor's boss weaker for each member", () => {
  con.onLoadPartyPerBoss([], [{ bossId: 1, passPlayer: [pass(8, 90), pass(9, 50)] }], 1);
  // Replaces player 8's record from time 90, as each player ID has one record per floor. Time 10
  // now sorts before player 9's 50.
  con.addPartyPerBossPass(1, pass(8, 10, '__proto__'));
  expect(con.getBossRankList(1).map(({ name }) => name)).toEqual(['__proto__', '侠9']);
  // Ignores the invalid entries `[]` and `null` in the column `battle` of floor 1.
  expect([0, 1, 2, 9].map(count => con.getBossInfo(1)!.getPercent(count))).toEqual(['', '-5%', '-9%', '-9%']);
  expect(con.getBossInfo(2)!.getPercent(3)).toBe('');
});

test("sends requests only while the guild's tower is open", () => {
  // Two open hours with two requests each give four requests, and the two closed hours give four
  // prompts.
  for (const hour of [8, 12, 20, 22]) {
    at(hour);
    con.reqChallengePartyPerBoss(hour);
    con.reqMopPartyPerBoss(hour);
  }
  expect(player.requests.map(([, id]) => id)).toEqual([8, 8, 20, 20]);
  expect(prompts).toEqual(Array.from({ length: 4 }, () => ['common_on_reset']));
});
