import { chromium } from 'playwright-core';
import type { TestProject } from 'vitest/node';
import { findChromium } from '../../tools/chromium';
import { startGame } from './startGame';

declare module 'vitest' {
  interface ProvidedContext {
    /** Address of the game. Empty if there is no browser. */
    address: string;
    browser: string;
  }
}

/** Starts one game server and one browser for all tests. */
export default async function setup({ provide }: TestProject) {
  const executablePath = findChromium();
  if (!executablePath) {
    provide('address', '');
    provide('browser', '');
    return;
  }
  const [game, browser] = await Promise.all([startGame(), chromium.launchServer({ executablePath })]);
  provide('address', game.address);
  provide('browser', browser.wsEndpoint());
  return () => Promise.all([game.stop(), browser.close()]);
}
