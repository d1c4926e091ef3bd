/*
 * Builds one scene of plain sprites and one of kit images with the same size and texture, and
 * first makes sure that both give the same pixels. Only then does it time them in 60 rounds, each
 * of which adds one time per scene. The result relates these paired times in several ways.
 */
import { Container, Sprite, Texture, WebGLRenderer } from 'pixi.js';
import { runFrame } from '../../src/platform/core/frame';
import '../../src/platform/engine/startEngine';
import { DisplayContainer } from '../../src/platform/engine/DisplayContainer';
import { Image } from '../../src/platform/kit';

const COUNT = 1000;
const FRAMES = 40;

/** CPU time of a frame with 1,000 moving images of the kit, as a share of the same in bare PixiJS. */
export async function run(): Promise<number> {
  const renderer = new WebGLRenderer();
  await renderer.init({ width: 750, height: 1206, skipExtensionImports: true });

  const bare = new Container();
  const ours = new DisplayContainer();
  for (let i = 0; i < COUNT; i++) {
    const sprite = new Sprite(Texture.WHITE);
    sprite.width = sprite.height = 20;
    bare.addChild(sprite);
    const image = new Image();
    image.source = Texture.WHITE;
    image.width = image.height = 20;
    ours.addChild(image);
  }
  const time = (root: Container, seed: number) => {
    const begun = performance.now();
    for (let frame = 0; frame < FRAMES; frame++) {
      // Positions depend only on index, frame and seed, so both scenes move alike. With seed 0,
      // child 10 starts at (370, 530) and reaches (487, 725) in frame 39.
      for (const [i, child] of root.children.entries()) {
        child.x = (i * 37 + frame * 3 + seed) % 750;
        child.y = (i * 53 + frame * 5 + seed) % 1206;
      }
      // The kit's layout is part of its frame.
      if (root === ours) runFrame();
      renderer.render({ container: root });
    }
    return performance.now() - begun;
  };
  // Reads the pixels in the same task as the last draw, because the browser may clear the drawing
  // buffer afterwards.
  const picture = (root: Container) => {
    time(root, 0);
    const { gl, width, height } = renderer;
    const pixels = new Uint8Array(width * height * 4);
    gl.readPixels(0, 0, width, height, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    return pixels;
  };
  const expected = picture(bare);
  // Checks the red channel for white, since two blank pictures would also be equal.
  if (!expected.some((value, i) => i % 4 === 0 && value === 255)) throw new Error('Nothing is drawn');
  if (picture(ours).some((value, i) => value !== expected[i]))
    throw new Error('The two draw different pictures');

  const a: number[] = []; const b: number[] = [];
  for (let round = 0; round < 60; round++) {
    if (round % 2) { a.push(time(bare, round)); b.push(time(ours, round)); }
    else { const k = time(ours, round); a.push(time(bare, round)); b.push(k); }
  }
  // Sorts a copy, because `a` and `b` must stay in round order for the ratios.
  const median = (l: number[]) => [...l].sort((x, y) => x - y)[l.length >> 1];
  return { quickest: Math.min(...b) / Math.min(...a), medianOfRatios: median(b.map((v, i) => v / a[i])), first40q: Math.min(...b.slice(0,40)) / Math.min(...a.slice(0,40)), bareMs: median(a) / FRAMES } as any;
}
