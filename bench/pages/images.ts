import { Container, Sprite, Texture, WebGLRenderer } from 'pixi.js';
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
      for (const [i, child] of root.children.entries()) {
        child.x = (i * 37 + frame * 3 + seed) % 750;
        child.y = (i * 53 + frame * 5 + seed) % 1206;
      }
      renderer.render({ container: root });
    }
    return performance.now() - begun;
  };
  // The quickest rounds of each are those that nothing else on the machine disturbed.
  let [quickestBare, quickestKit] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
  for (let round = 0; round < 40; round++) {
    quickestBare = Math.min(quickestBare, time(bare, round));
    quickestKit = Math.min(quickestKit, time(ours, round));
  }
  return quickestKit / quickestBare;
}
