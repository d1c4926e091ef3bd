import type { BrowserContext, Page } from 'playwright-core';

const SWITCH = 'fillsPixels';

/**
 * Disables the draw calls in all pages of this context. Without a graphics card, drawing would need six processor cores
 * and halve the frame rate. Texture uploads and shaders work as usual.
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

/** Takes a screenshot of a page for which `sparePixels` was called. Enables the draw calls for a few frames. */
export async function photograph(page: Page, path: string): Promise<Buffer> {
  await page.evaluate(`(async () => {
    window.${SWITCH} = true;
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
  })()`);
  const picture = await page.screenshot({ path });
  await page.evaluate(`window.${SWITCH} = false`);
  return picture;
}
