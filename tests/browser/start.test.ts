import { expect } from 'vitest';
import { test } from './test';

test('the game starts', async ({ page }) => {
  await page.goto('/');
  const canvas = await page.waitForSelector('canvas');
  expect(await canvas.boundingBox()).toMatchObject({ width: 750, height: 1206 });
});
