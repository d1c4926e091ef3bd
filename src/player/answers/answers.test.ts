/*
 * Calls the player's handlers for server answers directly and checks what they set off. The shared
 * `steps` log collects events, messages, requests, opened views and calls to the player's
 * components in order, so most tests compare whole sequences. Where a test has several stages,
 * `steps.splice(0)` reads and empties the log so that the next stage starts from nothing. Tables,
 * timers and the player are set up anew before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useTables } from '#data/testing';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { Player } from '../Player';
import { makePlayer, record, steps } from './testing';
import '#features/competition/encounter/playerLadder';
import '#features/dungeons/dailyTower/playerTower';

let player: Player;

beforeEach(() => {
  vi.useFakeTimers();
  // The floors form a chain through `preId`: 1, 2, 34. Floor 1 needs the power 10 and the level 2.
  // Task 8 and the payment 5 are used by later tests.
  useTables({
    TowerData: [
      { id: 1, layer: 1, floor: 1, x: 10, minLv: 2 },
      { id: 2, preId: 1, layer: 1, floor: 2, x: 20 },
      { id: 34, preId: 2, layer: 3, floor: 4 },
    ],
    ChargeData: [{ id: 5, price: 6 }],
    SystemParamData: { CHANGE_SEX_TASK: 8 },
  });
  player = makePlayer({ name: '李白' });
  record(player);
});

afterEach(() => {
  GameService.removeEntities();
  // Undoes the spies on shared objects such as `SceneManager` and `classes`, which would otherwise
  // affect the tests that follow.
  vi.restoreAllMocks();
  vi.useRealTimers();
});

// An award can be collected only with a rank, an award and `isGot` false. Each of the first three
// rows breaks exactly one of these conditions.
test.each<[rank: number, award: number, isGot: boolean, canGet: boolean]>([
  [0, 5, false, false],
  [12, 0, false, false],
  [12, 5, true, false],
  [12, 5, false, true],
])(
  'with the ladder rank %i, the award %i and isGot %s, encounterReward is %s',
  (rank, award, isGot, canGet) => {
    player.onReqEncounterAward(rank, award, isGot);
    expect([player.encounterReward, ...steps]).toEqual([canGet, [Events.ladderAwardKnown, { canGet }]]);
  },
);

test('passes the old and the new rank to the battle result after a ladder fight', () => {
  // The empty implementation keeps the real end of the battle from running.
  const battleOver = vi.spyOn(SceneManager.in, 'battleOver').mockImplementation(() => {});
  player.onEncounterEnd(0, 0, 1, 30, 18, []);
  expect(player.encounterRank).toBe(18);
  expect(battleOver).toHaveBeenCalledWith(0, 10, 0, 1, [], { oldrank: 30, rank: 18 });
});

test('shows the message for the error code of a failed request', () => {
  player.onMopEncounter(7, 1, []);
  player.onChallengeEncounter(7);
  player.onGetEncounterAward(7, 0, []);
  player.onChangeName(7);
  player.onFinishPartyTask(7, 1);
  expect(steps.splice(0)).toEqual(Array(5).fill(['says', 7]));
  // This handler also switches off the automatic tower before it shows the message, so it is
  // checked apart from the others.
  player.onChallengeEverydayTower(7);
  expect(steps).toEqual([
    ['_dungeonController.autoTower.set', false],
    ['says', 7],
  ]);
});

test('raises an event for an accepted task, then passes the task to the task feature', () => {
  // `taskId` equals `CHANGE_SEX_TASK` in the tables, which is why the last step opens
  // `ChangeSexView`.
  const task = { taskId: 8, state: 4, valueList: [1], time: 2 } as any;
  player.acceptTaskResult(task);
  player.reportTaskResult(8, 0, 0, 0, 0, 0, [], 0);
  expect(steps).toEqual([
    [Events.taskAccepted, { taskId: 8 }],
    ['_task.updateTask', expect.objectContaining(task)],
    ['_task.acceptTaskResult', expect.objectContaining(task)],
    ['_task.reportTaskResult', 8, 0, 0, 0, 0, 0, [], 0],
    ['opens', 'ChangeSexView'],
  ]);
});

// In the VIP row, power and level are more than enough, so only the VIP count of 0 can stop the
// request.
test.each<[string, Partial<Player>, vip: number, sent: boolean]>([
  ['a new player meets the conditions of the first floor', { maxTowerId: 0, ability: 10, level: 2 }, 1, true],
  ["the player's level is too low", { maxTowerId: 0, ability: 10, level: 1 }, 1, false],
  ["the player's power is too low", { maxTowerId: 2, ability: 9, level: 2 }, 1, false],
  ["the player's VIP level doesn't allow it", { maxTowerId: 2, ability: 99, level: 9 }, 0, false],
  [
    'the conditions are those of the highest passed floor',
    { maxTowerId: 34, ability: 20, level: 1 },
    1,
    true,
  ],
])('`reqAutoPassTower` sends a request only if the player can sweep a floor: %s', (_, values, vip, sent) => {
  Object.assign(player, values, {
    _items: { checkAllCapability: () => true },
    _vipManager: { getVipAddCount: () => vip },
  });
  // Together with `checkAllCapability`, this lets the other checks pass, so a missing request
  // comes from the values in the row.
  vi.spyOn(SceneManager.in, 'checkCanEnterScene').mockReturnValue(true);
  player.reqAutoPassTower();
  expect(steps).toEqual(sent ? [['asks', 'reqAutoPassTower']] : []);
  // Row 34 with layer 3 and floor 4 gives the stage 24. An ID that isn't in the table gives 0.
  expect([player.getTowerStage(34), player.getTowerStage(99)]).toEqual([24, 0]);
});

test('requests another player by ID or name, at most once a minute', () => {
  const other = { master: { rid: 1001, name: '杜甫' } } as any;
  const callback = vi.fn();
  player.getAnotherPlayerInfo(1001, true, callback);
  expect(steps.splice(0)).toEqual([['asks', 'getAnotherPlayerInfo', 1001, '']]);
  player.onAnotherPlayerInfo(other, true);
  // Hides the imported function `record` for the rest of this test.
  const record = player.otherPlayerInfo.get(1001);
  expect(callback.mock.calls).toEqual([[record]]);
  expect(steps.splice(0)).toEqual([['opens', 'PlayerInfoWindowView', record]]);

  // The stored answer is less than a minute old and is also found by name, so the window opens
  // without a request.
  player.getAnotherPlayerInfo('杜甫');
  expect(steps.splice(0)).toEqual([['opens', 'PlayerInfoWindowView', record]]);
  // After exactly 60 seconds the stored answer no longer counts, and the next call asks the server
  // again.
  DateUtils.serverNow += 60_000;
  player.getAnotherPlayerInfo(1001, false, callback);
  expect(steps.splice(0)).toEqual([['asks', 'getAnotherPlayerInfo', 1001, '']]);
  // With the window already open, the answer raises an event instead of opening it again.
  vi.spyOn(UI.in, 'isOpen').mockReturnValue(true);
  player.onAnotherPlayerInfo(other, true);
  expect(steps.splice(0).map(([event]) => event)).toEqual([Events.otherPlayerKnown]);

  // `needOpenUI` of the last request by name also applies to later answers.
  vi.mocked(UI.in.isOpen).mockReturnValue(false);
  player.onAnotherPlayerInfo(other, true);
  expect(steps.splice(0).map(([event]) => event)).toEqual(['opens']);

  // No request is sent for the ID 100: the callback and the window get undefined at once. An empty
  // name only shows a message.
  player.getAnotherPlayerInfo(100, true, callback);
  player.getAnotherPlayerInfo('');
  expect(callback).toHaveBeenLastCalledWith(undefined);
  expect(steps).toEqual([
    ['opens', 'PlayerInfoWindowView', undefined],
    ['says', 'fighter_math_bookmake_orid_err'],
  ]);
});

test('stores attribute details by attribute and slot', () => {
  // The keys have no quotes here, so the text isn't strict JSON. The second call uses strict JSON,
  // and both must be read.
  player.onGetPropertyDetails(
    '[{name:"maxHp",details:[{name:"value",value:9},{name:"valuelist",value:{PetC:4}}]},{name:"pa",value:3}]',
  );
  player.onGetPropertyDetails('[{"name":"maxHp","details":[{"name":"value","value":10}]}]');
  // The second answer replaces `value` (9 becomes 10) but keeps the `valuelist` of the first. An
  // attribute without `details` stores its plain value, 3, with an empty `valuelist`.
  expect(Object.fromEntries(player.serverPropList)).toEqual({
    maxHp: { value: 10, valuelist: { PetC: 4 } },
    pa: { value: 3, valuelist: {} },
  });
  // Malformed text must not throw or remove the attributes stored before.
  player.onGetPropertyDetails('[{]');
  expect([player.serverPropList.size, player.serverTotalSlotDic.size]).toEqual([2, 0]);
});

// The first column lists the classes that the room counts as an instance of. `MaterialRoom` is
// given up only during a fight, whereas the other two rooms of the type `LRoom` are quit even
// then.
test.each<[scene: string, isPlaying: boolean, how: string]>([
  ['MaterialRoom LRoom', true, 'giveUp'],
  ['MaterialRoom LRoom', false, 'quit'],
  ['DarkTowerRoom LRoom', true, 'quit'],
  ['PlotRoom LRoom', true, 'quit'],
  ['PKRoom', true, 'giveUp'],
  ['PartyRoom', true, 'giveUp'],
  ['TeamDungeonRoom', true, 'quit'],
])('`exitScene` leaves a %s (fight running: %s) by calling %s', (names, isPlaying, how) => {
  const agent = { quit: vi.fn(), giveUp: vi.fn() };
  const room = { isPlaying, isSlowRate: false, getAgentByRid: () => agent };
  vi.spyOn(SceneManager, 'in', 'get').mockReturnValue({ room } as never);
  vi.spyOn(classes, 'find').mockImplementation(
    ((name: string) =>
      class {
        /**
         * Makes `instanceof` true for the listed class names, so the test needs no real room
         * classes.
         */
        static [Symbol.hasInstance](object: unknown) {
          return object === room && names.split(' ').includes(name);
        }
      }) as never,
  );
  // While `isSlowRate` is set, the call must do nothing. The counts at the end cover both calls,
  // so a `giveUp` made here would show up there.
  room.isSlowRate = true;
  player.exitScene();
  expect(agent.quit).not.toHaveBeenCalled();
  room.isSlowRate = false;
  player.exitScene();
  expect([agent.quit.mock.calls.length, agent.giveUp.mock.calls.length]).toEqual(
    how === 'quit' ? [1, 0] : [0, 1],
  );
});

test('announces a game feature that has opened, then raises the event for it', () => {
  player.onFuncStateChanged(10010, 1, true);
  // Later steps refresh other features and are cut off. `functionOpened` isn't in the log yet,
  // because it is delayed by 1 ms.
  expect(steps.splice(0).slice(0, 2)).toEqual([
    ['_func.openUIById', 10010],
    [Events.functionStateChanged, { funcId: 10010, state: 1, isFirst: true }],
  ]);
  vi.advanceTimersByTime(1);
  expect(steps.splice(0)).toEqual([[Events.functionOpened, { id: 10010 }]]);
  // State 3 closes the feature. `functionClosed` is raised at once and comes before the general
  // event.
  player.onFuncStateChanged(10010, 3, false);
  expect(steps.slice(0, 2).map(([event]) => event)).toEqual([
    Events.functionClosed,
    Events.functionStateChanged,
  ]);
});

test('adds payments to all activities that count them', () => {
  const recharge = { total: 4, set_total: (total: number) => Object.assign(recharge, { total }) };
  const shown: Record<number, object[]> = {
    71091: [{ data: {} }, { data: recharge }],
    71090: [{ type: 15, mainActivityId: 7 }],
  };
  const activities = {
    getInfoArrByFuncId: (funcId: number) => shown[funcId] ?? [],
    getFullSvrRanks: vi.fn(),
    triggerRedTip: vi.fn(),
  };
  Object.assign(player, { _dynamicActivityCon: activities });
  player.onPaySuccess(5, 1, 6);
  // The total of 4 plus the payment of 6 gives 10.
  expect(recharge.total).toBe(10);
  // 7 is the `mainActivityId` of the entry under 71090, whose ranking is requested again after the
  // payment.
  expect(activities.getFullSvrRanks).toHaveBeenCalledWith(7);
  expect(activities.triggerRedTip).toHaveBeenCalled();
});
