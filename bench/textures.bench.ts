/*
 * Starts the game and a Chromium browser, then drives the page with scripts that are passed as
 * strings. The account is enriched first and the page reloaded, so that the measured fight starts
 * with a fresh page. `WATCH` keeps a running maximum in `window.peak`, which is read once after
 * the fight and once after `VISITS`.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import { chromium } from 'playwright-core';
import { sparePixels } from '../tests/browser/sparePixels';
import { startGame } from '../tests/browser/startGame';
import { findChromium } from '../tools/chromium';

// Enters a fight with a player who owns everything, and opens each window once. Twice a second, measures the total size
// of all textures on the graphics card.

const PATIENCE = 240_000;
/** Duration of the fight in milliseconds. */
const FIGHT = 20_000;
/** Milliseconds for which each window stays open. */
const VISIT = 700;

/**
 * Counts four bytes for each pixel, so a texture of 1024 × 1024 adds 4 MB. The timer goes on after
 * the script has returned.
 */
const WATCH = `(async () => {
  const { graphicsCard } = await import('/src/platform/resources/uploads.ts');
  window.peak = 0;
  setInterval(() => {
    // The list can contain empty entries.
    const textures = graphicsCard.renderer.texture.managedTextures.filter(Boolean);
    const bytes = textures.reduce((sum, each) => sum + 4 * each.pixelWidth * each.pixelHeight, 0);
    window.peak = Math.max(window.peak, bytes / 1024 / 1024);
  }, 500);
})()`;
/**
 * Opens one window at a time. Windows without an entry in `openings` get undefined as their
 * argument. The stay of 700 ms is longer than the 500 ms between two samples, so that a sample
 * falls into each visit.
 */
const VISITS = `(async () => {
  const { openings } = await import('/sandbox/openings/index.ts');
  const UI = classes.find('UI');
  for (const name of UI.registeredNames) {
    UI.in.openUI(name, openings[name]?.());
    await new Promise(resolve => setTimeout(resolve, ${VISIT}));
    UI.in.closeUI(name);
  }
})()`;
/**
 * The optional steps give undefined while the page is still loading, so that waiting continues
 * instead of failing.
 */
const IN_FIGHT = `window.classes?.find('SceneManager')?.in?.room?.isReady`;

export async function run() {
  const executablePath = findChromium();
  if (!executablePath) throw new Error('Chromium not found: add it to the PATH or set CHROMIUM');
  const game = await startGame();
  const browser = await chromium.launch({ executablePath });
  try {
    const context = await browser.newContext({ viewport: { width: 750, height: 1206 } });
    await sparePixels(context);
    const page = await context.newPage();
    await page.request.post(`${game.address}sandbox/developer?on=1`);
    await page.goto(`${game.address}?account=textures`);
    await page.waitForFunction(IN_FIGHT, undefined, { timeout: PATIENCE });
    await page.evaluate(`import('/sandbox/riches.ts').then(({ askForRiches }) => askForRiches())`);
    await page.waitForFunction(`classes.find('Player').in.level === 90`, undefined, { timeout: PATIENCE });
    await page.reload();
    await page.waitForFunction(IN_FIGHT, undefined, { timeout: PATIENCE });
    // Has to come after the reload, which would discard both the timer and `window.peak`.
    await page.evaluate(WATCH);
    await sleep(FIGHT);
    // Read before the windows open. The peak isn't reset afterwards, so the value for the windows
    // can't be lower than this one.
    const fight = await page.evaluate<number>('peak');
    await page.evaluate(VISITS);
    return [
      { name: 'peak size of textures in a fight', value: fight, budget: 256, unit: 'MB' },
      {
        name: '  in all windows',
        value: await page.evaluate<number>('peak'),
        budget: 256,
        unit: 'MB',
      },
    ];
  } finally {
    await browser.close();
    await game.stop();
  }
}
