/*
 * Checks that the game shows its canvas both from the server that the tests share and from a fresh
 * build with a server of its own.
 */
import { expect } from 'vitest';
import { startGame } from './startGame';
import { test } from './test';

test('npm start serves the game', async ({ page }) => {
  await page.goto('/');
  const canvas = await page.waitForSelector('canvas');
  expect(await canvas.boundingBox()).toMatchObject({ width: 750, height: 1206 });
});

test('npm run preview serves the built game', async ({ page }) => {
  const game = await startGame({ built: true });
  try {
    await page.goto(game.address);
    await page.waitForSelector('canvas');
  } finally {
    // Leaves the game first, because a page that loses its server logs errors, which fail the
    // test.
    await page.goto('about:blank');
    await game.stop();
  }
});
