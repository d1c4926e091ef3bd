/*
 * Puts one special or invisible character at a time between two ordinary ones, since a single
 * match must reject the name.
 */
import { expect, test } from 'vitest';
import { Utils } from './Utils';

test.each<[string, boolean]>([
  ['落霞abc_12[]', true],
  ['', true],
  ...[...'{}<>&%$;:\'"`\\ \u3000\n\u0000\u200b\u202e\u3164\u2800'].map(
    char => [`名${char}字`, false] as [string, boolean],
  ),
])('`checkSpecialChar` checks the name %j and returns %j', (name, isClean) => {
  expect(Utils.checkSpecialChar(name)).toBe(isClean);
});
