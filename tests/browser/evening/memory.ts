import type { CDPSession, Page } from 'playwright-core';

const MEGABYTE = 2 ** 20;
const TEXTURE_BYTES = 'textureBytes';

/** Memory of the page. Sizes are in megabytes. */
export interface Memory {
  /** Size of all objects after a garbage collection. */
  readonly heap: number;
  /** Size of all textures on the graphics card. */
  readonly textures: number;
  /** Number of windows that were opened since the start. The game keeps them in memory. */
  readonly windows: number;
}

/** Counts the windows that were opened. Runs in the browser page, so it can't use anything of this module. */
function countWindows(): number {
  const UI = (window as any).classes.find('UI');
  return UI.registeredNames.filter((name: string) => UI.getClassVO(name).view).length;
}

/**
 * Prepares the page so that the sizes of all textures are recorded. Call this function before the page is loaded.
 * Returns a function that measures the memory.
 */
export async function watchMemory(page: Page): Promise<() => Promise<Memory>> {
  await page.addInitScript(`{
    const sizes = (window.${TEXTURE_BYTES} = new Map());
    const gl = WebGL2RenderingContext.prototype;
    const { texImage2D, deleteTexture } = gl;
    gl.texImage2D = function (...values) {
      const [width, height] = values.length > 6 ? values.slice(3) : [values[5].width, values[5].height];
      sizes.set(this.getParameter(this.TEXTURE_BINDING_2D), 4 * width * height);
      texImage2D.apply(this, values);
    };
    gl.deleteTexture = function (texture) {
      sizes.delete(texture);
      deleteTexture.call(this, texture);
    };
  }`);
  const session: CDPSession = await page.context().newCDPSession(page);
  return async () => {
    await session.send('HeapProfiler.collectGarbage');
    const { usedSize, embedderHeapUsedSize } = await session.send('Runtime.getHeapUsage');
    const textures = await page.evaluate<number>(`${TEXTURE_BYTES}.values().reduce((a, b) => a + b, 0)`);
    return {
      heap: (usedSize + embedderHeapUsedSize) / MEGABYTE,
      textures: textures / MEGABYTE,
      windows: await page.evaluate(countWindows),
    };
  };
}
