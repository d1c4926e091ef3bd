/*
 * Tests the effects, the figure of a monster and the choice of a hero's health bar, with
 * animations from `TestFiles` instead of real pictures. The effect tests advance frames by hand
 * and collect the raised events in `told`. The unit tests build a monster with its tables and
 * scene before each test and wait until its pictures have loaded.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import type { EffectResData } from '#data/tables';
import { stub, useTables } from '#data/testing';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { action, settled, TestFiles } from '#platform/engine/animation/testArt';
import { BuffInfo } from '../BuffInfo';
import { Field, makeUnit, registerUnits } from '../testing';
import type { Monster } from '../units/Monster';
import { GEffect } from './GEffect';
import { GHero } from './GHero';
import './GMonster';
import type { GMonster } from './GMonster';

const root = 'resource/assets/res';
/**
 * Effects are told apart by `uid`, not by `id`, so each row gets its own random `uid` although all
 * of them show the same pictures.
 */
const effectRow = (more: Partial<EffectResData> = {}) => ({
  uid: Math.random(),
  id: 1,
  res: 'fire',
  frontAction: 'front',
  ...more,
});

beforeEach(() => {
  // The lengths matter to the tests below: `front` has 3 frames and raises a hit event, `back` has
  // 5.
  new TestFiles({
    [`${root}/effect/fire`]: { mc: { front: action(3, { 1: { events: [['hit', 'x']] } }), back: action(5) } },
    [`${root}/hero/wolf`]: { mc: { C_idle: action(4), D_behit1: action(3), D_land: action(3) } },
  });
});

describe('GEffect', () => {
  let effects: GEffect;
  let told: unknown[];
  // Waits for the pictures before the first pass, so that each pass counts as a frame.
  const run = async (passes: number) => {
    await settled();
    for (let i = 0; i < passes; i++) effects.renderAction();
  };

  beforeEach(() => {
    effects = new GEffect();
    effects.initialize();
    told = [];
    FrameEventCenter.addEventHandler(effects, FrameEvent.EFFECT_PLAY_END, entry => told.push(entry.id));
    FrameEventCenter.addEventHandler(effects, FrameEvent.HIT, () => told.push('x'));
  });

  // The last number is the pass in which the end is reported, one after the last frame: 3 frames
  // give 4, and 5 frames give 6. A 0 stands for an effect that never ends.
  test.each<[string, Partial<EffectResData> & { loop?: boolean }, number]>([
    ['ends after its only animation', {}, 4],
    ['ends after the later of two animations', { backAction: 'back' }, 6],
    ['never ends if it loops', { loop: true }, 0],
  ])('an effect %s', async (_, { loop = false, ...row }, end) => {
    const effect = effectRow(row);
    effects.addEffect(effect);
    effects.playEffect(effect, 3, 0, 0, loop);
    // Stops one pass before the expected end, where nothing may be reported yet, and then runs the
    // last pass. The looping effect gets 19 + 1 = 20 passes, several rounds of its 3 frames.
    await run((end || 20) - 1);
    expect(told.includes(effect.uid)).toBe(false);
    await run(1);
    expect(told.filter(entry => entry === effect.uid)).toHaveLength(end ? 1 : 0);
    expect(told).toContain('x');
  });

  test('shows each effect once, and reuses the animations of a removed effect', () => {
    const one = effectRow();
    const two = effectRow();
    const three = effectRow();
    // Adding an effect that is already shown returns 0 instead of its `uid`.
    expect([effects.addEffect(one), effects.addEffect(one), effects.addEffect(two)]).toEqual([
      one.uid,
      0,
      two.uid,
    ]);
    // Counts the animations in all layers. Two effects have 4, and the count stays at 4 when
    // `three` replaces `one`, because the free animations are used again. Removing `one` twice
    // must not change that.
    const pictures = () => effects.children.reduce((sum, layer) => sum + layer.children.length, 0);
    expect(pictures()).toBe(4);
    effects.removeEffect(one);
    effects.removeEffect(one);
    effects.addEffect(three);
    expect(pictures()).toBe(4);
    // `addEffect` is also called by PixiJS for masks and filters.
    effects.alpha = 0.5;
    effects.filters = [];
  });
});

describe('GUnit', () => {
  let unit: Monster;
  let guise: GMonster;
  // The same number links a buff to its effect: 1 is red, 2 is green, and 3 has pictures but no
  // colour.
  const buffWith = (buffEffectId: number) => {
    const info = new BuffInfo(buffEffectId, 0, {} as never);
    return info;
  };

  beforeEach(async () => {
    stub('SettingManager', { performance: 3 });
    useTables({
      AttData: [
        { id: 2, name: 'hp', type: 0, maxValue: 'maxHp' },
        { id: 3, name: 'maxHp', type: 2 },
      ],
      BuffDataNew: [1, 2, 3].map(id => ({ id, name: '', effect: id, duration: [9999] })),
      BuffResData: [1, 2, 3].map(id => ({ id, buffEffectId: id })),
      EffectResData: [
        { id: 1, color: 0xff0000 },
        { id: 2, color: 0x00ff00 },
        { id: 3, res: 'fire', frontAction: 'front' },
      ],
      HeroData: [{ id: 1, name: '', rarity: 1, guise: 1 }],
      HeroResData: [{ id: 1, res: 'wolf', width: 60, height: 100 }],
    });
    registerUnits();
    const props = [{ name: 'maxHp', value: 100 }];
    unit = makeUnit('Monster', {}, { monsterId: 1, isClient: true, pos: '300,500', props });
    const field = new Field();
    // The unit needs its scene before `onJoinScene` runs. At that point its guise exists, but it
    // isn't valid until the pictures have loaded.
    Object.assign(unit, { scene: field, sceneEid: field.$eid });
    unit.onJoinScene(field.$eid, true);
    guise = unit.guise as GMonster;
    expect(unit.isValid).toBe(false);
    await settled();
  });

  test('the unit becomes valid when its pictures are loaded, and the figure follows the unit', () => {
    expect([unit.isValid, unit.isEntend, guise.visible, guise.hpBar.visible]).toEqual([
      true,
      true,
      true,
      true,
    ]);
    unit.onSynHeight(-80);
    unit.onSynPos(320, 510, true);
    unit.updateGuisePos();
    expect([guise.x, guise.y, guise.flyHeight, guise.shadow.y]).toEqual([320, 510, -80, -40]);
    expect([guise.hasActionByName('C_idle'), guise.hasActionByName('C_fly')]).toEqual([true, false]);
  });

  test('the body has the colour of the newest buff that sets a colour', () => {
    const red = buffWith(1);
    const green = buffWith(2);
    const fire = buffWith(3);
    // Green is added twice but needs only one removal. Fire comes after the first green and sets
    // no colour, so it doesn't hide the green below it.
    for (const info of [red, green, fire, green]) guise.addBuffEffect(info);
    expect(guise.body?.tint).toBe(0x00ff00);
    guise.removeBuffEffect(fire);
    guise.removeBuffEffect(green);
    expect(guise.body?.tint).toBe(0xff0000);
    guise.removeBuffEffect(red);
    // White is the neutral tint in PixiJS, which shows the pictures unchanged.
    expect(guise.body?.tint).toBe(0xffffff);
  });

  test('the unit releases its figure when it leaves the scene', async () => {
    unit.leaveScene();
    await settled();
    expect(unit.guise).toBeUndefined();
  });
});

// The player has `rid` 7, side 1 and team 2. An ally with team 2 gets the same bar as an own unit,
// while an ally with the default team 0 gets the other one. In the last row the player can't be
// found in the scene, so there is no side to compare, and the unit gets the monsters' bar despite
// its side 1.
test.each([
  ['HeroHpBarSkin', 'for own units', { side: 1, prid: 7 }],
  ['HeroHpBarSkin', 'for allies of the same team', { side: 1, prid: 8, teamFlag: 2 }],
  ['OtherHpBarSkin', 'for other allies', { side: 1, prid: 8 }],
  ['MonsterHpBarSkin', 'for units of another side', { side: 2, prid: 8 }],
  [
    'MonsterHpBarSkin',
    'for units in a room without the player',
    { side: 1, prid: 8, scene: { getAgentByRid: () => undefined } },
  ],
])('GHero shows the health bar %s %s', (skin, _, unit) => {
  stub('com.Player', { in: { rid: 7 } });
  const scene = { getAgentByRid: (rid: number) => (rid === 7 ? { rid, side: 1, teamFlag: 2 } : undefined) };
  // The row is spread last, so that its `scene` and `teamFlag` replace the defaults.
  const guise = Object.assign(new GHero(), { owner: { teamFlag: 0, scene, ...unit } });
  expect(guise.hpSkinName).toBe(skin);
});
