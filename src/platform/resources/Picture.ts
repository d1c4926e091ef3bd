import { ImageSource } from 'pixi.js';

/** Largest area in pixels of a small picture. Uploading it to the graphics card takes no noticeable time. */
export const SMALL = 128 * 1024;

/**
 * A loaded picture. To save memory, a large picture only keeps its compressed file after its pixels have been
 * uploaded to the graphics card. If it is drawn after it was removed from the card (for example because the WebGL
 * context was lost), it is transparent for a few frames, until uploads.ts has uploaded it again.
 */
export class Picture extends ImageSource {
  static readonly UPLOAD_METHOD = 'strips';

  /** Time of the upload to the graphics card. Equal to `_gcLastUsed` until the picture is drawn. */
  sentAt = 0;
  /** True for the background of a scene that is still loading. It stays on the graphics card until it is drawn. */
  isBackdrop = false;
  /** True for a picture that can be needed immediately at any time. It always stays on the graphics card. */
  neverUnload = false;
  #unpacking: Promise<ImageBitmap> | undefined;

  private constructor(
    pixels: ImageBitmap,
    private readonly file: Blob,
    label: string,
  ) {
    super({ resource: pixels, label });
    if (!this.isSmall) this.uploadMethodId = Picture.UPLOAD_METHOD;
  }

  /**
   * Decodes a picture in the background. Rejects if the file is not a picture. The label helps to find memory
   * leaks.
   */
  static async of(file: Blob, label = ''): Promise<Picture> {
    return new Picture(await createImageBitmap(file), file, label);
  }

  /** Keeps the picture on the graphics card until it is drawn next time, even if it was uploaded long ago. */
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

  /** Returns the decoded pixels. Simultaneous calls share the same decoding. */
  async unpack(): Promise<ImageBitmap> {
    if (this.resource) return this.resource as ImageBitmap;
    this.#unpacking ??= createImageBitmap(this.file);
    const unpacking = this.#unpacking;
    try {
      const pixels = await unpacking;
      if (this.#unpacking === unpacking) this.resource = pixels;
      // `pack` was called during the decoding, so the pixels are no longer needed.
      else pixels.close();
      return pixels;
    } catch (failure) {
      this.#unpacking = undefined;
      throw failure;
    }
  }

  /** Discards the decoded pixels of a large picture and keeps only its file. */
  pack(): void {
    if (this.isSmall) return;
    (this.resource as ImageBitmap | undefined)?.close();
    this.resource = undefined!;
    this.#unpacking = undefined;
  }
}
