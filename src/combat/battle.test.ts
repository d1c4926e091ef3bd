import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { attributes } from '#sandbox/content/attributes';
import type { BulletStage, SkillDataNew, SkillResData } from '../data/tables';
import { useTables } from '../data/testing';
import { TestFiles } from '../platform/engine/animation/testArt';
import { launchBullet } from './launch';
import { ACTIONS, Battle } from './testing';

const [SWORDSMAN, WOLF] = [1, 2];
const [SLASH, TOSS, STORM, BITE, FREEZE] = [1, 2, 3, 4, 9];

/** A skill whose one bullet strikes twice. */
const skill = (id: number, cd: number, reach: string, more: object = {}) => ({
  skill: { id, name: '', levelList: [{ artNumber: id, cd, moveRateX: 1, ...more }] } as SkillDataNew,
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
const blow = (push: Partial<BulletStage>) => ({
  offsetX: -90,
  offsetY: -170,
  width: 180,
  height: 190,
  ...push,
});
const strikes = [
  [blow({ buffId: SLASH, defenceId: 1, speedX: 260, skipFrameX: 1 })],
  [blow({ buffId: TOSS, defenceId: 1, speedX: 300, speedY: 520 })],
  [blow({ buffId: FREEZE }), blow({ buffId: STORM, defenceId: 1, speedX: 900, speedY: 430 })],
  [blow({ buffId: BITE, defenceId: 1, speedX: 90 })],
];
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
    MapData: [{ id: 1, mapWide: 4000, mapHeight: 1340, roadTop: 1100, roadFloor: 1320 }],
    RoomData: [{ id: 1, roomName: 'MainRoom' }],
    SkillDataNew: skills.map(each => each.skill),
    SkillResData: skills.map(each => each.look),
  });
  return () => vi.useRealTimers();
});

let battle: Battle;
afterEach(() => battle.end());

/** Who stands where, with what health, after each second. */
async function fight(seed: number): Promise<string[]> {
  battle = new Battle(
    seed,
    [
      { heroId: SWORDSMAN, props: props(500, 40) },
      { kind: 'Soldier', heroId: SWORDSMAN, props: props(400, 30) },
    ],
    { roundMap: 1 },
  );
  const { room } = battle;
  const seconds: string[] = [];
  for (let wave = 0; wave < 3; wave++) {
    battle.send(Array.from({ length: 5 }, () => ({ monsterId: WOLF, props: props(260, 22) })));
    do {
      for (let i = 0; i < 24; i++) {
        battle.step();
        // What is shown has to load first.
        await vi.advanceTimersByTimeAsync(0);
      }
      const units = [...room.heroList, ...room.monsterList];
      seconds.push(
        units.map(({ x, y, props }) => `${Math.round(x)},${Math.round(y)}:${props.gv('hp')}`).join(' '),
      );
    } while (room.monsterList.length && seconds.length < 100);
  }
  battle.end();
  return seconds;
}

test('the same seed gives the same fight, to the last number', async () => {
  const first = await fight(7);
  expect(await fight(7)).toEqual(first);
  expect(await fight(8)).not.toEqual(first);
  expect(first.filter((_, second) => second % 8 === 3)).toMatchInlineSnapshot(`
    [
      "776,1223:500 627,1154:400 918,1223:260 805,1196:260 918,1211:260 804,1248:260 922,1190:260",
      "941,1242:411 905,1218:347 1080,1223:36 1033,1246:61",
      "1736,1191:267 1609,1167:239 1777,1181:170 1889,1268:200 1870,1207:220 1697,1216:175 1659,1215:230",
      "1736,1216:500 1741,1189:23 1860,1212:36 1860,1189:38 1526,1191:0",
      "2208,1218:428 2128,1193:400 2351,1196:160 2419,1202:90 2393,1218:90 2351,1246:220 2421,1227:164",
      "2455,1242:428 2535,1215:311",
    ]
  `);
});

test('a blow that ends its own bullet strikes nobody else', () => {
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
  battle.step(3);
  expect(second.isFrozen).toBe(false);
});

test('new attributes leave a hero his share of health, and a fallen one none', () => {
  const fighter = { heroId: SWORDSMAN, props: props(500, 40) };
  battle = new Battle(1, [fighter, { ...fighter, kind: 'Soldier' }], { roundMap: 1, isBoss: true });
  battle.step(24);
  const { heroList } = battle.room;
  heroList.forEach((hero, index) => {
    hero.onSynProp('hp', [250, 0][index]);
    hero.checkDead();
    hero.onSynHeroInfo(props(800, 40), [], '[]', '[]');
  });
  expect(heroList.map(hero => hero.props.gv('hp'))).toEqual([400, 0]);
});

test('shown or not, it is the same fight', async () => {
  const unseen = await fight(7);
  await Promise.all([import('./guises/GAvatar'), import('./guises/GSoldier'), import('./guises/GMonster')]);
  await import('./guises/GBullet');
  const files = new TestFiles({
    'resource/assets/res/hero/li': ACTIONS,
    'resource/assets/res/effect/slash': ACTIONS,
  });
  expect(await fight(7)).toEqual(unseen);
  expect(files.asked).toContain('resource/assets/res/effect/slash/slash.json');
});
