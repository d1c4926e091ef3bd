/*
 * Checks paging before and after the skin is replaced on the stage, when the view must attach its
 * tap handlers to new arrows. Fake timers drive the layout and the scrolling.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { engineTime } from '#platform/core/clock';
import { pass } from '#platform/core/testing';
import { Stage } from '#platform/engine/Stage';
import { Tween } from '#platform/engine/tween/Tween';
import { ItemRenderer } from '#platform/kit/index';
import { registerSkins } from '#platform/kit/skin';
import * as skins from '../skins';
import { TweenListView } from './TweenListView';

class Entry extends ItemRenderer {
  constructor() {
    super();
    this.width = 100;
    this.height = 50;
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  registerSkins({ ...skins, OtherListSkin: { ...skins.TweenListViewSkin } });
});
afterEach(() => {
  vi.useRealTimers();
});

test('the arrows scroll the list by whole entries, also after a change of the skin', async () => {
  const view = new TweenListView();
  view.width = 400;
  new Stage().addChild(view);
  for (const skinName of ['TweenListViewSkin', 'OtherListSkin']) {
    view.skinName = skinName;
    view.itemList.itemRenderer = Entry;
    view.itemList.collection = Array.from({ length: 30 }, (_, id) => ({ id }));
    await pass(60);
    // 30 entries of 100 pixels and 29 gaps of 10 make 3290, so an entry counts as about 109.67.
    const length = view.itemList.contentWidth / 30;
    view.rightBtn.dispatch('tap');
    // Scrolling takes 500 ms, so it is over after 600, and the left arrow is enabled again.
    await vi.advanceTimersByTimeAsync(600);
    Tween.update(engineTime());
    expect([skinName, view.itemList.scrollH / length, view.leftBtn.enabled]).toEqual([skinName, 2, true]);
  }
});
