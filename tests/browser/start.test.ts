import { expect } from 'vitest';
import { startGame } from './startGame';
import { test } from './test';

test('the game starts', async ({ page }) => {
  await page.goto('/');
  const canvas = await page.waitForSelector('canvas');
  expect(await canvas.boundingBox()).toMatchObject({ width: 750, height: 1206 });
});

test('the built game starts', async ({ page }) => {
  const game = await startGame({ built: true });
  try {
    await page.goto(game.address);
    await page.waitForSelector('canvas');
  } finally {
    await page.goto('about:blank');
    await game.stop();
  }
});
