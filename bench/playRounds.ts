import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';

/** The benchmark plays until this round, which is the first one on the second map. */
const LAST_ROUND = 5;
/** Milliseconds for which the fight on the second map continues. */
const LAST_STAY = 8000;
const PATIENCE = 360_000;
/**
 * Number of levels that the player gets after each boss. They replace the equipment that a real player would put on.
 */
const LEVELS = 2;
const ALL_LEVELS = 1000;

interface Seen {
  round: number;
  map: number;
  isBoss: boolean;
  /** Position of the button that calls the boss. Undefined while the button is disabled. */
  call?: { x: number; y: number };
}

const LOOK = `(() => {
  const room = window.classes?.find('SceneManager')?.in.room;
  if (!room?.isReady) return;
  const names = classes.find('UIName');
  const button = room.bossCanChallenge && !room.isBoss && (names.getUI('GQQZ-TZAN') ?? names.getUI('ZJM-TZGQAN'));
  const { x, y } = button ? button.toGlobal({ x: button.width / 2, y: button.height / 2 }) : {};
  return { round: room.serialNumber, map: room.sceneId, isBoss: room.isBoss, call: button ? { x, y } : undefined };
})()`;

/** Name of the mark in the trace that shows when the loading screen has closed. */
export const FIGHT_BEGINS = 'fight begins';

/** Logs in a new player. Resolves when the loading screen has closed. */
export async function enterFight(page: Page, address: string): Promise<void> {
  await page.request.post(`${address}sandbox/developer?on=1`);
  await page.goto(`${address}?account=bench`);
  await page.waitForFunction(`${LOOK} && !console.timeStamp('${FIGHT_BEGINS}')`);
}

/** Plays until the heroes reach the second map. The heroes fight automatically, and the benchmark calls each boss. */
export async function playRounds(page: Page, address: string): Promise<void> {
  const first = (await page.evaluate<Seen | undefined>(LOOK))!;
  const end = Date.now() + PATIENCE;
  let last = first;
  while (last.round < LAST_ROUND) {
    if (Date.now() > end) throw new Error(`The fight makes no progress in round ${last.round}`);
    const seen = await callBoss(page);
    if (!seen) continue;
    if (seen.round > last.round) await addLevels(page, address, LEVELS);
    last = seen;
  }
  if (last.map === first.map) throw new Error('The next round uses the same map');
  await sleep(LAST_STAY);
}

/**
 * Waits for a boss fight, and sets the player's level to 1, so that the heroes lose. Resolves some seconds after the
 * result is shown.
 */
export async function loseToBoss(page: Page, address: string): Promise<void> {
  const end = Date.now() + PATIENCE;
  while (!(await page.evaluate(`classes.find('UI').in.isOpen('BattleResultView')`))) {
    if (Date.now() > end) throw new Error('The heroes have not lost in time');
    const { isBoss } = (await callBoss(page)) ?? {};
    if (isBoss) await addLevels(page, address, -ALL_LEVELS);
  }
  await sleep(LAST_STAY * 2);
}

/**
 * Waits half a second, then returns the state of the fight. If the button that calls the boss is enabled, also taps it.
 */
async function callBoss(page: Page): Promise<Seen | undefined> {
  await sleep(500);
  const seen = await page.evaluate<Seen | undefined>(LOOK);
  if (seen?.call) await page.touchscreen.tap(seen.call.x, seen.call.y);
  return seen;
}

async function addLevels(page: Page, address: string, levels: number): Promise<void> {
  const rid = await page.evaluate(`classes.find('Player').in.rid`);
  await page.request.post(`${address}sandbox/test?rid=${rid}&word=debug_addLv&numbers=[${levels}]`);
}
