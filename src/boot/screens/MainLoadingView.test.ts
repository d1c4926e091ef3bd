/*
 * Checks the bar lengths, the text and the number of running timers of the loading screen. Faked
 * intervals make the simulated progress exact: a step takes 30 milliseconds, and a full bar is 728
 * pixels long.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MainLoadingView } from './MainLoadingView';
import { setUpLogin } from './testing';

beforeEach(() => {
  setUpLogin();
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** Returns the lengths of both bars, and the text above them. */
const shown = (view: MainLoadingView) => [
  view.curProgressBar.clipRect!.width,
  view.totalProgressBar.clipRect!.width,
  view.tipTxt.text,
];

// After 90 ms, the upper bar has made 3 steps of 10%, so 728 * 0.3 = 218.4. One of 3 steps is
// rounded down to 33%, so the lower bar is 240.24 long. After 11 more steps, the upper bar has
// passed 100 and 0 and is at 30% again.
test('the lower bar and the text show the completed steps, while the upper bar moves continuously', () => {
  const view = new MainLoadingView();
  view.showEnterProgress(3);
  expect(shown(view)).toEqual([0, 0, '游戏资源加载中0%']);
  view.onTotalProgress(1, 3);
  vi.advanceTimersByTime(90);
  expect(shown(view)).toEqual([218.4, 240.24, '游戏资源加载中33%']);
  vi.advanceTimersByTime(330);
  expect(view.curProgressBar.clipRect!.width).toBe(218.4);
});

test('`showReloginProgress` fills the lower bar once and stops the previous timers', () => {
  const view = new MainLoadingView();
  view.showReloginProgress();
  // Allows 133 steps, more than the 100 that fill the lower bar, to show that it stays full.
  vi.advanceTimersByTime(4000);
  expect(shown(view).slice(1)).toEqual([728, '游戏资源加载中100%']);
  for (let round = 0; round < 100; round++) view.showReloginProgress();
  expect(vi.getTimerCount()).toBe(2);
  // Without arguments, only the timer of the lower bar stops.
  view.closeFakeProgress();
  expect(vi.getTimerCount()).toBe(1);
  view.closeFakeProgress(true);
  expect(vi.getTimerCount()).toBe(0);
});

test('`showNativeDialog` hides the bars until the native app reports the progress of an update', () => {
  const view = new MainLoadingView();
  view.showNativeDialog();
  expect([view.stage, view.tipTxt.parent]).toEqual([expect.anything(), null]);
  view.showNativeTwoProgress(30, 100, 62, 100);
  expect(shown(view)).toEqual([218.4, 451.36, '游戏资源更新中62%']);
  expect(view.tipTxt.parent).toBe(view);
});
