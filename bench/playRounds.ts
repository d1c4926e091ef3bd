import type { Page } from 'playwright-core';

/** The fifth round is the first on another map. */
const LAST_ROUND = 5;
/** Milliseconds of fight on that map. */
const LAST_STAY = 8000;
const PATIENCE = 360_000;
/** Given behind each boss, in place of the gear that a player would put on. */
const LEVELS = 2;

interface Seen {
  round: number;
  map: number;
  /** Where to tap for the boss, once he can be called. */
  call?: { x: number; y: number };
}

const LOOK = `(() => {
  const room = window.classes?.find('SceneManager')?.in.room;
  if (!room?.isReady) return;
  const button = room.bossCanChallenge && !room.isBoss && classes.find('UIName').getUI('ZJM-TZGQAN');
  const { x, y } = button ? button.toGlobal({ x: button.width / 2, y: button.height / 2 }) : {};
  return { round: room.serialNumber, map: room.sceneId, call: button ? { x, y } : undefined };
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
  const rid = await page.evaluate(`classes.find('Player').in.rid`);
  const first = (await page.evaluate<Seen | undefined>(LOOK))!;
  const end = Date.now() + PATIENCE;
  let last = first;
  while (last.round < LAST_ROUND) {
    if (Date.now() > end) throw new Error(`the fight is stuck in round ${last.round}`);
    await new Promise(resolve => setTimeout(resolve, 500));
    const seen = await page.evaluate<Seen | undefined>(LOOK);
    if (!seen) continue;
    if (seen.call) await page.touchscreen.tap(seen.call.x, seen.call.y);
    if (seen.round > last.round)
      await page.request.post(`${address}sandbox/test?rid=${rid}&word=debug_addLv&numbers=[${LEVELS}]`);
    last = seen;
  }
  if (last.map === first.map) throw new Error('the map has not changed');
  await new Promise(resolve => setTimeout(resolve, LAST_STAY));
}
