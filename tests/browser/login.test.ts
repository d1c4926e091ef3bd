import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { test } from './test';

/** Where the foremost part of that name stands. */
const PLACE = `(name => {
  const find = node => {
    if (!node?.visible) return;
    if (node.name === name) return node;
    for (const child of [...node.children].reverse()) {
      const found = find(child);
      if (found) return found;
    }
  };
  const part = find(window.classes?.find('core.App').stage);
  return part?.toGlobal({ x: part.width / 2, y: part.height / 2 });
})`;

async function tap(page: Page, part: string): Promise<void> {
  const place = await page.waitForFunction(`${PLACE}('${part}')`);
  const { x, y } = (await place.jsonValue()) as { x: number; y: number };
  await page.mouse.click(x, y);
}

const inTheGame = (page: Page) => page.waitForFunction(`window.classes?.find('login.Login')?.hasLoginSucc`);

test('developer page: an account is typed once', async ({ page }) => {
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
  await tap(page, 'loginBtn');
  await inTheGame(page);
});

test('shipped page: the platform logs in, and the phone updates', async ({ page }) => {
  await page.goto('/host.html?cdnUrl=https://evil.example/');
  await tap(page, 'sureBtn');
  await tap(page, 'createBtn');
  await inTheGame(page);
  await page.reload();
  await tap(page, 'startBtn');
  await inTheGame(page);
  expect(await page.evaluate('cdnUrl')).toBe('');
});
