/*
 * Checks when an `Animator` reports `ready`, that it can wait for `play`, and that it keeps no
 * files after `unload` or `destroy`. `TestFiles` supplies the pictures, `settled` lets loading
 * finish, and `runFrame` moves the playback to a given time.
 */
import { expect, it } from 'vitest';
import { runFrame } from '#platform/core/frame';
import { Stage } from '../Stage';
import { Animator } from './Animator';
import type { MmeRender } from './MmeRender';
import { action, settled, TestFiles } from './testArt';

const root = 'resource/assets/res/animator/';
const mc = { idle: action(8) };
const frameOf = (animator: Animator) => (animator.children[0] as MmeRender).curFrame;

it('animations that were loaded without starting can start at the same time', async () => {
  new TestFiles({ [`${root}fashion`]: { mc }, [`${root}weapon`]: { mc } });
  const stage = new Stage();
  const layers = ['fashion', 'weapon', 'missing'].map(id => {
    const animator = new Animator();
    stage.addChild(animator);
    animator.load(id, id, 'idle', root, true, false);
    return animator;
  });
  let ready = 0;
  for (const layer of layers) layer.addListener('ready', () => ready++);
  expect(ready).toBe(0);
  await settled();
  // The layer without files reports `ready` too, so a view that waits for all layers doesn't hang.
  expect(ready).toBe(3);
  expect([layers[0].width, layers[0].height]).toEqual([20, 40]);
  runFrame(1000);
  runFrame(1200);
  expect(layers.map(frameOf)).toEqual([0, 0, 0]);
  for (const layer of layers) layer.play('', 'idle');
  runFrame(2000);
  runFrame(2200);
  // Equal pictures show that the two layers run in step.
  expect(frameOf(layers[0])).toBe(4);
  expect(frameOf(layers[1])).toBe(4);
});

it('loads an animation of a resource group, and releases its files after unload and destroy', async () => {
  const files = new TestFiles({ [`${root}nan`]: { mc } });
  const animator = new Animator();
  // The place has no slash, so it is taken as a resource group, and the files come from the common
  // folder.
  animator.load('nan', 'nan', 'idle', 'createroleanimator', true);
  await settled();
  expect([animator.resId, animator.address, animator.group]).toEqual(['nan', '', 'createroleanimator']);
  expect(animator.width).toBe(20);
  animator.unload();
  expect([animator.resId, animator.group, animator.width, files.kept]).toEqual(['', '', 0, 0]);
  animator.load('nan', 'nan', 'idle', root);
  // Destroys the object while its files are still loading, so they must be released when they
  // arrive.
  animator.destroy();
  await settled();
  // The scale can still be set, because `destroy` doesn't call the base method.
  animator.scaleX = 2;
  expect(files.kept).toBe(0);
});
