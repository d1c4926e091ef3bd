import { Texture } from 'pixi.js';
import { classes } from '../core/classes';
import { Bitmap, type NineGrid } from '../engine/Bitmap';
import { assets } from '../resources/assets';
import { type Frame, frameOf } from './frames';
import type { Size } from './layout/LayoutItem';
import { layoutable } from './layoutable';
import type { FrameName } from './style';

/**
 * Shows a picture, or a frame that `style` defines. `source` is the name or the address of the picture, or a texture.
 * If the picture is missing, the image is empty.
 */
export class Image extends layoutable(Bitmap) {
  #source: string | Texture | undefined;
  #frameName: FrameName | undefined;
  #isLoading = false;

  get source(): string | Texture | undefined {
    return this.#source;
  }
  set source(value: string | Texture | undefined | null) {
    const source = value || undefined;
    if (source === this.#source) return;
    this.#source = source;
    this.#endFrame();
    if (source instanceof Texture) this.#show(source);
    else if (source) {
      this.#isLoading = true;
      assets.getAsset(source, this.#onAsset, this);
      // Hides the previous picture while the new one is loading. The size stays the same until then.
      if (this.#isLoading) this.texture = undefined;
    } else this.#show(undefined);
  }

  get frame(): FrameName | undefined {
    return this.#frameName;
  }
  set frame(value: FrameName | undefined) {
    if (value === this.#frameName) return;
    this.#endFrame();
    this.#frameName = value;
    this.#source = undefined;
    this.#show(undefined);
    if (value) this.#showFrame(frameOf(value));
  }

  /** Removes the borders and the shadow of a frame. */
  #endFrame(): void {
    if (!this.#frameName) return;
    this.#frameName = undefined;
    this.outset = 0;
    super.nineGrid = undefined;
  }

  override get nineGrid(): NineGrid | undefined {
    return super.nineGrid;
  }
  override set nineGrid(value: NineGrid | undefined) {
    super.nineGrid = value;
    this.invalidateLayout();
  }

  /** Ignores touches on the hidden part of a clipped picture. */
  override hits(x: number, y: number): boolean {
    const clip = this.clipRect;
    if (!clip) return super.hits(x, y);
    return x >= clip.x && y >= clip.y && x <= clip.x + clip.width && y <= clip.y + clip.height;
  }

  /** Shows a loaded picture, unless another source has been set in the meantime. */
  #onAsset(texture: Texture | undefined, source: string): void {
    if (source !== this.#source) return;
    this.#isLoading = false;
    this.#show(texture);
    if (texture) this.dispatch('loaded');
  }

  #show(texture: Texture | undefined): void {
    this.texture = texture;
    this.invalidateLayout();
  }

  #showFrame({ texture, nineGrid, outset }: Frame): void {
    this.outset = outset;
    this.texture = texture;
    super.nineGrid = nineGrid;
    this.invalidateLayout();
  }

  /** Frames have no size of their own. A picture keeps its proportions if only its height is set. */
  protected override measure(): Size {
    if (this.#frameName) return { width: 0, height: 0 };
    const { naturalWidth: width, naturalHeight: height, ownHeight } = this;
    return { width: ownHeight && height ? (width * ownHeight) / height : width, height };
  }

  protected override resized(width: number, height: number): void {
    this.setBox(width, height);
  }
}

classes.register('Image', Image);
