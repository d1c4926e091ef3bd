/*
 * Feeds server answers and player requests to one `SoldierCon` and compares what comes out:
 * events, prompts, requests, hero attributes and offers to buy material. Before each test, new
 * tables, a new player and a new `SoldierCon` are set up. The stubs read the bag and the closed
 * features from variables, which a test can reassign at any point. Events, prompts and opened
 * windows are collected as strings in one list, `told`, so their order can be checked too.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { SoldierCon } from './SoldierCon';

const RATIONS = 1;
const MARROW = 2;
const STONE = 3;
const TOKEN = 4;
const DRESS = 5;
const LEVEL = 6;

let player: TestPlayer;
let soldiers: SoldierCon;
let bag: Record<number, number>;
let closed: number[];
let told: unknown[];
const gate = vi.fn();

// The listeners are added once for the whole module. They still write to the current test's list,
// because the callback reads the variable `told` when an event arrives, after `beforeEach` has
// replaced the array.
for (const code of [
  Events.soldiersLoaded,
  Events.soldierSent,
  Events.soldierActivated,
  Events.soldiersRaised,
  Events.soldiersGraded,
  Events.soldierStarred,
  Events.soldierExteriorWorn,
  Events.soldierExteriorWon,
] as const) {
  // Joins the code, the IDs and the new level with spaces, and leaves out what the event doesn't
  // carry.
  App.addL(code, (data?: any) =>
    told.push(
      [code, ...(data?.idArr ?? []), ...(data?.newLevel === undefined ? [] : [data.newLevel])].join(' '),
    ),
  );
}

const state = (soldierId: number, values = {}) => ({
  soldierId,
  soldierLv: 1,
  exp: 0,
  gglv: 1,
  ggexp: 0,
  starLv: 1,
  starExp: 0,
  fashionId: 0,
  SoldierFashionInfo: [],
  ...values,
});
const load = (...list: ReturnType<typeof state>[]) => soldiers.onLoadSoldierInfo(list as never);
const soldier = (id: number) => soldiers.sysInfo.getInfoById(id)!;

beforeEach(() => {
  // `gate` outlives the tests, so without this the calls of an earlier test would still be in
  // `gate.mock.calls`.
  gate.mockClear();
  told = [];
  bag = {};
  closed = [];
  const row = (id: number, quality: number, more = {}) => ({ id, quality, isStorage: 1, starId: 1, ...more });
  // One step costs 2 items and 100 of the currency, and 25 experience is needed for the next
  // level. The rows of `GeneralLvData` add 10 experience per step.
  const step = { exp: 25, consumeNumber: 2, moneyType: 3, moneyNum: 100, itemMarketId: 9 };
  const dress = (id: number, quality: number) => ({
    id,
    quality,
    activationItem: DRESS,
    costNum: 1,
    datas: [{ level: 1, costNum: 2 }, { level: 2 }],
  });
  useTables({
    HeroData: [{ id: 70, skillList: [] }],
    SoldierData: [
      row(1, 3, { exteriorId: [7, 2, 4, 9, 8] }),
      row(2, 5, { activationItem: TOKEN, activationItem2: STONE, costNum2: 3 }),
      row(3, 4, { activationItem2: STONE }),
      row(4, 2),
      row(5, 6),
    ],
    SoldierExteriorData: [dress(7, 3), dress(2, 5), dress(4, 3), dress(9, 1), dress(8, 4)],
    AttData: [{ id: 1, name: 'pa', type: 2, accuracy: 1 }],
    EquipRandomAttData: [{ id: LEVEL, type: 5, att: [{ att: 'pa', min: 30 }] }],
    GeneralLvData: [1, 2, 3].map(id => ({
      id,
      ...step,
      addExp: 10,
      addAttId: LEVEL,
      consumeItem: RATIONS,
    })),
    GeneralAptitudeData: [
      {
        id: 1,
        // None of these general grades raises the second skill to level 2.
        data: [
          [1, 1],
          [2, 1],
          [1, 2],
          [2, 3],
        ].map(([skillId, skillLv]) => ({ ...step, upgradeExp: 0, consumeItem: MARROW, skillId, skillLv })),
      },
    ],
    SoldierStarData: [
      {
        id: 1,
        data: [
          { star: 1, consumeItem: STONE, consumeNumber: 5, singleUse: 2 },
          { star: 2, buffId: 21 },
          { star: 3, buffId: 22 },
        ],
      },
    ],
  } as object);
  useMessages({});
  stub('NewFunction', { isOpen: (id: number) => !closed.includes(id) });
  stub('ShareView', { showView_Soldier: () => told.push('celebrated') });
  stub('PlatformUtils', { costInterface: gate });
  // Looks into `bag` on each call, so assigning a new object changes what the player holds. Items
  // that aren't listed count as 0.
  stub('com.BagItems', { in: { getItemNumByItemId: (id: number) => bag[id] ?? 0 } });
  player = stubPlayer({ upSoldierId: 0 } as object);
  soldiers = GameService.createGameCom(SoldierCon, player, true);
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void told.push(`says ${id}`));
  vi.spyOn(UI.in, 'openUI').mockImplementation(name => void told.push(`opens ${name}`));
});

test('raises an event for each successful answer of the server, even if nothing has changed', () => {
  Object.assign(player, { upSoldierId: 1 });
  // Soldier 99 isn't in the table and is skipped. Level and experience are common to the soldiers,
  // so the last record (level 3, experience 5) replaces the level 2 of the first.
  load(state(1, { soldierLv: 2 }), state(99), state(3, { soldierLv: 3, exp: 5 }));
  expect(told).toEqual([`${Events.soldierSent} 0 1`, Events.soldiersLoaded]);
  expect([soldiers.sysInfo.levelInfo.level, soldiers.sysInfo.levelInfo.exp]).toEqual([3, 5]);
  told = [];
  soldiers.onSoldierActive(0, { soldierId: 2 });
  // The refusal 15 is shown to the player, and level 9 isn't applied. The next call repeats the
  // values already loaded and still raises its event.
  soldiers.onSoldierLvUp(15, 9, 9);
  soldiers.onSoldierLvUp(0, 3, 5);
  soldiers.onBattleSoldier(0, 1);
  soldiers.onBattleSoldier(0, 0);
  expect(told).toEqual([
    `${Events.soldierStarred} 2 1`,
    'celebrated',
    `${Events.soldierActivated} 2`,
    'says 15',
    `${Events.soldiersRaised} 3`,
    `${Events.soldierSent} 1 0`,
  ]);
});

test('gives the heroes the attributes of the common level as soon as the first soldier is active', () => {
  const given: unknown[] = [];
  const props = { setPropSlot: (...gain: unknown[]) => given.push(gain), delPropSlot: () => {} };
  soldiers.addHero({ $eid: 1, props } as never);
  load();
  expect(given).toEqual([]);
  soldiers.onSoldierActive(0, { soldierId: 2 });
  expect(given).toEqual([['pa', 'Sd_lv_0', 30]]);
});

test('lists soldiers that can be activated before the soldier in battle', () => {
  Object.assign(player, { upSoldierId: 4 });
  load(state(1), state(4));
  const ids = () => soldiers.sysInfo.infoArr.map(({ id }) => id);
  // Soldier 4 is in battle and soldier 1 is active. The inactive ones follow with the qualities 4,
  // 5 and 6.
  expect(ids()).toEqual([4, 1, 3, 2, 5]);
  // The second activation item has no effect if the soldier has no `costNum2`.
  bag = { [STONE]: 3 };
  // Three stones are enough for soldier 2, even without its token, so it moves to the front.
  expect(ids()).toEqual([2, 4, 1, 3, 5]);
});

test('the general grade raises skills without skipping a level, and the stars unlock buffs', () => {
  // Skill 1 gets its levels 1 and 2 from the rows 1 and 3. Skill 2 gets level 1 from row 2, but
  // row 4 offers level 3 while the skill is at 1, so it stays at 1.
  load(state(1, { gglv: 4, starLv: 2 }));
  const { skillInfoArr, buffInfoArr } = soldier(1).skillModuleInfo;
  expect(skillInfoArr.map(({ curSkillLv, isUnlock }) => [curSkillLv, isUnlock])).toEqual([
    [2, true],
    [1, true],
  ]);
  expect(buffInfoArr.map(({ buffId, isUnlock }) => [buffId, isUnlock])).toEqual([
    [21, true],
    [22, false],
  ]);
  expect(soldier(2).skillModuleInfo.skillInfoArr.map(({ curSkillLv }) => curSkillLv)).toEqual([0, 0]);
});

test('`get_costItemId` returns the activation item of an inactive soldier, but not for the general grade', () => {
  load(state(1));
  const costs = (id: number) =>
    [1, 2, 3].flatMap(slot => ['gg', 'level', 'star'].map(kind => soldier(id).get_costItemId(kind, slot)));
  // The values go slot by slot, each with general grade, level and star. The plain 3 is the
  // `moneyType` of a step; it has the same number as `STONE` but isn't an item.
  expect(costs(1)).toEqual([MARROW, RATIONS, STONE, 3, 3, STONE, 3, 3, STONE]);
  expect(costs(2)).toEqual([MARROW, TOKEN, TOKEN, 3, STONE, STONE, 3, 0, 0]);
});

test('requests an upgrade if the player has the material, offers to buy missing material, and shows why an upgrade is impossible', () => {
  // No soldier is loaded yet, which causes the first `soldier_no_active`. The second one comes
  // from the stars of the inactive soldier 2.
  soldiers.soldierLvUp();
  load(state(1), state(3, { starLv: 3 }));
  closed = [20_070];
  soldiers.soldierGgLvUp();
  closed = [];
  soldiers.soldierStarLvUpAll(3);
  soldiers.soldierStarLvUpAll(2);
  soldiers.onSoldierLvUp(0, 3, 0);
  told = told.filter(each => String(each).startsWith('says'));
  soldiers.soldierLvUpAll();
  expect([told, player.requests]).toEqual([
    ['says soldier_no_active', 'says soldier_max_star', 'says soldier_no_active', 'says common_max_lv'],
    [],
  ]);
  // Returns to level 1, because at level 3 the next request would be refused again.
  soldiers.onSoldierLvUp(0, 1, 0);

  // The level needs 2.5 more feedings. In this test, feedings for the general grade give no experience, so the client
  // doesn't offer to buy material for them.
  soldiers.soldierLvUpAll(true);
  soldiers.soldierGgLvUpAll(true);
  soldiers.soldierActive(2);
  // The 2.5 feedings are rounded up to 3, so the offer is 3 × 2 = 6 rations and 3 × 100 = 300 of
  // the currency. The mock calls no handler, so nothing is requested yet.
  expect(gate.mock.calls.map(([cost, , , { isHideIndex }]) => [isHideIndex, cost])).toEqual([
    [
      'soldierLvUpAll',
      {
        itemArr: { itemId: RATIONS, num: 6, marketId: 9 },
        currencyArr: { moneyType: 3, num: 300 },
        isCoin: true,
      },
    ],
    [undefined, [{ itemArr: { itemId: TOKEN, num: 1 } }, { itemArr: { itemId: STONE, num: 3 } }]],
  ]);
  // Two rations pay for one feeding. That is enough to send the request, although the whole level
  // takes 6.
  bag = { [RATIONS]: 2 };
  soldiers.soldierLvUpAll(true);
  expect(player.requests).toEqual([['soldierLvUpAll', 0]]);
});

test('lists the worn exterior first, and refuses impossible changes of exteriors', () => {
  const SoldierFashionInfo = [7, 2, 4].map(fashionId => ({
    soldierId: 1,
    fashionId,
    level: 1,
    grade: 1,
    exp: 0,
  }));
  load(state(1, { fashionId: 7, SoldierFashionInfo }));
  expect(
    soldier(1)
      .getExteriorList()
      .map(({ id }) => id),
  ).toEqual([7, 2, 4, 9, 8]);
  told = [];
  bag = { [DRESS]: 2 };
  soldiers.reqActiveSoldierFashion(1, 7);
  soldiers.reqChangeSoldierFashion(1, 7);
  // Exterior 9 has no current level, so this ends without a prompt or a request.
  soldiers.reqLevelUpSoldierFashion(1, 9);
  // Confirms the payment once, so that the next request goes out.
  gate.mockImplementationOnce((_, { successHandler }) => successHandler());
  soldiers.reqLevelUpSoldierFashion(1, 7);
  soldiers.reqChangeSoldierFashion(1, 0, 7);
  expect([told, player.requests, soldier(1).curExteriorId]).toEqual([
    ['says war_spirit_exterior_already_active', 'says war_spirit_exterior_already_battle'],
    [
      ['reqLevelUpSoldierFashion', 1, 7],
      ['reqChangeSoldierFashion', 1, 0],
    ],
    7,
  ]);
  soldiers.onLevelUpSoldierFashion(0, 1, 7);
  told = [];
  soldiers.reqLevelUpSoldierFashion(1, 7);
  expect(told).toEqual(['says war_spirit_exterior_full_level']);
});

test('logs a warning if the attributes of exteriors are created twice without being cleared', () => {
  // `mock.calls` is a live array, so `warned` also receives the warnings logged later.
  const warned = vi.spyOn(GameLog, 'warning').mockReturnValue().mock.calls;
  soldiers.refreshAllHero();
  soldiers.onActiveSoldierFashion(0, 1, 7);
  expect(warned).toEqual([]);
  // Called directly, while the attributes from the calls above are still kept. The slots of one
  // exterior are handled before the next exterior, so the first three warnings are one of each
  // kind.
  soldiers.onPropsAdd();
  expect(warned.slice(0, 3)).toEqual([
    ['onexteriorLevelAttAdd has atts'],
    ['onexteriorGradeAttAdd has atts'],
    ['onexteriorGradeExpAttAdd has atts'],
  ]);
  vi.restoreAllMocks();
});
