import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';

/** The fifth round is the first on another map. */
const LAST_ROUND = 5;
/** Milliseconds of fight on that map. */
const LAST_STAY = 8000;
const PATIENCE = 360_000;
/** Given behind each boss, in place of the gear that a player would put on. */
const LEVELS = 2;
const ALL_LEVELS = 1000;

interface Seen {
  round: number;
  map: number;
  isBoss: boolean;
  /** Where to tap for the boss, once he can be called. */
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

/** What a trace calls the moment in which the loading screen gives way to the first fight. */
export const FIGHT_BEGINS = 'fight begins';

/** Logs a new player in, and ends at that moment. */
export async function enterFight(page: Page, address: string): Promise<void> {
  await page.request.post(`${address}sandbox/developer?on=1`);
  await page.goto(`${address}?account=bench`);
  await page.waitForFunction(`${LOOK} && !console.timeStamp('${FIGHT_BEGINS}')`);
}

/** Plays on to the next map: the heroes fight by themselves, and each boss is called with a tap. */
export async function playRounds(page: Page, address: string): Promise<void> {
  const first = (await page.evaluate<Seen | undefined>(LOOK))!;
  const end = Date.now() + PATIENCE;
  let last = first;
  while (last.round < LAST_ROUND) {
    if (Date.now() > end) throw new Error(`the fight is stuck in round ${last.round}`);
    const seen = await callBoss(page);
    if (!seen) continue;
    if (seen.round > last.round) await addLevels(page, address, LEVELS);
    last = seen;
  }
  if (last.map === first.map) throw new Error('the map has not changed');
  await sleep(LAST_STAY);
}

/** The heroes meet the round's boss, and are put back to the first level; they see their defeat, and go on. */
export async function loseToBoss(page: Page, address: string): Promise<void> {
  const end = Date.now() + PATIENCE;
  while (!(await page.evaluate(`classes.find('UI').in.isOpen('BattleResultView')`))) {
    if (Date.now() > end) throw new Error('the heroes are not defeated');
    const { isBoss } = (await callBoss(page)) ?? {};
    if (isBoss) await addLevels(page, address, -ALL_LEVELS);
  }
  await sleep(LAST_STAY * 2);
}

/** Looks at the room after a moment, and taps for the boss if he can be called. */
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
