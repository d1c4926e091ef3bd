import { classes } from '#platform/core/classes';

const DIGITS = '0123456789';

/** Characters that the shared font contains in each style. */
const STYLES: Readonly<Record<string, string>> = {
  ability_1: `+${DIGITS}万亿`,
  ability_2: `%+.${DIGITS}`,
  ability_3: DIGITS,
  bossBar_num_1: `${DIGITS}X？`,
  boss_level_1: `${DIGITS}转`,
  discount_1: '.123456789折',
  imperialExam_1: DIGITS,
  level_2: `${DIGITS}级`,
  level_3: DIGITS,
  lottery_1: DIGITS,
  price_1: `${DIGITS}元`,
  prop_red_1: `%-.${DIGITS}`,
  recharge_1: DIGITS,
  reincarnation_3: `${DIGITS}转`,
  roulette_1: `%${DIGITS}`,
  target_1: DIGITS,
  vip_1: DIGITS,
  vip_2: DIGITS,
  vip_3: DIGITS,
  vip_4: `${DIGITS}V`,
  vip_5: DIGITS,
  vip_6: DIGITS,
  vip_7: DIGITS,
  vip_8: DIGITS,
  vorn_plan_1: DIGITS,
};

/** Code of the first character in the shared font. */
const FIRST = 0x4e00;

/**
 * Converts numbers to text for the shared bitmap font "font_merge_fnt". The font contains the characters of
 * many styles, each at a character code of its own.
 */
export class FontMerge {
  /** Characters of the font. Each key consists of the style and the original character, for example "level_2_5". */
  static readonly combinationKeyMap: ReadonlyMap<string, string> = new Map(
    Object.entries(STYLES)
      .flatMap(([style, signs]) => Array.from(signs, sign => `${style}_${sign}`))
      .sort()
      .map((key, index) => [key, String.fromCharCode(FIRST + index)]),
  );

  /**
   * Returns the text for a label that uses the shared font. Characters that the style doesn't contain are
   * omitted.
   */
  static getKey(style: string, text: string | number): string {
    return Array.from(String(text), sign => FontMerge.combinationKeyMap.get(`${style}_${sign}`) ?? '').join(
      '',
    );
  }
}

classes.register('com.FontMerge', FontMerge);
