/*
 * Tests `PromoteCon` from both sides: the requests it sends and the answers it receives.
 * `beforeEach` builds a new controller with one promotion system (ID 7, type 1) and one hero, on
 * small tables and stubs. Events, messages and opened windows all go into `told`, so a test checks
 * their order too, while `slots` holds the hero's attributes and `player.requests` the calls to
 * the server. A test starts with `load`, which plays the server's initial data and itself adds
 * `promotionsLoaded` to `told`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { PromoteCon } from './PromoteCon';

const STONE = 1;
const PELLET = 2;
const BOOK = 3;
const HELMET = 4;
const FUNC = 10_061;
const AWAKENING = 10_051;
/**
 * The attribute rows below have different amounts, so a mix-up between modules shows in the
 * totals.
 */
const BASE = 11;
const LEVEL = 12;
const EATEN = 13;
const AWOKEN = 14;
const SKILL = 15;
const WORN = 16;

let player: TestPlayer;
let promotions: PromoteCon;
let bag: Record<number, number>;
/**
 * IDs of the functions that count as locked. The others count as open.
 */
let closed: number[];
let told: string[];
let isRanked: boolean;
const slots = new Map<string, number>();
/**
 * Replaces the question about a purchase. It confirms nothing by itself, so a test has to call the
 * `successHandler` it was given.
 */
const gate = vi.fn();

for (const code of [
  Events.promotionsLoaded,
  Events.promotionRaised,
  Events.promotionSkillRaised,
  Events.pelletsEaten,
  Events.promotionAwoken,
  Events.promotionImageChanged,
  Events.promotionEquipWorn,
  Events.promotionRewardChanged,
] as const) {
  // The listeners are added once for the whole file. They read the variable `told` on each event,
  // so they keep working after a test assigns a new array.
  App.addL(code, (data?: any) => told.push([code, data?.newLevel ?? data?.index].filter(Boolean).join(' ')));
}

/**
 * A function, because each test gets a new controller.
 */
const system = () => promotions.getSysInfoByType(1)!;
const mode = (more: object = {}) => ({
  modeId: 7,
  gradeLv: 1,
  exp: 0,
  tempExp: 0,
  elixirEatNum: 0,
  awakenLv: 1,
  skills: [],
  imgId: 1,
  awards: [],
  ...more,
});
/**
 * No table row has the ID 99, so each load also checks that an unknown system is skipped.
 */
const load = (more?: object, equips: object[] = []) =>
  promotions.onLoadModeInfos(equips as never, [mode(more), mode({ modeId: 99 })] as never);

beforeEach(() => {
  slots.clear();
  gate.mockClear();
  bag = {};
  closed = [];
  isRanked = false;
  const atts = (id: number, min: number) => ({ id, type: 5, att: [{ att: 'pa', min }] });
  const item = (id: number, more = {}) => ({ id, name: `item ${id}`, type: 1, subType: 99, ...more });
  // The system has six levels of 1000 experience, and one upgrade costs 5 stones for 100
  // experience. Awakening has two levels and requires system level 3. The awards belong to the
  // levels 3, 5 and 6, and only the second one has a price.
  useTables({
    AttData: [{ id: 1, name: 'pa', type: 2, accuracy: 1 }],
    ItemData: [
      item(STONE),
      item(PELLET),
      item(BOOK),
      item(HELMET, { type: 3, subType: 13, equipPart: 33, equipLv: 2, equipAtt: WORN }),
    ],
    EquipRandomAttData: [
      atts(BASE, 2),
      atts(LEVEL, 20),
      atts(EATEN, 15),
      atts(AWOKEN, 100),
      atts(SKILL, 7),
      atts(WORN, 40),
    ],
    UpgradeData: [
      {
        id: 7,
        type: 1,
        name: '修行',
        funcId: FUNC,
        medicamentId: 1,
        upgradeAwakeningId: 1,
        upgradeAwardId: 1,
        rankActivityId: 5,
        equipType: [31, 32, 33, 34],
        data: Array.from({ length: 6 }, (_, place) => ({
          lv: place + 1,
          exp: 1000,
          upgradeExp: 100,
          consumeItem: STONE,
          consumeNumber: 5,
          itemMarketId: 9,
          base: 100,
          baseAttId: BASE,
          upgradeAttId: place ? LEVEL : 0,
          maxEquipLv: place + 1,
          openUpgradeSkillId: place === 2 ? 31 : 0,
        })),
      },
    ],
    UpgradeSkillData: [
      {
        id: 31,
        name: '吐纳',
        data: [1, 1, 2, 2, 3].map((buffLevel, place) => ({
          lv: place + 1,
          consumeItem: BOOK,
          consumeNumber: 2,
          addAttId: SKILL,
          buffLevel,
        })),
      },
    ],
    UpgradeMedicamenData: [{ id: 1, name: '丹', consumeItem: PELLET, addAtt: EATEN }],
    UpgradeAwakeningId: [
      {
        id: 1,
        condition: 3,
        data: [0, 0.2].map((sysAttRate, place) => ({
          star: place,
          stage: place + 1,
          consumeItem: STONE,
          consumeNumber: 1,
          attId: AWOKEN,
          sysAttRate,
        })),
      },
    ],
    UpgradeAwardData: [{ id: 1, data: [{ lv: 3 }, { lv: 5, costType: 1, costNum: 50 }, { lv: 6 }] }],
  } as object);
  useMessages({});
  stub('NewFunction', { isOpen: (id: number) => !closed.includes(id) });
  stub('PlatformUtils', { costInterface: gate });
  stub('com.BagItems', {
    in: { getItemNumByItemId: (id: number) => bag[id] ?? 0, getEquipsByEquipPart: () => [] },
  });
  // The ranking belongs to the system through `rankActivityId` 5 and is open only while `isRanked`
  // is set.
  stub('TimeLimitCon', {
    getSubDataByRankId: (id: number) => ({ isOpen: isRanked && id === 5 }),
    onDiscountRedPoint: (type: number) => told.push(`offers ${type}`),
  });
  player = stubPlayer();
  promotions = GameService.createGameCom(PromoteCon, player, true);
  promotions.addHero({
    $eid: 5,
    props: {
      setPropSlot: (_: string, slot: string, value: number) => slots.set(slot, value),
      delPropSlot: (_: string, slot: string) => slots.delete(slot),
    },
  } as never);
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void told.push(`says ${id}`));
  vi.spyOn(UI.in, 'openUI').mockImplementation(name => void told.push(`opens ${name}`));
  // Drops whatever the setup itself has recorded.
  told = [];
});

test('dispatches `promotionsLoaded` for the initial data, then one event for each change', () => {
  // `set_level` ignores an awakening level of 0, so level 1 remains. Image 5 isn't accepted at
  // system level 2, so image 1 remains.
  load({ gradeLv: 2, awakenLv: 0, imgId: 5 });
  expect([told, player.requests, system().awakeModuleInfo.level, system().showImgId]).toEqual([
    [Events.promotionsLoaded],
    [],
    1,
    1,
  ]);
  told = [];
  // The system gains three levels at once. This also unlocks the skill of the first gained level.
  promotions.onModeUpGrade(0, 7, 5, 30, 0);
  // The repeated answer dispatches `promotionRaised` again, but the offers aren't checked again
  // because the level is the same.
  promotions.onModeUpGrade(0, 7, 5, 30, 0);
  // Code 15 is a refusal: it only produces the message, and level 6 isn't applied. The next answer
  // names an unknown system and does nothing.
  promotions.onModeUpGrade(15, 7, 6, 0, 0);
  promotions.onModeUpGrade(0, 98, 6, 0, 0);
  // The award of level 3 has no price, so no window opens. The award of level 5 has one.
  promotions.onModeGradeChanged(7, 3);
  promotions.onModeGradeChanged(7, 5);
  promotions.onGetGradeAward(0, 7, 2);
  // Image 6 is above the current level 5 and causes no event, while image 4 does.
  promotions.onChangeModeImage(0, 7, 6);
  promotions.onChangeModeImage(0, 7, 4);
  expect([told, player.requests]).toEqual([
    [
      'offers 1',
      Events.promotionSkillRaised,
      `${Events.promotionRewardChanged} 1`,
      `${Events.promotionRewardChanged} 2`,
      `${Events.promotionRaised} 5`,
      `${Events.promotionRaised} 5`,
      'says 15',
      'opens SuccessPromoteView',
      `${Events.promotionRewardChanged} 2`,
      Events.promotionImageChanged,
    ],
    [['changeModeImage', 7, 5]],
  ]);
  // Status 0 is out of reach, 1 can be claimed and 2 is taken. The taken award moves to the end
  // although its level is lower than 6.
  expect(system().rewardInfoArr.map(({ lv, status }) => [lv, status])).toEqual([
    [3, 1],
    [6, 0],
    [5, 2],
  ]);
});

test('gives heroes the attributes of all modules of a promotion system while the system is unlocked', () => {
  load(
    { gradeLv: 3, exp: 250, tempExp: 50, elixirEatNum: 10, awakenLv: 2, skills: [{ skillId: 31, lv: 2 }] },
    [{ slotId: 3, id: HELMET, extra: '' }],
  );
  // Awakening gives 100 × (1 + 0.2) = 120, and ten pellets give 10 × 15 = 150. The server's slot 3
  // appears as part 33.
  const whole = {
    Prm_id_7_lv_0: 26,
    Prm_id_7_ake_0: 120,
    Prm_id_7_pet_0: 150,
    Prm_id_7_skId_31_sk_0: 7,
    Prm_id_7_sId_33_base_0: 40,
  };
  expect(Object.fromEntries(slots)).toEqual(whole);
  closed = [AWAKENING];
  // The change of awakening refreshes everything and ends the loop, so the second entry adds no
  // `offers 1` to `told`.
  promotions.onPropsRefreshByFunc([{ funcId: AWAKENING }, { funcId: FUNC }]);
  const { Prm_id_7_ake_0: _, ...asleep } = whole;
  expect([Object.fromEntries(slots), told]).toEqual([asleep, [Events.promotionsLoaded]]);
  closed = [FUNC];
  // No system has the function ID 5, so the loop skips it and goes on. Locking the system's own
  // function then empties all slots.
  promotions.onPropsRefreshByFunc([{ funcId: 5 }, { funcId: FUNC }]);
  expect([slots.size, told.at(-1)]).toEqual([0, 'offers 1']);
  closed = [];
  promotions.onPropsRefreshByFunc([{ funcId: FUNC }]);
  expect(Object.fromEntries(slots)).toEqual(whole);
  // Kind 2 means taken off, so the slot becomes empty even though the answer still names the
  // helmet.
  promotions.onModeEquipsChange(2, 3, HELMET, '');
  expect([promotions.getEquipBySlotId(33), slots.has('Prm_id_7_sId_33_base_0'), told.at(-1)]).toEqual([
    undefined,
    false,
    Events.promotionEquipWorn,
  ]);
});

test('`displayAtts` contains the attributes of the awakening level, with the bonus in `extraValue`', () => {
  load({ gradeLv: 3, awakenLv: 2 });
  const { awakeModuleInfo } = system();
  // The bonus rate 0.2 of the second row gives 100 × 0.2 = 20, kept apart from the plain 100.
  expect(awakeModuleInfo.displayAtts).toMatchObject([{ value: 100, extraValue: 20 }]);
  // Level 2 is the last row, and its stage 2 follows stage 1, so both are true.
  expect([awakeModuleInfo.isFullLevel, awakeModuleInfo.isHaveUpGrade]).toEqual([true, true]);
});

test('`getNeedSkillLv` returns the skill level that a level of the buff requires', () => {
  load({ gradeLv: 3, skills: [{ skillId: 31, lv: 5 }] });
  const [skill] = system().skillModuleInfo.promoteSkillInfoArr;
  // The buff levels of the five rows are 1, 1, 2, 2, 3. Buff level 2 therefore starts at skill
  // level 3, and no skill level reaches buff level 4.
  expect([skill.getNeedSkillLv(2), skill.getNeedSkillLv(4), skill.isMaxBuffLv]).toEqual([3, Infinity, true]);
  skill.set_level(4);
  expect(skill.isMaxBuffLv).toBe(false);
});

/**
 * Runs `call`, confirms the latest question and returns its item count, its money and its
 * `isHideIndex`. `call` has to ask something, because otherwise an older question would be
 * confirmed again.
 */
const paid = (call: () => void) => {
  call();
  const [cost, handlers, , options] = gate.mock.lastCall ?? [];
  handlers?.successHandler();
  return [cost?.itemArr.num, cost?.currencyArr?.num, options?.isHideIndex];
};

test('refuses impossible requests with a message, and offers missing material before it sends a request', () => {
  // Level 2 is below the 3 that awakening requires, the bag is empty, and the first award is
  // already taken.
  load({ gradeLv: 2, exp: 250, awards: [1] });
  told = [];
  promotions.modeAwakenUp(7);
  promotions.modeEatElixir(7, 1);
  promotions.getGradeAward(7, 1);
  promotions.getGradeAward(7, 2);
  // There is no ninth award, so this call ends without a message.
  promotions.getGradeAward(7, 9);
  promotions.changeModeImage(7, 3);
  expect([told, player.requests]).toEqual([
    [
      'says promote_awake_not_open',
      'says promote_pellet_num_not_enough',
      'says common_have_get',
      'says promote_reward_no_get',
      'says promote_level_unenough',
    ],
    [],
  ]);

  bag = { [STONE]: 3 };
  // The level lacks 1000 - 250 = 750 experience. That takes 8 upgrades of 100, so 8 × 5 = 40
  // stones.
  expect(paid(() => promotions.modeUpGradeAll(7, true))).toEqual([40, undefined, 'modeUpGradeAll7']);
  bag = { [STONE]: 5, [PELLET]: 4 };
  // Five stones pay for one upgrade, which is enough to send the request without a question and
  // with the buying flag 0.
  promotions.modeUpGradeAll(7, true);
  promotions.modeEatElixir(7, 4);
  // Level 5 makes the second award claimable. It also causes the request for image 5 in the list
  // below.
  promotions.onModeUpGrade(0, 7, 5, 0, 0);
  expect(paid(() => promotions.getGradeAward(7, 2, 2))).toEqual([0, 50, 'getGradeAward']);
  // Kind 3 is neither a single nor a doubled claim, so nothing is sent.
  promotions.getGradeAward(7, 2, 3);
  expect(player.requests).toEqual([
    ['modeUpGradeAll', 7, 1],
    ['modeUpGradeAll', 7, 0],
    ['modeEatElixir', 7, 4],
    ['changeModeImage', 7, 5],
    ['getGradeAward', 7, 2, 2],
  ]);
  promotions.onModeUpGrade(0, 7, 6, 0, 0);
  closed = [FUNC];
  told = [];
  // While the system is locked, the call leaves nothing in `told`. The message about the last
  // level comes only from the second call.
  promotions.modeUpGrade(7);
  closed = [];
  promotions.modeUpGrade(7);
  expect(told).toEqual(['says common_max_lv']);
});

test('asks again if an earlier upgrade has raised the price while the player was reading the question', () => {
  // 100 experience are missing, so the first question names one upgrade for 5 stones. At level 3
  // with no experience it takes ten upgrades, and confirming leads to a second question for 50
  // instead of a request.
  load({ gradeLv: 2, exp: 900 });
  promotions.modeUpGradeAll(7, true);
  promotions.onModeUpGrade(0, 7, 3, 0, 0);
  gate.mock.lastCall![1].successHandler();
  expect(gate.mock.calls.map(([cost]) => cost.itemArr.num)).toEqual([5, 50]);
});

test('a registered tab shows an icon while a ranking is open for one of its promotion systems', () => {
  const tab = new DisplayContainer();
  PromoteCon.registerRemindFlag(2, tab as never);
  PromoteCon.registerRemindFlag(1, tab as never, { x: 3, y: 4 });
  expect(tab.children).toHaveLength(0);
  isRanked = true;
  PromoteCon.updateRemindFlag();
  // Type 2 has no system here. Updating it must not remove the icon that the tab shows for type 1.
  PromoteCon.updateRemindFlag(2);
  expect(tab.children).toMatchObject([{ name: 'remindImg', source: 'tab_mark_rank' }]);
  closed = [FUNC];
  PromoteCon.updateRemindFlag(1);
  expect(tab.children).toHaveLength(0);
  closed = [];
  PromoteCon.updateRemindFlag(1);
  // The update before brings the icon back. Unregistering removes it, and the last update doesn't
  // restore it although the ranking is still open.
  PromoteCon.unregisterRemindFlag(tab.hashCode);
  PromoteCon.updateRemindFlag();
  expect(tab.children).toHaveLength(0);
});
