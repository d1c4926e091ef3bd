/*
 * Tests buffs with two monsters in a small fake scene, where random numbers and time are under the
 * control of the test. A test first calls load, which fills the data tables and creates new units,
 * then adds buffs with put and lets time pass with wait. Every effect passes through
 * Role.onBuffEffect, which is wrapped before each test to record its arguments in reports. The
 * tests then compare these reports, the remaining buffs and the attributes of the units. The
 * variables caster, target, draws and reports are shared, so put can't be used before load.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { getBuffExtraData } from '#data/creationRecords';
import type { BuffDamage, BuffDataNew } from '#data/tables';
import { useTables } from '#data/testing';
import { GameService } from '#platform/core/remote/GameService';
import type { BuffInfo } from './BuffInfo';
import { makeUnit, registerUnits } from './testing';
import type { Monster } from './units/Monster';
import { Role } from './units/Role';

const NAMES = `maxHp pa pd shield addAtk defAtk criticalDamageRate defCriticalDamageRate damageIncreaseRate
  damageDecreaseRate healthstealRate reflectRate killProbability killRatio addDamageRatio addDamageProbalility
  fatalRate fatalDamageRate penetration resistPenetration penetrationRate pveDamageRate pveDecreaseRate
  pvpDamageRate hit hitRate critical criticalRate parry parryRate resilience targetResilienceRate healRate`;
/**
 * The IDs of the listed names start at 3 because level and hp use 1 and 2. Names with Rate, Ratio
 * or Prob hold fractions such as 0.25 and therefore get the fine accuracy; the others hold whole
 * points.
 */
const AttData = [
  { id: 1, name: 'level', type: 0, defaultValue: 1 },
  { id: 2, name: 'hp', type: 0, maxValue: 'maxHp' },
  ...NAMES.split(/\s+/).map((name, index) => ({
    id: index + 3,
    name,
    type: 2,
    accuracy: /Rate|Ratio|Prob/.test(name) ? 0.0001 : 1,
  })),
];

/**
 * Random numbers that the scene returns next. When the list is empty, the scene returns 0.999, so that only
 * events with a probability of 1 happen.
 */
let draws: number[];
/** Arguments of all calls of `onBuffEffect`, for both units. */
let reports: [who: string, flags: number, change: number, absorbed: number][];
/**
 * Reports compare units with this variable, so a test that creates its own caster must assign it
 * here. Any other unit is reported as the target.
 */
let caster: Monster;
let target: Monster;

const scene = {
  $eid: 1,
  sceneType: 1,
  isLocalRoom: true,
  seedr: { random: () => draws.shift() ?? 0.999 },
  // Buffs store only the entity ID of their caster, so the scene must be able to find the unit by
  // that ID.
  getSpriteByEid: (eid: number) => GameService.getEntity(eid),
  getAgentByRid: () => undefined,
  checkPowerLimit: () => false,
  // Type 1 selects the unit that has the trigger, type 2 the caster of the buff that caused the
  // event. Other types select nobody.
  getTirggerBuffTargets: (owner: Role, _trigger: BuffInfo, event: BuffInfo, type: number) =>
    type === 1 ? [owner] : type === 2 ? [GameService.getEntity(event.extraData.castereid)] : [],
  clearTargetWait() {},
  interruptSkillBullet() {},
  monsterDead: () => false,
};

function unit(props: Record<string, number>, monsterType = 0): Monster {
  // The given attributes come last, so a test can replace the 10,000 health points.
  const list = Object.entries({ maxHp: 10_000, ...props }).map(([name, value]) => ({ name, value }));
  const made = makeUnit('Monster', {}, { monsterId: 1, monsterType, isClient: true, props: list });
  Object.assign(made, { scene, canbeHit: true, isEntend: true, isValid: true });
  return made;
}

/**
 * The position of a row determines its ID: the first buff is 1, the second 2. References such as
 * buffId in a trigger or maxSupperBuffId depend on this order.
 */
function load(...buffs: Partial<BuffDataNew>[]): void {
  useTables({
    AttData,
    BuffDataNew: buffs.map((row, index) => ({ id: index + 1, name: '', ...row })),
    ConstantData: [{ lv: 1, const: 1000 }],
    HeroData: [{ id: 1, name: '', rarity: 1, guise: 0, canMove: true }],
  });
  registerUnits();
  reports = [];
  // New units have full health and no buffs, so a test can call load twice without effects from
  // its first half. The attack of 1000 is the base of the damage numbers in the tests below.
  caster = unit({ pa: 1000 });
  target = unit({});
}

/**
 * The grade 0 adds a single stack, which grades() shows as 1. Without other arguments, the caster
 * puts the buff on the target at level 1.
 */
const put = (buffId: number, by: Role = caster, on: Role = target, level = 1, grade = 0) =>
  on.buff.addBuff(buffId, getBuffExtraData(buffId, level, grade, 0, by.$eid, 7, 1, true, 0, 1, 1));
const lost = (who: Role) => who.props.gv('maxHp') - who.props.gv('hp');
/** Advances the buffs of a unit in steps of 50 ms. */
const wait = (ms: number, who: Role = target) => {
  // Time passes for this one unit only, and a time that isn't a multiple of 50 is rounded up.
  for (let time = 0; time < ms; time += 50) who.buff.onEnterFrame(50);
};
/**
 * Lists the buffs in the order in which they were added. Two separate buffs with the same ID give
 * two entries.
 */
const grades = (who: Role = target) =>
  [...who.buff._buffs.values()].map(({ buffId, grade }) => [buffId, grade]);

beforeEach(() => {
  draws = [];
  const { onBuffEffect } = Role.prototype;
  // A normal function is needed here, because an arrow function wouldn't receive the unit as its
  // this value.
  Role.prototype.onBuffEffect = function (this: Role, ...values) {
    const [, flags, change, absorbed] = values;
    // The list is undefined until the first call of load.
    reports?.push([this === caster ? 'caster' : 'target', flags, change, absorbed]);
    // The original must still run, so that recording doesn't change how the unit reacts.
    onBuffEffect.apply(this, values);
  };
  // Vitest calls the returned function after each test. Without restoring the method, the next
  // test would wrap the wrapper and record every effect twice.
  return () => {
    Role.prototype.onBuffEffect = onBuffEffect;
    GameService.removeEntities();
  };
});

describe('damage of a buff', () => {
  // With the caster's attack of 1000 this is 1000 damage, before the changes that a case makes.
  const plain: BuffDamage = { effectType: 1, dependAttr: 'pa', dependRate: [1] };
  type Case = {
    row?: Partial<BuffDamage>;
    from?: Record<string, number>;
    to?: Record<string, number>;
    draws?: number[];
    grade?: number;
    level?: number;
    reports: typeof reports;
  };
  // A hit draws random numbers in a fixed order: parry, fatal hit, critical hit, additional
  // damage. A leading 0.9 therefore skips a check, and a draw equal to the probability counts as
  // success (0.2 with parryRate 0.2). Penetration example: 500 defence - (150 - 50) = 400, of
  // which 25% is ignored, so 300 remain and 700 damage is done. Critical example: 1000 * (1 + 0.5
  // - 0.2) = 1300. Reflection example: 1000 * 0.4 * 0.5 = 200. Flags are added up: critical
  // healing is 64 + 2 = 66.
  const cases: Record<string, Case> = {
    'equals the attack': { reports: [['target', 0, -1000, 0]] },
    'is multiplied by the number of stacks': { grade: 3, reports: [['target', 0, -3000, 0]] },
    'is reduced by the defence': { to: { pd: 300 }, reports: [['target', 0, -700, 0]] },
    'is at least 1': { to: { pd: 9000 }, reports: [['target', 0, -1, 0]] },
    'ignores some points of the defence, then a percentage, with penetration': {
      to: { pd: 500, resistPenetration: 50 },
      from: { penetration: 150, penetrationRate: 0.25 },
      reports: [['target', 0, -700, 0]],
    },
    'ignores the attribute pd with type 1': {
      row: { type: 1 },
      to: { pd: 300 },
      reports: [['target', 0, -1000, 0]],
    },
    'ignores defence, parrying and damageIncreaseRate with type 3, but not damageDecreaseRate': {
      row: { type: 3 },
      from: { damageIncreaseRate: 0.5 },
      to: { pd: 300, defAtk: 200, parryRate: 1, damageDecreaseRate: 0.5 },
      reports: [['target', 4096, -500, 0]],
    },
    'uses the values for the level of the buff': {
      row: { dependRate: [1, 2, 0], addedValues: [5, 10] },
      level: 2,
      reports: [['target', 0, -2010, 0]],
    },
    'can be parried': { to: { parryRate: 0.2 }, draws: [0.2], reports: [['target', 4, 0, 0]] },
    "can't be parried if the buff is special": {
      to: { parry: 1000 },
      draws: [0.6],
      reports: [['target', 0, -1000, 0]],
    },
    'is increased by a critical hit': {
      from: { criticalRate: 0.3, criticalDamageRate: 0.5 },
      to: { defCriticalDamageRate: 0.2 },
      draws: [0.9, 0.9, 0.3],
      reports: [['target', 2, -1300, 0]],
    },
    'has a maximum for fatal hits, which are never critical': {
      from: { fatalRate: 0.5, fatalDamageRate: 5, criticalRate: 1 },
      draws: [0.9, 0.08],
      reports: [['target', 2048, -4000, 0]],
    },
    'is fatal with a limited probability': {
      from: { fatalRate: 0.5 },
      draws: [0.9, 0.083],
      reports: [['target', 0, -1000, 0]],
    },
    'has a maximum that depends on an attribute': {
      row: { maxHurtDependAttr: 'pa', maxHurtDependRate: [0.5] },
      reports: [['target', 0, -500, 0]],
    },
    'depends on the attributes for fights against monsters': {
      from: { pveDamageRate: 0.5, pvpDamageRate: 9 },
      to: { pveDecreaseRate: 0.25 },
      reports: [['target', 0, -1250, 0]],
    },
    'heals the attacker, and is partly reflected': {
      row: { healthstealRate: 1, reflectRate: 0.5 },
      from: { healthstealRate: 0.1 },
      to: { reflectRate: 0.4 },
      reports: [
        ['target', 0, -1000, 0],
        ['caster', 32, 100, 0],
        ['caster', 16, -200, 0],
      ],
    },
    'can cause additional damage': {
      from: { addDamageProbalility: 0.5, addDamageRatio: 0.3 },
      draws: [0.9, 0.9, 0.9, 0.5],
      reports: [
        ['target', 0, -1000, 0],
        ['target', 1024, -300, 0],
      ],
    },
    'is replaced by healing with effectType 2': {
      row: { effectType: 2 },
      to: { healRate: 0.2, parryRate: 1 },
      reports: [['target', 64, 1200, 0]],
    },
    'is replaced by critical healing with effectType 2': {
      row: { effectType: 2 },
      from: { criticalRate: 1, criticalDamageRate: 0.5 },
      draws: [0.1],
      reports: [['target', 66, 1500, 0]],
    },
  };
  test.each(Object.entries(cases))('%s', (name, { row, from, to, grade, level, ...expected }) => {
    load({ damage: { ...plain, ...row } });
    // Replaces the units that load created. The variable must be assigned before the buff is
    // added, or the reports would call this unit the target.
    caster = unit({ pa: 1000, ...from });
    target = unit(to ?? {});
    draws = expected.draws ?? [];
    // The last argument marks the buff as special. It depends on the title of the case, so
    // renaming a case can change what it tests.
    const extra = getBuffExtraData(
      1,
      level ?? 1,
      grade ?? 0,
      0,
      caster.$eid,
      0,
      0,
      true,
      0,
      1,
      1,
      /special/.test(name),
    );
    target.buff.addBuff(1, extra);
    expect(reports).toEqual(expected.reports);
  });

  test('the attributes `killProbability` and `killRatio` add damage only against bosses', () => {
    load({ damage: plain });
    caster = unit({ pa: 1000, killProbability: 1, killRatio: 0.5 });
    put(1);
    // The third argument of unit makes this one a boss. It gets the normal 1000 damage and,
    // because killProbability is 1, another 1000 * 0.5 with the flag 256. The ordinary monster
    // above gets no second report.
    put(1, caster, unit({}, 3));
    expect(reports.map(([, flags, change]) => [flags, change])).toEqual([
      [0, -1000],
      [0, -1000],
      [256, -500],
    ]);
  });

  test('shields absorb damage first, beginning with the shortest duration', () => {
    const shield = (value: number, duration: number) => ({
      duration: [duration],
      added: [{ attribute: 'shield', value: [value] }],
    });
    // The damage is 1000 * 0.5 = 500 for each hit. Buff 1 is a permanent shield, buff 2 one that
    // lasts 5 seconds.
    load(shield(1000, -1), shield(300, 5000), { damage: { ...plain, dependRate: [0.5] } });
    put(1);
    put(2);
    put(3);
    expect(reports).toEqual([['target', 512, 0, 500]]);
    // The shorter shield gave its 300 points and was removed with them. The permanent one gave the
    // other 200 and has 800 left.
    expect([grades(), target.props.gv('shield')]).toEqual([[[1, 1]], 800]);
    // The first of these hits lowers the shield from 800 to 300. The second uses up these 300
    // points, and the remaining 200 reduce health.
    for (let i = 0; i < 2; i++) put(3);
    expect(reports.at(-1)).toEqual(['target', 512, -200, 300]);
    expect([lost(target), target.props.gv('shield'), target.buff._buffs.size]).toEqual([200, 0, 0]);

    // If two shields have the same duration, the one that was added first absorbs damage first. Renewing a
    // shield doesn't change this order.
    load(shield(500, 5000), shield(900, 5000), { damage: { ...plain, dependRate: [0.5] } });
    // Buff 1 is added, then renewed after buff 2. It still absorbs the 500 damage first and
    // disappears. If renewing moved it to the end, buff 2 would absorb the damage and both would
    // remain.
    for (const id of [1, 2, 1, 3]) put(id);
    expect(grades()).toEqual([[2, 1]]);
  });
});

describe('buffs with a duration', () => {
  // Each effect does 1000 * 0.1 = 100 damage, and type 1 ignores the defence.
  const poison = (duration: number, actionInterval: number, more = {}): Partial<BuffDataNew> => ({
    duration: [duration],
    actionInterval,
    damage: { effectType: 1, type: 1, dependAttr: 'pa', dependRate: [0.1] },
    ...more,
  });

  // The last two columns are the total damage and the time at which the buff ends. With duration
  // 1000 and interval 300 there are effects at 300, 600 and 900; the buff stays until 1200, but
  // the fourth interval does nothing. An instant effect counts in addition: 0, 300 and 600 give
  // 300 damage within 600 ms.
  test.each([
    ['no effect for an incomplete interval at the end', poison(1000, 300), 300, 1200],
    ['the last effect at the end', poison(900, 300), 300, 900],
    ['the first effect immediately', poison(600, 300, { instantEffect: true }), 300, 600],
    ['no effect without an interval', poison(500, 0), 0, 500],
    ['permanent', poison(-1, 300), 0, Number.POSITIVE_INFINITY],
  ])('a poison buff has the expected duration and damage: %s', (_, row, damage, end) => {
    load(row);
    put(1);
    // Stops one step before the expected end, so that the next step shows the exact time. The
    // limit of 5000 keeps the loop finite for the permanent buff.
    wait(Math.min(end, 5000) - 50);
    expect(target.buff.hasBuff(1)).toBe(true);
    wait(50);
    expect([target.buff.hasBuff(1), lost(target)]).toEqual([end > 5000, damage]);
  });

  test('when a buff gets another stack, its instant effect uses the total number of stacks', () => {
    load(poison(600, 0, { instantEffect: true, superType: 1, maxSuper: 3 }));
    const total = () => {
      put(1);
      return lost(target);
    };
    // Each call adds 100 damage per stack: 100, then 200, then 300. The fourth call stays at the
    // maximum of 3 stacks and adds 300 again, which makes 900.
    expect([total(), total(), total(), total()]).toEqual([100, 300, 600, 900]);
  });

  test('a buff level with the duration 0 uses the last duration in the list', () => {
    load({ duration: [0, 5000] });
    put(1);
    expect(target.buff.getBuff(1)?.duration).toBe(5000);
  });

  test('a buff can change the same attribute twice, and undoes both changes when it ends', () => {
    const attribute = 'pa';
    load({
      duration: [1000],
      added: [
        { attribute, value: [10, 20] },
        { attribute, value: [5], dependAttr: 'pa', dependRate: [0.1] },
      ],
    });
    put(1, caster, target, 2, 3);
    // Level 2 uses the second value, 20. The list [5] has no second value, so its last one
    // applies. The third part uses the caster's attack of 1000, as the target has none. With 3
    // stacks this is 60 + 15 + 300 = 375.
    expect(target.props.gv('pa')).toBe(20 * 3 + 5 * 3 + 1000 * 0.1 * 3);
    wait(1000);
    expect(target.props.gv('pa')).toBe(0);
  });

  test("a state lasts until all buffs with this state have ended, and interrupts the unit's action", () => {
    load({ duration: [1000], addState: [2], superType: 3 }, { duration: [500], addState: [2] });
    // Gives the unit an action that the state can interrupt.
    target.move();
    put(1);
    put(2);
    expect([target.isFrozen, target.state]).toEqual([true, 8]);
    // Buff 2 ends here. Buff 1 has the same state and still holds it, so the unit must stay
    // frozen.
    wait(500);
    expect(target.isFrozen).toBe(true);
    wait(500);
    expect(target.isFrozen).toBe(false);
  });

  const stacks = { duration: [1000], superType: 1, maxSuper: 5, maxSupperBuffId: 2 };
  // With superType 3 every new buff stays separate. If the full stack added this buff twice, the
  // list would show two entries.
  const full = { duration: [1000], superType: 3 };
  // The steps are functions because this table is built before any test runs, when the units and
  // data tables don't exist yet. A step with target as the second argument means that the target
  // casts the buff on itself.
  test.each<[string, Partial<BuffDataNew>[], (() => unknown)[], [id: number, grade: number][]]>([
    ['replaces the first', [{ duration: [1000] }], [() => put(1), () => put(1)], [[1, 1]]],
    [
      'stacks up to the limit, which adds another buff once',
      [stacks, full],
      Array.from({ length: 6 }, () => () => put(1)),
      [
        [1, 5],
        [2, 1],
      ],
    ],
    [
      'of another caster is separate',
      [{ duration: [1000] }],
      [() => put(1), () => put(1, target)],
      [
        [1, 1],
        [1, 1],
      ],
    ],
    [
      'of another caster is merged if the table allows it',
      [{ ...stacks, canSuperDifferent: true }, full],
      [() => put(1), () => put(1, target)],
      [[1, 2]],
    ],
    [
      'is separate, up to a number of instances',
      [{ ...full, existNum: 2 }],
      Array.from({ length: 3 }, () => () => put(1)),
      [
        [1, 1],
        [1, 1],
      ],
    ],
  ])('a second buff with the same ID %s', (_, rows, steps, left) => {
    load(...rows);
    for (const step of steps) step();
    expect(grades()).toEqual(left);
  });

  test('a second buff with `superType` 2 adds its duration to the first', () => {
    load({ duration: [1000], superType: 2 });
    put(1);
    wait(500);
    put(1);
    // After 500 ms, half of the first duration is left. Adding 1000 makes 1500, so the buff is
    // still there after 1400 and gone 100 later.
    wait(1400);
    expect(target.buff.hasBuff(1)).toBe(true);
    wait(100);
    expect(target.buff.hasBuff(1)).toBe(false);
  });

  const lying = { duration: [5000], buffType: 7 };
  // Buffs 1 and 2 both have the type 7 and existType 4, but only buff 1 has existLevel 2. With
  // removeExistLevel 1 it is above the limit and stays. Buff 3 has no duration, so it applies its
  // rule and doesn't appear in the result.
  test.each<[string, Partial<BuffDataNew>, [number, number][]]>([
    ['removes the oldest matching buff', { immune: { optType: 2, removeBuffType: 7 } }, [[2, 1]]],
    ['removes all matching buffs', { immune: { optType: 3, removeBuffIds: [1, 2] } }, []],
    [
      'keeps matching buffs above removeExistLevel',
      { immune: { optType: 3, removeExistType: [4], removeExistLevel: 1 } },
      [[1, 1]],
    ],
  ])('a new buff with immune rules %s', (_, row, left) => {
    const ranked = { immune: { existType: 4, existLevel: 2 } };
    load({ ...lying, ...ranked }, { ...lying, immune: { existType: 4 } }, row);
    put(1);
    put(2);
    put(3);
    expect(grades()).toEqual(left);
    // Each removed buff is reported once with the flag 128, and two buffs were there before.
    expect(reports.filter(([, flags]) => flags === 128)).toHaveLength(2 - left.length);
  });

  test('a unit refuses buffs because of an immune rule, and harmful buffs while it is invincible', () => {
    const immune = { duration: [5000], immune: { optType: 4, removeBuffIds: [2, 3] } };
    load(
      immune,
      { duration: [1000], immune: { existType: 1 } },
      { duration: [1000] },
      { buffType: 1, duration: [1] },
    );
    // Buff 1 has an immune rule against the buffs 2 and 3. Buff 3 is added anyway, because buffs without an
    // `immune` column can't be refused.
    for (const id of [1, 2, 3]) put(id);
    expect([grades(), reports]).toEqual([
      [
        [1, 1],
        [3, 1],
      ],
      [['target', 8, 0, 0]],
    ]);
    target.addState(3);
    put(4);
    // The refusal because of invincibility isn't reported, unlike the one by the immune rule, so
    // the number of reports stays at 1.
    expect([target.buff.hasBuff(4), reports.length]).toEqual([false, 1]);
  });
});

describe('buffs with a trigger', () => {
  // Gives buff 2 to the owner whenever the event occurs. A case replaces single fields of the
  // trigger.
  const thorns = (trigger: BuffDataNew['trigger']): Partial<BuffDataNew> => ({
    duration: [60_000],
    isTriggerBuff: true,
    trigger: { event: 9, source: 1, buffId: 2, targetType: 1, ...trigger },
  });
  // Marks never merge, and they outlast the test, so their number is the number of times the
  // trigger has fired.
  const mark = { duration: [60_000], superType: 3 };
  const blow = { damage: { effectType: 1, dependAttr: 'pa', dependRate: [0.01] } };
  const marks = () => grades().filter(([id]) => id === 2).length;

  test.each<[string, BuffDataNew['trigger'], number]>([
    ['every event', {}, 4],
    ['a limited number of events', { totalTimes: [2] }, 2],
    ['no event during the cooldown', { cd: 0.1 }, 2],
    ['events with the given probability', { rate: [0.5] }, 1],
    ['no other event', { event: 2 }, 0],
    ['no event of another source', { source: 2 }, 0],
  ])('a buff with a trigger reacts to %s', (_, trigger, count) => {
    load(thorns(trigger), mark, blow);
    put(1);
    // The three values of 0.9 are used up by the checks of the first hit. Then 0.5 equals the rate
    // and the trigger fires. Later hits draw 0.999 and fail.
    if (trigger?.rate) draws = [0.9, 0.9, 0.9, 0.5];
    for (let hit = 0; hit < 4; hit++) {
      put(3);
      // The hits come at 0, 50, 100 and 150 ms. With a cooldown of 0.1 seconds the trigger fires
      // at 0 and 100, which gives 2 marks.
      wait(50);
    }
    expect(marks()).toBe(count);
  });

  test('a buff with `autoDel` is removed after the last use of its trigger', () => {
    load(thorns({ totalTimes: [1], autoDel: 1 }), mark, blow);
    put(1);
    put(3);
    expect(grades()).toEqual([[2, 1]]);
  });

  test('two triggers that fire each other stop after a limited number of rounds', () => {
    // Adding a buff is itself the event here. Every mark that one trigger adds sets off both
    // triggers again, so without a limit the chain would never end.
    const answer = (buffId: number) => ({
      duration: [60_000],
      isTriggerBuff: true,
      trigger: { event: 6, source: 1, buffId, targetType: 1 },
    });
    load(answer(3), answer(4), mark, mark, mark);
    put(1);
    put(2);
    put(5);
    // The bound is loose: the test checks that the chain ends, not how many rounds it takes.
    expect(target.buff._buffs.size).toBeLessThan(100);
  });
});

describe('deadly damage by a buff', () => {
  // 1000 * 100 is ten times the target's health, so a single effect is enough.
  const deadly = { damage: { effectType: 1, dependAttr: 'pa', dependRate: [100] } };
  test.each<[string, Partial<BuffDataNew>]>([
    ['immediately', deadly],
    ['immediately, by a buff with a duration', { ...deadly, duration: [150], instantEffect: true }],
    ['periodically', { ...deadly, duration: [1000], actionInterval: 100 }],
  ])('deadly damage kills units that do not react to hits: %s', (_, row) => {
    load(row);
    // This state keeps the unit from reacting to hits. Death must still change its state, not just
    // its health.
    target.addState(1);
    target.idle();
    put(1);
    // Reaches the first interval of the periodic buff. In the other cases the unit is already
    // dead, and its buffs must tolerate further steps.
    wait(100);
    expect([target.isDead, target.state]).toEqual([true, 7]);
  });
});
