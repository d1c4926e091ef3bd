/*
 * Checks `copyToClipboard` against fake browser globals, with `copiesSelected` as the result of
 * the fallback that copies a selected text field.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { copyToClipboard } from './copyToClipboard';

afterEach(() => void vi.unstubAllGlobals());

const refuses = { writeText: () => Promise.reject(new Error('not allowed')) };

test.each([
  ['in a browser', { writeText: async () => undefined }, false, true],
  ['in an app that denies access to the clipboard', refuses, true, true],
  ['in an old web view', undefined, true, true],
  ['in an app where nothing can be copied', refuses, false, false],
])('returns whether the text was copied: %s', async (_, clipboard, copiesSelected, isCopied) => {
  const field = { style: {}, select() {}, remove() {} };
  // If `clipboard` is undefined, reading `writeText` throws inside the `try` block, so this case
  // reaches the fallback just like a rejected promise.
  vi.stubGlobal('navigator', { clipboard });
  vi.stubGlobal('document', {
    createElement: () => field,
    body: { append() {} },
    execCommand: () => copiesSelected,
  });
  expect(await copyToClipboard('沈听澜')).toBe(isCopied);
});
