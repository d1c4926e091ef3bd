/*
 * Describes how the glyphs of the bitmap fonts look and gives each glyph a character code. A font
 * is a table from style names to `GlyphStyle`; `fontStyles` joins the tables under their font
 * names, and `glyphCodes` turns one table into keys and numbers them. The palettes and `digits`
 * are shared between styles, so a change to them can reach several fonts. A code depends on the
 * sorted position of its key, so adding, removing or renaming a symbol shifts the codes of the
 * keys after it.
 */
import type { WordStyle } from '../type';

/** Style for some symbols of a bitmap font. A symbol can consist of several letters, which then form a single glyph. */
export interface GlyphStyle extends Partial<WordStyle> {
  symbols: readonly string[];
}

const digits = [...'0123456789'];
const red = ['#fff0e0', '#ff8a6a', '#e02a1c'];
const green = ['#f2ffe8', '#8ff08a', '#22a04a'];
const yellow = ['#fffbe0', '#ffe05a', '#f29a1e'];
const blue = ['#f0faff', '#8fd4ff', '#2f7fe0'];
const purple = ['#fbf0ff', '#d9a0ff', '#8a3fd6'];
const orange = ['#fff6e0', '#ffb55a', '#ee5f14'];
const pale = ['#ffffff', '#fff4dc', '#d9c9a8'];

/**
 * Builds a style from `digits` and a palette. `more` is split into single characters: 'V' adds one
 * glyph, but a word of two letters would add two. A glyph of several letters needs its own entry
 * in a `symbols` list instead.
 */
const vip = (colours: readonly string[], size: number, edge: string, more = ''): GlyphStyle => ({
  symbols: [...digits, ...more],
  colours,
  size,
  edge,
});

/**
 * The order of styles and symbols has no effect on the codes, because `glyphCodes` sorts the keys.
 * `discount_1` has no zero: `digits.slice(1)` leaves 1 to 9, which makes 11 glyphs with '.' and
 * '折'.
 */
const mergeStyles: Record<string, GlyphStyle> = {
  ability_1: { symbols: ['+', ...digits, '万', '亿'], size: 38 },
  ability_2: { symbols: ['%', '+', '.', ...digits], size: 32, colours: green, edge: '#0d3a1c' },
  ability_3: { symbols: digits, size: 34, colours: yellow },
  bossBar_num_1: { symbols: [...digits, 'X', '？'], size: 30, colours: pale, edge: '#3a0d0d' },
  boss_level_1: { symbols: [...digits, '转'], size: 26, colours: pale },
  discount_1: {
    symbols: ['.', ...digits.slice(1), '折'],
    size: 26,
    colours: ['#ffffff', '#fff1b8'],
    edge: '#8a1612',
  },
  imperialExam_1: { symbols: digits, size: 40 },
  level_2: { symbols: [...digits, '级'], size: 26, colours: ['#ffffff', '#ffe9a8'] },
  level_3: { symbols: digits, size: 24, colours: pale },
  lottery_1: { symbols: digits, size: 34, colours: orange },
  price_1: { symbols: [...digits, '元'], size: 34, colours: yellow, edge: '#7a1c10' },
  prop_red_1: { symbols: ['%', '-', '.', ...digits], size: 32, colours: red, edge: '#4a0d0d' },
  recharge_1: { symbols: digits, size: 30, colours: yellow, edge: '#5a2208' },
  reincarnation_3: { symbols: [...digits, '转'], size: 28, colours: purple, edge: '#2a0d4a' },
  roulette_1: { symbols: ['%', ...digits], size: 26, colours: ['#ffffff', '#ffe08a'], edge: '#7a1c10' },
  target_1: { symbols: digits, size: 44 },
  vip_1: vip(yellow, 40, '#5a2208'),
  vip_2: vip(yellow, 30, '#5a2208'),
  vip_3: vip(orange, 34, '#5a1a08'),
  vip_4: vip(['#fffbe3', '#ffd66b'], 24, '#4a1c06', 'V'),
  vip_5: vip(purple, 40, '#2a0d4a'),
  vip_6: vip(purple, 30, '#2a0d4a'),
  vip_7: vip(red, 34, '#4a0d0d'),
  vip_8: vip(['#fff0f0', '#ff9ac0', '#c92a6a'], 24, '#4a0d2a'),
  vorn_plan_1: { symbols: digits, size: 36, colours: blue, edge: '#0d2a4a' },
};

/**
 * Each word becomes one glyph, not one glyph per character. Exactly one space must separate two
 * words, because a second space would add an empty symbol.
 */
const attributes =
  '无视防御 减免无视 附加伤害 伤害减免 生命 生命加成 攻击 攻击加成 防御 防御加成 穿透率 暴击率 抗暴率 暴击 抗暴 暴伤 暴伤减免 伤害加成 免伤率 吸血率 反弹率 治疗效果 PVE伤害 PVE减伤 PVP伤害 PVP减伤 抵抗 破抗 抵抗率 破抗率'.split(
    ' ',
  );

/**
 * A symbol may occur only once in a style. A repeated one would give two equal keys, and the map
 * in `glyphCodes` would keep just the later code. '抗' and '抗暴' are different symbols, so both can
 * be in 红.
 */
const damageStyles: Record<string, GlyphStyle> = {
  白: { symbols: digits, size: 36, colours: ['#ffffff', '#f4f2ea', '#c9c4b4'], edge: '#1c1410' },
  红: {
    symbols: [...digits, '追', '抗', '免', '驱', '致命', ...attributes],
    size: 38,
    colours: red,
    edge: '#3f0808',
  },
  黄: {
    symbols: [...digits, '敌', '抗', '免', '驱', '暴', ...attributes],
    size: 46,
    colours: yellow,
    edge: '#4a1a04',
  },
  绿: { symbols: digits, size: 38, colours: green, edge: '#083216' },
  橙: { symbols: [...digits, '暴'], size: 46, colours: orange, edge: '#4a1204' },
  紫: { symbols: [...digits, '斩'], size: 46, colours: purple, edge: '#260a44' },
  蓝: { symbols: [...digits, '追'], size: 42, colours: blue, edge: '#081f44' },
  棕: { symbols: [...digits, '致命'], size: 46, colours: ['#fff0d8', '#e0a468', '#8a4a1c'], edge: '#2a1206' },
  爆竹: {
    symbols: [...digits, '.', 'K', 'M', '爆竹', '背景'],
    size: 48,
    colours: ['#fffbe0', '#ffd23c', '#ff6a14'],
    edge: '#8a0f0a',
  },
};

/**
 * Returns a style of the counter for consecutive hits. Each digit has two variants: the normal one, and a bright one
 * that is shown for a moment when the number changes.
 */
const comboOf = (colours: readonly string[], edge: string): GlyphStyle => ({
  symbols: [...digits.flatMap(digit => [`${digit}_1`, `${digit}_2`]), '击_1', '击_2', '击_3'],
  size: 76,
  face: 'display',
  colours,
  edge,
});

/**
 * A coloured style has 10 × 2 digits and three forms of '击', so 23 glyphs. Five of them and the
 * five glyphs of 底 make 120.
 */
const comboStyles: Record<string, GlyphStyle> = {
  green: comboOf(green, '#083216'),
  blue: comboOf(blue, '#081f44'),
  purple: comboOf(purple, '#260a44'),
  orange: comboOf(yellow, '#4a1a04'),
  red: comboOf(red, '#3f0808'),
  底: { symbols: ['1', '2', '3', '4', '5'] },
};

export const fontStyles = {
  font_merge_fnt: mergeStyles,
  font_damage_1_fnt: damageStyles,
  font_combo_1_fnt: comboStyles,
} as const;

export type FontName = keyof typeof fontStyles;

/**
 * Returns the character code of each glyph in a font. The keys have the form "style_symbol". The codes start at U+4E00,
 * in the alphabetical order of the keys.
 */
export function glyphCodes(name: FontName): Map<string, number> {
  const keys = Object.entries(fontStyles[name]).flatMap(([style, { symbols }]) =>
    symbols.map(symbol => `${style}_${symbol}`),
  );
  // `sort` without a comparison function compares UTF-16 code units, so the result doesn't depend
  // on the locale: '+' comes before the digits, and 'bossBar' before 'boss_level'. The first key
  // of `font_merge_fnt` is therefore 'ability_1_+', with the code 0x4e00.
  return new Map(keys.sort().map((key, i) => [key, 0x4e00 + i]));
}
