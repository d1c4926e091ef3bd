/*
 * Tests the cross-server boss component with stubbed scenes, guild, schedule and payments. The
 * setup creates the component and lets it enter the city, after which `health` and `leave` reach
 * it through application events. The tests change shared state such as `scenes.sceneType` and
 * `isRich`, then check the component's fields, `player.requests`, `prompts` or the calls of
 * `fightNpc`. Timers are fake and the server clock stands still, so deadlines are set relative to
 * `NOW`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, stubPayments, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { CrossBossCon } from './CrossBossCon';

/**
 * Must equal `SceneType.CROSS_BOSS_CITY`, because the component compares the scene type with it.
 */
const CITY = 302;
const ROOM = 107;
const GUARD = 11;
const BOSS = 12;
const NOW = 5000;

let player: TestPlayer & Record<string, any>;
let bosses: CrossBossCon;
let prompts: unknown[][];
let isRich: boolean;
const scenes = { sceneType: CITY, fightNpc: vi.fn() };

beforeEach(() => {
  vi.useFakeTimers();
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  useTables({
    CrossBossData: [{ id: 1, cityId: 1, partyLevel: '3', moneyType: 2, money: 10 }],
    SystemParamData: {
      CROSS_BOSS_ID: 1,
      CROSS_BOSS_ACTIVITY_ID: 2,
      CROSS_BOSS_NPC_ID: GUARD,
      CROSS_BOSS_NPC_ID2: BOSS,
    },
  });
  // The mocked clock is in milliseconds, while the component's deadlines and `NOW` are in seconds.
  vi.spyOn(DateUtils, 'serverNow', 'get').mockReturnValue(1000 * NOW);
  scenes.sceneType = CITY;
  stubPayments();
  stub('SceneManager', { in: scenes });
  stub('NewFunction', { isOpen: () => true });
  stub('Party', { in: { level: 3 } });
  stub('ActivityHallCon', {
    in: { getInfo_FuncId: () => ({ isInCycle: true, cycleList: [] }), checkIsInCycle: () => true },
  });
  // This is the live array of calls, so later prompts appear in it.
  prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  isRich = true;
  player = stubPlayer({ rid: 7, name: '萧', partyId: 4, checkCurrencyEnough: () => isRich });
  bosses = GameService.createGameCom(CrossBossCon, player, true);
  // An answer without an error makes the component listen to health and scene events. Without this
  // call, `health` and `leave` would have no effect on it.
  bosses.onReqEnterCrossBossCity(0);
});
afterEach(() => {
  // Removes the component's listeners from the global `App`, so that events of the next test don't
  // reach it.
  bosses.onDestroy();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const health = (npcId: number, value: number) => App.dispatch(Events.npcHealthChanged, { npcId, value });
const leave = (sceneType: number) => App.dispatch(Events.sceneLeft, { sceneType, scene: undefined });

test('plays the "advance" effect when the guard dies, or when the player closes the result of the fight', () => {
  bosses.enterCrossBossCityState(true);
  health(GUARD, 0.5);
  expect(bosses.isRunning).toBe(false);
  health(GUARD, 0);
  expect(bosses.isRunning).toBe(true);
  // The effect is already playing. This call doesn't start a second effect, but resets flags such as
  // `hpState`.
  bosses.exitBattleResultState(true);
  vi.advanceTimersByTime(5000);
  expect([bosses.isRunning, bosses.hpState]).toEqual([false, false]);

  // `isReadyHp` is still true from the first death. Without this reset, the second death would be
  // ignored.
  bosses.resetHpReady();
  // With neither state set, the guard's death only sets `hpState`, and the effect waits for the
  // result to be closed.
  bosses.enterCrossBossCityState(false, false);
  health(GUARD, 0);
  expect(bosses.isRunning).toBe(false);
  bosses.exitBattleResultState(true);
  expect(bosses.isRunning).toBe(true);
  vi.advanceTimersByTime(5000);
  // `hpState` is still true at this point, so it is the boss's death that prevents another effect.
  health(BOSS, 0);
  bosses.exitBattleResultState(true);
  expect(bosses.isRunning).toBe(false);
});

test('automatic revivals are paid until the player has no money left', () => {
  // Sends nothing, because the player is still alive.
  bosses.reliveCrossBoss(2);
  bosses.on_isDead(true);
  bosses.setAutoRelive(true);
  scenes.sceneType = ROOM;
  bosses.checkTriggerReliveUI();
  scenes.sceneType = CITY;
  bosses.checkTriggerReliveUI();
  // Sends nothing, because the first request has no answer yet. The answer below clears that flag,
  // but the player stays dead until `on_isDead(false)`.
  bosses.checkTriggerReliveUI();
  bosses.onReliveCrossBoss(0);
  isRich = false;
  bosses.checkTriggerReliveUI();
  // A free revival skips the check for money, so this request is sent although `isRich` is false.
  bosses.reliveCrossBoss(2);
  expect(player.requests).toEqual([
    ['reliveCrossBoss', 1],
    ['reliveCrossBoss', 2],
  ]);
  expect([bosses.autoRelive, prompts]).toEqual([false, [['common_ingot_not_enough']]]);
});

test('automatic fights only start in the city while the activity is open, and end when the player leaves the city', () => {
  // The stubbed tables contain no cycles, so `cycleStart` leaves both times at 0 and they are set
  // by hand.
  Object.assign(bosses, { startTime: NOW - 100, endTime: NOW + 100 });
  bosses.setAutoFight(true);
  // Applies a change and returns how many fights start in the next 11 × 100 ms, just over one
  // round of the check that runs every second.
  const fights = (change: () => void) => {
    scenes.fightNpc.mockClear();
    change();
    for (let frame = 0; frame < 11; frame++) {
      vi.advanceTimersByTime(100);
      TimerManager.onFrame();
    }
    return scenes.fightNpc.mock.calls.length;
  };
  // The end of this test checks that the guard's health is reset when the player leaves the city.
  health(GUARD, 0.6);
  // The entries run in order and each change persists. The first gives 0 because the countdown is
  // still at 5 and nothing here lowers it. A forecast of `NOW + 1` blocks the fight, but one equal
  // to `NOW` leaves 0 seconds and allows it.
  expect([
    fights(() => {}),
    fights(() => (bosses.autoFightCD = 0)),
    fights(() => (bosses.openForecastTime = NOW + 1)),
    fights(() => (bosses.openForecastTime = NOW)),
    fights(() => bosses.on_isDead(true)),
    fights(() => bosses.on_isDead(false)),
    fights(() => (scenes.sceneType = ROOM)),
    fights(() => leave(CITY)),
  ]).toEqual([0, 1, 0, 1, 0, 1, 0, 0]);
  // The component ignores changes of health after the player has left the city.
  health(GUARD, 0.7);
  // A value of 0.6 would mean that leaving didn't reset the health, and 0.7 that the component was
  // still listening.
  expect(bosses.getBossHpByNpcID(GUARD)).toBe(0);
});

// The changes are functions because this table is built before `beforeEach` has created `bosses`.
// The required level is 3, so level 2 is refused.
test.each([
  [
    'a guild level that is too low',
    () => stub('Party', { in: { level: 2 } }),
    'cross_boss_party_level_limit',
  ],
  ['a punishment', () => bosses.on_punishTime(NOW + 1), 'cross_boss_punish_time'],
])('`reqEnterCrossBossCity` refuses the entry because of %s', (_, change, message) => {
  change();
  // With `showMsg` false, the refusal must be silent. The second call then adds exactly one
  // prompt.
  expect([bosses.reqEnterCrossBossCity(false), prompts.length]).toEqual([false, 0]);
  expect([bosses.reqEnterCrossBossCity(), prompts]).toEqual([false, [[message]]]);
});

test("`myPartyRankAndMyHurt` has the rank of the player's guild, and `myPartyRankLast` is the row with the player's ID", () => {
  const row = (partyId: number, rid: number, rank: number) => ({
    partyId,
    rid,
    rank,
    svrId: 1,
    partyName: '',
    hurt: 9,
  });
  bosses.onGetCrossBossPartyRankList([row(3, 1, 1), row(4, 1, 2)]);
  // The guild matches, but `rid` is 1 and the player's is 7. The last ranking needs both to match,
  // whereas the current one needs only the guild.
  bosses.onGetCrossBossLastPartyRankList([row(4, 1, 1)]);
  expect([bosses.myPartyRankAndMyHurt.rank, bosses.myPartyRankLast]).toEqual([2, undefined]);
  bosses.onGetCrossBossLastPartyRankList([row(4, 7, 1)]);
  expect(bosses.myPartyRankLast?.rank).toBe(1);
});
