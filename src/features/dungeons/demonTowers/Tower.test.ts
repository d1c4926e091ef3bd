/*
 * Tests the stages, fights, power items and bag of `Tower`, mostly through `DarkTower`. Before
 * each test, tables, scene, bag and player are replaced, and the tower is created last because it
 * builds its stages from the tables. The tests call the request methods, play the server by
 * calling the `on...` handlers, and then check `player.requests`, the prompts and the tower's
 * fields.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { DarkTowerRoom } from '#scene/rooms/demonRooms';
import { UI } from '#ui/UI';
import { DarkTower } from './DarkTower';
import { SoulTower } from './SoulTower';

/**
 * In seconds, like the start and kill times. `serverNow` is in milliseconds, hence the factor 1000
 * below.
 */
const NOW = 1_000_000;
const PILL = { id: 40, name: '体力丹', type: 1 };

let player: TestPlayer & Record<string, any>;
let tower: DarkTower;
let prompts: unknown[][];
let opened: unknown[][];
/**
 * Number of power items in the bag. The stub reads it at each call, so a test can change it
 * midway.
 */
let held: number;
let day: number;

/**
 * Five stages, which require the levels 10, 20, 30, 40 and 50. Stage 4 also requires plan level 3. The player
 * is in stage 2.
 */
beforeEach(() => {
  // Bosses 1, 2 and 3 of each stage. They respawn 60 seconds after a kill.
  const datas = [2, 4, 4].map((color, at) => ({ bossLevel: 1, color, time: 60, name: `魔${at}` }));
  const stages = [1, 2, 3, 4, 5].map(id => ({
    id,
    vit: 10,
    roleLv: 10 * id,
    datas,
    planLevel: id === 4 ? 3 : 0,
  }));
  useTables({
    DarkTowerData: stages,
    SoulTowerData: [{ id: 1, datas: [{ ...datas[0], reward: [40], probability: [50], firstDrop: 7 }] }],
    DropGroupData: [{ id: 7, data: [{ dropType: 0, item: { id: 40 }, min: 3 }] }],
    ItemData: [PILL],
    SystemParamData: { VIT_MAX_NUM: 5 },
  });
  held = 0;
  day = 9;
  vi.spyOn(DateUtils, 'serverNow', 'get').mockReturnValue(1000 * NOW);
  // Has the prototype of the real room without running its constructor, so `getData` without an ID
  // finds stage 2.
  const room = Object.create(DarkTowerRoom.prototype, { towerId: { value: 2 } });
  const scenes = { room, checkCanEnterScene: () => true, onReqBoss() {} };
  stub('SceneManager', { in: scenes });
  stub('NewFunction', { isOpen: (id: number) => id !== 90_081, openServerDay: () => day });
  stub('BagItems', {
    in: { getItemNumByItemId: () => held, useItem: () => held > 0, checkAllCapability: () => true },
  });
  // `mock.calls` is a live array, so later prompts appear in it too.
  prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  opened = vi.spyOn(UI.in, 'openUI').mockReturnValue().mock.calls;
  // Power 10 is exactly the `vit` of a stage, so one point less is already too little.
  player = stubPlayer({ level: 25, planId: 9, darkTowerPower: 10, darkTowerItemUseNum: 0 });
  tower = GameService.createGameCom(DarkTower, player, true);
});
afterEach(() => {
  // Must come before the mocks are restored: it resets the tower, which also ends the repeated
  // check of the automatic challenge.
  tower.onDestroy();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

// At level 5 no stage is open, but `getMaxId` still returns 1, so stages 1 to 3 are listed. At
// level 55 the locked stage 4 doesn't keep stage 5 from being the highest.
test.each([
  [25, 2, [1, 2, 3, 4]],
  [5, 1, [1, 2, 3]],
  // While the plan feature is locked, the plan level counts as 0, so stage 4 is locked.
  [45, 3, [1, 2, 3, 4, 5]],
  [55, 5, [1, 2, 3, 4, 5]],
])('at level %i, the highest allowed stage is %i and the listed stages are %j', (level, highest, listed) => {
  player.level = level;
  expect([tower.getMaxId(), tower.getStageList().map(({ id }) => id)]).toEqual([highest, listed]);
});

// The second request is dropped silently because the first has no answer yet. Only a running fight
// causes the prompt. Kill times belong to one stage, so boss 1 of stage 3 stays ready.
test('sends only one boss request at a time, and none during a fight', () => {
  tower.reqDarkTowerBoss(1);
  tower.reqDarkTowerBoss(2);
  expect(player.requests).toEqual([['reqDarkTowerBoss', 1]]);
  tower.onDarkTowerBoss(1, 0, NOW);
  tower.reqDarkTowerBoss(2);
  expect(prompts).toEqual([['dark_tower_has_boss']]);
  tower.onDarkTowerBossKilled(2, 1, NOW);
  expect([tower.inBoss, tower.getSubData(2, 1)!.isReady, tower.getSubData(3, 1)!.isReady]).toEqual([
    false,
    false,
    true,
  ]);
});

test('calling a boss without enough power uses a power item if automatic use is on, otherwise opens DarkTowerUseItemView', () => {
  player.darkTowerPower = 9;
  tower.reqDarkTowerBoss(1);
  expect([prompts, opened]).toEqual([[['dark_tower_power_not_enough']], [['DarkTowerUseItemView']]]);
  held = 1;
  tower.setAutoUse(true);
  tower.reqDarkTowerBoss(1);
  expect([tower.usingItem, tower.waitingToChallenge, player.requests]).toEqual([true, 1, []]);
  player.darkTowerPower = 29;
  tower.on_darkTowerPower(9);
  expect([tower.usingItem, tower.waitingToChallenge]).toEqual([false, 0]);
  expect(player.requests).toEqual([['reqDarkTowerBoss', 1]]);
  // If the bag has no power item, the tower doesn't store the boss request for later.
  player.darkTowerPower = 9;
  // Acts as if the last request had been answered. With the lock still set, `callBoss` would
  // return at once and the checks below would prove nothing.
  Object.assign(tower, { reqBossLock: false });
  held = 0;
  tower.reqDarkTowerBoss(1);
  expect([tower.usingItem, tower.waitingToChallenge]).toEqual([false, 0]);
});

// The fake timers must be on before `reqUseItem` starts its timer.
test('stops waiting for the power of a used item after five seconds', () => {
  vi.useFakeTimers();
  held = 1;
  tower.reqUseItem();
  expect(tower.usingItem).toBe(true);
  vi.advanceTimersByTime(6000);
  expect(tower.usingItem).toBe(false);
});

// Bosses 2 and 3 both have colour 4, and the stable sort keeps 2 in front. The defeat deselects
// colour 4, which rules out boss 3 as well, so boss 1 with colour 2 is next.
test('the automatic challenge calls the best boss of the selected colours, and skips a colour after a defeat', () => {
  tower.setColor.set(2, true).set(4, true);
  tower.setAutoChallenge(true);
  expect(player.requests).toEqual([['reqDarkTowerBoss', 2]]);
  tower.onDarkTowerBoss(2, 0, NOW);
  tower.onKilledByBoss();
  expect([tower.inBoss, tower.bossStartTime, tower.autoChallenge]).toEqual([false, -1, true]);
  tower.checkAutoChallenge();
  expect(player.requests.at(-1)).toEqual(['reqDarkTowerBoss', 1]);
});

// Boss 3 was killed 5 seconds ago and needs 60, so the challenge waits, although boss 1 is ready.
// With 61 seconds all are ready, and it stops.
test('the automatic challenge stops without power, but only after all bosses have respawned', () => {
  player.darkTowerPower = 0;
  tower.setColor.set(2, true);
  tower.onDarkTowerInfo([{ towerId: 2, bossId: 3, time: NOW - 5 }], []);
  tower.setAutoChallenge(true);
  expect([tower.autoChallenge, prompts]).toEqual([true, []]);
  tower.getSubData(2, 3)!.killTime = NOW - 61;
  tower.checkAutoChallenge();
  expect([tower.autoChallenge, prompts]).toEqual([false, [['dark_tower_power_not_enough']]]);
});

// The first call finds no boss because `bossId` is 0, so it changes nothing. After giving up, the
// reset replaces the -1 of a defeat with 0.
test('turns off the automatic challenge when the player gives up a fight', () => {
  tower.setAutoChallenge(true);
  tower.onKilledByBoss();
  expect(tower.autoChallenge).toBe(true);
  tower.onDarkTowerBoss(1, 0, NOW);
  tower.isCancel = true;
  tower.onKilledByBoss();
  expect([tower.autoChallenge, tower.isCancel, tower.bossStartTime]).toEqual([false, false, 0]);
});

// The second change has the same `idx` as the first and replaces it, so only the 5 remains. Type 3
// empties a slot, which has no effect for the unknown `idx` 9.
test("updates the tower's bag, and takes out all items with one request", () => {
  expect([tower.reqGetDarkTowerAward(), tower.checkReward()]).toEqual([false, false]);
  const item = { idx: 1, id: 40, num: 2, extra: '', fromId: 0 };
  tower.onDarkTowerBagChange([{ ...item, type: 1 }, undefined, { ...item, type: 2, num: 5 }]);
  tower.onDarkTowerBagChange([{ ...item, idx: 9, type: 3 }]);
  expect(tower.bagList.map(({ num }) => num)).toEqual([5]);
  expect([tower.reqGetDarkTowerAward(), player.requests]).toEqual([true, [['reqGetDarkTowerAward']]]);
  tower.onDarkTowerBagChange([{ ...item, type: 3 }]);
  expect(tower.checkReward()).toBe(false);
});

test('`getShowReward` contains the rewards for the first kill until the boss has been killed', () => {
  const souls = GameService.createGameCom(SoulTower, player, true);
  const types = () =>
    souls.items
      .get(1)!
      .getItem(1)!
      .getShowReward()
      .map((each: any) => each.type);
  expect(types()).toEqual([1, 2]);
  souls.onSoulTowerBossKilled(1, 1, NOW);
  expect(types()).toEqual([2]);
  souls.reqEnterSoulTower();
  expect(player.requests).toEqual([['reqEnterSoulTower', 1]]);
  // `afterEach` destroys only `tower`.
  souls.onDestroy();
});
