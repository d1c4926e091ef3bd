/*
 * Checks which units a room selects for skills, bullets and buffs. All tests share one battle of a
 * hero and a soldier against five wolves, whose positions are set up once and determine every
 * expected result. Tests that mark units as dead or untouchable must undo this, because the next
 * test starts from the same units. `names` turns each selection into a short text that also shows
 * its order.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { Battle } from '#combat/testing';
import { useTables } from '#data/testing';
import type { Of } from '#platform/core/classes';
import { Rectangle } from '#platform/engine/geometry';
import { attributes } from '#sandbox/content/attributes';
import type { MainRoom } from './MainRoom';

type Role = Of<'Role'>;

const SKILL = 1;
const AIMLESS = 2;
const BOSS = 3;
const props = [{ name: 'baseHp', value: 100 }];

let battle: Battle;
let room: MainRoom;
let hero: Role;
let soldier: Role;
let wolves: Role[];

beforeAll(() => {
  vi.useFakeTimers();
  // Each buff has its own ID as `addTarget`, so the buff IDs in the last test are also the kinds
  // of targets.
  useTables({
    AttData: attributes.rows,
    BuffDataNew: [1, 2, 3, 4, 5].map(id => ({ id, name: '', addTarget: id })),
    HeroData: [{ id: 1, name: '', rarity: 1, guise: 1 }],
    HeroResData: [{ id: 1, res: 'li', width: 80, height: 120 }],
    MapData: [{ id: 1, mapWide: 4000, roadTop: 1100, roadFloor: 1320 }],
    RoomData: [{ id: 1, roomName: 'MainRoom' }],
    SkillDataNew: [
      { id: SKILL, name: '', levelList: [{ artNumber: 1 }] },
      { id: AIMLESS, name: '', actType: [] },
    ],
  });
  battle = new Battle(
    5,
    [
      { heroId: 1, props },
      { heroId: 1, kind: 'Soldier', props },
    ],
    { roundMap: 1 },
  );
  room = battle.room;
  // Seen from the hero at 400,1200, wolf 0 is at the same place, wolves 1 and 2 are both 100
  // pixels away, wolf 3 about 141, and the boss 500.
  const places = ['400,1200', '300,1200', '500,1200', '300,1300', '900,1200'];
  battle.send(places.map((pos, i) => ({ monsterId: 1, pos, props, monsterType: i === 4 ? BOSS : 0 })));
  battle.step(50);
  [hero, soldier] = room.heroList;
  wolves = room.monsterList;
  hero.onSynPos(400, 1200, true);
  soldier.onSynPos(200, 1200, true);
  for (const unit of [hero, soldier, ...wolves]) unit.canbeHit = true;
});
afterAll(() => {
  battle.end();
  vi.useRealTimers();
});

/**
 * Returns the units as a text: "h" is the hero, "s" the soldier, and the digits are the wolves. Wolf 4 is a
 * boss.
 */
const names = (units: readonly Role[]) =>
  units.map(unit => (unit === hero ? 'h' : unit === soldier ? 's' : wolves.indexOf(unit))).join('');

// The columns are the wolves that can't be hit, the dead wolves, and the expected target. Without
// wolves 4 and 0, wolves 1 and 2 are equally near, and the first one checked wins because an equal
// distance doesn't replace it.
test.each([
  ['the boss at any distance', [], [], '4'],
  ['the nearest enemy', [4], [], '0'],
  ['the lower entity ID of two at the same distance', [4, 0], [], '1'],
  ['a living one before a nearer dead one', [4, 0], [1, 2], '3'],
  ['nobody', [0, 1, 2, 3, 4], [], ''],
])('`findNearestTarget` returns %s', (_, untouchable, dead, aim) => {
  for (const i of untouchable) wolves[i].canbeHit = false;
  for (const i of dead) wolves[i].isDead = true;
  const found = room.findNearestTarget(hero, SKILL);
  expect(names(found ? [found] : [])).toBe(aim);
  for (const unit of wolves) Object.assign(unit, { canbeHit: true, isDead: false });
});

test('`findNearestTarget` returns undefined for a skill that never has a target', () => {
  // The list `actType` of this skill exists but is empty. It doesn't contain 0, so the search for
  // the nearest enemy is never reached.
  expect(room.findNearestTarget(hero, AIMLESS)).toBeUndefined();
});

test('dead units can be selected and hit, but not on the platform "bytedance"', () => {
  for (const wolf of wolves) wolf.isDead = true;
  const aim = () => names([room.findNearestTarget(hero, SKILL)].filter(unit => !!unit));
  const strike = () =>
    names(
      room.getBulletHitTargets(
        { castereid: hero.$eid, rectangle: new Rectangle(250, 1000, 300, 350) } as Of<'Bullet'>,
        0,
        { type: 1 },
      ),
    );
  // A dead boss still has priority over nearer wolves. The bullet misses wolf 3, which is 100
  // pixels below the hero and so beyond the default `rangeY` of 60, and the boss, which is outside
  // the rectangle.
  expect([aim(), strike()]).toEqual(['4', '012']);
  vi.stubGlobal('platform', { name: 'bytedance' });
  expect([aim(), strike()]).toEqual(['', '']);
  vi.unstubAllGlobals();
  for (const wolf of wolves) wolf.isDead = false;
});

/**
 * Relative to the hero, this covers 250 to 550 horizontally and 1150 to 1250 vertically. Wolves 0,
 * 1 and 2 are inside, wolf 3 is too low.
 */
const area = { offsetx: -150, offsety: -50, width: 300, height: 100 };

// The last column is `rangeY`; 0 switches the check of the row off, which adds wolf 3. If `num`
// exceeds the number of units found, as with 9, all of them are returned.
test.each<[string, object, string, number?]>([
  ['enemies in its row', { type: 1 }, '012'],
  ['enemies in all rows', { type: 1 }, '0123', 0],
  ['its own side', { type: 2 }, 'h'],
  ['the avatar of its player', { type: 4 }, 'h'],
  ['every unit', {}, '012h'],
  ['its caster', { type: 12 }, 'h'],
  ['the two nearest enemies in an area', { type: 8, num: 2, ...area }, '01'],
  ['its own side in an area', { type: 7, num: 9, ...area }, 'h'],
])('a bullet hits %s', (_, hit, struck, rangeY = 60) => {
  const rectangle = new Rectangle(250, 1000, 300, 350);
  const bullet = { castereid: hero.$eid, rectangle } as Of<'Bullet'>;
  expect(names(room.getBulletHitTargets(bullet, 0, hit, rangeY))).toBe(struck);
});

test('the random selection of targets only depends on the seed of the room', () => {
  // An empty rectangle skips the check for an intersection, so only the area limits the
  // candidates.
  const bullet = { castereid: hero.$eid, rectangle: new Rectangle() } as Of<'Bullet'>;
  const pick = (seed: number) => {
    // Each draw changes the state of the generator, so the seed must be set again for every
    // series.
    room.seedr.seed = seed;
    const hit = { type: 6, num: 2, ...area };
    return Array.from({ length: 6 }, () => names(room.getBulletHitTargets(bullet, 0, hit))).join(' ');
  };
  expect(pick(7)).toBe(pick(7));
  expect(pick(8)).not.toBe(pick(7));
  // A picked unit is removed from the candidates, so each pair has two different wolves, in either
  // order.
  expect(pick(7)).toMatch(/^((01|10|02|20|12|21) ?){6}$/);
});

test('`getBuffTargets` returns the units that `addTarget` selects', () => {
  // The soldier gives the buffs: to itself, its player's avatar, all units of its player, all
  // enemies, and enemy avatars, of which there are none.
  expect([1, 2, 3, 4, 5].map(id => names(room.getBuffTargets(soldier, id)))).toEqual([
    's',
    'h',
    'hs',
    '01234',
    '',
  ]);
});
