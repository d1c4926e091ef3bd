import { type BitmapFont, BitmapText, Cache, CanvasTextMetrics, type TextStyle } from 'pixi.js';
import { Picture } from '#platform/resources/Picture';
import { ResManager } from '#platform/resources/ResManager';
import { displayed } from '../displayed';

// Treats each character as one glyph. The default function of PixiJS is slow, and called three times for each text.
CanvasTextMetrics.graphemeSegmenter = text => [...text];

/**
 * Text made of glyphs that are drawn only once. Used for numbers that change often or move. `font` is the name of a
 * loaded bitmap font. For other names, the glyphs are drawn with a font of the device.
 */
export class GlyphText extends displayed(BitmapText) {
  #isShared = false;

  constructor() {
    super({ text: '', style: { fontSize: 24 } });
  }

  /** Uses a style object that several texts share. PixiJS draws the glyphs only once for each style object. */
  shareStyle(style: TextStyle): void {
    this.style = style;
    // Stops listening to the style, which never changes. Its list of listeners would keep all labels in memory.
    style.off('update', this.onViewUpdate, this);
    this.#isShared = true;
  }

  /** Returns the style, so that it can be changed. Replaces a shared style by a copy. */
  #ownStyle(): TextStyle {
    if (this.#isShared) this.style = this.style.clone();
    this.#isShared = false;
    return this.style;
  }

  get font(): string {
    return String(this.style.fontFamily);
  }
  set font(value: string) {
    this.#ownStyle().fontFamily = value;
    ResManager.load(value, () => this.fontArrived());
  }

  /** Called when the font has been loaded. A bitmap font is shown in its original size. */
  protected fontArrived(): void {
    const key = `${this.font}-bitmap`;
    if (Cache.has(key)) {
      const { baseMeasurementFontSize, pages } = Cache.get<BitmapFont>(key);
      this.#ownStyle().fontSize = baseMeasurementFontSize;
      // Keeps the pictures of the font on the graphics card, because numbers are often visible only for a moment.
      for (const { texture } of pages)
        if (texture.source instanceof Picture) texture.source.neverUnload = true;
    }
    this.style.update();
  }

  get letterSpacing(): number {
    return this.style.letterSpacing;
  }
  set letterSpacing(value: number) {
    this.#ownStyle().letterSpacing = value;
  }

  override hits(x: number, y: number): boolean {
    const { minX, minY, maxX, maxY } = this.bounds;
    return x >= minX && y >= minY && x <= maxX && y <= maxY;
  }
}
