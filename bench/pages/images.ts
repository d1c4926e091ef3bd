import { Container, Sprite, Texture, WebGLRenderer } from 'pixi.js';
import { runFrame } from '#platform/core/frame';
import '#platform/engine/startEngine';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import { Image } from '#platform/kit/index';
import { ratio } from '../ratio';

const COUNT = 1000;
const FRAMES = 4;

/**
 * Returns the CPU time of a frame with 1,000 moving images of the game's own class `Image`, divided by the time with
 * plain PixiJS.
 */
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
  let moves = 0;
  const draw = (root: Container, step = ++moves) => {
    for (const [i, child] of root.children.entries()) {
      child.x = (i * 37 + step * 3) % 750;
      child.y = (i * 53 + step * 5) % 1206;
    }
    // Includes the time for updating the layout, because the game updates its layout in each frame.
    if (root === ours) runFrame();
    renderer.render({ container: root });
  };

  const picture = (root: Container) => {
    draw(root, 0);
    const { gl, width, height } = renderer;
    const pixels = new Uint8Array(width * height * 4);
    gl.readPixels(0, 0, width, height, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    return pixels;
  };
  const expected = picture(bare);
  if (!expected.some((value, i) => i % 4 === 0 && value === 255)) throw new Error('Nothing is drawn');
  if (picture(ours).some((value, i) => value !== expected[i]))
    throw new Error('The two draw different pictures');

  // Makes the canvas small. Without a graphics card, most of the time would be needed for drawing pixels, which takes
  // equally long with `Image` and with plain PixiJS.
  renderer.resize(16, 16);
  const frames = (root: Container) => () => {
    for (let frame = 0; frame < FRAMES; frame++) draw(root);
  };
  return ratio(frames(ours), frames(bare));
}
