import { BitmapText } from 'pixi.js';
import { ResManager } from '../../resources/ResManager';
import { displayed } from '../displayed';

/**
 * Text from ready-made glyphs, for numbers that change or fly: setting it draws nothing anew. `font` names a
 * loaded bitmap font; for other names the glyphs are drawn once, from the device's own font.
 */
export class GlyphText extends displayed(BitmapText) {
  constructor() {
    super({ text: '', style: { fontSize: 24 } });
  }

  get font(): string {
    return String(this.style.fontFamily);
  }
  set font(value: string) {
    this.style.fontFamily = value;
    ResManager.load(value, () => this.fontArrived());
  }

  /** Its glyphs may be other ones from now on. */
  protected fontArrived(): void {
    this.style.update();
  }

  get letterSpacing(): number {
    return this.style.letterSpacing;
  }
  set letterSpacing(value: number) {
    this.style.letterSpacing = value;
  }

  override hits(x: number, y: number): boolean {
    const { minX, minY, maxX, maxY } = this.bounds;
    return x >= minX && y >= minY && x <= maxX && y <= maxY;
  }
}
