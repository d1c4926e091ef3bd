import { DOMAdapter, ImageSource } from 'pixi.js';

/**
 * A loaded picture. Its pixels are on the graphics card alone, or a phone would hold those of a whole scene twice.
 * What stays here is packed: the file, and an image element for PixiJS, which unpacks it by itself if a picture is
 * drawn that has left the card, as all do when the phone takes the WebGL context away.
 */
export class Picture extends ImageSource {
  private constructor(
    resource: HTMLImageElement,
    private readonly file: Blob,
  ) {
    super({ resource });
  }

  /** Fails if the file holds no picture. */
  static async of(file: Blob): Promise<Picture> {
    const element = DOMAdapter.get().createImage() as HTMLImageElement;
    const address = URL.createObjectURL(file);
    try {
      await new Promise((resolve, reject) => {
        element.onload = resolve;
        element.onerror = () => reject(new Error('It is no picture'));
        element.src = address;
      });
    } finally {
      element.onload = element.onerror = null;
      URL.revokeObjectURL(address);
    }
    return new Picture(element, file);
  }

  get area(): number {
    return this.pixelWidth * this.pixelHeight;
  }

  /** In the background, unlike the element. Whoever asks closes it. */
  unpack(): Promise<ImageBitmap> {
    return createImageBitmap(this.file);
  }
}
