import { expect, test, vi } from 'vitest';
import { pass } from '#platform/core/testing';
import { Stage } from '#platform/engine/Stage';
import { Group } from '#platform/kit/index';
import { StackViewBase } from './StackViewBase';
import { TabSwitch } from './TabSwitch';

test.each<[change: string, from: number, make: (tabs: TabSwitch) => void]>([
  ['that a tab has just shown in the place of another one', 0, tabs => void (tabs.selectedIndex = 1)],
  ['that has just changed to another activity', 1, tabs => tabs.selectedView!.renew()],
])('quick taps do not hit a page %s', async (_, from, make) => {
  vi.useFakeTimers();
  const stage = new Stage();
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
  tabs.selectedIndex = from;
  await pass(2000);
  make(tabs);
  for (const [ms, taps] of [
    [350, 0],
    [350, 0],
    [400, 1],
  ]) {
    await pass(ms);
    stage.touch.begin(50, 50);
    stage.touch.end(50, 50);
    expect(tapped).toHaveBeenCalledTimes(taps);
  }
  vi.useRealTimers();
});
