/*
 * Connects a small client with a sample schema to a server `World` and follows calls in both
 * directions. Nothing arrives until the fake clock advances, so the tests can look at the state
 * before and after delivery. `told` collects the client's login steps and errors, and `lines`
 * collects the server's log.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GameService } from '#platform/core/remote/GameService';
import { connectTo, Player, Sample, schema, told } from './core/smallClient';
import { World } from './core/World';

let world: World;
let lines: string[];

beforeEach(() => {
  vi.useFakeTimers();
  lines = [];
  world = new World({ schema, log: line => lines.push(line) });
  connectTo(world);
});

afterEach(() => {
  GameService.disconnect();
  GameService.removeEntities();
  vi.useRealTimers();
});

const settle = () => vi.advanceTimersByTimeAsync(50);

test('answers a request after the login', async () => {
  GameService.connect();
  expect(GameService.connected).toBe(false);
  await settle();
  expect(told.steps).toEqual(['login 0 without a character', 'create 0']);
  expect(Player.in).toMatchObject({ name: '李白', sex: 2, job: 1, level: 1, gold: 0, $className: 'Player' });

  const { con, changes } = Sample.in;
  expect(Sample.in).toMatchObject({ gold: 100, title: '无名' });
  expect(con.pets).toEqual([{ id: 1, level: 1 }]);
  // `toEqual` ignores properties that are undefined, so this checks separately that the missing
  // field wasn't created at all.
  expect('note' in con.pets[0]).toBe(false);
  con.up(1);
  // There is no pet 99. The request still gets an answer, with code 508 and level 0, and the gold
  // stays at 70 after the first upgrade.
  con.up(99);
  expect(con.answers).toEqual([]);
  await settle();
  // The changed property arrives before the answer.
  expect(con.answers).toEqual([
    [0, { id: 1, level: 2 }, 70],
    [508, { id: 99, level: 0 }, 70],
  ]);
  expect(changes).toEqual([
    ['on_gold', 100, 70],
    ['gold', 100],
  ]);
  expect([told.errors, lines]).toEqual([[], []]);
});

test('leaves no data and timers behind after a hundred connections', async () => {
  GameService.connect();
  await settle();
  // Counted after the first login, so the timers that a live connection needs are part of the
  // baseline.
  const timers = vi.getTimerCount();
  const ended = vi.fn();
  for (let i = 0; i < 100; i++) {
    Sample.in.addLoopTimer(1, ended);
    GameService.disconnect();
    GameService.removeEntities();
    GameService.connect();
    await settle();
  }
  Sample.in.con.up(1);
  // Gives a surviving one-second timer several chances to fire.
  await vi.advanceTimersByTimeAsync(5000);
  expect(ended).not.toHaveBeenCalled();
  // A handler left over from an earlier connection could add a second answer.
  expect(Sample.in.con.answers).toHaveLength(1);
  expect(world.sessions.size).toBe(1);
  // Some timers may be pending. If each connection left a timer behind, there would be at least a hundred more.
  expect(vi.getTimerCount()).toBeLessThan(timers + 10);
  expect(told.steps.filter(step => step === 'disconnected')).toHaveLength(100);
  // The very first login created the character, so only the hundred later ones find it.
  expect(told.steps.filter(step => step === 'login 0 with a character')).toHaveLength(100);
  expect([told.errors, lines]).toEqual([[], []]);
});

test("causes type errors for calls with wrong arguments, and doesn't send them", async () => {
  GameService.connect();
  await settle();
  const { hall, con } = Sample.in;
  // @ts-expect-error no such call
  expect(() => hall.samplePetDown(1)).toThrow();
  // @ts-expect-error the id is a number
  hall.samplePetUp('one', []);
  // @ts-expect-error the items are missing
  hall.samplePetUp(1);
  // @ts-expect-error an item is a record
  hall.samplePetUp(1, [7]);
  // Leaves time for delivery, so that the empty lists prove that nothing reached the server.
  await settle();
  expect(con.answers).toEqual([]);
  expect(lines).toEqual([]);
});
