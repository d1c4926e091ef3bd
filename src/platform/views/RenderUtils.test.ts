/*
 * Exercises the playing of effects and figures and the counting of resources in `RenderUtils`, on
 * a real stage with real layers. Each test gets a new stage, and figure files come from
 * `TestFiles`. Spies on the renderers and resource managers show which calls `RenderUtils` passes
 * on. Its static maps are not reset between tests, so tests that count resources release what they
 * retain.
 */
import { Texture } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GameLog } from '../core/log';
import { Animator } from '../engine/animation/Animator';
import { MmeRender } from '../engine/animation/MmeRender';
import { RenderEvent } from '../engine/animation/RenderEvent';
import { action, settled, TestFiles } from '../engine/animation/testArt';
import { Stage } from '../engine/Stage';
import { screen } from '../engine/screen';
import { Component, Image, ListCollection, UIImage } from '../kit';
import { GCManager } from '../resources/GCManager';
import { ResItem, ResManager } from '../resources/ResManager';
import { Layer, LayerManager } from './LayerManager';
import { RenderUtils } from './RenderUtils';

const FIRE = 'resource/assets/res/ui/effect/fire';
let stage: Stage;

beforeEach(() => {
  // `FIRE` is a full path that is passed as the `url`, while the fox is found by its folder
  // `figures/` plus its ID.
  new TestFiles({ [FIRE]: { mc: { burn: action(3) } }, 'figures/fox': { mc: { idle: action(2) } } });
  // `playSceneEffect` reads the stage size from `screen.stage`, so it must be this stage.
  screen.stage = stage = new Stage();
  const root = new Component();
  root.width = stage.stageWidth;
  root.height = stage.stageHeight;
  stage.addChild(root);
  // Replaces the static layers of the previous test, which belong to another stage.
  LayerManager.init(root);
});
afterEach(() => {
  // The speed class is static. If 1 were left here, later tests would play no effects in windows.
  RenderUtils.runtimeType = undefined;
  vi.restoreAllMocks();
});

// `plays` holds the last two arguments of `playAction`. Zero times becomes 1 without a loop, but
// stays 0 with one.
test.each([
  { times: 0, loop: false, plays: [1, false] },
  { times: 3, loop: false, plays: [3, false] },
  { times: 0, loop: true, plays: [0, true] },
])(
  '`playUIEffect` plays an effect in a window with times $times and loop $loop',
  ({ times, loop, plays }) => {
    const playAction = vi.spyOn(MmeRender.prototype, 'playAction');
    const effect = RenderUtils.playUIEffect(stage, undefined, FIRE, 'burn', times, loop)!;
    // The 3 is the value of `CConst.DIRCTION_RIGHT`.
    expect(playAction).toHaveBeenCalledExactlyOnceWith('burn', 3, ...plays);
    expect(effect).toMatchObject({ parent: stage, touchEnabled: false, touchChildren: false });
    // A different URL unloads the renderer but keeps the object, so callers can hold on to one
    // renderer.
    expect(RenderUtils.playUIEffect(stage, effect, 'other', 'burn')).toBe(effect);
    expect(effect.url).toBe('other');
    expect(RenderUtils.playUIEffect(stage, effect, '', 'burn')).toBe(effect);
    expect(RenderUtils.playUIEffect(undefined, undefined, FIRE, 'burn')).toBeUndefined();
  },
);

test('`playUIEffect` and `playAnimatorUrl` play nothing on the slowest devices', () => {
  RenderUtils.runtimeType = 1;
  // The caller still gets a renderer to pass in next time, but it is neither loaded nor added to
  // the parent.
  expect(RenderUtils.playUIEffect(stage, undefined, FIRE, 'burn')).toMatchObject({ parent: null, url: '' });
  const idle = RenderUtils.playAnimatorUrl(stage, undefined, 'fox', 'fox', 'idle', 'figures/');
  expect(idle).toMatchObject({ parent: null, resId: '' });
  // The last argument turns off the check for slow devices, so the figure that was skipped before
  // is now shown.
  const shown = RenderUtils.playAnimatorUrl(
    stage,
    idle,
    'fox',
    'fox',
    'idle',
    'figures/',
    false,
    true,
    false,
    false,
  );
  expect(shown).toMatchObject({ parent: stage, resId: 'fox' });
});

// The offsets are -100 and -50 on a stage of 750 by 1206. For "RB" this gives 750 - 100 = 650 and
// 1206 - 50 = 1156. `constructor` exists on every plain object but not as a key of the `Map`, so
// it means the centre: 375 - 100 = 275 and 603 - 50 = 553.
test.each([
  ['RB', 650, 1156],
  ['LT', -100, -50],
  ['constructor', 275, 553],
])('`playSceneEffect` places an effect at the position %s', async (anchor, x, y) => {
  const ended = vi.fn();
  const effect = RenderUtils.playSceneEffect(FIRE, 'burn', undefined, anchor, -100, -50, true, ended)!;
  expect(effect).toMatchObject({ x, y, parent: LayerManager.getLayer(Layer.SCENE_EFFECT) });
  await settled();
  for (let i = 0; i < 5; i++) effect.manualEnterFrame();
  expect(ended).toHaveBeenCalledOnce();
  expect(effect).toMatchObject({ parent: null, url: '' });
  // The listener is for one event only, so a second end must not run the callback again.
  effect.dispatch(RenderEvent.RENDER_PLAY_END);
  expect(ended).toHaveBeenCalledOnce();
});

test('`playAnimatorUrl` and `playAnimatorGroup` only load a figure if it has changed', () => {
  const load = vi.spyOn(Animator.prototype, 'load');
  const figure = RenderUtils.playAnimatorUrl(stage, undefined, 'fox', 'fox', 'idle', 'figures/');
  RenderUtils.playAnimatorUrl(stage, figure, 'fox', 'fox', 'run', 'figures/');
  // The second call has the same ID and address, so it only plays `run` on the loaded figure.
  expect(load.mock.calls).toEqual([['fox', 'fox', 'idle', 'figures/', false, true, false]]);
  RenderUtils.playAnimatorGroup(stage, figure, 'fox', 'fox', 'idle', 'createroleanimator', true);
  RenderUtils.playAnimatorGroup(stage, figure, 'fox', 'fox', 'idle', 'createroleanimator', true);
  // Loads again, because the figure now comes from a group. With the first group call, that makes
  // three loads.
  RenderUtils.playAnimatorUrl(stage, figure, 'fox', 'fox', 'idle', 'figures/');
  expect(load).toHaveBeenCalledTimes(3);
});

test('`renderImage` keeps the pictures of an owner until the owner is disposed', () => {
  const used: unknown[] = [];
  // `used` is a list with duplicates: each use adds an entry and each release removes one, so
  // unbalanced calls show up.
  vi.spyOn(GCManager, 'use').mockImplementation((_owner, source) => void (source && used.push(source)));
  vi.spyOn(GCManager, 'unuse').mockImplementation((_owner, source) => {
    if (used.includes(source)) used.splice(used.indexOf(source), 1);
  });
  const image = new Image();
  const other = new Image();
  const own = new UIImage();
  // After these calls `used` goes from a to b, then to b twice. `UIImage` is left out, because
  // `renderImage` only sets its source.
  RenderUtils.renderImage(5, image, 'a.png');
  RenderUtils.renderImage(5, image, 'b.png');
  RenderUtils.renderImage(5, other, 'b.png');
  RenderUtils.renderImage(5, own, 'c.png');
  // This image has shown a picture of the owner without keeping it.
  const third = new Image();
  third.source = 'b.png';
  // Releases only what was recorded for this image, which is nothing. Releasing its current source
  // would take away a use that belongs to another image.
  RenderUtils.renderImage(5, third, undefined);
  expect(used).toEqual(['b.png', 'b.png']);
  // Sets the source directly. `disposeImage` still releases the previous one.
  other.source = Texture.WHITE;
  RenderUtils.disposeImage(5);
  // The first call removed the owner's entry, so this one must release nothing.
  RenderUtils.disposeImage(5);
  expect(used).toEqual([]);
  expect([image.source, other.source, own.source]).toEqual([undefined, undefined, 'c.png']);
});

test('`renderImage` logs a missing image and changes nothing', () => {
  const write = vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  RenderUtils.renderImage(5, undefined, 'a.png');
  expect(write).toHaveBeenCalledExactlyOnceWith('error', ['无法对空的image设置资源']);
});

test('`retainResourceList` and `releaseResourceList` count the users of resource groups, but never below 0', () => {
  // Releasing too early leaves the count at 0. At -1, the next retain would only reach 0 and the
  // group would not count as loaded.
  RenderUtils.releaseResourceList(1, ['ui_shop']);
  RenderUtils.retainResourceList(1, ['ui_shop']);
  expect(RenderUtils.isGroupLoaded('ui_shop')).toBe(true);
  RenderUtils.releaseResourceList(1, ['ui_shop']);
  RenderUtils.releaseResourceList(1, undefined);
  expect(RenderUtils.isGroupLoaded('ui_shop')).toBe(false);
  expect(['op01', 'ui_shop'].map(RenderUtils.isResidentRes)).toEqual([true, false]);
});

test('`getGroupName` returns the resource group that contains a picture', () => {
  // Must run before the mocks. Without groups, the method returns before it caches the names, so
  // the groups below can still be read.
  expect(RenderUtils.getGroupName('star')).toBeUndefined();
  const items = [new ResItem('common_json', 'common.json', 'sheet')];
  // Both groups contain the same sheet. The later one overwrites the earlier in the map, hence
  // `second`.
  vi.spyOn(ResManager, 'groups').mockReturnValue(['first', 'second'].map(name => ({ name, items })));
  vi.spyOn(ResManager, 'alias').mockImplementation(name =>
    name === 'star' ? 'common_json#star' : undefined,
  );
  expect(RenderUtils.getGroupName('star')).toBe('second');
  // A sheet's own name has no alias with a `#` part, so no group is found.
  expect(RenderUtils.getGroupName('common_json')).toBeUndefined();
});

test('`replaceAll` copies the list into the collection', () => {
  const list = [1, 2];
  const collection = new ListCollection<number>();
  RenderUtils.replaceAll(collection, list);
  // Changing the list afterwards must not reach the collection.
  list.push(3);
  expect([...collection]).toEqual([1, 2]);
  RenderUtils.replaceAll(collection, undefined);
  expect(collection.length).toBe(0);
  RenderUtils.replaceAll(undefined, list);
});
