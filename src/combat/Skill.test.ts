/*
 * Tests how a unit's skills get their levels, how cooldowns are shortened and run out, and what
 * prevents a skill from being used. Each test first calls `load`, which fills the tables and puts
 * a new hero into the shared variable `unit`. The tests then change that hero and ask its `skill`
 * component for the result.
 */
import { beforeEach, expect, test } from 'vitest';
import type { SkillDataNew, SkillLevel } from '#data/tables';
import { useTables } from '#data/testing';
import { GameService } from '#platform/core/remote/GameService';
import { Field, makeUnit, registerUnits } from './testing';
import type { Hero } from './units/Hero';

const SLASH = 101;
const ROAR = 102;
/**
 * The hero's `skillList` lacks this skill, so it gets the slot 0 when the server grants it.
 */
const GRANTED = 103;
const AURA = 5;
const health = [{ name: 'baseHp', value: 100 }];
let unit: Hero;

function load(level: SkillLevel = {}, row: Partial<SkillDataNew> = {}): void {
  // `row` is spread last, so a `levelList` in it replaces the one built from `level`.
  const skill = (id: number) => ({ id, name: '', levelList: [{ artNumber: 1, ...level }], ...row });
  useTables({
    AttData: [
      { id: 1, name: 'level', type: 0, defaultValue: 1 },
      { id: 2, name: 'hp', type: 0, maxValue: 'maxHp' },
      { id: 5, name: 'maxHp', type: 1, depend: ['baseHp'] },
      { id: 6, name: 'baseHp', type: 2 },
      { id: 7, name: 'cdRatio', type: 2, accuracy: 0.01 },
    ],
    BuffDataNew: [{ id: AURA, name: '', duration: [-1], addType: 1 }],
    HeroData: [{ id: 1, name: '', rarity: 1, guise: 1, skillList: [SLASH, ROAR] }],
    HeroResData: [{ id: 1, res: 'li' }],
    SkillDataNew: [SLASH, ROAR, GRANTED].map(skill),
    SkillResData: [{ id: 1, attackAction: 'C_attack1' }],
  });
  registerUnits();
  unit = makeUnit('Hero', { heroId: 1 });
  unit.onSynHeroInfo(health, [{ id: 1, level: 1 }, { id: 2 }], '', '');
  new Field().add(unit);
}

// Vitest runs the returned function after each test, so no entities are left for the next one.
beforeEach(() => () => GameService.removeEntities());

test('a skill has the highest level that the server grants for it', () => {
  load();
  const grants = [
    { _id_: SLASH, srcList: { suit: { level: 2 }, star: { level: 3 } } },
    { _id_: GRANTED, srcList: { rune: {} } },
  ];
  const aura = (level: number) => JSON.stringify([{ _id_: AURA, srcList: { rune: { level } } }]);
  unit.onSynHeroInfo(health, [{ id: 1, level: 1 }], JSON.stringify(grants), aura(2));
  // SLASH gets the maximum of 1, 2 and 3. The source of GRANTED names no level, which counts as 1.
  expect([SLASH, ROAR, GRANTED].map(id => unit.skill.getSkillLevel(id))).toEqual([3, 0, 1]);
  expect([unit.skill.skillSlots.get(1)?.skillId, unit.skill.serverSkills.get(GRANTED)?.slotId]).toEqual([
    SLASH,
    0,
  ]);

  // The buff isn't replaced if its level is unchanged.
  const lying = unit.buff.getBuff(AURA);
  expect(lying?.level).toBe(2);
  unit.onSynHeroInfo(health, [], '', aura(2));
  expect(unit.buff.getBuff(AURA)).toBe(lying);
  // The old buff has to be removed first, because `applyBuffId` skips a buff that the unit already
  // has.
  unit.onSynHeroInfo(health, [], '', aura(3));
  expect(unit.buff.getBuff(AURA)?.level).toBe(3);
  unit.onSynHeroInfo(health, [], 'broken', 'broken');
  expect([unit.buff.hasBuff(AURA), unit.skill.getSkillLevel(SLASH)]).toEqual([false, 0]);
});

test.each([
  [{ cd: 1000 }, 0.25, 750],
  [{ cd: 1000 }, 1, 0],
  [{}, 0, 0],
])('a skill with %o and a cooldown reduction of %f has a cooldown of %i ms', (level, ratio, ms) => {
  load(level);
  unit.props.setPropSlot('cdRatio', 'test', ratio);
  unit.skill.useRealSkill(SLASH);
  expect([unit.isSkill, unit.skill.getCD(SLASH)]).toEqual([true, ms]);
  // A unit that is still using a skill could be refused for that reason, which would hide the
  // effect of the cooldown.
  unit.idle();
  // Without a cooldown this passes -1, which changes nothing because no cooldown is stored.
  unit.skill.onEnterFrame(ms - 1);
  expect(unit.skill.canUseSkillId(SLASH)).toBe(!ms);
  unit.skill.onEnterFrame(1);
  expect(unit.skill.canUseSkillId(SLASH)).toBe(true);
});

test.each<[string, () => unknown, Partial<SkillDataNew>?]>([
  ['it has not been learned', () => unit.skill.serverSkills.clear()],
  ['the unit is busy', () => unit.randomAction()],
  ['a state forbids it', () => unit.addState(7), { stateLimit: [7] }],
  ['it is on cooldown', () => unit.skill.addCD(SLASH, 10)],
  ['the body has no animation for it', () => 0, { levelList: [{}] }],
  ['it has no levels', () => 0, { levelList: [] }],
  ['the avatar is missing', () => 0, { deadLimit: 1 }],
])('a skill cannot be used while %s', (_, hinder, row) => {
  load({}, row);
  // This must follow `load`, because the functions act on the `unit` that `load` has just created.
  // Rows with `() => 0` rely on their table data alone.
  hinder();
  expect(unit.skill.canUseSkillId(SLASH)).toBe(false);
  // An ID without a table row is refused, whatever the unit's condition.
  expect(unit.skill.canUseSkillId(999)).toBe(false);
});
