import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { NumberUtils } from '#platform/core/NumberUtils';

interface ColorOf {
  (quality: number, asNumber?: true): number;
  /** Returns the colour as text without leading zeros, for example "#c690e" for 0x0c690e. */
  (quality: number, asNumber: false): string;
}

function colorOf(colors: readonly number[]): ColorOf {
  const get = (quality: number, asNumber = true): unknown => {
    const color = colors[Math.trunc(NumberUtils.limit(quality, 1, colors.length)) - 1];
    return asNumber ? color : color && `#${color.toString(16)}`;
  };
  return get as ColorOf;
}

/** Text with quality 7 has several colours: each character gets the colour of the next quality in this list. */
const RAINBOW = [6, 5, 3, 2, 1, 4];

function paint(text: string, quality: number, color: ColorOf): string {
  const mark = (part: string, shade: number) => PHE.formatMark('color', part, color(shade, false));
  if (quality === 7) return [...text].map((char, i) => mark(char, RAINBOW[i % RAINBOW.length])).join('');
  return quality >= 1 && quality <= 6 ? mark(text, quality) : text;
}

function nameOf(quality: number, message: string): string {
  const known = NumberUtils.limit(quality, 1, 7);
  const name = Msg.getContent(message).split(',')[known];
  return name ? ColorUtils.getTextByQuality(name, known) : '';
}

/** Returns the colour of an amount on a light background: green if there is enough, otherwise red. */
export const enoughColor = (isEnough: boolean): string => (isEnough ? '#0c690e' : '#c00c0c');

/** Colours by quality, by rank, and for amounts such as "2/5". Qualities start at 1. */
export class ColorUtils {
  static readonly COLORS = [0x0c690e, 0x2c649d, 0x833a96, 0xc75407, 0xde8e03, 0xc00c0c] as const;
  /** Unused in this project, but kept for extensions. */
  static readonly HERO_COLORS = ColorUtils.COLORS;
  static readonly TIPS_COLORS = [0x51ed72, 0x52ceed, 0xf572fa, 0xf57b4b, 0xde8e03, 0xed5656] as const;
  static readonly DART_CAR_COLORS = [0x0c690e, 0x054988, 0x833a96, 0xc75407, 0xc00c0c] as const;
  static readonly RANK_COLORS = [0xffef6c, 0x8613a7, 0x368477] as const;
  /** Unused in this project, but kept for extensions. */
  static readonly RANK_HTML_COLORS = ['#ffef6c', '#8613a7', '#368477'] as const;

  static readonly getColor = colorOf(ColorUtils.COLORS);
  static readonly getTipsColor = colorOf(ColorUtils.TIPS_COLORS);
  static readonly getDartCarColor = colorOf(ColorUtils.DART_CAR_COLORS);

  static getHeroColor(quality?: number, asNumber?: false): string;
  static getHeroColor(quality: number | undefined, asNumber: true): number;
  static getHeroColor(quality = 1, asNumber = false): number | string {
    return asNumber ? ColorUtils.getColor(quality) : ColorUtils.getColor(quality, false);
  }

  /** Returns the text in the colour of the quality. If the quality is unknown, returns the text unchanged. */
  static getTextByQuality(text: string, quality: number): string {
    return paint(text, quality, ColorUtils.getColor);
  }

  static getTipsTextByQuality(text: string, quality: number): string {
    return paint(text, quality, ColorUtils.getTipsColor);
  }

  static getQualityChineseDesc(quality: number): string {
    return nameOf(quality, 'common_quality_chinese');
  }

  /** Unused in this project, but kept for extensions. */
  static getQualityChineseDesc2(quality: number): string {
    return nameOf(quality, 'common_quality_desc2');
  }

  /**
   * Returns green if the amount `held` is enough, otherwise red. If `anyIsEnough` is true, any amount above 0 is
   * enough. Otherwise `held` must be at least `needed`. `light` returns colours for dark backgrounds.
   */
  static getProgressColor(held: number, needed: number, anyIsEnough = true, light = false): string {
    const enough = anyIsEnough ? held > 0 : held >= needed;
    if (light) return enough ? '#3aff1a' : '#F95555';
    return enoughColor(enough);
  }

  static getProgressText(held: number, needed: number, anyIsEnough = true, light = false): string {
    const color = ColorUtils.getProgressColor(held, needed, anyIsEnough, light);
    const text = needed ? Msg.getPHE('common_progress_4', held, needed) : held;
    return Msg.getPHE('common_change_color', color, text);
  }
}

classes.register('com.ColorUtils', ColorUtils);
