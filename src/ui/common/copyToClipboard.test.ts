import { afterEach, expect, test, vi } from 'vitest';
import { copyToClipboard } from './copyToClipboard';

afterEach(() => void vi.unstubAllGlobals());

const refuses = { writeText: () => Promise.reject(new Error('not allowed')) };

test.each([
  ['a page', { writeText: async () => undefined }, false, true],
  ['an app that refuses its clipboard', refuses, true, true],
  ['an old web view', undefined, true, true],
  ['one that copies nothing', refuses, false, false],
])('%s returns whether the text was copied', async (_, clipboard, copiesSelected, isCopied) => {
  const field = { style: {}, select() {}, remove() {} };
  vi.stubGlobal('navigator', { clipboard });
  vi.stubGlobal('document', {
    createElement: () => field,
    body: { append() {} },
    execCommand: () => copiesSelected,
  });
  expect(await copyToClipboard('沈听澜')).toBe(isCopied);
});
