/*
 * Checks that masked numbers can be restored, and that tables get from resource files or an
 * archive into `Config`. One function both masks and restores, so the tests apply it twice. Stubs
 * take the place of the resource manager. `Config.datas` is static and keeps the tables of earlier
 * tests, so it is compared with `toMatchObject`, which ignores additional tables.
 */
import { expect, test } from 'vitest';
import { GameLog } from '#platform/core/log';
import { zip } from '#sandbox/zip';
import { Config } from './Config';
import { Data } from './Data';
import { stub } from './testing';
import { XorDouble } from './XorDouble';

const { transSpecialValue } = Config;
const roundTrip = (value: unknown) => transSpecialValue(transSpecialValue(value));

// The limit of type 1 is 2147.483647, which is 2^31 - 1 millionths. One millionth more needs type
// 2, as does 1.7e308, whose product with 1,000,000 is Infinity.
test.each([
  0,
  1,
  -1,
  0.57,
  0.29,
  1.001,
  4.35,
  -0.07,
  123.456789,
  2147.483647,
  2147.483648,
  -2147.5,
  99999.99,
  5e9,
  -5e9,
  1e15,
  0.1 + 5e6,
  1.7e308,
])('a masked number differs from %d and can be restored', value => {
  expect(transSpecialValue(value)).toMatchObject({ yihuo: true, result: expect.not.closeTo(value) });
  expect(roundTrip(value)).toBe(value);
});

test('masked numbers keep six decimals', () => {
  expect(roundTrip(1 / 3)).toBe(0.333333);
  // -666,666.67 millionths are cut towards zero to -666,666. Rounding would give -0.666667.
  expect(roundTrip(-2 / 3)).toBe(-0.666666);
});

// -0 is only tested here, because `toBe` distinguishes it from 0, and type 1 restores it as 0.
test.each([
  0,
  -0,
  1.5,
  -273.15,
  5e-324,
  Number.MAX_VALUE,
  Number.POSITIVE_INFINITY,
  Number.NEGATIVE_INFINITY,
])('XorDouble encodes and decodes %d', value => {
  expect(XorDouble.decode(XorDouble.encode(value))).toBe(value);
  expect(Config.yihuo(Config.yihuo(value))).toBe(value);
});

test('XorDouble keeps numbers that would be encoded as NaN', () => {
  const double = new Float64Array(1);
  const words = new Uint32Array(double.buffer);
  for (let exponent = 0; exponent < 0x7ff; exponent++) {
    for (const sign of [0, 0x80000000]) {
      // Both arrays share one buffer, so this sets `double[0]`. The second word holds the sign
      // and, from bit 20, the exponent. The loop stops before 0x7ff, which means Infinity or NaN.
      words.set([exponent * 7919, (sign + exponent * 0x100000 + 12345) >>> 0]);
      expect(XorDouble.decode(XorDouble.encode(double[0]))).toBe(double[0]);
    }
  }
});

test('`transSpecialValue` restores a masked row as a new copy', () => {
  const row = { id: 7, name: '剑', on: true, none: null, list: [1, [2.5]], sub: { x: -3 } };
  const masked = transSpecialValue(row);
  const copy = transSpecialValue(masked);
  expect(copy).toEqual(row);
  copy.list[0] = 9;
  expect(transSpecialValue(masked)).toEqual(row);
});

test('`buildConfig` uses the last version of a table, and the key 0 for rows without a key', () => {
  const files = [
    { HeroData: [{ id: 1, rarity: 1 }], ItemData: [{ id: 1 }] },
    undefined,
    { HeroData: [{ rarity: 4 }, { id: 2, rarity: 5 }], ConstantData: [{ const: 8 }, { lv: 3, const: 9 }] },
  ];
  stub('core.ResManager', { groupItems: () => files.map(content => ({ content })) });
  Config.buildConfig();
  expect(Config.datas).toMatchObject({ HeroData: files[2]!.HeroData, ItemData: [{ id: 1 }] });
  // The later HeroData replaces the earlier one completely, so key 1 is gone. A missing row gives
  // null, but a missing column gives undefined.
  expect(Data.getSpecialValue('HeroData_s', 1, 'rarity')).toBe(null);
  expect(Data.getSpecialValue('HeroData_s', 0, 'rarity')).toBe(4);
  expect(Data.getSpecialValue('HeroData_s', '2', 'rarity')).toBe(5);
  expect(Data.getSpecialValue('HeroData_s', 2, 'guise')).toBe(undefined);
  expect(transSpecialValue(Config.special.ConstantData_s)).toEqual({
    0: { const: 8 },
    3: { lv: 3, const: 9 },
  });
});

test('`unzipConfig` reads an archive file by file, and logs invalid files', async () => {
  const archive = zip({
    'a.json': JSON.stringify({ ItemData: [{ id: 5, name: '青釭剑' }] }),
    'b.json': '{"broken"',
    'c.json': '{"RankData":[]}',
  });
  stub('core.ResManager', { content: (name: string) => (name === 'config_jpg' ? archive : undefined) });
  const lines: unknown[][] = [];
  const write = GameLog.write;
  GameLog.write = (_, parts) => lines.push(parts);
  const seen: boolean[] = [];
  await Config.unzipConfig('config_jpg', isLast => seen.push(isLast));
  GameLog.write = write;
  expect(lines).toEqual([['json error', 'b.json']]);
  // The callback also runs for the invalid file, and the file after it is still read.
  expect(seen).toEqual([false, false, true]);
  expect(Config.datas).toMatchObject({ ItemData: [{ id: 5, name: '青釭剑' }], RankData: [] });
});
