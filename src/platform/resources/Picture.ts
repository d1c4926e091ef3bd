import { ImageSource } from 'pixi.js';

/** So many pixels go to the graphics card at once without anybody noticing, and cost little to keep. */
export const SMALL = 128 * 1024;

/**
 * A loaded picture. A large one keeps only its file once its pixels are on the graphics card, or a phone would hold
 * those of a whole scene twice. Drawn after it has left the card, as all do when the phone takes the WebGL context
 * away, it is clear for the few frames in which uploads.ts brings it back.
 */
export class Picture extends ImageSource {
  static readonly UPLOAD_METHOD = 'strips';

  /** When it reached the graphics card, on the clock of `_gcLastUsed`: until it is drawn, the two are one. */
  sentAt = 0;
  /** The first frame of what is being loaded shows it, however long that takes: until then it stays. */
  isBackdrop = false;
  /** It covers the screen at any moment, and then at once: it never leaves the graphics card for others. */
  isCurtain = false;
  #unpacking: Promise<ImageBitmap> | undefined;

  private constructor(
    pixels: ImageBitmap,
    private readonly file: Blob,
    label: string,
  ) {
    super({ resource: pixels, label });
    if (!this.isSmall) this.uploadMethodId = Picture.UPLOAD_METHOD;
  }

  /** Decoded in the background. Fails if the file holds no picture. Its label tells whoever looks for memory. */
  static async of(file: Blob, label = ''): Promise<Picture> {
    return new Picture(await createImageBitmap(file), file, label);
  }

  /** It is about to be shown: until then it doesn't leave the card for others, though it may have come there long ago. */
  awaitAsBackdrop(): void {
    this.isBackdrop = true;
    this.sentAt = this._gcLastUsed;
  }

  get area(): number {
    return this.pixelWidth * this.pixelHeight;
  }

  get isSmall(): boolean {
    return this.area <= SMALL;
  }

  /** Decoded once, however many ask for it meanwhile. */
  async unpack(): Promise<ImageBitmap> {
    if (this.resource) return this.resource as ImageBitmap;
    const unpacking = (this.#unpacking ??= createImageBitmap(this.file));
    try {
      const pixels = await unpacking;
      if (this.#unpacking === unpacking) this.resource = pixels;
      // Packed meanwhile: nobody wants them any more.
      else pixels.close();
      return pixels;
    } catch (failure) {
      this.#unpacking = undefined;
      throw failure;
    }
  }

  pack(): void {
    if (this.isSmall) return;
    (this.resource as ImageBitmap | undefined)?.close();
    this.resource = undefined!;
    this.#unpacking = undefined;
  }
}
