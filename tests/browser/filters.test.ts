/*
 * Checks the colours that each filter really produces, by drawing in a browser page and reading
 * single pixels back. The script is sent to the page as text, where it loads the source modules by
 * path and starts the engine with an empty entry class. Its result has one entry for each name in
 * FiltersUtils, so a new filter there also needs an expected value here.
 */
import { expect } from 'vitest';
import { test } from './test';

/**
 * Draws a red square with each list of filters. Returns the colours of two pixels: one in the centre, and one to the
 * right of the square.
 */
const DRAW = `(async () => {
  const { classes } = await import('/src/platform/core/classes.ts');
  const { DisplayContainer } = await import('/src/platform/engine/DisplayContainer.ts');
  const { Rectangle } = await import('/src/platform/engine/geometry.ts');
  const { screen } = await import('/src/platform/engine/screen.ts');
  const { Shape } = await import('/src/platform/engine/Shape.ts');
  const { startEngine } = await import('/src/platform/engine/startEngine.ts');
  const { FiltersUtils } = await import('/src/data/FiltersUtils.ts');

  classes.register('FilterTest', class extends DisplayContainer {});
  await startEngine({ entry: 'FilterTest', host: document.body });
  const seen = {};
  for (const [name, filters] of Object.entries(FiltersUtils)) {
    const square = new Shape();
    square.beginFill(0xc80000);
    square.drawRect(20, 20, 20, 20);
    square.filters = filters;
    const target = new DisplayContainer();
    target.addChild(square);
    seen[name] = [30, 40].map(x => {
      const frame = new Rectangle(x, 30, 1, 1);
      return [...screen.renderer.extract.pixels({ target, frame, resolution: 1 }).pixels];
    });
  }
  return seen;
})()`;

test('filters change the colours of an object, and draw shadows and outlines around it', async ({ page }) => {
  await page.goto('/');
  const seen = await page.evaluate<Record<string, number[][]>>(DRAW);
  // The square covers 20 to 40 in both directions. The pixel at 40 is the first one to its right
  // and stays empty unless a filter draws beyond the edge.
  const none = [0, 0, 0, 0];
  // This is the fill colour 0xc80000 at full opacity, expected wherever a filter leaves the square
  // itself unchanged.
  const red = [200, 0, 0, 255];
  // Grey turns the red of 200 into 60 in all three channels, and the highlight raises each channel
  // by 50. For the gold outline, only the missing blue is fixed.
  expect(seen).toEqual({
    GRAY_FILTER: [[60, 60, 60, 255], none],
    HIGH_LIGHT_FILTER: [[250, 50, 50, 255], none],
    LABEL_SHADOW_FILTER: [red, [0, 0, 0, 255]],
    CITY_ROLE_SELECT: [red, [252, 253, 237, 255]],
    Gold_FILTER: [red, [expect.any(Number), expect.any(Number), 0, expect.any(Number)]],
  });
});
