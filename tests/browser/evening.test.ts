import { chromium } from 'playwright-core';
import { expect, inject, test } from 'vitest';
import { Evening } from './evening/Evening';

/** `npm run evening` plays the whole half hour, which is what tells of the memory. */
const MINUTES = 3;

test('a short evening, with all its troubles', async ({ skip }) => {
  if (!inject('address')) skip('no Chromium');
  const { faults, diary } = await Evening.play(await chromium.connect(inject('browser')), MINUTES);
  expect([...faults]).toEqual([]);
  expect(diary.at(-1)!.round).toBeGreaterThan(0);
});
