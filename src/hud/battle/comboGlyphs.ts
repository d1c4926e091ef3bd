const COLORS = ['green', 'blue', 'purple', 'orange', 'red'];
const DIGITS = [...'0123456789'];
const FIRST = 0x4e00;

/** What the combo font has: digits and the word in each colour, and strokes of ink to stand behind them. */
const keys = [
  ...COLORS.flatMap(color => [
    ...DIGITS.flatMap(digit => [`${color}_${digit}_1`, `${color}_${digit}_2`]),
    ...[1, 2, 3].map(variant => `${color}_击_${variant}`),
  ]),
  ...[1, 2, 3, 4, 5].map(variant => `底_${variant}`),
];

/** The characters of the font follow each other in the order of the keys. */
const glyphs = new Map(keys.sort().map((key, index) => [key, String.fromCharCode(FIRST + index)]));

/** The character for a sign and its variant, or nothing for what the font lacks. */
export const comboGlyph = (key: string): string => glyphs.get(key) ?? '';
