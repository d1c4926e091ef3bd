import type { BrowserContext, Page } from 'playwright-core';

const SWITCH = 'fillsPixels';

/**
 * Without a graphics card, filling the pixels takes six cores and leaves the game half of its frames. Pages of this
 * context do all that a frame asks, uploads and shaders included, but their draw calls end before WebGL.
 */
export async function sparePixels(context: BrowserContext): Promise<void> {
  await context.addInitScript(`
    for (const name of ['clear', 'drawArrays', 'drawElements', 'drawArraysInstanced', 'drawElementsInstanced']) {
      const draw = WebGL2RenderingContext.prototype[name];
      WebGL2RenderingContext.prototype[name] = function (...values) {
        if (window.${SWITCH}) draw.apply(this, values);
      };
    }`);
}

/** A screenshot of such a page, for which it draws a few frames in full. */
export async function photograph(page: Page, path: string): Promise<void> {
  await page.evaluate(`(async () => {
    window.${SWITCH} = true;
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
  })()`);
  await page.screenshot({ path });
  await page.evaluate(`window.${SWITCH} = false`);
}
