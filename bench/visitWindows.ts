import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { look } from '../sandbox/evening/sight';

/** Control that opens a window, the window's name, and controls to tap inside. */
const VISITS = [
  ['RWAN', 'RoleView', 'ZJ-ZB-YJHZAN'],
  ['DZAN', 'ForgeView'],
  ['BB-BBAN', 'BagView', 'BB-ZBAN'],
  ['lordHeadIcon', 'PlayerInfoWindowView'],
] as const;
/** Milliseconds after each tap. `look` forces a layout, so it must wait until the frames have done that. */
const PAUSE = 1500;
/** Number of windows that are closed to reach a control. */
const PATIENCE = 5;

/** Opens some windows for the first time while a fight is running. */
export async function visitWindows(page: Page): Promise<void> {
  for (const [control, window, ...inside] of VISITS) {
    await tap(page, control);
    if (!(await page.evaluate(look))!.windows.includes(window)) throw new Error(`${window} has not opened`);
    for (const name of [...inside, 'closeBtn']) await tap(page, name);
  }
}

async function tap(page: Page, name: string): Promise<void> {
  for (let tries = 0; tries < PATIENCE; tries++) {
    const { controls, hands } = (await page.evaluate(look))!;
    // Taps a guide's control, or else closes what covers the screen.
    const place = controls[name] ?? controls.sureBtn ?? hands.at(-1) ?? controls.closeBtn;
    if (place) await page.touchscreen.tap(place.x, place.y);
    await sleep(PAUSE);
    if (controls[name]) return;
  }
  throw new Error(`${name} can't be reached`);
}
