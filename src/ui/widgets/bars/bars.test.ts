/*
 * Runs progress bars on a `Stage` whose clock is the variable `now`. `show` adds a bar with the
 * skin registered here and draws one frame, then `pass` moves the clock and draws more frames,
 * which also advance the tweens. Most checks read the clipped width of a picture: a full one is
 * 200 pixels wide, so half a layer measures 100.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { onPhase, runFrame } from '#platform/core/frame';
import { Stage } from '#platform/engine/Stage';
import { Tween } from '#platform/engine/tween/Tween';
import '#platform/kit/index';
import type { Image } from '#platform/kit/Image';
import { ProgressBar } from '#platform/kit/ProgressBar';
import { image, label } from '#platform/kit/parts';
import { layers, registerSkins, skin } from '#platform/kit/skin';
import { FontMerge } from '#ui/FontMerge';
import { MultProgressBar } from './MultProgressBar';
import { MultProgressBar_Boss } from './MultProgressBar_Boss';
import { MultProgressBar2 } from './MultProgressBar2';

const fill = () => image('', { left: 0, top: 0, width: 200, height: 20 });
registerSkins({
  BarSkin: skin({
    width: 200,
    height: 20,
    parts: { tempThumb: fill(), thumb: fill(), labelDisplay: label(), thumbNumDisplay: label() },
    layout: layers({}),
  }),
});

onPhase('tweens', Tween.update);
/**
 * Not reset between tests, so time never runs backwards for state that outlives a test, such as
 * that of the tweens.
 */
let now = 0;
let stage: Stage;
beforeEach(() => {
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  stage = new Stage();
});

function pass(ms: number): void {
  // The clock moves before each frame: `pass(250)` draws 25 frames, the last one at exactly 250
  // ms.
  for (const end = now + ms; now < end; runFrame()) now += 10;
}

function show<T extends MultProgressBar | MultProgressBar2>(bar: T, values: Partial<T>): T {
  bar.skinName = 'BarSkin';
  // Must precede `values`, so that the initial values appear without animation unless `values`
  // sets its own duration first.
  bar.slideDuration = 0;
  stage.addChild(bar);
  Object.assign(bar, values);
  runFrame();
  return bar;
}

const width = (layer: Image | undefined) => layer?.clipRect?.width;
const below = (bar: MultProgressBar2) => bar.getChildAt(bar.indexOfChild(bar.thumb!) - 1) as Image;
/**
 * The cast bypasses the type check, so the compiler does not notice if `fadeLayers` is renamed.
 */
const trail = (bar: MultProgressBar2) => (bar as unknown as { fadeLayers: Image[] }).fadeLayers;

test('a bar without a maximum is empty', () => {
  const bar = show(new MultProgressBar(), { maximum: 0, tempValue: 5 });
  expect(width(bar.tempThumb)).toBe(0);
});

// `thumb` shows only what exceeds the full layers. 130 is one full layer plus 30 of 100, so
// `thumb` is 60 pixels wide with picture 1 above picture 0, and the count is 2 because a started
// layer counts. At exactly 400, `thumb` is empty.
test.each([
  [450, 100, '4', '3', '5/5'],
  [400, 0, '4', '3', '4/5'],
  [130, 60, '1', '0', '2/5'],
  [0, 0, '0', undefined, '0/5'],
])(
  'a value of %i fills the expected layers of a bar if each layer holds 100',
  (value, length, front, back, count) => {
    const bar = show(new MultProgressBar2(), {
      thumbSrcStr: '0,1,2,3,4',
      thumbNumFunction: (layer, all) => `${layer}/${all}`,
      cutOffValue: 100,
      maximum: 450,
      value: 450,
    });
    bar.value = value;
    runFrame();
    expect([width(bar.thumb), bar.thumb?.source, below(bar).source]).toEqual([length, front, back]);
    expect(bar.thumbNumDisplay?.text).toBe(count);
  },
);

test('a bar animates decreases of its value if `slideDirection` is "d", and its trail follows', () => {
  const bar = show(new MultProgressBar2(), {
    thumbSrcStr: 'a',
    thumbFadeSrcStr: 'b',
    slideDirection: 'd',
    slideDuration: 1000,
    fadeDelay: 1000,
    value: 100,
  });
  expect(width(bar.thumb)).toBe(0);
  expect(below(bar).source).toBe('a');
  bar.value = 50;
  pass(250);
  const middle = width(bar.thumb)!;
  expect(middle).toBeGreaterThan(100);
  expect(trail(bar)).toHaveLength(1);
  // After 550 ms in total, the bar has reached its new length, but the trail is still longer.
  pass(300);
  expect(width(bar.thumb)).toBe(100);
  expect(width(trail(bar)[0])).toBeGreaterThan(100);
  pass(600);
  expect(trail(bar)).toHaveLength(0);
});

test("no trail is left after a hit that removes several layers of a boss's health bar", () => {
  const bar = show(new MultProgressBar_Boss(), {
    thumbSrcStr: 'a,b,c,d',
    thumbFadeSrcStr: 'white',
    thumbNumFunction: (layer: number) => `X${layer}`,
    slideDuration: 400,
    fadeDelay: 4000,
    cutOffValue: 100,
    maximum: 400,
    value: 400,
  });
  pass(500);
  expect(bar.thumbNumDisplay?.text).toBe(FontMerge.getKey('bossBar_num_1', 'X4'));
  bar.value = 20;
  let max = 0;
  // Checks after every frame, because a brief pile of trails would be gone at the end. The loop
  // covers 1000 ms, less than `fadeDelay`.
  for (let i = 0; i < 100; i++) {
    pass(10);
    max = Math.max(max, trail(bar).length);
  }
  expect([max, trail(bar).length, width(bar.thumb)]).toEqual([expect.any(Number), 0, 40]);
  expect(max).toBeLessThanOrEqual(3);
});

test("a boss's health bar shows the right number of layers after a short animation over several layers", () => {
  const bar = show(new MultProgressBar_Boss(), {
    thumbFadeSrcStr: 'white',
    thumbNumFunction: (layer: number) => `X${layer}`,
    fadeDelay: 1000,
    cutOffValue: 100,
    maximum: 10_000,
    value: 10_000,
  });
  // Set after `show`, so the start at 10,000 is not animated. 9450 / 100 = 94.5, which counts as
  // 95 layers.
  bar.slideDuration = 300;
  bar.value = 9450;
  pass(1000);
  expect(bar.thumbNumDisplay?.text).toBe(FontMerge.getKey('bossBar_num_1', 'X95'));
});

test('a bar adds its pending value to its value, but only up to the maximum if `isOverToplimit` is false', () => {
  // Only 20 of the pending 50 fit between 80 and 100.
  const bar = show(new MultProgressBar(), { isOverToplimit: false, maximum: 100, value: 80, tempValue: 50 });
  expect([bar.tempValue, bar.labelDisplay?.text]).toEqual([20, '100 / 100']);
  expect([width(bar.thumb), width(bar.tempThumb)]).toEqual([160, 200]);

  const free = show(new MultProgressBar(), { maximum: 100, value: 130, tempValue: 50 });
  expect([free.labelDisplay?.text, width(free.thumb)]).toEqual(['180 / 100', 200]);
  // `NaN` counts as 0 in the sum, which leaves the pending 50.
  free.value = Number.NaN;
  free.maximum = 0;
  runFrame();
  expect([free.labelDisplay?.text, width(free.thumb)]).toEqual(['50 / 0', 0]);
});

test('a bar adapts its filled length to a maximum that is set after the value', () => {
  const bar = show(new MultProgressBar(), { value: 150 });
  expect(width(bar.thumb)).toBe(200);
  // The value is not set again, so the bar must have kept 150: 150 / 300 of 200 pixels is 100.
  bar.maximum = 300;
  runFrame();
  expect(width(bar.thumb)).toBe(100);
});

test('a reused bar is full immediately if its animation is switched off', () => {
  const bar = new ProgressBar();
  stage.addChild(bar);
  Object.assign(bar, { slideDuration: 400, value: 100 });
  pass(100);
  expect(bar.shownValue).toBeLessThan(100);
  // The value is unchanged and no frame follows, so the assignment itself must finish the running
  // animation.
  Object.assign(bar, { slideDuration: 0, value: 100 });
  expect([bar.shownValue, bar.thumb?.width]).toEqual([100, bar.shownSize.width - 4]);
});
