/*
 * These tests drive an `Avatar` through its transformation, its skill requests and a charge,
 * inside a simulated `Field`. Small tables replace the game data, and `avatar()` builds a unit
 * with chosen attributes and adds it to the field. Each test then sets fields or calls methods
 * directly and lets time pass with `field.step`. Messages to the player end up in the shared list
 * `refusals`, so a test can check both the result and the reason given.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { GameService } from '#platform/core/remote/GameService';
import { attributes } from '#sandbox/content/attributes';
import { Field, makeUnit, registerUnits } from '../testing';
import type { Avatar } from './Avatar';

const WOLF = 1;
const BEAR = 2;
const GHOST = 3;
const ULTIMATE = 1064031;
const FIRST = 101;
const SECOND = 102;

let field: Field;
const refusals: string[] = [];

beforeEach(() => {
  const hero = (id: number, ai: number, skillList: number[] = []) => ({
    id,
    name: '',
    rarity: 1,
    guise: 1,
    canMove: true,
    ai,
    skillList,
  });
  // Hero 1 is the normal body and uses AI 7. The war spirits share hero 2, so a transformation
  // switches to AI 8 and, because of `bati`, makes the avatar steady. Hero 2 lists only `SECOND`,
  // while AI 8 also names `FIRST`, which shows where a transformed avatar gets its skills.
  useTables({
    AttData: [...(attributes.rows as object[]), { id: 999, name: 'soulTime', type: 2 }],
    CombatAI: [{ id: 7 }, { id: 8, initSkills: [FIRST, SECOND] }],
    HeroData: [hero(1, 7, [FIRST, SECOND]), { ...hero(2, 8, [SECOND]), bati: true }],
    HeroResData: [{ id: 1, res: 'li', width: 60, height: 100 }],
    SkillDataNew: [ULTIMATE, FIRST, SECOND].map(id => ({
      id,
      name: '',
      levelList: [{ artNumber: 1, ...(id === ULTIMATE && { cd: 20_000 }) }],
    })),
    SkillResData: [{ id: 1, attackAction: 'C_attack1' }],
    WarSpirit: [
      { id: WOLF, heroId: 2, cd: 10_000, beginCd: 3000, continuedTime: 2000 },
      { id: BEAR, heroId: 2, cd: 14_000 },
      { id: GHOST, heroId: 2, cd: 1000 },
    ],
  });
  registerUnits();
  // The stub below writes to this same array, so it is emptied here and messages can't leak into
  // the next test.
  refusals.length = 0;
  stub('Prompt', { msgId: (id: string) => refusals.push(id) });
  field = new Field();
});
afterEach(() => GameService.removeEntities());

/**
 * Values in `props` override the default `baseHp`. The two skills are passed as 1 and 2, not as
 * 101 and 102.
 */
function avatar(props: Record<string, number> = {}): Avatar {
  const unit = makeUnit('Avatar', { heroId: 1, side: 1 });
  const list = Object.entries({ baseHp: 1000, ...props }).map(([name, value]) => ({ name, value }));
  const skills = [FIRST, SECOND].map((_, index) => ({ id: index + 1, level: 1 }));
  unit.onSynHeroInfo(list, skills, `[{"_id_":${ULTIMATE},"srcList":{"a":{"level":1}}}]`, '[]');
  return field.add(unit);
}

test.each([
  ['has the cooldown and the duration of its row', WOLF, {}, 10_000, 2000],
  ['has a shorter cooldown and lasts longer with attributes', WOLF, { soulCd: 2, soulTime: 3 }, 8000, 5000],
  ['can have no cooldown, and lasts 100 ms by default', GHOST, { soulCd: 11 }, 0, 100],
])('a transformation into a war spirit %s', (_, transId, props, cd, time) => {
  const unit = avatar(props);
  unit.transId = transId;
  expect(unit.synTrans()).toBe(true);
  expect([unit.transCd, unit.transTime, unit.isTrans, unit.isBati]).toEqual([cd, time, true, true]);
  // A longer transformation needs more steps: 2000 ms gives 49 + 30 = 79. The extra 30 leave time
  // for the normal body to return, because `isValid` stays false until then.
  field.step(Math.ceil(time / 41) + 30);
  expect([unit.isTrans, unit.isBati, unit.isValid, unit.state]).toEqual([false, false, true, 8]);
});

test('when the war spirit changes, the same percentage of the cooldown remains', () => {
  const unit = avatar({ soulCd: 2 });
  unit.transId = WOLF;
  // Assigning `transId` doesn't run the handler here, so the test calls it. A previous ID of 0
  // selects the initial wait, `beginCd`, which `soulCd` doesn't shorten.
  unit.on_transId(0);
  expect(unit.transCd).toBe(3000);
  unit.transCd = 2000;
  unit.transId = BEAR;
  unit.on_transId(WOLF);
  // 2000 of the wolf's 8000 ms are 25%, and 25% of the bear's 12,000 ms are 3000. The equal number
  // above comes from `beginCd`.
  expect(unit.transCd).toBe(3000);
});

test('changing the war spirit ends the current transformation', () => {
  const unit = avatar();
  unit.transId = WOLF;
  unit.synTrans();
  field.step(30);
  unit.transId = BEAR;
  unit.on_transId(WOLF);
  field.step(30);
  expect([unit.isTrans, unit.isBati, unit.isValid, unit.state, unit.transId]).toEqual([
    ...[false, false, true, 8],
    BEAR,
  ]);
});

test("`canTrans` shows why a transformation isn't possible, but not before the avatar has entered", () => {
  const early = makeUnit('Avatar', { heroId: 1 });
  expect(early.canTrans()).toBe(false);
  const unit = avatar();
  // The changes accumulate on the same unit, so the third call still has the `transId` of the
  // second.
  const asked = (change: Partial<Avatar>) => Object.assign(unit, change).canTrans();
  expect([asked({}), asked({ transId: WOLF, transCd: 5 }), asked({ transCd: 0, isTrans: true })]).toEqual(
    Array(3).fill(false),
  );
  expect(refusals).toEqual(['battle_no_trans', 'battle_trans_in_cd', 'battle_in_trans']);
});

test('a transformed avatar uses the skills of `initSkills`, and the ultimate skill only after the transformation', () => {
  const unit = avatar();
  const begun = vi.spyOn(unit, 'useSkill');
  unit.transId = WOLF;
  unit.synTrans();
  expect(unit.reqUseAoyiSkill(true)).toBe(false);
  // The request is stored although the avatar is transformed, and it is carried out later. Only
  // the call above adds a refusal.
  unit.receiveUseSkill(ULTIMATE);
  field.step(90);
  expect(begun.mock.calls.map(([id]) => id)).toEqual([FIRST, SECOND, ULTIMATE]);
  expect(refusals).toEqual(['fight_skill_limit_trans']);
});

test('two quick taps use the ultimate skill only once', () => {
  const unit = avatar();
  unit.receiveUseSkill(ULTIMATE);
  field.step(3);
  expect(unit.skill.skillId).toBe(ULTIMATE);
  // The first use has started the cooldown of 20 seconds, so this tap is dropped instead of being
  // stored.
  unit.receiveUseSkill(ULTIMATE);
  expect(unit.skill.nextSkillId).toBe(0);
});

test('a charge continues after `isValid` was false for a moment', () => {
  const unit = avatar();
  const look = vi.spyOn(unit.guise!, 'startCharge');
  unit.charge(unit.x + 900, FIRST, 1);
  unit.isValid = false;
  // `start` calls `startCharge` a second time if the state is still a charge and charge time
  // remains.
  unit.reciveGuiseReady();
  expect([look.mock.calls.length, unit.state]).toEqual([2, 11]);
});
