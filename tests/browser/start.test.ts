import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { expect } from 'vitest';
import { test } from './test';

test('the game starts', async ({ page }) => {
  await page.goto('/');
  const canvas = await page.waitForSelector('canvas');
  expect(await canvas.boundingBox()).toMatchObject({ width: 750, height: 1206 });
});

test('the built game starts', async ({ page }) => {
  const folder = resolve('.sandbox/built');
  execFileSync(resolve('node_modules/.bin/vite'), ['build', '--outDir', folder, '--logLevel', 'error'], {
    env: { ...process.env, NODE_ENV: 'production' },
  });
  await page.route('**/*', route => {
    const { pathname } = new URL(route.request().url());
    const path = resolve(folder, `.${pathname === '/' ? '/index.html' : pathname}`);
    return existsSync(path) ? route.fulfill({ path }) : route.continue();
  });
  await page.goto('/');
  await page.waitForSelector('canvas');
});
