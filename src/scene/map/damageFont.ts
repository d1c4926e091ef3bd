/**
 * Name of the bitmap font for texts above units. The font contains digits and whole words, each in several
 * colours.
 */
export const DAMAGE_FONT = 'font_damage_1_fnt';

const digits = [...'0123456789'];
const attributes =
  '无视防御 减免无视 附加伤害 伤害减免 生命 生命加成 攻击 攻击加成 防御 防御加成 穿透率 暴击率 抗暴率 暴击 抗暴 暴伤 暴伤减免 伤害加成 免伤率 吸血率 反弹率 治疗效果 PVE伤害 PVE减伤 PVP伤害 PVP减伤 抵抗 破抗 抵抗率 破抗率'.split(
    ' ',
  );

const STYLES = {
  白: digits,
  红: [...digits, '追', '抗', '免', '驱', '致命', ...attributes],
  黄: [...digits, '敌', '抗', '免', '驱', '暴', ...attributes],
  绿: digits,
  橙: [...digits, '暴'],
  紫: [...digits, '斩'],
  蓝: [...digits, '追'],
  棕: [...digits, '致命'],
  爆竹: [...digits, '.', 'K', 'M', '爆竹', '背景'],
} as const;

export type FloatStyle = keyof typeof STYLES;

/**
 * Characters of the font. Each key consists of a colour and a digit or word, for example "红_1". The character
 * codes are in the order of the keys.
 */
export const damageGlyphs: ReadonlyMap<string, string> = new Map(
  Object.entries(STYLES)
    .flatMap(([style, symbols]) => symbols.map(symbol => `${style}_${symbol}`))
    .sort()
    .map((key, index) => [key, String.fromCharCode(0x4e00 + index)]),
);

/**
 * Returns a word and a number as characters of the font. Omits everything that the font doesn't contain in
 * this colour.
 */
export function damageText(style: FloatStyle, prefix: string, amount: string): string {
  return [prefix, ...amount].map(symbol => damageGlyphs.get(`${style}_${symbol}`) ?? '').join('');
}
