/*
 * Feeds damaged packets to the server's session and to the client's socket service, and checks
 * that neither floods the log nor stops working. Each case starts with a new world and a connected
 * client, and all log output of both sides is collected in one array. The packets are random
 * changes of valid ones, so many of them get past the first checks of a reader. Fake timers are
 * advanced by 50 ms wherever a connection or request must finish.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import { writeCall, writeProps } from '#platform/core/remote/packets';
import { SocketInterface } from '#platform/core/remote/SocketInterface';
import { SocketService } from '#platform/core/remote/SocketService';
import { connectTo, Player, Sample, schema, told } from './core/smallClient';
import { World } from './core/World';

/**
 * Isn't reset between the two cases, so the client's packets depend on whether the server's case
 * ran before.
 */
let seed = 1;
/**
 * Returns a repeatable pseudo-random integer from 0 to limit - 1. From seed 1, the next seed is
 * 1015568748, which is about 0.236 of 2 ** 32, so below(8) returns 1.
 */
const below = (limit: number) => {
  seed = (Math.imul(seed, 1664525) + 1013904223) >>> 0;
  return Math.floor((seed / 2 ** 32) * limit);
};

let world: World;
let lines: string[];
/**
 * Keeps the real function, because each test replaces it and afterEach has to put it back.
 */
const { write } = GameLog;

beforeEach(async () => {
  vi.useFakeTimers();
  lines = [];
  world = new World({ schema, log: line => lines.push(line) });
  connectTo(world);
  SocketInterface.errorLog = (...parts) => lines.push(parts.join(' '));
  GameLog.write = (_level, parts) => lines.push(parts.join(' '));
  // Errors in the client's handlers aren't caught, so that they fail the test. The game uses the same setting.
  SocketService.instance.catchRecvErrors = false;
  GameService.connect();
  await vi.advanceTimersByTimeAsync(50);
});

afterEach(() => {
  GameService.disconnect();
  GameService.removeEntities();
  GameLog.write = write;
  SocketService.instance.catchRecvErrors = true;
  vi.useRealTimers();
});

const item = { idx: 1, id: 171_100, num: 3, extra: '{"lv":3}' };
/**
 * Values by the name of their wire type. Types without an entry are written as 5.
 */
const samples: Record<string, unknown> = {
  string: '落霞与孤鹜齐飞',
  bool: true,
  ar: writeProps(schema.classOf('Sample')!, { gold: 7, title: '侠' }),
  'ItemInfo[]': Array.from({ length: 8 }, (_, idx) => ({ ...item, idx })),
  SamplePet: { id: 1, level: 4, note: '灵' },
  'SamplePet[]': [
    { id: 1, level: 4 },
    { id: 2, level: 9, note: '宠' },
  ],
};

/** Returns one valid packet for each call to the client, or for each call to the server if `toClient` is false. */
function soundPackets(toClient: boolean): Uint8Array[] {
  // Uses the ids of the connected entities, so this must run after the login in beforeEach.
  const eids = new Map([
    ['Player', Player.in.$eid],
    ['Sample', Sample.in.$eid],
  ]);
  return schema.MethodList.filter(entry => entry.toClient === toClient).map(entry =>
    writeCall(
      entry,
      eids.get(entry.className) ?? 1001,
      entry.wire!.map(type => samples[type.name] ?? 5),
    ),
  );
}

/**
 * Each function returns a new array. Changing a packet in place would spoil the valid packets that
 * later rounds start from.
 */
const mutations: ((packet: Uint8Array) => Uint8Array)[] = [
  packet => packet.slice(0, below(packet.length)),
  packet => Uint8Array.from([...packet, ...packet.slice(below(packet.length))]),
  packet => packet.map(byte => (below(8) ? byte : below(256))),
  packet => packet.with(below(packet.length), below(256)),
  packet => packet.with(below(packet.length), 250 + below(6)),
  packet => packet.map((byte, i) => (i < 2 ? byte : below(256))),
  packet => packet.map(() => below(256)),
];

test.each([
  { side: 'server', toClient: false },
  { side: 'client', toClient: true },
])('the $side logs at most one line for each of 100,000 invalid packets', async ({ toClient }) => {
  const sound = soundPackets(toClient);
  const session = [...world.sessions][0];
  const { instance } = SocketService;
  let most = 0;
  let unread = 0;
  for (let i = 0; i < 100_000; i++) {
    const packet = mutations[i % mutations.length](sound[below(sound.length)]);
    // Emptied before each packet, so the length afterwards is the number of lines for this packet
    // alone.
    lines.length = 0;
    if (toClient) instance.receive(packet);
    else session.receive(packet);
    most = Math.max(most, lines.length);
    if (lines[0]?.includes('dropped')) unread++;
  }
  // Exactly 1 also proves that something was logged at all. A maximum of 0 would mean that the log
  // isn't connected.
  expect(most).toBe(1);
  expect(unread).toBeGreaterThan(30_000);

  // After the invalid packets, a normal login and request must succeed.
  GameService.disconnect();
  GameService.removeEntities();
  await vi.advanceTimersByTimeAsync(50);
  told.steps.length = lines.length = 0;
  GameService.connect();
  await vi.advanceTimersByTimeAsync(50);
  Sample.in.con.up(1);
  await vi.advanceTimersByTimeAsync(50);
  expect(told.steps).toEqual(['login 0 with a character']);
  expect(Sample.in.con.answers).toHaveLength(1);
  expect(lines).toEqual([]);
});
