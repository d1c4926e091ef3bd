/*
 * Plays animations against a fake clock and compares the names of the objects on the effect layer
 * at given times. `passTo` drives the frames and scheduled calls by hand, so nothing moves between
 * its calls. Some tests go through `AnimationCon`; others build a group with their own limits.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { Item } from '#data/items';
import { stub } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { Stage } from '#platform/engine/Stage';
import { Tween } from '#platform/engine/tween/Tween';
import { Component, RootLayer } from '#platform/kit/index';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { Animation_Move } from './Animation_Move';
import { AnimationCon } from './AnimationCon';
import { AnimationGrpInfo } from './AnimationGrpInfo';
import { AnimationInfo } from './AnimationInfo';

class Alert extends Component {
  constructor(readonly item: { id: number }) {
    super();
    this.name = String(item.id);
  }
}
classes.register('GetItemAlert', Alert);

const shown = () => LayerManager.getLayer(Layer.SCENE_EFFECT).children as Component[];
const names = () => shown().map(({ name }) => name);
let passed: number;
/** Runs a frame every 20 ms and the scheduled calls every 500 ms, like the game. */
const passTo = (ms: number) => {
  // `passed` counts from the start of the test, so `ms` is an absolute time: `passTo(1500)` after
  // `passTo(980)` runs 520 ms.
  while (passed < ms) {
    passed += 20;
    vi.advanceTimersByTime(20);
    Tween.update(engineTime());
    if (passed % 500 === 0) CronTriggerUtils.onTick();
  }
};

beforeEach(() => {
  vi.useFakeTimers();
  passed = 0;
  const root = new RootLayer();
  new Stage().addChild(root);
  LayerManager.init(root);
  stub('com.Player', { in: new GameEntity() });
  stub('com.Item', { getItemObject: (_: number, id: number) => (id === 404 ? undefined : { id, num: 1 }) });
});

afterEach(() => {
  // The getter creates an instance if the test hasn't used one. Destroying it clears the static
  // field, so the next test gets an instance for its own player.
  AnimationCon.in!.onDestroy();
  vi.useRealTimers();
});

test('rare items appear one second apart, rise and fade', () => {
  AnimationCon.in!.add_rareItem([1, 404, Item.getItemObject(0, 2)!]);
  AnimationCon.in!.add_rareItem(3);
  const [first] = shown();
  expect([names(), first.y]).toEqual([['1'], 964]);
  passTo(980);
  expect([names(), first.y, first.alpha]).toEqual([['1'], 964, 1]);
  passTo(1500);
  expect(names()).toEqual(['1', '2']);
  // The rise takes 135 * 4 = 540 ms after a rest of 1000 ms, so the item is almost at 964 - 135 =
  // 829 now. Precision -1 accepts differences below 5.
  expect(first.y).toBeCloseTo(830, -1);
  expect(first.alpha).toBeLessThan(0.9);
  passTo(2000);
  expect(names()).toEqual(['2', '3']);
  passTo(4000);
  expect(names()).toEqual([]);
});

test('an animation waits until fewer animations are playing and the interval has passed', () => {
  const group = new AnimationGrpInfo(9, 1, 2, Layer.SCENE_EFFECT);
  const add = (id: number, ms: number) =>
    AnimationInfo.create(new Alert({ id }), [{ play: tween => tween.wait(ms) }], -1, group);
  add(1, 1400);
  add(2, 3000);
  passTo(1000);
  // Two are playing, so this one queues. The first ends at 1400 ms, but the interval delays the
  // start to 1000 + 1000 = 2000 ms.
  add(3, 500);
  expect(names()).toEqual(['1', '2']);
  passTo(1500);
  expect(names()).toEqual(['2']);
  passTo(2000);
  expect(names()).toEqual(['2', '3']);
});

test('a new animation starts before the waiting ones if no other animation is playing', () => {
  const group = new AnimationGrpInfo(9, 1, 1, Layer.SCENE_EFFECT);
  const add = (id: number) =>
    AnimationInfo.create(new Alert({ id }), [{ play: tween => tween.wait(200) }], -1, group);
  for (const id of [1, 2, 3]) add(id);
  passTo(500);
  // The end of 1 at 200 ms scheduled 2 for 1000 ms. Scheduled animations don't count as playing,
  // so 4 gets 2000 ms at once, while 3 stays queued until 2 ends and gets 3000 ms.
  add(4);
  const started: string[] = [];
  for (const ms of [1000, 2000, 3000]) {
    passTo(ms);
    started.push(...names());
  }
  expect(started).toEqual(['2', '4', '3']);
});

test('entering a scene ends all animations, including waiting ones', () => {
  AnimationCon.in!.add_rareItem([1, 2, 3, 4, 5]);
  passTo(1000);
  App.dispatch(Events.mapEntered);
  expect(names()).toEqual([]);
  passTo(6000);
  expect([names(), Tween.count]).toEqual([[], 0]);
});

test.each([
  [450, 90],
  [-90, 270],
  [-720, 0],
])(
  'Animation_Move converts a direction of %i degrees to the equal direction of %i degrees',
  (direction, same) => {
    // `toBe` tells 0 from -0. -720 % 360 is -0, and adding 360 before the second remainder turns
    // it into 0.
    expect(new Animation_Move(direction).direction).toBe(same);
  },
);
