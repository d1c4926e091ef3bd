/*
 * Runs WarSpiritCon against small tables, a stubbed player and a mocked `costInterface`.
 * `beforeEach` sets the tables and stubs first and creates the controller after them, because its
 * creation already reads the rows. The tests feed in server answers through `load` and the `on...`
 * methods, then read the results from the war spirits, `player.requests`, `told` and `gate`. Bag,
 * suit and open state are plain variables that the stubs read when called, so a test can change
 * them halfway through.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Feature } from '#data/features';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { WarSpiritCon } from './WarSpiritCon';

const TOKEN = 1;
const FLAME = 2;
const MASK = 3;
const DRESS = 7;

let player: TestPlayer;
let spirits: WarSpiritCon;
let bag: Record<number, number>;
let isOpen: boolean;
let told: string[];
/**
 * The stubbed SuitCon hands out this same object, so a new `curIndex` counts at once. It outlives
 * a test, hence the reset in `beforeEach`.
 */
const suit = { curIndex: 0 };
const gate = vi.fn();

const spirit = (id: number) => spirits.getInfo(id)!;
const levels = () => [1, 2, 3].map(id => spirit(id).level);
/**
 * Sends states for two of the three war spirits. The second has `lv` 3 of its own, which shows
 * whether the shared level replaces it. `more` overrides fields of the first.
 */
const load = (lv: number, more = {}) =>
  spirits.onWarSpiritData([
    { id: 1, lv, selectExteId: 0, exteriorList: [], ...more },
    { id: 2, lv: 3, selectExteId: 0, exteriorList: [] },
  ] as never);

beforeEach(() => {
  gate.mockClear();
  told = [];
  bag = {};
  isOpen = true;
  suit.curIndex = 0;
  // Cost and attribute row follow the level: level 2 costs 2 FLAME and points to attribute row 2,
  // whose `min` is 10 * 2 = 20.
  const level = (id: number, skillLv: number[], buffLv: number[]) => ({
    level: id,
    costItem: FLAME,
    costNum: id,
    attId: id,
    skillLv,
    buffLv,
  });
  useTables({
    AttData: [{ id: 1, name: 'pa', type: 2 }],
    EquipRandomAttData: [1, 2, 3, 11].map(id => ({
      id,
      type: 5,
      att: [{ att: 'pa', min: 10 * id, max: 0 }],
    })),
    HeroData: [{ id: 9, skillList: [90, 91] }],
    SkillDataNew: [90, 91].map(id => ({ id, name: '', levelList: [{}, {}] })),
    BuffDataNew: [{ id: 5 }],
    ExteriorData: [{ id: DRESS, activationItem: MASK, costNum: 1, datas: [{ level: 1, attId: 11 }] }],
    WarSpirit: [0, 2, 4].map((needSuitLv, place) => ({
      id: place + 1,
      heroId: 9,
      buffId: [5],
      needSuitLv,
      maxLv: 1021,
      activeItem: TOKEN,
      costNum: 1,
      fashionId: place ? [] : [DRESS],
      // All war spirits use the three levels of the first one. The level in the rows of the other war spirits isn't
      // used.
      datas: place ? [level(1, [2], [2])] : [level(1, [0], [1]), level(2, [1], [1]), level(3, [5], [2])],
    })),
  } as object);
  useMessages({ war_spirit_skill_active: 'from {$0}', war_spirit_skill_level_up: 'next {$0}' });
  stub('NewFunction', { isOpen: () => isOpen });
  stub('PlatformUtils', { costInterface: gate });
  stub('com.SuitCon', { in: { sysInfo: { getSuitInfoByType: () => suit } } });
  stub('com.BagItems', { in: { getItemNumByItemId: (id: number) => bag[id] ?? 0 } });
  player = stubPlayer({ battleWarSpiritId: 0, isTrans: false } as object);
  spirits = GameService.createGameCom(WarSpiritCon, player, true);
  // Codes and text IDs both become strings here, so a refusal with code 15 is recorded as '15'.
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void told.push(`${id}`));
});

test('gives all war spirits the level of the first one, but gives the attributes of this level to the heroes only once', () => {
  const given = new Map<string, number>();
  const props = {
    setPropSlot: (name: string, key: string, value: number) => given.set(`${name} ${key}`, value),
    delPropSlot: (name: string, key: string) => given.delete(`${name} ${key}`),
  };
  spirits.addHero({ $eid: 1, props } as never);
  load(2, { exteriorList: [{ id: DRESS, lv: 1 }] });
  // Level 1 of the exterior points to attribute row 11, so it gives 10 * 11 = 110, even though
  // `selectExteId` is 0 and it isn't worn.
  const dress = ['pa WarSpi_1_exter_7_0', 110];
  expect([levels(), [...given]]).toEqual([
    [2, 2, 2],
    [['pa WarSpi_lv_id_1_0', 20], dress],
  ]);
  // Code 15 is a refusal and changes nothing, while 0 raises the level from 2 to 3. The level's
  // entry then comes after the exterior's, because its slot is deleted and set again.
  spirits.onLvUpWarSpirit(15, 1);
  spirits.onLvUpWarSpirit(0, 1);
  expect([levels(), [...given], told]).toEqual([[3, 3, 3], [dress, ['pa WarSpi_lv_id_1_0', 30]], ['15']]);
  isOpen = false;
  spirits.onPropsRefreshByFunc([{ funcId: Feature.WAR_SPIRITS }]);
  expect(given.size).toBe(0);
});

test('the skills of a war spirit need a level and soul seals, while the buffs only need a level', () => {
  const state = (id: number) => {
    const [[skill], [buff]] = [spirit(id).skillList, spirit(id).buffList];
    return [skill.isUnlock, skill.skillLevel, skill.conditionTxt, buff.isUnlock, buff.conditionTxt];
  };
  load(1);
  expect(state(1)).toEqual([false, 0, 'from 2', true, 'next 3']);
  load(2);
  expect([state(1), state(2)]).toEqual([
    [true, 1, '', true, 'next 3'],
    [false, 1, 'from 2', true, 'next 3'],
  ]);
  // No event is sent here: the lock is worked out from the suit's present level when it is read.
  suit.curIndex = 2;
  expect(state(2)[0]).toBe(true);
  // The skill stays at its last level, although the table has a higher one.
  load(3);
  expect(state(1).slice(0, 2)).toEqual([true, 2]);
});

test('sends a request if the player has the material, offers to buy missing material, and shows the reason for a refusal', () => {
  // At level 0 there is no level row, so this request ends without a message. The activation does
  // reach `gate`, as the bag is empty.
  spirits.reqLvUpWarSpirit(1);
  spirits.reqActiveWarSpirit(1);
  expect([gate.mock.lastCall?.[0], player.requests, told]).toEqual([
    {
      itemArr: expect.objectContaining({ itemId: TOKEN, num: 1 }),
      currencyArr: undefined,
      isCoin: undefined,
    },
    [],
    [],
  ]);
  load(2);
  spirits.reqActiveWarSpirit(1);
  spirits.reqLvUpWarSpirit(1);
  expect(gate.mock.lastCall?.[3]).toMatchObject({ isHideIndex: 'reqLvUpWarSpirit' });
  // Level 2 costs 2 FLAME, so exactly enough is in the bag and the request goes out directly.
  bag[FLAME] = 2;
  spirits.reqLvUpWarSpirit(1);
  spirits.reqUpBattleExterior(1, 0);
  spirits.reqUpBattleWarSpirit(2);
  // Both refusals still show their message with the feature closed, since `isTrans` is tested
  // before `isOpen`.
  Object.assign(player, { isTrans: true, battleWarSpiritId: 1 });
  isOpen = false;
  spirits.reqUpBattleWarSpirit(1);
  spirits.reqUpBattleExterior(1, DRESS);
  expect(player.requests).toEqual([
    ['reqLvUpWarSpirit', 1],
    ['reqUpBattleWarSpirit', 2],
  ]);
  expect(told).toEqual([
    'war_spirit_already_active',
    'war_spirit_exterior_already_battle',
    'war_spirit_istran_cant_batlle',
    'war_spirit_istran_cant_battle_exterior',
  ]);
});

test('marks a war spirit that is ready to fight, until the player sends it into battle', () => {
  load(0);
  // Suit level 2 equals the `needSuitLv` of the second war spirit only. `checkFight(2)` stays
  // false while the first one has level 0, but the call without an ID looks at the ready marks
  // alone.
  suit.curIndex = 2;
  App.dispatch(Events.suitRaised, { type: 9 });
  App.dispatch(Events.suitRaised, { type: 18 });
  expect([spirits.redFight, spirits.checkFight(2), spirits.checkFight()]).toEqual([{ 2: true }, false, true]);
  load(1);
  expect([1, 2, 3].map(id => spirits.checkFight(id))).toEqual([true, true, false]);
  expect([spirits.checkRightBtn([2, 3]), spirits.checkRightBtn([3]), spirits.checkRightBtn(1)]).toEqual([
    true,
    false,
    false,
  ]);
  // The ready mark of 2 is still set, but being in battle hides its red point. The next
  // `needSuitLv` above 2 is 4, in the third row.
  Object.assign(player, { battleWarSpiritId: 2 });
  expect([spirits.checkFight(2), spirits.getNextSoulChangeCfg()?.id]).toEqual([false, 3]);
});
