const COLORS = ['green', 'blue', 'purple', 'orange', 'red'];
const DIGITS = [...'0123456789'];
/** Code of the first character in the combo font. */
const FIRST = 0x4e00;

/** Names of all characters in the combo font. 击 is the word "hits", 底 is the background. */
const keys = [
  ...COLORS.flatMap(color => [
    ...DIGITS.flatMap(digit => [`${color}_${digit}_1`, `${color}_${digit}_2`]),
    ...[1, 2, 3].map(variant => `${color}_击_${variant}`),
  ]),
  ...[1, 2, 3, 4, 5].map(variant => `底_${variant}`),
];

/** Characters of the combo font by name. The font contains them in the order of the sorted names. */
const glyphs = new Map(keys.sort().map((key, index) => [key, String.fromCharCode(FIRST + index)]));

/** Returns the character with this name. Returns an empty text if the font doesn't contain it. */
export const comboGlyph = (key: string): string => glyphs.get(key) ?? '';
