/*
 * Runs the real combat code on the generated game data to find content that breaks fights: units
 * that get stuck, skills that miss, animations without hit events, heroes that hide each other,
 * unsuitable buffs and slow computation. The tests share the frame descriptions and tables that
 * are loaded once before them; those that fight create their own battles with fixed seeds. Many
 * tests collect descriptions of failures and compare the list with an empty one, so that one run
 * reports every case. Time is counted in steps, 24 to a second.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { ownBuff } from '#combat/Buff';
import { MoveInfo } from '#combat/MoveInfo';
import { Battle } from '#combat/testing';
import type { Role } from '#combat/units/Role';
import { Data } from '#data/Data';
import { useTables } from '#data/testing';
import { Random } from '#platform/core/Random';
import { workTime } from '#platform/core/testing';
import { rowsOf } from '../server/tables';
import { content } from '.';
import { loadFrames } from './frames';
import { moveRows } from './moves';
import { rounds } from './stages';

/**
 * Assigned in `beforeAll`, so it can be used only inside tests and in functions that they call,
 * not while the module loads.
 */
let describeFrames: Awaited<ReturnType<typeof loadFrames>>;
beforeAll(async () => {
  describeFrames = await loadFrames();
  useTables(JSON.parse(content('resource/config/data.json')!));
});

const total = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0);
const FROZEN = 11;
const BEASTS = Array.from({ length: 10 }, (_, index) => 2001 + index);
const BOSSES = [3001, 3002, 3003];
/**
 * The defence is the same for all units, so tests vary only health and attack.
 */
const props = (hp: number, pa: number) => [
  { name: 'baseHp', value: hp },
  { name: 'basePa', value: pa },
  { name: 'basePd', value: 60 },
];

/**
 * The parity of the seed selects the pair: odd seeds use hero 2 with soldier 12, even seeds use
 * hero 1 with soldier 11.
 */
const begin = (seed: number) =>
  new Battle(
    seed,
    [
      { heroId: 1 + (seed % 2), props: props(2500, 180) },
      { kind: 'Soldier', heroId: 11 + (seed % 2), props: props(2000, 120) },
    ],
    { roundMap: 1 },
    describeFrames,
  );

/** Number of steps without a change after which a fighting unit counts as stuck. A second has 24 steps. */
const PATIENCE = 24 * 4;
/**
 * States in which a unit may stand still, as long as no enemy is in its range.
 */
const RESTING = [0, 8];

// Plays 20 fights of 40 seconds each and disturbs random units on the way. A unit hangs if its
// state and position stay the same for `PATIENCE` steps without a good reason.
test('keeps all units moving, whatever happens in a fight', () => {
  const hanging: string[] = [];
  let fallen = 0;
  for (let seed = 1; seed <= 20; seed++) {
    const battle = begin(seed);
    const { room } = battle;
    // Uses the seed of the battle, so a reported seed and step can be reproduced.
    const chance = new Random(seed);
    const draw = (count: number) => Math.floor(chance.random() * count);
    const since = new Map<Role, { doing: string; step: number }>();
    for (let step = 0; step < 24 * 40; step++) {
      // Checks for an empty field every two seconds. A new group has six beasts and, in one case
      // out of three, a boss.
      if (!room.monsterList.length && step % 48 === 0) {
        const ids = Array.from({ length: 6 }, () => BEASTS[draw(BEASTS.length)]);
        if (!draw(3)) ids.push(BOSSES[draw(BOSSES.length)]);
        battle.send(ids.map(monsterId => ({ monsterId, props: props(700, 60) })));
      }
      battle.step();
      const units: Role[] = [...room.heroList, ...room.monsterList];
      // Changes a random unit, as players, stories or the server can do at any time.
      const unit = units[draw(units.length)];
      // These are functions so that only the chosen one has an effect and draws random numbers.
      // Creating them is harmless even when there is no unit.
      const disturbances = [
        () => unit.onJoinScene(unit.sceneEid, false),
        () => unit.endAction(true),
        () => unit.onSynProp('baseHp', 1500 + draw(1000)),
        () => unit.buff.addBuff(FROZEN, ownBuff(unit, FROZEN)),
        () => unit.changeDirection(!unit.right),
        () => unit.randomAction(),
        () => unit.hurt(1, new MoveInfo({ moveType: 1, speedX: 200, speedY: 500, moveRight: true })),
      ];
      // Disturbs a unit in about one step out of 12, or twice a second. `unit` is undefined when
      // the room has no units.
      if (unit && !draw(12)) disturbances[draw(disturbances.length)]();

      for (const each of units) {
        const { state, x, y } = each;
        const doing = `${state} at ${x},${y}`;
        const former = since.get(each);
        // Restarts the count when a unit is new, has moved or has changed its state. A frozen unit
        // restarts it at every step, because it stands still rightly. The comparison below uses
        // `===`, so a standstill is reported once and not at each later step.
        if (former?.doing !== doing || each.isFrozen) since.set(each, { doing, step });
        else if (
          step - former.step === PATIENCE &&
          (!RESTING.includes(state) || room.hasEnemyInRange(each, true))
        ) {
          hanging.push(`seed ${seed}, step ${step}: ${each.heroId} in state ${doing}`);
        }
      }
    }
    fallen += battle.told.filter(([call]) => call === 'killMonster').length;
    battle.end();
  }
  expect(hanging).toEqual([]);
  // Makes sure that real fights took place. Without this, units that never fight could pass
  // unnoticed.
  expect(fallen).toBeGreaterThan(150);
});

// Gives each skill a battle of its own, with so much health on both sides that nobody falls before
// the hits are counted.
test("each skill can hit an enemy at the skill's maximum distance, and players' skills land all their hits there", () => {
  const idle: string[] = [];
  const short: string[] = [];
  for (const { id: heroId, ai, skillList } of Data.getData('HeroData')) {
    // Skips units that only differ from another unit in their name.
    if (ai !== heroId) continue;
    for (const skillId of skillList) {
      const battle = new Battle(1, [{ heroId, props: props(1e6, 180) }], { roundMap: 1 }, describeFrames);
      const { room } = battle;
      const [user] = room.heroList;
      const { attackDistanceX = 0, attackDistanceY = 0 } = Data.getSkillLvItem(skillId, 1).skillResCfg!;
      // Puts the enemy at the maximum distance from the place on the road where the unit will use the skill.
      const pos = `${user.x + attackDistanceX},${Math.min(user.y, room.roadFloor) + attackDistanceY}`;
      battle.send([{ monsterId: BEASTS[0], pos, props: props(1e6, 60) }]);
      // Stops the AI of all units.
      room.waiting = true;
      // Two seconds for the units to take their places. The skill then gets two seconds to land
      // its hits.
      battle.step(48);
      // The spy still calls the real method. It is installed just before the skill is used, so it
      // counts only calls from then on.
      const reached = vi.spyOn(room, 'addWaitBuff');
      user.useSkill(skillId, 1);
      battle.step(48);
      const blows = reached.mock.calls.length;
      if (!blows) idle.push(`${skillId} of ${heroId}`);
      // Number of hits that the skill should have. Each hit requires an event in the animation.
      const promised = total(
        Data.getSkillLvItem(skillId, 1).skillResCfg!.bullets!.map(({ bId }) => {
          // Only bullets with hit type 1 count. `sameTargetHitCount` takes precedence; if it is 0
          // or absent, each entry in `bullets` promises one hit.
          const { bullets, sameTargetHitCount, hit } = Data.getItem('BulletDataNew', bId!)!;
          return hit?.type === 1 ? sameTargetHitCount || bullets!.length : 0;
        }),
      );
      // Monsters and bosses have IDs between 2000 and 4000. Their skills need to hit at least
      // once, but not with every blow.
      const isFoe = heroId > 2000 && heroId < 4000;
      if (!isFoe && blows < promised) short.push(`${skillId} of ${heroId}: ${blows} of ${promised}`);
      battle.end();
    }
  }
  expect([idle, short]).toEqual([[], []]);
});

// Checks two links: the attack animation needs a `bullet` event for each bullet of the skill, and
// the effect of a bullet needs a `hit` event for each of its entries. Additional events are
// allowed.
test('has an animation event for each hit of every skill', () => {
  const lacking: string[] = [];
  // A missing folder, action or event list counts as 0 events, so it is reported as lacking
  // instead of throwing an error.
  const count = (folder: string, action: string, event: string) =>
    (describeFrames(folder)?.mc?.[action]?.frames ?? [])
      .flatMap(({ events = [] }) => events)
      .filter(([name]) => name === event).length;
  for (const { id: heroId, skillList, heroResCfg } of Data.getData('HeroData')) {
    for (const skillId of skillList) {
      const { attackAction = '', bullets = [] } = Data.getSkillLvItem(skillId, 1).skillResCfg!;
      const called = count(`hero/${heroResCfg?.res}`, attackAction, 'bullet');
      if (called < bullets.length) lacking.push(`${skillId} of ${heroId}: ${called} of ${bullets.length}`);
      for (const { bId } of bullets) {
        const row = moveRows.bullets.find(({ id }) => id === bId)!;
        // Projectiles hit a target when they reach it, not at an event.
        if (row.sameTargetHitCount) continue;
        const { res } = moveRows.effects.find(({ id }) => id === row.artNumber)!;
        const hits = count(`effect/${res}`, 'front', 'hit');
        if (hits < row.bullets!.length) lacking.push(`${bId}, ${res}: ${hits} of ${row.bullets!.length}`);
      }
    }
  }
  expect(lacking).toEqual([]);
});

// The first value of each row only fills in the test's title. The numbers are the IDs of the hero
// and the soldier.
test.each([
  ['the swordsman and his caster', 1, 11],
  ['the sorceress and her guard', 2, 12],
])('%s do not cover each other in front of a boss', (_, avatar, soldier) => {
  const heroes = [
    { heroId: avatar, props: props(1e6, 180) },
    { kind: 'Soldier' as const, heroId: soldier, props: props(1e6, 120) },
  ];
  const battle = new Battle(1, heroes, { roundMap: 1 }, describeFrames);
  const [one, other] = battle.room.heroList;
  // Fights against other monsters first, so that the heroes are at usual positions when the boss appears.
  const pack = [1110, 1140, 1170, 1200].map((y, at) => ({
    monsterId: BEASTS[at],
    pos: `${500 + 60 * at},${y}`,
  }));
  battle.send(pack.map(beast => ({ ...beast, props: props(900, 60) })));
  // Eight seconds of fighting against the four beasts.
  battle.step(24 * 8);
  // Appears 270 to the right of the first hero, wherever the earlier fight has led him. Its health
  // of a million keeps it standing while the positions are measured.
  battle.send([{ monsterId: BOSSES[0], pos: `${one.x + 270},1190`, props: props(1e6, 60) }]);
  const STEPS = 24 * 30;
  let hidden = 0;
  for (let step = 0; step < STEPS; step++) {
    battle.step();
    // The heroes cover each other only if they are close in both directions. Of the 720 steps, at
    // most 107 may count, because 108 / 720 is exactly 0.15.
    if (Math.abs(one.x - other.x) < 45 && Math.abs(one.y - other.y) < 45) hidden++;
  }
  battle.end();
  expect(hidden / STEPS).toBeLessThan(0.15);
});

// A buff counts as permanent only with `addType` 1 and a duration of -1. Any other buff fails if
// one of its attributes has "hp" in its name, in upper or lower case.
test('has no temporary buffs that change the maximum health, because some servers ignore such buffs', () => {
  const passing = rowsOf('BuffDataNew').filter(
    ({ addType, duration, added }) =>
      (addType !== 1 || duration?.[0] !== -1) && added?.some(({ attribute }) => /hp/i.test(attribute ?? '')),
  );
  expect(passing.map(({ id, name }) => `${id} ${name}`)).toEqual([]);
});

test('computes a round in a fraction of its duration', () => {
  const { kills, monsters } = rounds[4];
  const battle = begin(1);
  // Taken after the battle is created, so the setup does not count.
  const start = workTime();
  let steps = 0;
  const felled = () => battle.told.filter(([call]) => call === 'killMonster').length;
  // Stops after 300 seconds of game time, so a fight that makes no progress cannot run forever.
  // The check of the kills below then fails.
  for (; felled() < kills && steps < 24 * 300; steps++) {
    // Sends five monsters at most once a second, and only into an empty field. The remainder
    // repeats the round's list if it has fewer than five entries.
    if (!battle.room.monsterList.length && steps % 24 === 0) {
      battle.send(
        Array.from({ length: 5 }, (_, at) => ({
          monsterId: monsters[at % monsters.length],
          props: props(500, 40),
        })),
      );
    }
    battle.step();
  }
  battle.end();
  expect(felled()).toBeGreaterThanOrEqual(kills);
  // Allows 5% of the game time: a fight of 2400 steps lasts 100 seconds and may take less than
  // 5000 milliseconds to compute.
  expect(workTime() - start).toBeLessThan((steps / 24) * 1000 * 0.05);
});
