import { type Browser, chromium, type Page } from 'playwright-core';
import { test as base, expect, inject } from 'vitest';

let browser: Promise<Browser> | undefined;

/**
 * Gives a test a page of the phone's size, at the game's address. The test fails on any error in the page, and
 * leaves a picture of how it ended in .sandbox/screens/.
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
    // Only the test's own limit counts: machines may be busy, and draw without a graphics card.
    context.setDefaultTimeout(0);
    const page = await context.newPage();
    const errors: string[] = [];
    page.on('pageerror', error => errors.push(error.stack ?? error.message));
    page.on('console', message => {
      if (message.type() === 'error') errors.push(message.text());
    });
    await use(page);
    await page.screenshot({ path: `.sandbox/screens/${task.name.replaceAll('/', ' ')}.png` });
    await context.close();
    expect(errors).toEqual([]);
  },
});
