import { classes } from './classes';
import type { RandomSource } from './Functor';
import { NumberUtils } from './NumberUtils';

/** What would be read as markup, a placeholder or a face, and what nobody can see: blanks, and letters like them. */
const SPECIAL = /[{}<>&%$;:'"`\\\s\p{Cc}\p{Cf}\p{Cs}\p{Z}\u115f\u1160\u2800\u3164\uffa0]/u;

export class Utils {
  /** True when the text holds nothing that a name may not hold. */
  static checkSpecialChar(text: string): boolean {
    return !SPECIAL.test(text);
  }

  static getOSInfo(): 'IOS' | 'ANDROID' | 'PC' {
    const { userAgent = '', maxTouchPoints = 0 } = globalThis.navigator ?? {};
    if (/iPhone|iPad|iPod/.test(userAgent)) return 'IOS';
    // Tablets of that make call themselves desktop computers.
    if (/Macintosh/.test(userAgent) && maxTouchPoints > 1) return 'IOS';
    return /Android/.test(userAgent) ? 'ANDROID' : 'PC';
  }

  static getRandom(low: number, high: number, generator?: RandomSource): number {
    return NumberUtils.rand(low, high, generator);
  }
}

classes.register('core.Utils', Utils);
