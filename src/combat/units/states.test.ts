import { afterEach, beforeEach, describe, expect, test } from 'vitest';
import { getBuffExtraData } from '#data/creationRecords';
import { useTables } from '#data/testing';
import { Control, State } from '#data/unitStates';
import { GameService } from '#platform/core/remote/GameService';
import { MoveInfo } from '../MoveInfo';
import { Field, makeUnit, registerUnits } from '../testing';
import type { Monster } from './Monster';

const SKILL = 101;
const DAMAGE = 1;
const FREEZE = 2;
const POISON = 3;

let field: Field;
let unit: Monster;

beforeEach(() => {
  const damage = { effectType: 1, type: 1, addedValues: [1e9] };
  useTables({
    AttData: [
      { id: 1, name: 'level', type: 0, defaultValue: 1 },
      { id: 2, name: 'hp', type: 0, maxValue: 'maxHp' },
      { id: 3, name: 'maxHp', type: 2 },
    ],
    BuffDataNew: [
      { id: DAMAGE, name: '', damage },
      { id: FREEZE, name: '', duration: [400], addState: [2] },
      { id: POISON, name: '', duration: [200], actionInterval: 100, damage },
    ],
    DefenceActionData: [{ id: 1, defenceAction: 'D_behit1' }],
    HeroData: [{ id: 1, name: '', rarity: 1, guise: 1, canMove: true, moveSpeedX: 6, moveSpeedY: 4 }],
    HeroResData: [{ id: 1, res: 'wolf', width: 60, height: 100 }],
    SkillDataNew: [{ id: SKILL, name: '', levelList: [{ artNumber: 1 }] }],
    SkillResData: [{ id: 1, attackAction: 'C_attack1' }],
  });
  registerUnits();
  field = new Field();
  const props = [{ name: 'maxHp', value: 1000 }];
  unit = field.add(makeUnit('Monster', {}, { monsterId: 1, isClient: true, pos: '300,500', props }));
});
afterEach(() => GameService.removeEntities());

const knock = (speedX: number, speedY: number, more: Partial<MoveInfo> = {}) =>
  new MoveInfo({ moveType: 1, speedX, speedY, moveRight: true, forceAdjust: true, ...more });
const put = (buffId: number) =>
  unit.buff.addBuff(buffId, getBuffExtraData(buffId, 1, 0, 0, unit.$eid, 0, 0, true, 0, 1, 1));
const kill = () => put(DAMAGE);

/** Returns all states that the unit enters, until it is idle or has left the scene. */
function follow(steps = 200): number[] {
  const states = [unit.state];
  for (let i = 0; i < steps && field.units.includes(unit); i++) {
    field.step();
    if (unit.state !== states.at(-1)) states.push(unit.state);
    const rests = unit.state === State.IDLE && !unit.isDead && !unit.isFrozen;
    if (rests && i > 10) break;
  }
  return states;
}

test('a thrown unit rises, falls, lies on the ground and gets up', () => {
  unit.hurt(1, knock(300, 490));
  const heights: number[] = [];
  let lay = false;
  const { onSynHeight } = unit;
  unit.onSynHeight = function (z) {
    heights.push(z);
    onSynHeight.call(this, z);
  };
  const states = [unit.state];
  for (let i = 0; i < 100 && unit.state !== State.IDLE; i++) {
    field.step();
    if (unit.state !== states.at(-1)) states.push(unit.state);
    lay ||= unit.hasUnactType([2]);
  }
  expect(states).toEqual([State.DEFENCE, State.FLY_LAND, State.LAND_IDLE, State.IDLE]);
  const top = Math.min(...heights);
  expect(heights.indexOf(top)).toBe(11);
  expect([top < -110, heights.at(-1), unit.z, lay, unit.states.size]).toEqual([true, 0, 0, true, 0]);
  expect(unit.x).toBeGreaterThan(400);
});

test.each([
  ['slides to a stop', knock(600, 0), 160],
  ['slides in the opposite direction', knock(-600, 0), -160],
  ['slides after a delay', knock(600, 0, { skipRenderFrameX: 3 }), 160],
  ['is pushed very weakly', knock(1, 0), 0],
  ['is lifted very weakly', knock(0, 5), 0],
  ['is lifted after a delay', knock(100, 490, { skipRenderFrameY: 4 }), 30],
  ['stays in place', knock(0, 0), 0],
  ['moves with its animation', knock(0, 0, { moveType: 2 }), 0],
])('a unit that was hit %s, and becomes idle again', (_, info, way) => {
  unit.hurt(1, info);
  expect(follow().at(-1)).toBe(State.IDLE);
  expect(Math.abs(unit.x - 300 - way)).toBeLessThan(25);
  expect([unit.z, unit.states.size]).toEqual([0, 0]);
});

test.each([
  ['slides', knock(600, 0)],
  ['flies', knock(600, 490)],
])('a unit that was killed by a hit %s as far as a living unit', (_, blow) => {
  const way = (befalls?: () => void) => {
    const { x } = unit;
    unit.hurt(1, new MoveInfo(blow));
    befalls?.();
    while (unit.state === State.DEFENCE) field.step();
    const way = unit.x - x;
    follow();
    return way;
  };
  const alive = way();
  expect(alive).toBeGreaterThan(150);
  expect(way(kill)).toBeCloseTo(alive);
});

const toss = (steps: number) => {
  unit.hurt(1, knock(200, 490));
  field.step(steps);
};

/** Function that brings the unit into each state, and this state. */
const STATES: Record<string, [enter: () => unknown, state: number]> = {
  idle: [() => unit.idle(), State.IDLE],
  running: [() => unit.move(), State.RUN],
  stopped: [() => unit.forceStop(), State.STOP],
  'in a skill': [() => unit.useSkill(SKILL, 1), State.SKILL],
  hurt: [() => unit.hurt(1, knock(0, 0)), State.DEFENCE],
  sliding: [() => unit.hurt(1, knock(600, 0)), State.DEFENCE],
  rising: [() => toss(5), State.DEFENCE],
  falling: [() => toss(18), State.DEFENCE],
  landing: [() => unit.flyToLand(), State.FLY_LAND],
  'getting up': [() => unit.landToIdle(), State.LAND_IDLE],
  charging: [() => unit.charge(900, SKILL, 1), State.CHARGE],
  'doing something': [() => unit.randomAction(), State.RANDOM],
  frozen: [() => put(FREEZE), State.IDLE],
  'in armour': [() => unit.addState(Control.BATI), State.IDLE],
};
const each = Object.entries(STATES);

describe('a unit can die in every state', () => {
  const deaths: Record<string, () => void> = {
    'by a hit': () => {
      unit.hurt(1, knock(200, 0));
      kill();
    },
    'by a throw': () => {
      unit.hurt(1, knock(200, 490));
      kill();
    },
    'by a hit without a reaction': () => {
      unit.hurt(0);
      kill();
    },
    'without a hit': kill,
    'by poison': () => put(POISON),
    'with more hits afterwards': () => {
      kill();
      for (let i = 0; i < 20; i++) {
        unit.hurt(1, knock(200, 490));
        field.step(3);
      }
    },
    'and frozen afterwards': () => {
      kill();
      put(FREEZE);
    },
  };
  test.each(
    each.flatMap(([name, way]) => Object.entries(deaths).map(([how, die]) => [name, how, way, die] as const)),
  )('%s, %s', (_, __, [enter, state], die) => {
    enter();
    expect(unit.state).toBe(state);
    die();
    follow();
    expect(unit.inScene).toBe(false);
  });
});

describe('a unit acts again after any state was interrupted', () => {
  const cuts: Record<string, () => void> = {
    'by a hit': () => unit.hurt(1, knock(200, 0)),
    'by a throw': () => unit.hurt(1, knock(200, 490)),
    'by frost': () => put(FREEZE),
    'by a skill': () => unit.skill.useRealSkill(SKILL),
    'by a new body': () => unit.on_heroId(1),
    'by the end of its action': () => unit.endAction(true),
  };
  test.each(
    each.flatMap(([name, way]) => Object.entries(cuts).map(([how, cut]) => [name, how, way, cut] as const)),
  )('%s, %s', (_, __, [enter], cut) => {
    enter();
    cut();
    follow();
    unit.removeState(Control.BATI);
    expect([unit.isEntend, unit.canbeHit, unit.z, unit.states.size]).toEqual([true, true, 0, 0]);
    expect(unit.useSkill(SKILL, 1)).toBe(true);
  });
});

test('an interrupted skill can be used again', () => {
  const ends: unknown[] = [];
  unit.addListener('onSkillEnd', ({ interrupt }) => ends.push(interrupt));
  unit.useSkill(SKILL, 1);
  expect(unit.useSkill(SKILL, 1)).toBe(false);
  unit.hurt(1, knock(200, 0));
  expect([unit.skill.skillId, ends]).toEqual([0, [true]]);
  follow();
  unit.useSkill(SKILL, 1);
  follow();
  expect(ends).toEqual([true, false]);
});

test("a unit that is leaving can't be stopped by hits or frost", () => {
  unit.clientLeaveScene(3);
  expect([unit.state, unit.canbeHit]).toEqual([State.EXEUNT, false]);
  put(FREEZE);
  follow();
  expect(unit.inScene).toBe(false);
});
