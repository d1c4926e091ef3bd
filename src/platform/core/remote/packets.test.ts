/*
 * Checks that `writeCall` and `readCall` are inverse to each other, and that both reject what
 * breaks their rules. One small schema declares a client call for each wire type, so a value
 * travels through `pack` into a packet and through `send` back out of it. Other tests build or
 * change packets by hand to reach the checks in `readCall`. All tests share the writer in
 * `packets.ts`, so a failed or nested write could spoil a later one.
 */
import { describe, expect, test } from 'vitest';
import { MAX_PACKET } from './bytes';
import { calls } from './calls';
import { cover, readCall, writeCall } from './packets';
import { Schema } from './Schema';

/**
 * Each word becomes a client call of the same name with one argument of that type. A type has to
 * be listed here before `pack` and `send` can use it.
 */
const types = 'int uint int8 uint8 int48 float double bool string lstring array Row Row[] int[] string[]';
const schema = new Schema(1, [
  calls('Test', {
    structs: {
      Row: { id: 'int', name: 'string', extra: 'string?', inner: 'Inner?', list: 'int[]?' },
      Inner: { value: 'double', deep: 'Inner[]?' },
    },
    props: { gold: 'int48', name: 'string', rows: 'Row[]' },
    client: Object.fromEntries(types.split(' ').map(type => [type, `value: ${type}`])),
    hall: { up: 'id: int, name: string' },
  }),
]);
const methods = new Map(schema.MethodList.map(entry => [entry.name, entry]));
const pack = (type: string, value: unknown) => writeCall(methods.get(type)!, 7, [value]);
const send = (type: string, value: unknown) => readCall(schema, pack(type, value), true).args[0];

describe('packets', () => {
  // The largest edge also gives the lowest int below: -1 - (2 ** 31 - 1) is -(2 ** 31).
  const edges = [0, 1, 191, 192, 8383, 8384, 1_581_247, 1_581_248, 51_912_895, 51_912_896, 2 ** 31 - 1];
  const rows = [
    { id: 1, name: '落霞' },
    { id: 2, name: '孤鹜', extra: '{"lv":1}', inner: { value: 0.1, deep: [{ value: -3 }] }, list: [1, 2] },
  ];
  // The floats are exact in single precision; 0.1 would come back changed. The 300 equal rows
  // share `id` and `name`, which are written once. Their last field, `list`, is absent but written
  // as `SOME`, so that each row still takes a byte.
  test.each<[string, ...unknown[]]>([
    ['int', ...edges, ...edges.map(value => -1 - value)],
    ['uint', ...edges, 2 ** 32 - 1],
    ['int8', -128, 127],
    ['uint8', 0, 255],
    ['int48', 2 ** 32 - 1, 2 ** 32, 2 ** 40 - 1, 2 ** 40, 2 ** 47 - 1, -(2 ** 47)],
    ['float', 0, -0.5, 812.25, 2 ** 24],
    ['double', 0.1, -1e300, 5e-324, 2 ** 47, 2 ** 53, -123_456],
    ['bool', true, false],
    ['string', '', 'abc', '李白·将进酒，“君不见”…！', 'é🐉\ud800\u0000', '长'.repeat(65_535)],
    ['lstring', '{"名":"落霞"}'.repeat(20_000)],
    ['Row', ...rows],
    ['Row[]', [], rows, rows.slice(1), Array(300).fill(rows[0])],
    ['int[]', [], [3, 1, 2]],
    ['string[]', ['a', '落霞']],
    ['array', [], [1, 2.5, -7], ['a', '霞'], [schema.newStruct('Inner')]],
  ])('a value of type %s is the same after writing and reading', (type, ...values) => {
    for (const value of values) expect(send(type, value)).toEqual(value);
  });

  // An empty list has no first element to tell its type, so `newArray` stores the name under a
  // symbol.
  test('a list from `newArray` can be sent while empty, and concatenated with a received list', () => {
    const list = schema.newArray('Row');
    expect(send('array', list)).toEqual([]);
    list.push(Object.assign(schema.newStruct('Row'), rows[0]));
    expect((send('array', list) as any[]).concat(list)).toEqual([rows[0], rows[0]]);
  });

  test('`hasKey` returns whether a field of a structure was sent', () => {
    const row = send('Row', { id: 1, name: '' }) as any;
    expect([row.hasKey('name'), row.hasKey('extra'), row.getKey('extra')]).toEqual([true, false, undefined]);
    row.setKey('extra', 'x');
    expect({ ...row }).toEqual({ id: 1, name: '', extra: 'x' });
  });
});

test('values are converted to the type of the argument', () => {
  // Text goes through `Number`, and fractions are cut off, not rounded.
  expect([send('int', '12'), send('int', 7.9), send('int', true)]).toEqual([12, 7, 1]);
  expect([send('string', 12), send('bool', 1)]).toEqual(['12', true]);
  // Network times start again at 0 after 49 days.
  expect(send('uint', 2 ** 32 + 5.5)).toBe(5);
});

// 1e39 is finite as a double, but `Math.fround` makes it infinite. The plain object in the last
// case has no `$type`, which only structures from the schema have.
test.each([
  ['int', undefined],
  ['int', 'secret'],
  ['int', 2 ** 31],
  ['int48', Number.NaN],
  ['float', 1e39],
  ['string', null],
  ['string', '长'.repeat(65_536)],
  ['lstring', '长'.repeat(MAX_PACKET)],
  ['Row', 5],
  ['Row[]', [null]],
  ['int[]', 'secret'],
  ['array', [{ id: 1 }]],
])('writing an invalid %s throws an error that does not contain the value', (type, value) => {
  expect(() => pack(type, value)).toThrow(/^(?!.*secret)/);
  // A write that failed must give the shared writer back without leftovers.
  expect(send('string', 'next')).toBe('next');
});

test('if a getter of an argument sends another call, both packets are correct', () => {
  const row = {
    id: 5,
    // `writeRows` reads a field several times, so this getter runs repeatedly while the outer
    // packet is unfinished.
    get name() {
      return String(send('string', 'inner'));
    },
  };
  expect(send('Row', row)).toEqual({ id: 5, name: 'inner' });
});

describe('readCall with a short packet', () => {
  // Cuts off the final zero length, so that each case can append its own.
  const head = (type: string) => [...pack(type, type.endsWith('[]') ? [] : '')].slice(0, -1);
  const millions = [250, 255, 255, 255];
  // `Row` has five fields, so its plan takes two bytes. In the last two cases over 100 bytes
  // follow the count of 100, so only the plan, without `DIFFERS` or `SOME`, shows that the rows
  // take no bytes of their own.
  test.each<[string, number[]]>([
    ['a long text', [...head('string'), ...millions]],
    ['a long list', [...head('int[]'), ...millions, 1, 1]],
    ['structures without fields', [...head('Row[]'), 100, 0b10_10_10_10, 0b10, ...Array(99).fill(0)]],
    // A field with the same value in all structures takes no further bytes.
    ['identical structures', [...head('Row[]'), 100, 0b10_10_10_01, 0b10, 1, ...Array(99).fill(0)]],
  ])('`readCall` does not create %s from a short packet', (_, packet) => {
    expect(() => readCall(schema, Uint8Array.from(packet), true)).toThrow(/too short/);
  });

  test('`readCall` does not create millions of structures from one packet', () => {
    // The zeros after the count are a valid plan, in which every field is `DIFFERS`.
    const packet = new Uint8Array(MAX_PACKET);
    packet.set([...head('Row[]'), 247, 255, 255]);
    expect(() => readCall(schema, packet, true)).toThrow('too many structures');
  });
});

test('`readCall` throws if the packet is too long', () => {
  expect(() => readCall(schema, new Uint8Array(MAX_PACKET + 1), true)).toThrow('too long');
  // The same length is within the limit for clients, but servers accept only a sixteenth of it.
  expect(() => readCall(schema, new Uint8Array(MAX_PACKET), false)).toThrow('too long');
});

test('`readCall` only accepts calls in the declared direction', () => {
  const packet = pack('int', 1);
  expect(() => readCall(schema, packet, false)).toThrow('unknown call');
  expect(() => readCall(schema, writeCall(methods.get('up')!, 7, [1, '']), true)).toThrow('unknown call');
  expect(() => writeCall(methods.get('up')!, 7, [1])).toThrow('1 arguments, not 2');
});

test('`readCall` accepts further arguments from the server, but not from a client', () => {
  // `flat` lets `value` be one argument or a list of them.
  const longer = (name: string, value: unknown) =>
    Uint8Array.from([...writeCall(methods.get(name)!, 7, [value].flat()), 1, 2, 3]);
  expect(readCall(schema, longer('string', '落霞'), true).args).toEqual(['落霞']);
  expect(() => readCall(schema, pack('string', '落霞').slice(0, -1), true)).toThrow('too short');
  expect(() => readCall(schema, longer('up', [1, '落霞']), false)).toThrow('wrong length');
});

test('an encrypted packet can only be read with its seed', () => {
  const sent = () => writeCall(methods.get('up')!, 7, [1, 'a-secret-word']);
  const packet = sent();
  cover(packet, 12345);
  expect(Buffer.from(packet).toString('latin1')).not.toContain('secret');
  // `readCall` decrypts in place, so each failing attempt gets a copy.
  expect(() => readCall(schema, packet.slice(), false)).toThrow();
  // `cover` sets the lowest bit of its state, so the wrong seed has to differ in a higher bit:
  // 12344 would act like 12345.
  expect(() => readCall(schema, packet.slice(), false, 12346)).toThrow();
  expect(readCall(schema, packet, false, 12345)).toMatchObject({ eid: 7, args: [1, 'a-secret-word'] });
});
