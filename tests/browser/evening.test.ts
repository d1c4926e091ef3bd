import { chromium } from 'playwright-core';
import { expect, inject, test } from 'vitest';
import { Evening } from './evening/Evening';

/** Duration of the test in minutes. `npm run evening` plays for half an hour and also measures the memory. */
const MINUTES = 3;

test('a new player can continue after a lost connection, a resized window and a server restart', async ({
  skip,
}) => {
  if (!inject('address')) skip('no Chromium');
  const { faults, diary } = await Evening.play(await chromium.connect(inject('browser')), MINUTES);
  expect([...faults]).toEqual([]);
  expect(diary.at(-1)!.round).toBeGreaterThan(0);
});
