/*
 * Tests the generated list from two sides. First, `Wire`, which knows only the list, exchanges
 * packets with the client's own reading and writing functions, and the operator's tables are
 * compared with the listed columns. Then the real client runs against an `OperatorServer` until it
 * has fought and gained a level. That part shares `errors` and `underWay` between its tests and
 * relies on the hooks to reset `Login`, the timers and the globals.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { loadImage } from '@napi-rs/canvas';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import '../../src/main';
import { Login } from '#boot/Login';
import { Main } from '#boot/Main';
import { RpcStatic } from '#boot/RpcStatic';
import { Dump } from '#calls';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { ByteReader } from '#platform/core/remote/bytes';
import { readCall, readProps, writeCall } from '#platform/core/remote/packets';
import { Stage } from '#platform/engine/Stage';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { leaveGame } from '#sandbox/wholeGame';
import { description } from '../../tools/describe';
import { certificate } from './certificate';
import { GUILD, OperatorServer } from './OperatorServer';
import { tables } from './tables';
import { cover, listOf, Reader, Wire } from './wire';

// Checks that the generated description contains everything that is needed to write a server.

const FOLDER = 'tests/operator/';
const { list: text } = description('list.json');
const list = JSON.parse(text);
/**
 * Copied before a test can change `Login`, so that `beforeEach` can restore these values.
 */
const untouched = { ...Login };

test('the server imports nothing from this project', () => {
  const files = readdirSync(FOLDER).filter(name => !/test|certificate/.test(name));
  const imports = files.flatMap(name =>
    Array.from(
      readFileSync(FOLDER + name, 'utf8').matchAll(/\b(?:from|import|require)\b\s*\(?\s*['"`](.*?)['"`]/g),
      found => found[1],
    ),
  );
  // Shows that the pattern finds imports at all. Without this, an empty list would pass the next
  // check.
  expect(imports).toContain('./wire');
  expect(imports.filter(name => !/^(node:[\w/]+|ws|\.\/\w+)$/.test(name))).toEqual([]);
});

test('the list names the tables and parameters of each feature', () => {
  expect(list.areas['social/marriage'].tables).toContain('MarryPriceData');
  expect(list.areas['competition/duelKing'].parameters).toContain('KING_AWARD_TIME');
});

describe('Wire', () => {
  const wire = new Wire(list);
  const { seed, values, calls, properties } = list.wire.examples;
  const bytesOf = (hex: string) => new Uint8Array(Buffer.from(hex, 'hex'));

  test('reads and writes the examples of the description in the same way as the client', () => {
    for (const { kind, value, bytes } of values)
      expect(wire.readValue(new Reader(bytesOf(bytes)), kind)).toEqual(value);
    const { class: className, values: changed, bytes } = properties;
    const block = new ByteReader(Uint8Array.from(wire.properties(className, changed)));
    // Both sides are sorted, because only the pairs of name and value matter here, not their
    // order.
    expect(readProps(Dump.instance.classOf(className)!, block).sort()).toEqual(
      Object.entries(changed).sort(),
    );
    // A block with one property consists of its place and its value. Here each takes one byte, so
    // the result equals the first two bytes of the longer example.
    expect(wire.properties(className, { level: changed.level })).toEqual([...bytesOf(bytes).slice(0, 2)]);
    for (const { bytes, covered } of calls.filter((call: any) => call.covered)) {
      const packet = bytesOf(covered);
      // `cover` changes the packet in place by XOR, so applying it to the covered bytes must give
      // back the plain ones.
      cover(packet, seed);
      expect(packet).toEqual(bytesOf(bytes));
    }
  });

  /**
   * Creates a sample value of a type. If a structure has optional fields, the first sample contains one half of them
   * and the second sample the other half.
   */
  function sample(kind: string, isSecond = false): any {
    // Two different elements make a list of structures contain optional fields that only one row
    // has. `Wire` then has to handle a presence byte per row.
    if (kind.endsWith('[]')) return [false, true].map(second => sample(kind.slice(0, -2), second));
    if (kind === 'ar') return [1, 2, 3];
    if (kind === 'bool') return !isSecond;
    if (/^l?string$/.test(kind)) return isSecond ? '' : '阿远 é🐉';
    // Both numbers fit exactly into four bytes. A value such as 0.1 would come back rounded and
    // fail the comparison.
    if (kind === 'float') return isSecond ? -0.5 : 3;
    // Neither value can be sent as a whole number: 0.1 has a fraction, and 2 ** 50 is above the
    // limit of 2 ** 47. Both therefore take the form with eight bytes.
    if (kind === 'double') return isSecond ? 0.1 : 2 ** 50;
    const structure = list.structures[kind];
    // The numbers cover several lengths. For example, 200 is written as 192, 8, and -9000 as 254
    // followed by the three bytes of 8999.
    if (!structure) return { int: isSecond ? -9000 : 7e7, int48: 2 ** 41, int8: -5 }[kind] ?? 200;
    const fields = structure.fields.map((line: string) => /^(\w+)(\??): (\S+)/.exec(line)!);
    // `place` counts all fields, not just optional ones. The first sample keeps the optional
    // fields at odd places, the second those at even places. Required fields are in both.
    return Object.fromEntries(
      fields.flatMap(([, name, optional, of]: string[], place: number) =>
        optional && (place % 2 === 1) === isSecond ? [] : [[name, sample(of, isSecond)]],
      ),
    );
  }

  test('reads and writes every call in the same way as the client', () => {
    for (const { number, class: className, name, from, static: isStatic, arguments: lines } of list.calls) {
      const kinds: string[] = lines.map((line: string) => line.split(': ')[1]);
      // The ID needs more than 32 bits, so bitwise arithmetic on it would lose its upper part.
      // Static calls carry no ID.
      const eid = isStatic ? 0 : 2 ** 45 + 3;
      const entry = Dump.instance.method(number)!;
      const args = kinds.map(kind => (kind === 'array' ? sample('int[]') : sample(kind)));
      if (from === 'client') {
        // An `array` argument also sends the type of its elements, so the client needs its own
        // typed list here. The other direction uses `listOf` for the same purpose.
        const lists = args.map((arg, place) =>
          kinds[place] === 'array' ? Object.assign(Dump.instance.newArray('int'), arg) : arg,
        );
        expect(wire.read(writeCall(entry, eid, lists))).toMatchObject({ call: { name }, eid, args });
        continue;
      }
      const lists = args.map((arg, place) => (kinds[place] === 'array' ? listOf('int', arg) : arg));
      const call = readCall(Dump.instance, wire.call(className, eid, name, lists), true);
      // The client hands over raw bytes as a `ByteReader`. Three bytes are read, because the
      // sample for `ar` has three.
      const read = call.args.map(arg =>
        arg instanceof ByteReader ? Array.from({ length: 3 }, () => arg.byte()) : arg,
      );
      expect([call.entry, call.eid, read]).toEqual([entry, eid, args]);
    }
  });
});

test("the operator's tables have all required columns and no unknown ones", () => {
  const faults = Object.entries(tables).flatMap(([table, rows]) => {
    const { fields } = list.records[list.tables[table].replace('[]', '')];
    // Maps each column to whether it is required: a question mark after the name makes it
    // optional.
    const columns = new Map<string, boolean>(
      fields
        .map((line: string) => /^(\w+)(\??):/.exec(line)!)
        .map(([, name, mark]: string[]) => [name, !mark]),
    );
    return rows.flatMap(row => [
      ...[...columns]
        .filter(([name, isNeeded]) => isNeeded && !(name in row))
        .map(([name]) => `${table} lacks ${name}`),
      ...Object.keys(row).flatMap(name => (columns.has(name) ? [] : `${table} knows no ${name}`)),
    ]);
  });
  // The set reports a fault once, even if several rows of a table share it.
  expect([...new Set(faults)]).toEqual([]);
});

/** Runs the whole client without drawing. The fake timers stop during network requests. */
describe('the client with a server of an operator', () => {
  const errors: unknown[] = [];
  // Number of fetches in progress and sockets that have not opened yet. While it isn't 0, `until`
  // leaves the simulated clock alone.
  let underWay = 0;

  async function until(check: () => unknown): Promise<void> {
    while (!check()) {
      if (!underWay) {
        await vi.advanceTimersByTimeAsync(20);
        runFrame();
      }
      // Gives real network events a turn. `setImmediate` is not among the faked functions, so this
      // continues even while the simulated clock stands still.
      await new Promise(resolve => setImmediate(resolve));
    }
  }

  function open(address: string, login: object, authority?: string): void {
    // Keeps the real function, because the stub below replaces the global one and would otherwise
    // call itself.
    const { fetch } = globalThis;
    const page = {
      platform: { name: 'android' },
      $gameDebug: '1',
      $nativeCall(name: string) {
        // The answer arrives through a timer, so the client gets it after `$nativeCall` has
        // returned and the clock has advanced.
        const answer = (to: string, text: string) =>
          setTimeout(() => (globalThis as any).$nativeAnswer(to, text));
        if (name === 'getServerData') answer('onGetServerData', JSON.stringify(login));
        if (name === 'checkUpdate') answer('updateFinish', '0');
      },
      async fetch(path: string, options: RequestInit) {
        underWay++;
        try {
          const response = await fetch(new URL(path, address), options);
          // Reads the whole body before `underWay` falls, so that simulated time doesn't pass
          // while data is still arriving.
          return new Response(await response.arrayBuffer(), response);
        } finally {
          underWay--;
        }
      },
      createImageBitmap: async (blob: Blob) => loadImage(Buffer.from(await blob.arrayBuffer())),
      WebSocket: class extends WebSocket {
        constructor(to: string) {
          super(to, { ca: authority });
          underWay++;
          this.once('open', () => underWay--);
        }
      },
    };
    // The stubs must be in place before `Main` is created, so that the client finds them from its
    // start.
    for (const [name, value] of Object.entries(page)) vi.stubGlobal(name, value);
    screen.stage = new Stage();
    screen.stage.addChild(new Main());
  }

  beforeEach(() => {
    Object.assign(Login, untouched);
    // Collects logged errors instead of printing them. `afterEach` fails the test if there are
    // some.
    vi.spyOn(GameLog, 'write').mockImplementation((level, parts) => {
      if (level === 'error') errors.push(parts);
    });
    const toFake = [
      'setTimeout',
      'clearTimeout',
      'setInterval',
      'clearInterval',
      'Date',
      'performance',
    ] as const;
    vi.useFakeTimers({ toFake: [...toFake] });
  });

  afterEach(() => {
    // The game is left and disconnected while timers and globals are still simulated. Errors
    // logged during this also count, because they are checked last.
    leaveGame();
    RpcStatic.instance.onDisconnect();
    vi.useRealTimers();
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
    // `splice` empties the list too, so that errors of one test aren't reported again in the next.
    expect(errors.splice(0)).toEqual([]);
  });

  test.each([
    ['without a certificate', 'live', undefined],
    ['with a certificate', '1.0', certificate()],
  ])('the client reaches a first fight and a new level on a server %s', async (_, index_version, keys) => {
    const server = new OperatorServer(list, '', keys);
    const address = await server.start();
    const who = { platform: 'yuanshan', channel: 'own', uid: '88', sex: 1, isAdult: 1 };
    open(address, { ...who, index_version, serverlist_new: `${address}servers` }, keys?.cert);

    // Waits for the result of the fight. Only then is the number of kill requests compared, and
    // the level-up requested.
    await until(() => Player.in?.exp === 60);
    expect(server.requests.filter(name => name === 'killMonster').length).toBe(3);
    expect(Player.in!.partyId).toBe(GUILD);
    Player.in!.hall.reqPlayerLvUp();
    await until(() => Player.in!.level === 2);
    server.stop();
  });
});
