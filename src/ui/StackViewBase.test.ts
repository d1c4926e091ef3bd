/*
 * Switches a `TabSwitch` from one page to another under fake timers, then taps the new page twice
 * to check that only the later tap reaches its listener.
 */
import { expect, test, vi } from 'vitest';
import { pass } from '#platform/core/testing';
import { Stage } from '#platform/engine/Stage';
import { Group } from '#platform/kit/index';
import { StackViewBase } from './StackViewBase';
import { TabSwitch } from './TabSwitch';

test('quick taps do not hit a page that a tab has just shown in the place of another one', async () => {
  vi.useFakeTimers();
  const stage = new Stage();
  // The page stretches to the size of its holder, which must therefore contain the tapped point
  // (50, 50).
  const holder = Object.assign(new Group(), { width: 200, height: 200 });
  stage.addChild(holder);
  const tapped = vi.fn();
  class Shop extends StackViewBase {
    protected override addUI(): void {
      super.addUI();
      this.addL(this, 'tap', tapped);
    }
  }
  const tabs = new TabSwitch([StackViewBase, Shop], holder);
  tabs.selectedIndex = 0;
  await pass(2000);
  tabs.selectedIndex = 1;
  // The waits add up, so the taps come 150 ms and 300 ms after the switch.
  for (const [ms, taps] of [
    [150, 0],
    [150, 1],
  ]) {
    await pass(ms);
    stage.touch.begin(50, 50);
    stage.touch.end(50, 50);
    expect(tapped).toHaveBeenCalledTimes(taps);
  }
  vi.useRealTimers();
});
