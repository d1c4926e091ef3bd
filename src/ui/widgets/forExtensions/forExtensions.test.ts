/*
 * Tests the icon alerts, the notice line and the operation queue against simulated time. The tests
 * share one stage, whose tweens and timers are driven by the frame hooks from `beforeAll`. Most of
 * them let a span of time pass and then check the state at a chosen moment of an animation, so
 * their numbers depend on the default durations of the views.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { addTick, onPhase, runFrame } from '#platform/core/frame';
import { TimerManager } from '#platform/core/TimerManager';
import { pass } from '#platform/core/testing';
import { Stage } from '#platform/engine/Stage';
import { Tween } from '#platform/engine/tween/Tween';
import { Group, RootLayer } from '#platform/kit/index';
import { group, label } from '#platform/kit/parts';
import { free, registerSkins, skin } from '#platform/kit/skin';
import { LayerManager } from '#platform/views/LayerManager';
import { CommonAlertView, type IconAlert } from './CommonAlertView';
import { DelayOptManager } from './DelayOptManager';
import { NoticeItem } from './NoticeItem';
import * as skins from './skins';

let stage: Stage;

beforeAll(() => {
  vi.useFakeTimers();
  registerSkins(skins);
  onPhase('tweens', Tween.update);
  stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  TimerManager.initialize(stage);
  addTick(TimerManager.onFrame, TimerManager);
});

afterEach(() => vi.restoreAllMocks());

test('CommonAlertView increases the number of a visible icon if the same icon is added again', async () => {
  const view = new CommonAlertView();
  stage.addChild(view);
  // `add_num` changes the same object that the test holds, so `sword.num` shows what the view has
  // added.
  const icon = (iconUrl: string, num: number) => {
    const alert = Object.assign(new Group(), { iconUrl, num, width: 40, height: 40 });
    return Object.assign(alert, {
      add_num(value: number) {
        alert.num += value;
      },
    }) as unknown as IconAlert;
  };
  const sword = icon('sword', 1);
  view.addItem(sword);
  await pass(500);
  // After 500 of 1000 ms the first icon is still rising, so it only gets the number, 1 + 2 = 3,
  // and keeps its animation.
  view.addItem(icon('sword', 2));
  view.addItem(icon('bow', 7));
  expect([sword.num, view.grp.children.length]).toEqual([3, 2]);
  await pass(1000);
  // At 1500 ms the icon has risen and is waiting. The repeat restarts its wait and fade, which now
  // end at 3500 ms instead of 3000, so it must still be there at 3300.
  view.addItem(icon('sword', 4));
  await pass(1800);
  expect([sword.num, sword.parent]).toEqual([7, view.grp]);
  await pass(1500);
  expect(view.grp.children.length).toBe(0);
});

test('CommonAlertView keeps its settings if the new value has the wrong type', async () => {
  const view = new CommonAlertView();
  stage.addChild(view);
  view.horizontalCenter = 'right';
  // 5 isn't a key of the known sides, so "right" stays in force. `view.x` remains 0 because the
  // getter hides the value from the layout.
  view.horizontalCenter = 5;
  view.beginDuration = view.endDuration = view.verticalGap = Number.NaN;
  const icon = Object.assign(new Group(), { iconUrl: 'sword', num: 1, width: 40, height: 40 });
  view.addItem(icon as unknown as IconAlert);
  // With the default of 1000 ms for each phase, the icon has risen by 1100 ms and is gone by 3100.
  await pass(1100);
  expect([view.x, icon.x, icon.y, icon.alpha]).toEqual([0, view.grp.width - 40, 0, 1]);
  await pass(2000);
  expect(icon.parent).toBeNull();
});

test('NoticeItem shows notices from the chat only after `setShowFlag` has allowed them', async () => {
  const window = group({ left: 10, right: 20, height: 40 }, { chatLabel: label('text') }, free);
  registerSkins({ ChatNoticeSkin: skin({ height: 40, parts: { labelScroller: window }, layout: free }) });
  const line = new NoticeItem(8, 'ChatNoticeSkin');
  line.open({ id: 1, content: '维护', count: 2, interval: 5 });
  await pass(50);
  // The window is open but its line is empty, since the notice waits in the queue.
  expect(line.isShow).toBe(true);
  line.setShowFlag(true);
  await pass(50);
  const { chatLabel, labelPosX } = line;
  // The line is 720 wide after the margins of 10 and 20. The short text fits, so it stands centred
  // instead of scrolling.
  expect([labelPosX, chatLabel.x]).toEqual([720, (720 - chatLabel.width) / 2]);
  // The notice stays visible for a second after its time has ended.
  await pass((chatLabel.width + labelPosX) / line.speed + 500);
  // Withdrawing the permission closes the window because the label still holds its text.
  line.setShowFlag(false);
  expect(line.isShow).toBe(false);
});

test('after long operations, DelayOptManager continues in the next frame', () => {
  const done: string[] = [];
  let now = 0;
  // The clock moves only when an operation adds its own duration, which makes the split into
  // frames exact.
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  const work = (name: string, ms: number) => ({
    functionHandler() {
      now += ms;
      done.push(name);
    },
  });
  for (const [name, ms] of [
    ['a', 10],
    ['b', 10],
    ['c', 40],
    ['d', 0],
  ] as const) {
    DelayOptManager.instance.push(work(name, ms));
  }
  const frames = Array.from({ length: 3 }, () => {
    runFrame();
    return done.splice(0).join('');
  });
  // The limit is 16 ms: after `a` 10 have passed, so `b` still starts, and at 20 the frame ends.
  // `c` alone exceeds the limit, which leaves `d` for the third frame.
  expect(frames).toEqual(['ab', 'c', 'd']);
});
