/*
 * Tests the rules of `DungeonCon` for order, price, payment and red points without a server or
 * real windows. Before each test, a fresh `DungeonCon` is built from small tables and a fake
 * player. `sent` then collects the requests to the hall and `opened` the arguments of each
 * `openUI` call. The tests set `challengeNum` and `passId` directly on the dungeon infos, call a
 * method, and compare these two lists or the returned values.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { NoMoreConst } from '#data/NoMoreConst';
import { stub, stubPayments, useTables } from '#data/testing';
import { recording } from '#player/testing';
import { UI } from '#ui/UI';
import { checkTower } from '../dailyTower/redPoints';
import { DungeonCon } from './DungeonCon';

let dungeons: DungeonCon;
let player: Record<string, any>;
let sent: unknown[][];
let opened: unknown[][];
let ingots: number;

/**
 * Gives 1, 2 and 3 stars for the powers 0, 10 and 20.
 */
const round = (powerNum: number) => ({ powerNum, dropId: 0, starNum: powerNum / 10 + 1 });

beforeEach(() => {
  // Each dungeon has two free uses. The VIP bonus of 1 below adds a paid one, so no use is left
  // after three.
  const common = { bossName: 'a', challengeTimss: 2, cleanConsume: [20, 40], datas: [0, 10, 20].map(round) };
  useTables({
    MaterialData: [1, 2, 3, 4].map(id => ({
      id,
      ...common,
      minLv: id === 4 ? 50 : 0,
      showLv: id === 3 ? 60 : 0,
    })),
  });
  sent = [];
  ingots = 1000;
  const hall = recording(sent);
  player = {
    level: 10,
    maxAbility: 15,
    hall,
    // Reads `player.level` and `ingots` at the time of the call, so a test can change them after
    // the setup.
    checkGradeLevelLimit: (level: number) => player.level >= level,
    ownCurrencyNum: () => ingots,
    _vipManager: { getVipAddCount: () => 1 },
  };
  stubPayments();
  stub('Player', { in: player });
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  // Replaces `openUI`, so no window is created. `calls` is a live array that also shows later
  // calls.
  opened = vi.spyOn(UI.in, 'openUI').mockReturnValue().mock.calls;
  dungeons = new DungeonCon();
  // The owner supplies the level that filters the list and the hall that receives requests.
  (dungeons as any).owner = player;
  dungeons.onCreate();
});

afterEach(() => {
  // The flag is static and outlives the `DungeonCon` instance, so it would leak into the next
  // test.
  NoMoreConst.dungeonMaterialMop = false;
  vi.restoreAllMocks();
  dungeons.onDestroy();
});

const info = (id: number) => dungeons.materialInfos.get(id)!;

test("`getMaterialList` begins with open dungeons that have free uses, and omits dungeons far above the player's level", () => {
  // Dungeon 3 is missing because its `showLv` of 60 exceeds level 10. Dungeon 4 is listed but
  // closed, since its `minLv` is 50.
  expect(dungeons.getMaterialList().map(({ id }) => id)).toEqual([1, 2, 4]);
  info(1).challengeNum = 2;
  expect(dungeons.getMaterialList().map(({ id }) => id)).toEqual([2, 1, 4]);
  // With no use left, dungeon 1 falls even behind the closed dungeon 4, because remaining uses are
  // compared first.
  info(1).challengeNum = 3;
  expect(dungeons.getMaterialList().map(({ id }) => id)).toEqual([2, 4, 1]);
});

// A power of 15 allows round 2, so `passId` 1 leads to a fight and `passId` 2 to a sweep. The
// third use costs `cleanConsume[0]`, which is 20, and the fourth `cleanConsume[1]`, which is 40.
test.each<
  [name: string, used: number, passId: number, asksNoMore: boolean, sends: boolean, asks: object | undefined]
>([
  ['fights a new round', 0, 1, false, true, undefined],
  ['sweeps a passed round', 0, 2, false, true, undefined],
  ['asks before a paid sweep', 2, 2, false, false, { price: 20, name: 'a', id: 1 }],
  ['sends a paid sweep without a question if the player has disabled it', 2, 2, true, true, undefined],
  ['always asks before a paid fight', 2, 1, true, false, { price: 20, name: 'a', id: 1, isChallenge: true }],
  ['asks even if no use is left', 3, 1, false, false, { price: 40, name: 'a', id: 1, isChallenge: true }],
])('`reqChallengeMaterialPlot` %s', (_, used, passId, asksNoMore, sends, asks) => {
  Object.assign(info(1), { challengeNum: used, passId });
  NoMoreConst.dungeonMaterialMop = asksNoMore;
  dungeons.reqChallengeMaterialPlot(1);
  expect(sent).toEqual(sends ? [['reqChallengeMaterialPlot', 1]] : []);
  expect(opened).toEqual(asks ? [['BuyMaterialDungeonTimesLimitWindow', asks]] : []);
});

test('`reqAutoSweepMaterialPlot` is free while one of the dungeons has a free use, otherwise costs the total price', () => {
  dungeons.reqAutoSweepMaterialPlot();
  expect(sent).toEqual([]);
  // Dungeon 1 has used up its free uses but dungeon 2 hasn't, which makes the whole sweep free.
  for (const id of [1, 2]) Object.assign(info(id), { passId: 1, challengeNum: id === 1 ? 2 : 0 });
  expect(dungeons.sweepAllMoney).toBe(0);
  dungeons.reqAutoSweepMaterialPlot();
  expect(sent).toHaveLength(1);
  // Now both passed dungeons cost 20 each. Dungeons 3 and 4 add nothing, because no round has been
  // passed there.
  info(2).challengeNum = 2;
  expect(dungeons.sweepAllMoney).toBe(40);
  dungeons.reqAutoSweepMaterialPlot();
  expect([sent.length, opened]).toEqual([1, [['BuyMaterialDungeonTimesLimitWindow', { price: 40 }]]]);
  NoMoreConst.dungeonMaterialMop = true;
  // One ingot less than the price of 40, so no request is sent although the question is disabled.
  ingots = 39;
  dungeons.reqAutoSweepMaterialPlot();
  expect(sent).toHaveLength(1);
});

test('`onPassMaterialPlot` counts each victory and keeps the highest round; only the first victory in dungeon 2 opens the award window', () => {
  expect([1, 2].map(id => dungeons.showHalo(id))).toEqual([false, true]);
  dungeons.onPassMaterialPlot(2, 2);
  // A victory in a lower round still counts as a use but must not reduce `passId`.
  dungeons.onPassMaterialPlot(2, 1);
  expect([info(2).passId, info(2).challengeNum, dungeons.showHalo(2)]).toEqual([2, 2, false]);
});

test('shows the red point of a dungeon only while the dungeon has free uses', () => {
  const isRed = (uses: number) => {
    info(1).challengeNum = uses;
    return dungeons.checkMaterialRedTip(1);
  };
  // After four uses, the table has no further price, so the price is 0. The red point is still hidden,
  // because the player has no use left.
  expect([0, 1, 2, 3, 4, 9].map(isRed)).toEqual([true, true, false, false, false, false]);
});

test('hides the red point of the tower when only the last floor is left', () => {
  // In these rows, `preId` holds the ID of the following floor, and 0 on the last one.
  useTables({ TowerData: [1, 2, 3].map(id => ({ id, preId: id < 3 ? id + 1 : 0 })) });
  const afterFloor = (maxTowerId: number) => {
    player.maxTowerId = maxTowerId;
    return checkTower();
  };
  expect([0, 1, 2, 3].map(afterFloor)).toEqual([true, true, false, false]);
});
