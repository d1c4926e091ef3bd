import { type Browser, chromium, type Page } from 'playwright-core';
import { test as base, expect, inject } from 'vitest';
import { openPage } from './openPage';

let browser: Promise<Browser> | undefined;

/**
 * Defines a test with a page in the size of a phone. The test fails if the page logs an error. Saves a picture of the
 * final screen in .sandbox/screens/.
 */
export const test = base.extend<{ page: Page }>({
  page: async ({ task, skip }, use) => {
    if (!inject('address')) skip('no Chromium');
    browser ??= chromium.connect(inject('browser'));
    const context = await (await browser).newContext({
      baseURL: inject('address'),
      viewport: { width: 750, height: 1206 },
      hasTouch: true,
    });
    const page = await openPage(context);
    const errors: string[] = [];
    page.on('pageerror', error => errors.push(error.stack ?? error.message));
    page.on('console', message => {
      if (message.type() === 'error') errors.push(message.text());
    });
    await use(page);
    const picture = { path: `.sandbox/screens/${task.name.replaceAll('/', ' ')}.png` };
    await page.screenshot(picture).finally(() => context.close());
    expect(errors).toEqual([]);
  },
});
