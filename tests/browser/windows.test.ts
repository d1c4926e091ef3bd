import { until } from './openPage';
import { test } from './test';

const IN_THE_GAME = `window.classes?.find('UI')?.in.isOpen('HomeView')`;

const GROW = `(async () => {
  await fetch('/sandbox/developer?on=1', { method: 'POST' });
  const { askForRiches } = await import('/sandbox/riches.ts');
  askForRiches();
})()`;

/** Hides the fight, which takes long to draw, and all layers that would cover the windows. */
const PREPARE = `(async () => {
  const { Layer, LayerManager } = await import('/src/platform/views/LayerManager.ts');
  for (const name of ['MAP', 'MAP_EFFECT', 'SCENE_EFFECT', 'FLOAT_EFFECT', 'PROMPT', 'SYSTEM_MSG']) {
    LayerManager.getLayer(Layer[name]).visible = false;
  }
  classes.find('XingNengHelp').prototype.start = () => {};
  classes.find('XingNengHelp').ins.stop();
  // Records the time of the last upload to the graphics card, because a picture is only visible after its upload.
  const cut = createImageBitmap;
  window.createImageBitmap = (...values) => {
    window.lastStrip = performance.now();
    return cut(...values);
  };
  Object.assign(window, await import('/sandbox/openings/index.ts'));
  return classes.find('UI').registeredNames;
})()`;

const OPEN_ALONE = `(name => {
  const { in: windows } = classes.find('UI');
  windows.closeOpenedUI(false);
  windows.openUI(name, openings[name]?.());
})`;

const STYLE = `<style>
  body { margin: 0; font: 12px sans-serif; background: #fff }
  figure { float: left; width: 250px; margin: 2px }
  img { display: block }
</style>`;
const COLUMNS = 10;

/** The screenshot that `test` saves shows all windows. */
test('all windows open without an error', async ({ page }) => {
  let loading = 0;
  page.on('request', () => loading++);
  page.on('requestfinished', () => loading--);
  page.on('requestfailed', () => loading--);
  // On a small page the game draws fewer pixels, which is faster.
  await page.setViewportSize({ width: 250, height: 402 });
  await page.goto('/?account=windows');
  await page.waitForFunction(IN_THE_GAME);
  await page.evaluate(GROW);
  await page.waitForFunction(`classes.find('Player').in.level === 90`);
  // Loads the page again. Otherwise the game would announce each game feature that was just unlocked.
  await page.reload();
  await page.waitForFunction(IN_THE_GAME);
  // Waits until the fight is loaded. Otherwise the files of the fight would delay those of the windows.
  await page.waitForFunction(`classes.find('SceneManager').in.room?.isReady`);

  const figures: string[] = [];
  for (const name of await page.evaluate<string[]>(PREPARE)) {
    await page.evaluate(`${OPEN_ALONE}('${name}')`);
    await page.waitForTimeout(100);
    await until(page, `the files of ${name}`, async () => loading <= 0);
    await page.waitForTimeout(100);
    await page.waitForFunction('!(performance.now() - window.lastStrip < 200)');
    const picture = await page.screenshot({ type: 'jpeg' });
    figures.push(`<figure><img src="data:image/jpeg;base64,${picture.toString('base64')}">${name}</figure>`);
  }
  await page.setViewportSize({ width: 254 * COLUMNS, height: 424 * Math.ceil(figures.length / COLUMNS) });
  await page.setContent(STYLE + figures.join(''));
});
