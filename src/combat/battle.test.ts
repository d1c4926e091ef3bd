/*
 * Plays battles on small tables built here and checks how the units end up. Before each test the
 * tables are filled and the timers are faked. The test then puts a `Battle` into the shared
 * variable `battle` and advances it in steps, and `afterEach` ends it. `fight` plays three waves
 * and returns a text record, which two tests compare between seeds and between runs without and
 * with displayed units. The other tests bring about one situation by hand.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BulletStage, SkillResData } from '#data/tables';
import { useTables } from '#data/testing';
import { TestFiles } from '#platform/engine/animation/testArt';
import { attributes } from '#sandbox/content/attributes';
import { ownBuff } from './Buff';
import { launchBullet } from './launch';
import { ACTIONS, Battle } from './testing';

const SWORDSMAN = 1;
const WOLF = 2;
/**
 * The IDs 1 to 4 each stand for a skill, its bullet and its damage buff at once, so they must
 * agree in all tables below. FREEZE and BLESSING are IDs of buffs only.
 */
const SLASH = 1;
const TOSS = 2;
const STORM = 3;
const BITE = 4;
const FREEZE = 9;
const BLESSING = 10;

/** Returns the table rows of a skill that launches one bullet. */
const skill = (id: number, cd: number, reach: string, more: object = {}) => ({
  skill: { id, name: '', levelList: [{ artNumber: id, cd, moveRateX: 1, ...more }] },
  look: {
    id,
    attackAction: 'C_skill1',
    attackDistance: reach,
    bullets: [{ bId: id, x: 60 }],
  } as SkillResData,
});
const skills = [
  skill(SLASH, 0, '150,30,0'),
  skill(TOSS, 3000, '150,30,0'),
  skill(STORM, 7000, '330,80,0', {
    isDependTarget: true,
    depend: { type: 2, hitType: 1, num: 3, offsetx: -400, offsety: -100, width: 800, height: 200 },
  }),
  skill(BITE, 800, '145,25,0'),
];
/**
 * The box reaches from -90 to 90 in x and from -170 to 20 in y. `push` is spread last, so a stage
 * can replace these values.
 */
const blow = (push: Partial<BulletStage>) => ({
  offsetX: -90,
  offsetY: -170,
  width: 180,
  height: 190,
  ...push,
});
/**
 * The position in this list becomes the bullet's ID (index 0 is bullet 1), so the order must stay
 * SLASH, TOSS, STORM, BITE. STORM has two stages: the first carries FREEZE, the second the damage.
 */
const strikes = [
  [blow({ buffId: SLASH, defenceId: 1, speedX: 260, skipFrameX: 1 })],
  [blow({ buffId: TOSS, defenceId: 1, speedX: 300, speedY: 520 })],
  [blow({ buffId: FREEZE }), blow({ buffId: STORM, defenceId: 1, speedX: 900, speedY: 430 })],
  [blow({ buffId: BITE, defenceId: 1, speedX: 90 })],
];
/**
 * The AI checks its skills in the order of `own`. With a rate of 0.7, a random number of 0.65 lets
 * an entry through, while 0.75 moves on to the next one, so the choice depends on the seed. Entry
 * IDs don't collide between fighters: STORM of the swordsman is 13, BITE of the wolf is 24.
 */
const fighter = (id: number, speed: number, own: readonly number[]) => ({
  ai: { id, skillList: own.map(skillId => ({ id: 10 * id + skillId, skillId, rate: 0.7 })) },
  hero: {
    id,
    name: '',
    rarity: 1,
    guise: 1,
    ai: id,
    skillList: own,
    canMove: true,
    moveSpeedX: speed,
    moveSpeedY: speed / 2,
    teleDistance: 350,
  },
});
const fighters = [fighter(SWORDSMAN, 11, [STORM, TOSS, SLASH]), fighter(WOLF, 7, [BITE])];

const BORN_POINTS = JSON.stringify([
  [
    { direction: 0, x: 210, y: 700 },
    { direction: 0, x: 110, y: 630 },
  ],
]);

const props = (hp: number, pa: number) => [
  { name: 'baseHp', value: hp },
  { name: 'basePa', value: pa },
  { name: 'criticalRate', value: 0.2 },
];

beforeEach(() => {
  vi.useFakeTimers();
  useTables({
    AttData: attributes.rows,
    BuffDataNew: [
      ...[SLASH, TOSS, STORM, BITE].map(id => ({
        id,
        name: '',
        damage: { effectType: 1, dependAttr: 'pa', dependRate: [0.8 + id / 5] },
      })),
      { id: FREEZE, name: '', duration: [900], addState: [2] },
      { id: BLESSING, name: '', duration: [9000], added: [{ attribute: 'hpRate', value: [1] }] },
    ],
    BulletDataNew: strikes.map((bullets, index) => ({
      id: index + 1,
      artNumber: 1,
      hit: { type: 1 },
      bullets,
    })),
    CombatAI: fighters.map(({ ai }) => ai),
    ConstantData: [{ lv: 1, const: 500 }],
    DefenceActionData: [{ id: 1, defenceAction: 'D_behit1' }],
    EffectResData: [{ id: 1, res: 'slash', frontAction: 'front' }],
    HeroData: fighters.map(({ hero }) => hero),
    HeroResData: [{ id: 1, res: 'li', width: 80, height: 120 }],
    MapData: [{ id: 1, mapWide: 4000, mapHeight: 1340, roadTop: 500, roadFloor: 820 }],
    RoomData: [{ id: 1, roomName: 'MainRoom' }],
    SkillDataNew: skills.map(each => each.skill),
    SkillResData: skills.map(each => each.look),
  });
  // Vitest calls the function returned by `beforeEach` after the test, so the fake timers don't
  // outlive it.
  return () => vi.useRealTimers();
});

let battle: Battle;
afterEach(() => battle.end());

/** Runs a fight. Returns the positions and the health of all units for each second. */
async function fight(seed: number): Promise<string[]> {
  battle = new Battle(
    seed,
    [
      { heroId: SWORDSMAN, props: props(500, 40) },
      { kind: 'Soldier', heroId: SWORDSMAN, props: props(400, 30) },
    ],
    { roundMap: 1, bornPoint: BORN_POINTS },
  );
  const { room } = battle;
  const seconds: string[] = [];
  // A wave lasts until `monsterList` is empty. The limit of 100 counts the records of all waves
  // together, so a fight without a winner still ends.
  for (let wave = 0; wave < 3; wave++) {
    battle.send(Array.from({ length: 5 }, () => ({ monsterId: WOLF, props: props(260, 22) })));
    do {
      for (let i = 0; i < 24; i++) {
        battle.step();
        // Waits until the displayed units have loaded their pictures.
        await vi.advanceTimersByTimeAsync(0);
      }
      const units = [...room.heroList, ...room.monsterList];
      seconds.push(
        units.map(({ x, y, props }) => `${Math.round(x)},${Math.round(y)}:${props.gv('hp')}`).join(' '),
      );
    } while (room.monsterList.length && seconds.length < 100);
  }
  // One test can run several fights, and `afterEach` only reaches the last one. That last battle
  // is therefore ended twice.
  battle.end();
  return seconds;
}

test('the same seed of random numbers leads to the same fight', async () => {
  const first = await fight(7);
  expect(await fight(7)).toEqual(first);
  expect(await fight(8)).not.toEqual(first);
  // Keeps the records 3, 11, 19 and so on. A change in how many random numbers the fight takes can
  // alter this snapshot even though two runs still agree with each other.
  expect(first.filter((_, second) => second % 8 === 3)).toMatchInlineSnapshot(`
    [
      "837,668:428 605,640:400 981,668:260 868,647:260 981,655:260 860,690:260 978,644:260",
      "1013,690:53 1001,662:42 1165,690:48",
      "1562,613:447 1561,590:364 1582,613:190 1703,637:170 1703,589:190 1657,638:175 1661,636:190",
      "1793,638:142 1792,612:8",
      "2343,726:500 2495,699:169 2437,721:200 2634,690:260 2437,719:200 2202,701:182 2484,702:185",
      "2343,726:70 2341,699:364 2480,699:200 2153,726:0",
    ]
  `);
});

test("a bullet that is removed by its first hit doesn't hit another unit", () => {
  battle = new Battle(1, [{ heroId: SWORDSMAN, props: props(500, 40) }], { roundMap: 1 });
  battle.step(24);
  const { room } = battle;
  const [hero] = room.heroList;
  const wolf = { monsterId: WOLF, pos: `${hero.x + 50},${hero.y}`, props: props(260, 22) };
  battle.send([wolf, wolf]);
  battle.step(24);
  const [first, second] = room.monsterList;
  launchBullet(
    room,
    { bId: STORM },
    { casterrid: 1, castereid: hero.$eid, skillId: 0, skillLevel: 1, side: 1, right: true },
    first.getTrans(),
  );
  const bullet = room.bulletList.at(-1)!;
  first.addListener('onDead', bullet.leaveScene, bullet);
  first.isDead = true;
  bullet.bulletHit();
  expect(bullet.inScene).toBe(false);
  // FREEZE belongs to the first stage of STORM, so a frozen second wolf would show that the bullet
  // still hit after it had left the scene.
  battle.step(3);
  expect(second.isFrozen).toBe(false);
});

test.each([
  ['keep the percentage of health in a local room', true, 800],
  ['restore the full health in a shared room', false, 1600],
])("new attributes %s, keep the buffs, and don't revive dead heroes", (_, isLocal, health) => {
  const fighter = { heroId: SWORDSMAN, props: props(500, 40) };
  battle = new Battle(1, [fighter, { ...fighter, kind: 'Soldier' }], { roundMap: 1, isBoss: true });
  battle.step(24);
  const { heroList } = battle.room;
  vi.spyOn(battle.room, 'isLocalRoom', 'get').mockReturnValue(isLocal);
  // BLESSING doubles the maximum health, so it must come before the health is set: 500 of 1000 is
  // 50 %, which becomes 800 of the new 1600. The second hero has 0 health and must stay at 0.
  heroList.forEach((hero, index) => {
    hero.buff.addBuff(BLESSING, ownBuff(hero, BLESSING));
    hero.onSynProp('hp', [500, 0][index]);
    hero.checkDead();
    hero.onSynHeroInfo(props(800, 40), [], '[]', '[]');
  });
  expect(heroList.map(({ props: own }) => [own.gv('maxHp'), own.gv('hp')])).toEqual([
    [1600, health],
    [1600, 0],
  ]);
});

test('a hero who is killed while entering the room is reported as dead', () => {
  battle = new Battle(1, [{ heroId: SWORDSMAN, props: props(500, 40) }], { roundMap: 1, isBoss: true });
  battle.step(3);
  const [hero] = battle.room.heroList;
  // Makes sure that three steps are too few to finish entering; otherwise the test would cover an
  // ordinary death.
  expect(hero.isEntend).toBe(false);
  hero.onSynProp('hp', 0);
  hero.checkDead();
  battle.step(48);
  expect(battle.told.filter(([name]) => name === 'heroDie')).toHaveLength(1);
});

test('the fight is the same whether units are displayed or not', async () => {
  // Must run before the imports below, because modules stay loaded once they have been imported.
  const unseen = await fight(7);
  await Promise.all([import('./guises/GAvatar'), import('./guises/GSoldier'), import('./guises/GMonster')]);
  await import('./guises/GBullet');
  const files = new TestFiles({
    'resource/assets/res/hero/li': ACTIONS,
    'resource/assets/res/effect/slash': ACTIONS,
  });
  expect(await fight(7)).toEqual(unseen);
  // Shows that pictures were really requested. Without this, the comparison would also succeed if
  // nothing had been displayed.
  expect(files.asked).toContain('resource/assets/res/effect/slash/slash.json');
});
