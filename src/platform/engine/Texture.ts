import { type Container, Texture as PixiTexture, Rectangle } from 'pixi.js';
import { screen } from './screen';

/** PixiJS's texture, with the ways in which the game makes its own. */
export class Texture extends PixiTexture {
  /**
   * A snapshot of any object. It is kept as a picture rather than on the graphics card alone, so it is still
   * there after a phone has taken the WebGL context away.
   */
  static fromObject(object: Container): PixiTexture {
    const { renderer } = screen;
    if (!renderer) return PixiTexture.EMPTY;
    const canvas = renderer.extract.canvas({ target: object, resolution: renderer.resolution });
    const texture = PixiTexture.from(canvas as HTMLCanvasElement, true);
    texture.source.resolution = renderer.resolution;
    return texture;
  }

  /** A picture that the page hands over. It goes with the last object that shows it. */
  static fromImageData(image: CanvasImageSource | HTMLImageElement): PixiTexture {
    return PixiTexture.from(image as HTMLImageElement, true);
  }

  /** A part of a larger picture. */
  static cut(texture: PixiTexture, x: number, y: number, width: number, height: number): PixiTexture {
    const { frame } = texture;
    return new PixiTexture({
      source: texture.source,
      frame: new Rectangle(frame.x + x, frame.y + y, width, height),
    });
  }
}
