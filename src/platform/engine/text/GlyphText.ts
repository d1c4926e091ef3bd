import { type BitmapFont, BitmapText, Cache, CanvasTextMetrics, type TextStyle } from 'pixi.js';
import { Picture } from '#platform/resources/Picture';
import { ResManager } from '#platform/resources/ResManager';
import { displayed } from '../displayed';

// Each sign is one glyph. PixiJS would ask the browser for clusters, three times for each new text, which is slow.
CanvasTextMetrics.graphemeSegmenter = text => [...text];

/**
 * Text from ready-made glyphs, for numbers that change or fly: setting it draws nothing anew. `font` names a
 * loaded bitmap font; for other names the glyphs are drawn once, from the device's own font.
 */
export class GlyphText extends displayed(BitmapText) {
  #isShared = false;

  constructor() {
    super({ text: '', style: { fontSize: 24 } });
  }

  /** Glyphs are drawn for each style object, so texts of one look share one. */
  shareStyle(style: TextStyle): void {
    this.style = style;
    // It never changes, and its listeners would keep every label that ever had it.
    style.off('update', this.onViewUpdate, this);
    this.#isShared = true;
  }

  get #ownStyle(): TextStyle {
    if (this.#isShared) this.style = this.style.clone();
    this.#isShared = false;
    return this.style;
  }

  get font(): string {
    return String(this.style.fontFamily);
  }
  set font(value: string) {
    this.#ownStyle.fontFamily = value;
    ResManager.load(value, () => this.fontArrived());
  }

  /** Its glyphs may be other ones from now on. A ready-made font is shown at the size in which it was drawn. */
  protected fontArrived(): void {
    const key = `${this.font}-bitmap`;
    if (Cache.has(key)) {
      const { baseMeasurementFontSize, pages } = Cache.get<BitmapFont>(key);
      this.#ownStyle.fontSize = baseMeasurementFontSize;
      // Numbers come for a moment only: their sheet must be there.
      for (const { texture } of pages)
        if (texture.source instanceof Picture) texture.source.neverUnload = true;
    }
    this.style.update();
  }

  get letterSpacing(): number {
    return this.style.letterSpacing;
  }
  set letterSpacing(value: number) {
    this.#ownStyle.letterSpacing = value;
  }

  override hits(x: number, y: number): boolean {
    const { minX, minY, maxX, maxY } = this.bounds;
    return x >= minX && y >= minY && x <= maxX && y <= maxY;
  }
}
