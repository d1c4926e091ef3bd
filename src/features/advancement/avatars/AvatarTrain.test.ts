/*
 * Tests `AvatarTrain` against small made-up tables, a stub player that records requests, and a
 * stub cost dialog. Events and prompts are both written to `told`, so one comparison checks what
 * happened and in which order. The tests call the answer handlers directly in place of a server,
 * and set the player's properties by hand before the handlers that read them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { runFrame } from '#platform/core/frame';
import { GameService } from '#platform/core/remote/GameService';
import type { ExteriorData } from '#player/growth/ExteriorData';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { AvatarTrain } from './AvatarTrain';

const DEW = 1;
const DRESS = 2;
const GOLD = 3;

let player: TestPlayer;
let training: AvatarTrain;
let bag: Record<number, number>;
let gold: number;
let day: number;
let told: string[];
const gate = vi.fn();

for (const code of [
  Events.avatarGraded,
  Events.fashionWon,
  Events.fashionRaised,
  Events.fashionWorn,
  Events.avatarSkillOpened,
] as const) {
  // The listeners are added once, but read the variable `told` on each event, so they write to the
  // new array of each test. The event's values follow its code in the order of its fields: a
  // change from grade 1 to grade 2 without experience reads "1 0 2 0" after the code.
  App.addL(code, (data?: object) => void told.push([code, ...Object.values(data ?? {})].join(' ')));
}

const ids = (list: readonly ExteriorData[]) => list.map(({ id }) => id);
const state = () => training.getAvatarInfo()!;
const load = (...fashions: { id: number; lv: number }[]) => training.onLoadFashions(fashions as never);
const levels = () => state().skillList.map(({ skillLevel }) => skillLevel);

beforeEach(() => {
  gate.mockClear();
  told = [];
  bag = {};
  gold = 100;
  day = 1;
  // By default an exterior appears on day 5, takes 2 DRESS to activate and 3 to reach level 2,
  // which is the last level.
  const dress = (id: number, quality: number, more = {}) => ({
    id,
    type: 2,
    quality,
    activationItem: DRESS,
    costNum: 2,
    isShowOpenDay: 5,
    datas: [
      { level: 1, costItem: DRESS, costNum: 3 },
      { level: 2, costItem: DRESS },
    ],
    ...more,
  });
  useTables({
    AvatarData: [1, 2].map(id => ({ id, heroId: 9 })),
    HeroData: [{ id: 9, skillList: [11, 12, 13] }],
    SkillDataNew: [11, 12, 13].map(id => ({ id })),
    AvatarGradeData: [1, 2, 3].map(id => ({
      id,
      propId: DEW,
      costNum: 2,
      moneyType: GOLD,
      moneyNum: 50,
      consumeNum: 25,
      addExp: 10,
      ...(id === 2 && { buffId: 70 }),
      skillLv: [id, id, id],
    })),
    ExteriorData: [
      dress(7, 3),
      dress(2, 5),
      dress(4, 3),
      dress(9, 1, { isShowOpenDay: 0 }),
      dress(8, 4),
      dress(5, 2, { type: 4 }),
    ],
    SystemParamData: { AVATAR_SKILL_UNLOCK: [1, 5, 8] },
  } as object);
  useMessages({ avatar_skill_level_condition: '{$0}' });
  stub('NewFunction', { isOpen: () => true, openServerDay: () => day });
  stub('PlatformUtils', { costInterface: gate });
  stub('com.BagItems', { in: { getItemNumByItemId: (id: number) => bag[id] ?? 0 } });
  stub('com.RedManager', {
    bindFunc() {},
    addCheckType() {},
    checkItemEnough: (id: number, num: number) => (bag[id] ?? 0) >= num,
    checkCurrencyEnough: (_: number, num: number) => gold >= num,
  });
  player = stubPlayer({ upAvatarId: 1, level: 4, skillGrade: 1 } as object);
  // Creating the component reads the tables and checks red points, so the tables, stubs and player
  // have to be ready by now.
  training = GameService.createGameCom(AvatarTrain, player, true);
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void told.push(`says ${id}`));
});

test('unlocks skills at player levels, and raises skill levels with the avatar grade', () => {
  expect(levels()).toEqual([1, 0, 0]);
  // Grade 2 alone doesn't raise the skill while the player's `skillGrade` is still 1.
  training.onAvatarUpGrade(0, 2, 0);
  expect(levels()).toEqual([1, 0, 0]);
  Object.assign(player, { skillGrade: 3 });
  training.onAvatarUpGrade(0, 3, 5);
  expect([levels(), state().buffs[70].isUnlock, state().isFull]).toEqual([[3, 0, 0], true, true]);

  // If two skills unlock at the same time, `curActiveSkillId` contains the later one.
  Object.assign(player, { level: 9 });
  // Going from level 4 to 9 passes the unlock levels 5 and 8, so skills 12 and 13 open together.
  training.onLevelChange(4, 9);
  runFrame();
  expect([levels(), training.curActiveSkillId]).toEqual([[3, 3, 3], 13]);
  // No unlock level lies between 9 and 10, so the skill ID is reset to 0 and no second event is
  // sent.
  training.onLevelChange(9, 10);
  expect([training.curActiveSkillId, told]).toEqual([
    0,
    [`${Events.avatarGraded} 1 0 2 0`, `${Events.avatarGraded} 2 0 3 5`, Events.avatarSkillOpened],
  ]);
  training.avatarUpGradeAll();
  expect([told.at(-1), player.requests]).toEqual(['says common_max_lv', []]);

  // The second avatar was never upgraded itself, but grades and player levels are applied to all
  // avatars.
  Object.assign(player, { upAvatarId: 2 });
  expect([state().grade, state().exp, levels()]).toEqual([3, 5, [3, 3, 3]]);
});

test('`avatarUpGradeAll` sends a request if the player can pay for one step, otherwise offers the missing material', () => {
  // A nonzero first argument is a refusal: its message is shown and the grade stays 1.
  training.onAvatarUpGrade(15, 3, 0);
  bag = { [DEW]: 2 };
  training.avatarUpGradeAll();
  // One step costs 2 DEW and 50 GOLD. First the gold is 1 short, then the dew as well, and both
  // times the cost dialog opens instead of a request being sent.
  gold = 49;
  training.avatarUpGradeAll(1);
  bag = { [DEW]: 1 };
  training.avatarUpGradeAll();
  expect([told, player.requests]).toEqual([['says 15'], [['avatarUpGradeAll', 0]]]);
  // The grade needs 25 experience at 10 per step, which is 2.5 steps of 2 DEW, so 5 DEW. The
  // currency is that of a single step.
  const cost = {
    itemArr: { itemId: DEW, num: 5, marketId: 0 },
    currencyArr: { moneyType: GOLD, num: 50 },
  };
  expect(gate.mock.calls.map(([price]) => price)).toEqual([cost, cost]);
});

test('`getExteriorsByType` sorts exteriors and hides those that are not available yet', () => {
  expect(ids(training.getExteriorsByType(2))).toEqual([9]);
  day = 5;
  const fashions = [7, 2, 4].map(id => ({ id, lv: 1 }));
  // Has to be set before `load`, which marks the worn exterior as selected. ID 99 has no table row
  // and is skipped.
  Object.assign(player, { battlefashionId: 7 });
  load(...fashions, { id: 99, lv: 1 });
  expect(ids(training.getExteriorsByType(2))).toEqual([7, 2, 4, 9, 8]);
  // Day 1 is too early for exterior 8, but it stays listed because the bag now holds the 2 DRESS
  // that activate it.
  day = 1;
  bag = { [DRESS]: 2 };
  expect(ids(training.getExteriorsByType(2))).toEqual([7, 2, 4, 9, 8]);
  expect([training.getExteriorInfo(8)!.checkActiveExterior(), training.getExteriorInfo(7)!.isSelect]).toEqual(
    [true, true],
  );
});

test('refuses invalid exterior requests, and changes exteriors only when the server answers', () => {
  load({ id: 7, lv: 1 });
  bag = { [DRESS]: 3 };
  training.reqActiveFashion(7, 2);
  // Exterior 9 isn't active and has no current level row, so this returns without a message.
  training.reqLvUpFashion(9, 2);
  // Stands for a player who confirms the cost, since the request is only sent from the success
  // handler.
  gate.mockImplementationOnce((_, { successHandler }) => successHandler());
  training.reqLvUpFashion(7, 2);
  training.reqUpBattleFashion(7, 2);
  // The answer only sends the event. The exterior counts as worn once `battlefashionId` has
  // changed, which is why the request after that is refused.
  training.onUpBattleFashion(0, 7, 2);
  Object.assign(player, { battlefashionId: 7 });
  training.on_battlefashionId(0);
  training.reqUpBattleFashion(7, 2);
  // Takes exterior 7 off: the request contains 0, but `curExteriorId` stays 7.
  training.reqUpBattleFashion(0, 2, 7);
  // Raises exterior 7 to level 2, its last, so the next request is refused.
  training.onLvUpFashion(0, 7, 2);
  training.reqLvUpFashion(7, 2);
  expect(told).toEqual([
    'says war_spirit_exterior_already_active',
    `${Events.fashionWorn} 7 2`,
    'says war_spirit_exterior_already_battle',
    `${Events.fashionRaised} 7 2`,
    'says war_spirit_exterior_full_level',
  ]);
  expect([player.requests, training.curExteriorId]).toEqual([
    [
      ['reqLvUpFashion', 7, 2],
      ['reqUpBattleFashion', 7, 2],
      ['reqUpBattleFashion', 0, 2],
    ],
    7,
  ]);
});
