import { randomBytes } from 'node:crypto';
import { createCanvas, ImageData } from '@napi-rs/canvas';
import { expect } from 'vitest';
import { test } from './test';

/**
 * Loads pictures of several strips, of less than one, and of a single row, all at once; then frees them and asks
 * again. Tells of each whether it was on the graphics card when it arrived, and how many of its bytes differ from those of
 * the same picture sent whole; and whether it is the same once the WebGL context was lost.
 */
const LOAD = `(async () => {
  const { classes } = await import('/src/platform/core/classes.ts');
  const { Bitmap } = await import('/src/platform/engine/Bitmap.ts');
  const { DisplayContainer } = await import('/src/platform/engine/DisplayContainer.ts');
  const { screen } = await import('/src/platform/engine/screen.ts');
  const { startEngine } = await import('/src/platform/engine/startEngine.ts');
  const { Resource } = await import('/src/platform/resources/Resource.ts');

  classes.register('UploadTest', class extends DisplayContainer {});
  await startEngine({ entry: 'UploadTest', host: document.body });
  const { renderer } = screen;
  const pixelsOf = texture => renderer.extract.pixels({ target: new Bitmap(texture), resolution: 1 }).pixels;

  const files = ['701x613', '40x40', '900x1'].map(size => Resource.at('/noise/' + size, 'image'));
  const look = async () => {
    const textures = await Promise.all(files.map(file => new Promise(arrival => file.ask(arrival))));
    return textures.map(texture => {
      const isThere = !!texture.source._gpuData[renderer.uid];
      const inStrips = pixelsOf(texture);
      texture.source.unload();
      const whole = pixelsOf(texture);
      texture.source.unload();
      return { isThere, isBlank: !whole.some(Boolean), wrong: whole.filter((byte, at) => byte !== inStrips[at]).length };
    });
  };
  const loaded = await look();
  // Somebody still holds them, so they are found again.
  const held = files.map(file => file.content);
  for (const file of files) file.free();
  const again = await look();

  const before = held.map(pixelsOf);
  const loss = renderer.gl.getExtension('WEBGL_lose_context');
  for (const [deed, event] of [['loseContext', 'webglcontextlost'], ['restoreContext', 'webglcontextrestored']]) {
    const heard = new Promise(resolve => renderer.canvas.addEventListener(event, () => setTimeout(resolve)));
    loss[deed]();
    await heard;
  }
  const isRestored = held.map((texture, index) => pixelsOf(texture).every((byte, at) => byte === before[index][at]));
  return [...loaded, ...again].map((seen, at) => ({
    ...seen,
    isSame: files[at % 3].content === held[at % 3],
    isRestored: isRestored[at % 3],
  }));
})()`;

test('pictures arrive on the graphics card, whole, also those that had left it', async ({ page }) => {
  await page.route('/noise/*', route => {
    const [width, height] = route.request().url().split('/').at(-1)!.split('x').map(Number);
    const canvas = createCanvas(width, height);
    const noise = new ImageData(new Uint8ClampedArray(randomBytes(4 * width * height)), width, height);
    canvas.getContext('2d').putImageData(noise, 0, 0);
    return route.fulfill({ contentType: 'image/png', body: canvas.toBuffer('image/png') });
  });
  // A page without the game, whose own engine would take the pictures.
  await page.goto('/sandbox');
  const sound = { isThere: true, isBlank: false, wrong: 0, isSame: true, isRestored: true };
  expect(await page.evaluate(LOAD)).toEqual(Array(6).fill(sound));
});
