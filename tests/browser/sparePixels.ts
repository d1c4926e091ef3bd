import type { BrowserContext, Page } from 'playwright-core';

const SWITCH = 'fillsPixels';

/**
 * Skips the draw calls of all pages in this context. Without a graphics card, drawing would use six cores and halve the
 * frame rate. Everything else runs as usual, including texture uploads and shaders.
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

/** Takes a screenshot of such a page. Enables the draw calls for a few frames. */
export async function photograph(page: Page, path: string): Promise<void> {
  await page.evaluate(`(async () => {
    window.${SWITCH} = true;
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
  })()`);
  await page.screenshot({ path });
  await page.evaluate(`window.${SWITCH} = false`);
}
