/*
 * Checks two ways into the game: with an account typed on the developer page, and through the host
 * page, where none is typed. Each test creates a role once and must later get back in without
 * creating another.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { tap } from './tap';
import { test } from './test';

/**
 * The optional chaining makes this falsy instead of an error while the page is still loading its
 * classes.
 */
const inTheGame = (page: Page) => page.waitForFunction(`window.classes?.find('login.Login')?.hasLoginSucc`);

test('the developer page remembers the last account', async ({ page }) => {
  await page.goto('/');
  await tap(page, 'accountIdTxt');
  await page.keyboard.type('li');
  await tap(page, 'loginBtn');
  await tap(page, 'createBtn');
  await inTheGame(page);

  await page.evaluate(`classes.find('core.GameService').disconnect()`);
  await tap(page, 'sureBtn');
  await inTheGame(page);

  await page.reload();
  // Nothing is typed after the reload, so the account has to come from what the page kept.
  await tap(page, 'loginBtn');
  await inTheGame(page);
});

test('the host page updates the resources, logs in through the platform, and ignores a `cdnUrl` of an unknown host', async ({
  page,
}) => {
  await page.goto('/host.html?cdnUrl=https://evil.example/');
  await tap(page, 'sureBtn');
  await tap(page, 'createBtn');
  await inTheGame(page);
  await page.reload();
  await tap(page, 'startBtn');
  await inTheGame(page);
  expect(await page.evaluate('cdnUrl')).toBe('');
});
