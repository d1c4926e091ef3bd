/*
 * Plays short battles in a simulated room and checks how the camera, the lock screens and the
 * requests for waves work together. Each test builds a `Battle`, advances it with `step`, and
 * reads the messages collected in `told`. Changes from the server are imitated by setting a field
 * of the room and then calling its `on_…` handler, in this order, because the handlers read the
 * field.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Battle } from '#combat/testing';
import { useTables } from '#data/testing';
import { attributes } from '#sandbox/content/attributes';

beforeEach(() => {
  vi.useFakeTimers();
  useTables({
    AttData: attributes.rows,
    HeroData: [{ id: 1, name: '', rarity: 1, guise: 1, canMove: true, moveSpeedX: 11, moveSpeedY: 6 }],
    HeroResData: [{ id: 1, res: 'li', width: 80, height: 120 }],
    MapData: [{ id: 1, mapWide: 6000, mapHeight: 1340, roadTop: 1100, roadFloor: 1320 }],
    RoomData: [{ id: 1, roomName: 'MainRoom' }],
    SystemParamData: {
      BOUNDARY_WIDTH: { master: 40, hero: 40, monster: 20 },
      HERO_MOVE_DATUM_LINE: { left: 0.16 },
    },
  });
});

let battle: Battle;
// Every test must assign `battle`, because it is ended here.
afterEach(() => {
  battle.end();
  vi.useRealTimers();
});

/**
 * Wave 3 lies to the left of wave 2, which gives a case where the heroes walk back.
 */
const screens = '["1:0:900","2:1500:2250","3:400:1150"]';

// The numbers are the expected edges of the next lock screen and, optionally, where the heroes
// start. In the evenly spaced case, the next place is `waveAll` = 1, so the left edge is 1000 * 1
// and the right edge 1000 + 900.
test.each<[string, Record<string, unknown>, number, number, number?]>([
  ['listed lock screens', { wavePosType: 1, wavePos: screens, wave: 1, waveNext: 2 }, 1500, 2250],
  ['a lock screen to the left', { wavePosType: 1, wavePos: screens, wave: 2, waveNext: 3 }, 400, 1150, 1900],
  ['evenly spaced lock screens', { wavePosType: 2, waveAll: 1, waveMove: 1000, waveWidth: 900 }, 1000, 1900],
])('heroes walk to the place of the next wave and stay there: %s', (_, room, left, right, from = 300) => {
  const hero = { heroId: 1, props: [{ name: 'baseHp', value: 100 }] };
  battle = new Battle(1, [hero, { ...hero, kind: 'Soldier' }], {
    roundMap: 1,
    wave: 1,
    waveNext: 2,
    ...room,
  });
  const { room: scene, told } = battle;
  // The units must be placed before `initCameraPosition`, which centres the view on the master and
  // then limits it to the current lock screen.
  for (const unit of scene.heroList) unit.onClientLocation(from, 1200, 0, true);
  scene.initCameraPosition();
  battle.step(30);
  const waves = () => told.filter(([name]) => name === 'reqWave').length;
  expect([waves(), scene.lockScreen]).toEqual([0, true]);

  scene.waveFinish = true;
  scene.on_waveFinish();
  const way: number[] = [];
  // The limit of 400 steps ends the loop if no request comes; the check for one request then
  // fails.
  for (let step = 0; step < 400 && !waves(); step++) {
    battle.step();
    way.push(scene.camera.x);
  }
  battle.step(50);
  expect(waves()).toBe(1);
  expect(scene.camera.x).toBeGreaterThanOrEqual(left);
  expect(scene.camera.right).toBeLessThanOrEqual(right);
  expect([scene.lockLeft, scene.lockRight]).toEqual([left, right]);
  // The camera must not move back, and must not be faster than the unit that it follows.
  const steps = way.slice(1).map((x, index) => Math.abs(x - way[index]));
  expect(Math.max(...steps)).toBeLessThanOrEqual(scene.master!.runSpeedx);
  // `toSorted` returns a copy. Sorting `way` itself would compare the array with itself. Steps
  // without movement are allowed.
  expect(way).toEqual(way.toSorted((a, b) => (left > way[0] ? a - b : b - a)));
  for (const unit of scene.heroList) {
    expect(unit.x).toBeGreaterThanOrEqual(left + 40);
    expect(unit.x).toBeLessThanOrEqual(right - 40);
  }
});

test('setLockScreenData returns whether the wave has a lock screen', () => {
  battle = new Battle(1, [], { roundMap: 1, wavePosType: 1, wavePos: screens, wave: 1 });
  // Wave 4 isn't listed in `screens`, so it has no lock screen.
  expect([2, 4].map(wave => battle.room.setLockScreenData(wave, true))).toEqual([true, false]);
});

test('before a boss appears, the camera moves further and the fight is paused', () => {
  battle = new Battle(1, [{ heroId: 1, props: [{ name: 'baseHp', value: 100 }] }], {
    roundMap: 1,
    wavePosType: 1,
    wavePos: screens,
    wave: 1,
    waveNext: 2,
    cameraMove: 200,
  });
  const { room, told } = battle;
  room.isBoss = true;
  room.on_isBoss();
  battle.step(30);
  room.waveFinish = true;
  room.on_waveFinish();
  const asked: unknown[] = [];
  for (let step = 0; step < 400 && !asked.includes('reqWave'); step++) {
    const before = told.length;
    battle.step();
    for (const [name, value] of told.slice(before)) asked.push(name === 'pause' ? value : name);
    // The first entry is the pause, which begins once the camera has reached the left edge, 1500,
    // but not yet the extra 200 pixels.
    if (asked.length === 1) expect(room.camera.x).toBeGreaterThanOrEqual(1500);
  }
  expect(asked).toEqual([true, 'reqWave', false]);
  // `cameraMove` shifts both edges: 1500 + 200 and 2250 + 200.
  expect([room.camera.x >= 1700, room.lockLeft, room.lockRight]).toEqual([true, 1700, 2450]);
  expect(room.inMoveCamera).toBe(true);
  // The camera rests for 0.3 seconds after the request, so 400 ms are enough to end its move.
  vi.advanceTimersByTime(400);
  expect(room.inMoveCamera).toBe(false);
});

test('a fight begins if the server opens the room before the first wave', () => {
  battle = new Battle(1, [{ heroId: 1, props: [{ name: 'baseHp', value: 100 }] }], {
    roundMap: 1,
    wavePosType: 1,
    wavePos: screens,
    wave: 0,
    waveNext: 1,
  });
  // With `wave` 0, the locked screen doesn't hold back the request, and `isReqWave` prevents a
  // second one during the 30 steps.
  battle.step(30);
  expect(battle.told.filter(([name]) => name === 'reqWave')).toHaveLength(1);
});
