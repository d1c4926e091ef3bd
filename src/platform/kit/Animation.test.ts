/*
 * Drives an animation with explicit frame times and a stubbed loader that answers at once, to
 * check loading, size and picture order.
 */
import { Texture, TextureSource } from 'pixi.js';
import { expect, it, vi } from 'vitest';
import { runFrame } from '../core/frame';
import { Stage } from '../engine/Stage';
import { assets } from '../resources/assets';
import { Animation } from './Animation';

it('Animation shows its numbered pictures in turn while it is on the stage', () => {
  const asked: string[] = [];
  vi.spyOn(assets, 'getAsset').mockImplementation((source, callback, owner) => {
    asked.push(source);
    const texture = new Texture({ source: new TextureSource({ width: 100, height: 126 }), label: source });
    callback.call(owner, texture, source);
  });
  const animation = new Animation();
  animation.source = 'preload_small_loading{0}';
  expect(asked).toEqual([]);
  const stage = new Stage();
  stage.addChild(animation);
  expect([animation.width, animation.height]).toEqual([100, 126]);
  const shown = [0, 1, 2, 3].map(i => {
    // At 30 pictures per second, 1200 ms is picture 36, which is 0 modulo 12. The extra
    // millisecond keeps rounding from selecting the previous picture.
    runFrame(1200 + (i * 1000) / 30 + 1);
    return animation.texture.label;
  });
  expect(shown).toEqual([0, 1, 2, 3].map(i => `preload_small_loading${i}`));
  stage.removeChild(animation);
  runFrame(2100);
  expect(animation.texture.label).toBe('preload_small_loading3');
  stage.addChild(animation);
  // Still one request per picture, because `#load` returns early when the pictures exist.
  expect(asked.length).toBe(12);
});
