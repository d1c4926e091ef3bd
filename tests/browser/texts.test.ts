import { expect } from 'vitest';
import { test } from './test';

/**
 * Draws a red text, hides it, makes it blue, and shows it again. Returns the colours that are visible before, in the
 * first frame afterwards, and when the blue text has been drawn. The text is so large that it is drawn between two
 * frames. With `hasOther`, another text is always visible.
 */
const TRIAL = `(async (hasOther, hide, show) => {
  const { classes } = await import('/src/platform/core/classes.ts');
  const { runFrame } = await import('/src/platform/core/frame.ts');
  const { DisplayContainer } = await import('/src/platform/engine/DisplayContainer.ts');
  const { screen } = await import('/src/platform/engine/screen.ts');
  const { startEngine } = await import('/src/platform/engine/startEngine.ts');
  const { TextField } = await import('/src/platform/engine/text/TextField.ts');

  // Disables animation frames, so that the test decides when a frame is drawn.
  window.requestAnimationFrame = () => 0;
  classes.register('TextTest', class extends DisplayContainer {});
  const stage = await startEngine({ entry: 'TextTest', host: document.body });
  const canvas = new OffscreenCanvas(400, 200).getContext('2d', { willReadFrequently: true });
  // Frames at the full rate. If frames are slow, texts are drawn immediately.
  let time = 0;
  const frame = () => {
    runFrame((time += 16));
    canvas.clearRect(0, 0, 400, 200);
    canvas.drawImage(screen.renderer.canvas, 0, 0);
    const { data } = canvas.getImageData(0, 0, 400, 200);
    const has = channel => data.some((value, at) => at % 4 === channel && value > 200);
    return [has(0) && 'red', has(2) && 'blue'].filter(Boolean).join();
  };
  const frames = async () => {
    for (let count = 0; count < 20; count++) {
      frame();
      await new Promise(resolve => setTimeout(resolve));
    }
    return frame();
  };

  const view = new DisplayContainer();
  const text = new TextField();
  text.text = '落霞落霞';
  text.fontSize = 100;
  text.textColor = 0xff0000;
  view.addChild(text);
  stage.addChild(view);
  if (hasOther) {
    const other = new TextField();
    other.text = '落霞';
    other.textColor = 0x004000;
    stage.addChild(other);
  }
  const seen = [await frames()];
  hide(view, stage);
  seen.push(await frames());
  text.textColor = 0x0000ff;
  show(view, stage);
  seen.push(frame(), await frames());
  return seen;
})`;

test.for([
  ['hidden', true, 'view => { view.visible = false }', 'view => { view.visible = true }'],
  [
    'removed with the only window',
    false,
    '(view, stage) => stage.removeChild(view)',
    '(view, stage) => stage.addChild(view)',
  ],
] as const)(
  'a text that was %s never shows its previous content',
  async ([, hasOther, hide, show], { page }) => {
    // Opens a page without the game, because the game would draw over the text.
    await page.goto('/sandbox');
    expect(await page.evaluate(`${TRIAL}(${hasOther}, ${hide}, ${show})`)).toEqual(['red', '', '', 'blue']);
  },
);
