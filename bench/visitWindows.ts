import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { look } from '../sandbox/evening/sight';

/** The control that opens a window, the window, and what is tapped in it. */
const VISITS = [
  ['RWAN', 'RoleView', 'ZJ-ZB-YJHZAN'],
  ['DZAN', 'ForgeView'],
  ['BB-BBAN', 'BagView', 'BB-ZBAN'],
  ['lordHeadIcon', 'PlayerInfoWindowView'],
] as const;
/** Milliseconds behind each tap. Looking has the pending layout done, so it must not come before the frames that would. */
const PAUSE = 1500;
/** So many things may be in a control's way. */
const PATIENCE = 5;

/** Opens the windows for which a player leaves a fight running, each for the first time. */
export async function visitWindows(page: Page): Promise<void> {
  for (const [control, window, ...inside] of VISITS) {
    await tap(page, control);
    if (!(await page.evaluate(look))!.windows.includes(window)) throw new Error(`${window} did not open`);
    for (const name of [...inside, 'closeBtn']) await tap(page, name);
  }
}

async function tap(page: Page, name: string): Promise<void> {
  for (let tries = 0; tries < PATIENCE; tries++) {
    const { controls, hands } = (await page.evaluate(look))!;
    // A guide's frame takes the tap for its control; anything else is told to go.
    const place = controls[name] ?? controls.sureBtn ?? hands.at(-1) ?? controls.closeBtn;
    if (place) await page.touchscreen.tap(place.x, place.y);
    await sleep(PAUSE);
    if (controls[name]) return;
  }
  throw new Error(`${name} can't be reached`);
}
