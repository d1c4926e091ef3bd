import { classes } from './classes';
import type { RandomSource } from './Functor';
import { NumberUtils } from './NumberUtils';

/** Characters with a meaning in markup, placeholders or emoticons, and invisible characters. */
const SPECIAL = /[{}<>&%$;:'"`\\\s\p{Cc}\p{Cf}\p{Cs}\p{Z}\u115f\u1160\u2800\u3164\uffa0]/u;

export class Utils {
  /** Returns true if the text contains only characters that are allowed in names. */
  static checkSpecialChar(text: string): boolean {
    return !SPECIAL.test(text);
  }

  static getOSInfo(): 'IOS' | 'ANDROID' | 'PC' {
    const { userAgent = '', maxTouchPoints = 0 } = globalThis.navigator ?? {};
    if (/iPhone|iPad|iPod/.test(userAgent)) return 'IOS';
    // Tablets with iOS identify themselves as desktop computers.
    if (/Macintosh/.test(userAgent) && maxTouchPoints > 1) return 'IOS';
    return /Android/.test(userAgent) ? 'ANDROID' : 'PC';
  }

  static getRandom(low: number, high: number, generator?: RandomSource): number {
    return NumberUtils.rand(low, high, generator);
  }
}

classes.register('core.Utils', Utils);
