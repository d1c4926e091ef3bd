/*
 * Measures the world boss fight on both sides, without a network between them. `server` lets 20
 * guests strike in a real `SharedBattle`, and `client` steps a `Battle` with 40 heroes against one
 * boss. Both prepare their fight outside the measured time, take 200 samples and return the
 * median. The health of the boss is huge, so that the fight lasts through all samples.
 */
import { content } from '../sandbox/content';
import { loadFrames } from '../sandbox/content/frames';
import { Dump } from '../src/calls';
import '../sandbox/server/core/areas';
import { Battle } from '#combat/testing';
import { useTables } from '#data/testing';
import { Guest } from '../sandbox/server/core/guest.testing';
import { World } from '../sandbox/server/core/World';
import { SharedBattle } from '../sandbox/server/rooms/SharedBattle';

const PLAYERS = 20;
const STEPS = 200;
const ENDLESS = 1e9;

/**
 * Sorts the given array itself. For 200 times it returns the one at index 100, the upper of the
 * two middle values.
 */
const middle = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1];

/**
 * Returns the time in milliseconds that the server needs for one second of the fight. Each player hits the boss once in
 * this second.
 */
async function server(): Promise<number> {
  const world = new World({ schema: Dump.instance, log() {} });
  const battle = new SharedBattle(world, 'WorldRoom', {
    name: '',
    map: 1,
    level: 40,
    boss: 3002,
    health: { left: ENDLESS, full: ENDLESS },
    seconds: 1e6,
    won() {},
    lost() {},
  });
  const guests = Array.from({ length: PLAYERS }, (_, index) => new Guest(world, `${index}`, { level: 40 }));
  for (const { player } of guests) battle.join(player);
  const [boss] = battle.foes.keys();
  // `strike` gets the player and the avatar by the same index, so the fighters must be in the
  // order in which the guests joined.
  const avatars = [...battle.fighters.values()].map(({ team }) => team.eids[0]);
  const times: number[] = [];
  for (let step = 0; step < STEPS; step++) {
    const start = performance.now();
    for (const [index, { player }] of guests.entries()) battle.strike(player, avatars[index], boss, 100);
    battle.onSecond();
    // Lets promise callbacks that are already queued run before the clock stops, so that their
    // work is counted.
    await Promise.resolve();
    times.push(performance.now() - start);
  }
  for (const guest of guests) guest.leave();
  world.close();
  return middle(times);
}

/** Returns the time in milliseconds that a client needs for a step of the fight, in which all heroes are animated. */
async function client(): Promise<number> {
  const frames = await loadFrames();
  useTables(JSON.parse(content('resource/config/data.json')!));
  const props = (hp: number) => [
    { name: 'baseHp', value: hp },
    { name: 'basePa', value: 200 },
    { name: 'basePd', value: 60 },
  ];
  // Alternates between avatars and soldiers, which gives 20 of each.
  const heroes = Array.from({ length: 2 * PLAYERS }, (_, index) => ({
    kind: index % 2 ? ('Soldier' as const) : ('Avatar' as const),
    heroId: index % 2 ? 11 : 1,
    props: props(1e7),
  }));
  const battle = new Battle(1, heroes, { roundMap: 1 }, frames);
  battle.send([
    { monsterId: 3002, monsterType: 3, pos: '300,1200', isRelative: true, props: props(ENDLESS) },
  ]);
  // Runs 240 steps before the measurement, so that the start of the fight isn't part of the
  // samples.
  battle.step(24 * 10);
  // Without the boss, the steps would measure a fight with nothing to hit.
  if (battle.room.monsterList.length !== 1) throw new Error('The boss is missing');
  const times: number[] = [];
  for (let step = 0; step < STEPS; step++) {
    const start = performance.now();
    battle.step();
    times.push(performance.now() - start);
  }
  battle.end();
  return middle(times);
}

export async function run(): Promise<{ name: string; value: number; budget: number; unit: string }[]> {
  // The server part is awaited before the client part starts, so they don't compete for time.
  return [
    {
      name: `a second of the world boss with ${PLAYERS} players, on the server`,
      value: await server(),
      budget: 2,
      unit: 'ms',
    },
    { name: '  a step on a client', value: await client(), budget: 2, unit: 'ms' },
  ];
}
