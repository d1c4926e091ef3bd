import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { Random } from '#platform/core/Random';
import { writeCall } from '#platform/core/remote/packets';
import type { MethodEntry } from '#platform/core/remote/Schema';
import { workTime } from '#platform/core/testing';
import { Guest } from '../server/core/guest.testing';
import { type Character, World } from '../server/core/World';
import '../server/core/areas';
import { setting } from '../server/developer';
import { openAll } from '../server/functions';
import { rowsOf } from '../server/tables';
import { ArgumentMaker, type Supply, TRAPS } from './ArgumentMaker.testing';
import { LENGTH, RUN, SEED } from './setting.testing';

// Sends requests that only a manipulated client would send. They must neither give the player anything nor harm other
// players.

const RICHES = 'veteran companions promotions guild marriage mentors advancement orders';
/** A request may take at most this many milliseconds, because all other players have to wait during this time. */
const MOST_MS = 3000;
const WILD = [-1, -7, -(2 ** 31), 2 ** 31 - 1, 987_654_321, 1_000_003];
const REAL = [0, 1, 1, 1, 2, 2, 3, 4, 5, 10, 100, 101, 401, 1001, 90_001];

const requests = new Map<string, MethodEntry[]>();
for (const entry of Dump.instance.MethodList) {
  const { toClient, isStatic, className, name } = entry;
  if (toClient || isStatic || className === 'Account' || name === 'clientTest') continue;
  requests.set(className, [...(requests.get(className) ?? []), entry]);
}

let world: World;
let lines: string[];
let attacker: Guest;
/** Two other players: the first is online, the second offline. */
let others: Guest[];

beforeEach(async () => {
  vi.useFakeTimers();
  lines = [];
  const chance = new Random(SEED);
  vi.spyOn(Math, 'random').mockImplementation(() => chance.random());
  world = new World({ schema: Dump.instance, log: line => lines.push(line) });
  others = ['小红', '小明'].map(name => new Guest(world, name, { level: 90, ingot: 1e6, gold: 1e6 }));
  attacker = new Guest(world, '坏人');
  for (const { player } of [attacker, ...others]) openAll(player);
  setting({ world }).isOn = true;
  for (const word of RICHES.split(' ')) attacker.ask('clientTest', `debug_${word}`, '[]');
  await vi.advanceTimersByTimeAsync(3000);
  setting({ world }).isOn = false;
  others[1].leave();
});

afterEach(() => {
  world.close();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/** Returns how much money and how many items of each kind a character has. */
function holdings({ props, areas }: Character): Map<string, number> {
  const all = new Map<string, number>(
    rowsOf('MoneyListData').map(({ propName }) => [propName, Number(props[propName as 'gold'] ?? 0)]),
  );
  const { places = {} } = (areas.bag ?? {}) as { places?: Record<number, { id: number; num: number }> };
  for (const { id, num } of Object.values(places)) all.set(`item ${id}`, (all.get(`item ${id}`) ?? 0) + num);
  return all;
}

/** Returns all amounts that differ between `before` and `after`, with the difference. */
function changes(before: Map<string, number>, after: Map<string, number>): [name: string, by: number][] {
  const names = [...new Set([...before.keys(), ...after.keys()])];
  return names
    .map((name): [string, number] => [name, (after.get(name) ?? 0) - (before.get(name) ?? 0)])
    .filter(([, by]) => by);
}

/** Yields the path of each invalid number in a record. Infinite numbers and negative amounts are invalid. */
function* impossible(value: unknown, path: string): Generator<string> {
  if (typeof value === 'number') {
    // `cultivateCount` may be negative: this happens if the player buys exchanges in advance.
    const isAmount = /(num|count|times|exp|lv|level|score)$/i.test(path) && !path.endsWith('.cultivateCount');
    if (!Number.isFinite(value) || (isAmount && value < 0)) yield `${path} is ${value}`;
  } else if (value && typeof value === 'object') {
    for (const [key, each] of Object.entries(value)) yield* impossible(each, `${path}.${key}`);
  }
}

/** Sends a request as the attacker's client would. Returns the errors that the server logs about it. */
async function send(entry: MethodEntry, eid: number, args: unknown[], wait = 0): Promise<string[]> {
  lines.length = 0;
  const start = workTime();
  attacker.player.session.receive(writeCall(entry, eid, args));
  await vi.advanceTimersByTimeAsync(wait);
  const took = workTime() - start;
  const faults = lines.filter(line => !line.startsWith('No area answers'));
  if (took > MOST_MS) faults.push(`It took ${took} ms`);
  return faults;
}

const shown = ({ name }: MethodEntry, args: unknown[]) => `${name}(${JSON.stringify(args).slice(1, 200)}`;

test('gives the player nothing for a request with invalid arguments, and takes nothing from other players', async () => {
  const maker = new ArgumentMaker(SEED);
  const wild: Supply = {
    numbers: [...WILD, ...others.map(({ rid }) => rid)],
    texts: [...TRAPS, 'x'.repeat(500)],
    lengths: [0, 1, 3, 100],
  };
  const faults: string[] = [];
  for (const entry of requests.get('Player')!.filter(({ args }) => args.length)) {
    for (let time = 0; time < 4 * LENGTH; time++) {
      const args = entry.wire!.map(type => maker.make(type, wild));
      const [own, ...theirs] = [attacker, ...others].map(({ character }) => holdings(character));
      const found = await send(entry, attacker.player.eid, args);
      const gains = changes(own, holdings(attacker.character));
      // Reports gains only if the player has paid nothing. Some arguments select a product, so a random value can be a
      // valid purchase.
      if (gains.some(([, by]) => by > 0) && !gains.some(([, by]) => by < 0)) found.push(`gains ${gains}`);
      for (const [index, { character }] of others.entries()) {
        const losses = changes(theirs[index], holdings(character));
        if (losses.length) found.push(`changes another's ${losses}`);
      }
      if (found.length) faults.push(`${shown(entry, args)}: ${found}`);
    }
    attacker.toldAll();
  }
  expect(faults, RUN).toEqual([]);
});

test('survives random series of valid and invalid requests on the server, and saves no invalid amount', async () => {
  const maker = new ArgumentMaker(SEED);
  const mixed: Supply = {
    numbers: [...REAL, ...REAL, ...WILD, ...others.map(({ rid }) => rid)],
    texts: [...TRAPS, '1', '[1,2]', '少侠'],
    lengths: [0, 1, 1, 2, 3, 20],
  };
  const faults = new Set<string>();
  const theirs = others.map(({ character }) => holdings(character));
  let objects = new Map<number, string>();
  for (let i = 0; i < 2000 * LENGTH; i++) {
    if (i % 1000 === 999 || !world.sessions.has(attacker.player?.session)) {
      attacker.leave();
      attacker.enter();
      objects = new Map();
    }
    for (const { name, args } of attacker.toldAll()) {
      const [eid, type] = args as number[];
      if (name === 'createEntity') objects.set(eid, Dump.instance.classOf(type)!.name);
      if (name === 'removeEntity') objects.delete(eid);
    }
    // Objects other than the player have few requests and exist only for a short time. So they are chosen in two of
    // three steps.
    const few = [...objects].filter(([, name]) => name !== 'Player' && requests.has(name));
    const [eid, name] = i % 3 && few.length ? maker.pick(few) : [attacker.player.eid, 'Player'];
    const entry = maker.pick(requests.get(name)!);
    const args = entry.wire!.map(type => maker.make(type, mixed));
    const found = await send(entry, eid, args, maker.pick([0, 0, 0, 20, 1000]));
    if (i % 50 === 0) found.push(...impossible({ ...attacker.character, account: '' }, 'his'));
    if (found.length) faults.add(`${shown(entry, args)}: ${found}`);
  }
  for (const fault of impossible(world.areas, 'all')) faults.add(fault);
  others.forEach(({ character }, index) => {
    for (const loss of changes(theirs[index], holdings(character))) faults.add(`another's ${loss}`);
  });
  expect([...faults], RUN).toEqual([]);
});
