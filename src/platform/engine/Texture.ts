import { type Container, Texture as PixiTexture, Rectangle } from 'pixi.js';
import { screen } from './screen';

/** Functions that create textures. */
export class Texture extends PixiTexture {
  /**
   * Creates a snapshot of an object. The picture is also kept in memory, so that it can be restored after the WebGL
   * context was lost.
   */
  static fromObject(object: Container): PixiTexture {
    const { renderer } = screen;
    if (!renderer) return PixiTexture.EMPTY;
    const canvas = renderer.extract.canvas({ target: object, resolution: renderer.resolution });
    const texture = PixiTexture.from(canvas as HTMLCanvasElement, true);
    texture.source.resolution = renderer.resolution;
    return texture;
  }

  /** Creates a texture from an image or canvas element, without caching the texture. */
  static fromImageData(image: CanvasImageSource): PixiTexture {
    return PixiTexture.from(image as HTMLImageElement, true);
  }

  /** Creates a texture for a part of a picture. */
  static cut(texture: PixiTexture, x: number, y: number, width: number, height: number): PixiTexture {
    const { frame } = texture;
    return new PixiTexture({
      source: texture.source,
      frame: new Rectangle(frame.x + x, frame.y + y, width, height),
    });
  }
}
