/*
 * Checks in a real browser that pictures are drawn correctly after their textures left the
 * graphics card. The test serves random pictures under `/noise/`, and `TRIALS` runs as source text
 * inside the page, where it loads them through `Resource` and draws them. It compares the result
 * with a separate decoding of the same files and returns its findings as one object. The trials
 * depend on their order, because each one starts with the textures that the previous one left
 * behind.
 */
import { randomBytes } from 'node:crypto';
import { createCanvas, ImageData } from '@napi-rs/canvas';
import { expect } from 'vitest';
import { test } from './test';

/**
 * Loads three pictures: a large one that is uploaded in several strips, a small one, and one with a single row of
 * pixels. Removes them from the graphics card in different ways. After each way, compares the drawn pixels with the
 * original and returns the number of wrong bytes.
 */
const TRIALS = `(async isSlow => {
  const { classes } = await import('/src/platform/core/classes.ts');
  const { Bitmap } = await import('/src/platform/engine/Bitmap.ts');
  const { DisplayContainer } = await import('/src/platform/engine/DisplayContainer.ts');
  const { screen } = await import('/src/platform/engine/screen.ts');
  const { startEngine } = await import('/src/platform/engine/startEngine.ts');
  const { opaqueAt } = await import('/src/platform/kit/opaqueAt.ts');
  const { Resource } = await import('/src/platform/resources/Resource.ts');
  const { needsUpload } = await import('/src/platform/resources/uploads.ts');
  const { freeMemory } = await import('/src/platform/resources/textureMemory.ts');

  const { runFrame } = await import('/src/platform/core/frame.ts');

  // Disables animation frames, so that the test decides how long a frame takes. If frames are slow, the game uploads
  // each picture in one piece.
  window.requestAnimationFrame = () => 0;
  classes.register('UploadTest', class extends DisplayContainer {});
  await startEngine({ entry: 'UploadTest', host: document.body });
  const { renderer } = screen;
  const draw = texture => renderer.extract.pixels({ target: new Bitmap(texture), resolution: 1 }).pixels;
  const turn = ms => new Promise(resolve => setTimeout(resolve, ms));
  for (let frame = 0; isSlow && frame < 20; frame++) await turn(60).then(runFrame);

  const files = ['701x613', '40x40', '900x1'].map(size => Resource.at('/noise/' + size, 'image'));
  const ask = () => Promise.all(files.map(file => new Promise(arrival => file.ask(arrival))));
  const textures = await ask();
  const arrived = textures.map(draw);
  const [{ constructor: Texture, source: large }] = textures;
  const truths = await Promise.all(files.map(async ({ path }) =>
    draw(Texture.from(await createImageBitmap(await (await fetch(path)).blob())))));
  const wrong = drawn => drawn.map((bytes, index) => bytes.filter((byte, at) => byte !== truths[index][at]).length);
  const drawUntilWhole = async () => {
    textures.forEach(draw);
    while (needsUpload(large)) await turn();
    return wrong(textures.map(draw));
  };
  const seen = { isBlank: !truths[0].some(Boolean), loaded: wrong(arrived), keepsPixels: !!large.resource };

  // Requests the pictures again while their textures are still in use. The same texture objects must be returned.
  for (const file of files) file.free();
  for (const { source } of textures) source.unload();
  seen.isSame = (await ask()).every((texture, index) => texture === textures[index]);
  seen.askedAgain = wrong(textures.map(draw));

  large.unload();
  seen.drawnUnasked = await drawUntilWhole();

  freeMemory(renderer, 0);
  seen.justDrawnStays = !needsUpload(large);
  large._gcLastUsed = -1e9;
  large.awaitAsBackdrop();
  freeMemory(renderer, 0);
  seen.awaitedStays = !needsUpload(large);
  large._gcLastUsed = -1e8;
  freeMemory(renderer, 0);
  seen.unseenLeaves = needsUpload(large);
  seen.drawnAfterwards = await drawUntilWhole();

  const cut = createImageBitmap;
  window.createImageBitmap = (picture, ...place) => {
    if (place[1] > 0 && !seen.wasHalfWay) {
      seen.wasHalfWay = true;
      large.unload();
    }
    return cut(picture, ...place);
  };
  large.unload();
  seen.droppedHalfWay = await drawUntilWhole();

  const loss = renderer.gl.getExtension('WEBGL_lose_context');
  for (const [method, event] of [['loseContext', 'webglcontextlost'], ['restoreContext', 'webglcontextrestored']]) {
    const heard = new Promise(resolve => renderer.canvas.addEventListener(event, resolve));
    loss[method]();
    await heard.then(() => turn());
  }
  while (needsUpload(large)) await turn();
  seen.contextLost = wrong(textures.map(draw));

  seen.wrongHits = Array.from({ length: 30 }, (_, at) => [at * 23, at * 20]).filter(([x, y]) =>
    opaqueAt(textures[0], (x + 0.5) / 701, (y + 0.5) / 613) !== truths[0][4 * (701 * y + x) + 3] >= 128).length;
  return seen;
})`;

// `test.for` passes the whole pair as the first argument and the fixtures as the second. The word
// fills the `%s` in the title, and the flag becomes the argument of `TRIALS`, which then runs 20
// frames of at least 60 ms each before it loads the pictures.
test.for([
  ['fast', false],
  ['slow', true],
] as const)(
  'with %s frames, pictures are uploaded completely, also after they were removed from the graphics card',
  async ([, isSlow], { page }) => {
    // Four bytes per pixel of the largest picture, 1,718,852 in total. They are created once per
    // test, so that repeated requests for one size get the same picture. Otherwise the comparison
    // with the separately fetched file would fail.
    const bytes = randomBytes(4 * 701 * 613);
    await page.route('/noise/*', route => {
      // The size is the last part of the path: "/noise/900x1" gives a width of 900 and a height of
      // 1.
      const [width, height] = route.request().url().split('/').at(-1)!.split('x').map(Number);
      const canvas = createCanvas(width, height);
      // `ImageData` demands exactly 4 * width * height bytes, so smaller pictures use only the
      // start of the noise, for example 6,400 bytes for 40x40.
      const noise = new ImageData(
        new Uint8ClampedArray(bytes.subarray(0, 4 * width * height)),
        width,
        height,
      );
      // A canvas stores colours multiplied by their alpha, so the PNG can differ slightly from the
      // random bytes. The page therefore compares against the decoded PNG, not against these
      // bytes.
      canvas.getContext('2d').putImageData(noise, 0, 0);
      return route.fulfill({ contentType: 'image/png', body: canvas.toBuffer('image/png') });
    });
    // Opens a page without the game, because the engine of the game would upload the pictures.
    await page.goto('/sandbox');
    // One count of wrong bytes per picture: the large one, the small one and the single row.
    const none = [0, 0, 0];
    // The text becomes a call such as `(async isSlow => {...})(true)`, and `evaluate` waits for
    // its promise. With slow frames no strip starts below the top of the picture, so `wasHalfWay`
    // is never set, and `toEqual` treats a missing property like `undefined`. `isBlank` guards
    // against a comparison of nothing but zeros, which would pass without proving anything.
    expect(await page.evaluate(`${TRIALS}(${isSlow})`)).toEqual({
      isBlank: false,
      loaded: none,
      keepsPixels: false,
      isSame: true,
      askedAgain: none,
      drawnUnasked: none,
      justDrawnStays: true,
      awaitedStays: true,
      unseenLeaves: true,
      drawnAfterwards: none,
      wasHalfWay: isSlow ? undefined : true,
      droppedHalfWay: none,
      contextLost: none,
      wrongHits: 0,
    });
  },
);
