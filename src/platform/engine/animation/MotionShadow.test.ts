/*
 * Builds a character from nested containers, moves it while the clock stands still, and checks
 * where its shadows lie and when they vanish. The steps depend on each other: the trail found
 * after the first start is checked again after stop, after fading and after dispose.
 */
import { Sprite, Texture } from 'pixi.js';
import { expect, it, vi } from 'vitest';
import { CConst } from '#platform/core/CConst';
import { engineTime } from '#platform/core/clock';
import { runFrame } from '#platform/core/frame';
import { DSprite } from './DSprite';
import { MotionShadow } from './MotionShadow';
import { action, settled, TestFiles } from './testArt';
import { UnitBody } from './UnitBody';

it('MotionShadow leaves shadows behind a moving character, and the shadows stay in place and fade out', async () => {
  new TestFiles({ 'hero/li': { mc: { C_charge: action(1) } } });
  const scene = new DSprite();
  const guise = new DSprite();
  const body = new UnitBody();
  // The white sprite is outside the parent of the body, so it must not be copied. Otherwise each
  // movement would leave two shadows.
  guise.addChild(new Sprite(Texture.WHITE), new DSprite());
  (guise.children[1] as DSprite).addChild(body);
  scene.addChild(guise);
  body.createBody('hero/li', 'C_charge', CConst.DIRCTION_LEFT, 0, true);
  await settled();
  // Stops the clock, so that only the frames below advance the time.
  vi.spyOn(performance, 'now').mockReturnValue(performance.now());

  const shadow = new MotionShadow();
  shadow.initialize(guise);
  guise.position.set(100, 700);
  shadow.start();
  const trail = guise.children[0];
  const places = () => trail.children.map(child => Math.round(child.getBounds().maxX));
  // The distances to the last shadow are 10, 40 and 40 pixels, and the gap is 15.
  for (const x of [110, 140, 180]) guise.x = x;
  // The picture extends 5 pixels to the right of the feet. The first movement was too short for a shadow.
  expect(places()).toEqual([145, 185]);

  shadow.stop();
  guise.x = 300;
  expect(places()).toEqual([145, 185]);
  expect(shadow.running).toBe(false);
  // Half of the 400 ms have passed: 0.5 * (1 - 200 / 400) = 0.25.
  runFrame(engineTime() + 200);
  expect(trail.children[0].alpha).toBeCloseTo(0.25, 1);
  runFrame(engineTime() + 500);
  expect(guise.children).not.toContain(trail);

  shadow.start();
  guise.x = 400;
  shadow.dispose();
  expect([guise.children.length, trail.children.length]).toEqual([2, 0]);
  guise.x = 500;
  expect(trail.children.length).toBe(0);
});
