import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { readSight } from '../sandbox/evening/sight';

/** For each visit: the control that opens a window, the name of the window, and the controls to tap inside. */
const VISITS = [
  ['RWAN', 'RoleView', 'ZJ-ZB-YJHZAN'],
  ['DZAN', 'ForgeView'],
  ['BB-BBAN', 'BagView', 'BB-ZBAN'],
  ['lordHeadIcon', 'PlayerInfoWindowView'],
] as const;
/**
 * Milliseconds to wait after each tap. During this time, the game updates its layout. Without the wait, `readSight`
 * would update the layout, and the benchmark would measure this work.
 */
const PAUSE = 1500;
/**
 * Maximum number of taps for each control. This includes taps that close windows and questions in front of the control.
 */
const PATIENCE = 5;

/** Opens some windows for the first time while a fight is running. */
export async function visitWindows(page: Page): Promise<void> {
  for (const [control, window, ...inside] of VISITS) {
    await tap(page, control);
    if (!(await page.evaluate(readSight))!.windows.includes(window))
      throw new Error(`${window} has not opened`);
    for (const name of [...inside, 'closeBtn']) await tap(page, name);
  }
}

async function tap(page: Page, name: string): Promise<void> {
  for (let tries = 0; tries < PATIENCE; tries++) {
    const { controls, hands } = (await page.evaluate(readSight))!;
    // If the control can't be reached, first answers a question, follows a guide or closes a window.
    const place = controls[name] ?? controls.sureBtn ?? hands.at(-1) ?? controls.closeBtn;
    if (place) await page.touchscreen.tap(place.x, place.y);
    await sleep(PAUSE);
    if (controls[name]) return;
  }
  throw new Error(`${name} can't be reached`);
}
