/*
 * Tests the drawing code from the outside, through `art`, and some painters directly. The first
 * tests go through lists of paths and check type, size, visible content, repeatability and refused
 * paths. The later ones compare pixel columns or rows with `apart` to find visible borders between
 * map tiles, and then check each glyph of the bitmap fonts against its rectangle on the sheet.
 * Nothing is compared with stored pictures, so a change of style passes as long as these
 * properties hold.
 */
import { createHash } from 'node:crypto';
import { loadImage } from '@napi-rs/canvas';
import { bitmapFontTextParser } from 'pixi.js';
import { describe, expect, test } from 'vitest';
import { glyphCodes } from './fonts/styles';
import { art } from './index';
import { type Brush, newBrush } from './paint';
import { chart } from './pictures/chart';
import { paintGlyph } from './pictures/glyphs';
import { anything, subjects } from './pictures/subjects';
import { sceneryArt } from './scenery';
import { sceneryRows } from './scenery/rows';

const root = 'assets/res/';

/** Contains a path for each kind of picture. The size is the one that the skins and tables of the game expect. */
const pictures: [path: string, width?: number, height?: number][] = [
  ['preload_bg_2.jpg', 750, 1624],
  ['preload/bg_2.jpg', 750, 1624],
  ['bg/start_bg.png', 750, 1206],
  ['bg/login_bg.png', 560, 420],
  ['preload_small_loading7.png', 100, 126],
  ['preload_bar_thumb.png', 728, 30],
  ['preload_login_bar_light.png', 69, 92],
  ['hero/player_shadow.png', 121, 80],
  ['ui/qt_5.png', 100, 100],
  ['ui/item_17.png', 100, 100],
  ['icon/item/ingot.png', 100, 100],
  ['ui/skill_fire_2.png', 96, 96],
  ['ui/buff_3.png', 48, 48],
  ['ui/btn_pet_up.png', 96, 96],
  ['icon/skill/arrow_light.png', 96, 96],
  ['broadsword.png', 100, 100],
  ['ui/currency_2.png', 48, 48],
  ['ui/h_wolf_1.png', 120, 120],
  ['ui/create_head_2.png', 120, 120],
  ['bust/avatar_1.png', 400, 540],
  ['ui/wantedLoad/avatar_1_nv.png', 400, 540],
  ['ui/common/co_bg_5.png', 750, 560],
  ['ui/arena/bg/bg_1.jpg', 750, 900],
  ['ui/timeLimit/banner/3.jpg', 690, 220],
  ['ui/outside/2/01.jpg', 512, 512],
  ['operator/Roulette/3.jpg', 690, 300],
  ['ui/battle_win.png', 620, 220],
  ['ui/emotion_12.png', 60, 60],
  ['ui/title_灵宠.png'],
  ['ui/nobody/knows/this.png'],
];

/**
 * Paths whose result isn't a picture, with the expected content type. The sound has the type of a
 * WAV file although its path ends in mp3.
 */
const others: [path: string, type: string][] = [
  ['map/snow_hills.json', 'application/json'],
  ['font_merge_fnt.fnt', 'text/plain; charset=utf-8'],
  ['sound/ui/common_button_on.mp3', 'audio/wav'],
  ['hero/wolf_1/wolf_1.json', 'application/json'],
];

/**
 * Returns a short fingerprint of the bytes for a path below `root`. A path for which `art` returns
 * undefined makes the test fail with an exception here.
 */
const digest = async (path: string) =>
  createHash('sha1')
    .update((await art(root + path))!.body)
    .digest('hex');

test.each(pictures)('draws the picture %s in the expected size', async (path, width, height) => {
  const drawn = (await art(root + path))!;
  // The type follows the ending only for jpg; the other pictures are WebP, even if their path ends
  // in png.
  expect(drawn.type).toBe(path.endsWith('jpg') ? 'image/jpeg' : 'image/webp');
  const image = await loadImage(drawn.body);
  // Without an expected size, the picture is compared with its own size, so this check can't fail
  // for such a path.
  expect([image.width, image.height]).toEqual([width ?? image.width, height ?? image.height]);
  const brush = newBrush(image.width, image.height);
  brush.drawImage(image, 0, 0);
  // Keeps the alpha bytes, which are every fourth value, if they are above 40. More than 5% of the
  // pixels must pass: a picture of 100 × 100 needs more than 500. This finds pictures that are
  // empty or nearly so.
  const seen = brush
    .getImageData(0, 0, image.width, image.height)
    .data.filter((value, i) => i % 4 === 3 && value > 40);
  expect(seen.length).toBeGreaterThan(image.width * image.height * 0.05);
});

test.each(others)('returns %s with the type %s', async (path, type) => {
  expect((await art(root + path))?.type).toBe(type);
});

test('draws the same bytes for a path, no matter what was drawn before', async () => {
  // `i % 3` is 0 for every third path, so these are dropped and two thirds remain, which shortens
  // the test.
  const paths = [...pictures, ...others].map(([path]) => path).filter((_, i) => i % 3);
  const once: Record<string, string> = {};
  // The paths are drawn strictly one after another, then again in reverse order. A path thus has
  // other drawings before it in the second round, and state left behind by a drawing, such as a
  // shared random generator, would change the bytes.
  for (const path of paths) once[path] = await digest(path);
  for (const path of paths.reverse()) expect(await digest(path), path).toBe(once[path]);
});

test('draws a different picture for each name', async () => {
  const names = [
    'ui/item_1',
    'ui/item_2',
    'ui/item_sword',
    'ui/h_avatar_1',
    'ui/h_avatar_3',
    'bust/avatar_1',
    'bust/avatar_2',
  ];
  const seen = await Promise.all(names.map(name => digest(`${name}.png`)));
  expect(new Set(seen).size).toBe(names.length);
});

// These paths go to `art` without `root`. '%E0%A4%A' is an incomplete escape sequence, for which
// `decodeURIComponent` throws, but the expected result is still undefined and not a rejected
// promise. The last path has 8005 characters.
test.each([
  '../config.json',
  'assets/../../x.png',
  '/etc/x.png',
  '%2e%2e/%2e%2e/x.png',
  '%252e%252e/x.png',
  '%E0%A4%A.png',
  'C:/x.png',
  'a\\b.png',
  'a//b.png',
  'nul\0.png',
  'x.exe',
  '.png',
  '',
  `${'a/'.repeat(4000)}b.png`,
])('refuses the path %.40j', async path => {
  expect(await art(path)).toBeUndefined();
});

test('draws the same picture for a path with and without URL encoding', async () => {
  const plain = await art(`${root}ui/title_灵 宠.png`);
  // The second path also starts with 'resource/', so this covers that prefix together with the
  // encoded characters.
  expect((await art(`resource/${root}ui/title_${encodeURIComponent('灵 宠')}.png`))?.body).toEqual(
    plain?.body,
  );
});

/** Returns the average difference between the pixels of two columns or two rows. */
function apart(one: Uint8ClampedArray, other: Uint8ClampedArray): number {
  // `i | 3` is the index of the alpha byte of the pixel that contains byte `i`: 4, 5, 6 and 7 all
  // give 7. Multiplying by alpha makes invisible pixels equal whatever their colour is. A value of
  // 200 at alpha 255 against any value at alpha 0 differs by 200. Both arrays must have the same
  // length.
  let sum = 0;
  for (let i = 0; i < one.length; i++) sum += Math.abs(one[i] * one[i | 3] - other[i] * other[i | 3]) / 255;
  return sum / one.length;
}

// These four maps together contain every kind of tree and building.
describe.each(['sunset', 'bamboo', 'lake', 'lava'])('map %s', mood => {
  const { map, elements } = sceneryRows(mood, 1);
  // The x position in the last tile of a row at which the map ends. A map 2600 pixels wide would
  // end at 2600 − 5 × 512 = 40. The test reads the columns `edge - 2` to `edge`, so the width must
  // not be a multiple of 512.
  const edge = map.mapWide % 512;

  test.each(elements.map(({ guise }) => guise))('repeats the layer %s without a visible border', guise => {
    const { column, row, mapId } = sceneryArt(`${guise}.json`) as {
      column: number;
      row: number;
      mapId: string;
    };
    for (let i = 0; i < row; i++) {
      // Keys count the tiles row by row, so row `i` starts at `i * column` and ends `column - 1`
      // later.
      const tile = (key: number) => sceneryArt(`${map.sceneMap}/${mapId}/${key}.png`) as Brush;
      const line = (brush: Brush, x: number) => brush.getImageData(x, 0, 1, 512).data;
      const [first, last] = [tile(i * column), tile(i * column + column - 1)];
      // The larger difference between two adjacent columns inside the layer, at its left and its
      // right end. It serves as the measure for how much a normal step from one column to the next
      // changes.
      const inside = Math.max(
        apart(line(first, 0), line(first, 1)),
        apart(line(last, edge - 2), line(last, edge - 1)),
      );
      // The layer repeats, so its last column is followed by its first one. With `inside` = 2 the
      // limit is 3.8; the added 0.6 leaves some room for flat areas, where `inside` is close to 0.
      expect(apart(line(last, edge - 1), line(first, 0))).toBeLessThan(inside * 1.6 + 0.6);
      // From the end of the map on, the tile must be fully transparent, or the layer would overlap
      // its own repetition.
      expect(line(last, edge).every(value => value === 0)).toBe(true);
    }
    expect(sceneryArt(`${map.sceneMap}/${mapId}/${column * row}.png`)).toBeUndefined();
  });
});

test("draws neighbouring tiles of a chapter's map without a visible border", () => {
  const [here, right, below] = [chart('3', 1, 1), chart('3', 1, 2), chart('3', 2, 1)];
  const upright = (brush: Brush, x: number) => brush.getImageData(x, 0, 1, 512).data;
  const level = (brush: Brush, y: number) => brush.getImageData(0, y, 512, 1).data;
  for (const [line, next] of [
    [upright, right],
    [level, below],
  ] as const)
    expect(apart(line(here, 511), line(next, 0))).toBeLessThan(
      apart(line(here, 510), line(here, 511)) * 1.6 + 0.6,
    );
});

// The known codes fix the numbering of the font. `level_3_4` has 95 keys before it in sorted
// order, so its code is 0x4e00 + 95 = 0x4e5f. A new symbol in an earlier style changes these
// numbers.
test.each([
  [
    'font_merge_fnt',
    268,
    { 'ability_1_+': 0x4e00, level_3_4: 0x4e5f, vip_8_9: 0x4f01, vorn_plan_1_9: 0x4f0b },
  ],
  ['font_damage_1_fnt', 169, {}],
  ['font_combo_1_fnt', 120, {}],
] as const)('creates the font %s with %i glyphs', async (name, count, known) => {
  const codes = glyphCodes(name);
  expect(Object.fromEntries(Object.keys(known).map(key => [key, codes.get(key)]))).toEqual(known);
  const { chars, pages, fontFamily } = bitmapFontTextParser.parse(
    (await art(`${name}.fnt`))!.body.toString(),
  );
  expect([Object.keys(chars).length, fontFamily]).toEqual([count, name]);
  const sheet = await loadImage((await art(pages[0].file))!.body);
  const brush = newBrush(sheet.width, sheet.height);
  brush.drawImage(sheet, 0, 0);
  // Each code must lead to a rectangle that lies within the first sheet and has at least one
  // almost opaque pixel, so a glyph that was left out or placed outside the sheet is found.
  for (const [key, code] of codes) {
    const { x, y, width, height } = chars[String.fromCharCode(code)];
    expect(x + width <= sheet.width && y + height <= sheet.height, key).toBe(true);
    expect(
      brush.getImageData(x, y, width, height).data.some((value, i) => i % 4 === 3 && value > 200),
      key,
    ).toBe(true);
  }
});

test('finds all drawings of `subjects` and `anything` in the icon set', () => {
  // An entry can name several drawings, separated by spaces. Joining and splitting again gives a
  // flat list, and the set below removes repeated names.
  const drawings = [...subjects.map(([, drawings]) => drawings), ...Object.values(anything)]
    .join(' ')
    .split(' ');
  for (const drawing of new Set(drawings))
    expect(() => paintGlyph(newBrush(8, 8), drawing, 4, 4, 8, '#fff'), drawing).not.toThrow();
});
