import { BitmapFontManager, TextStyle } from 'pixi.js';
import { classes } from '../core/classes';
import { screen } from '../engine/screen';
import { GlyphText } from '../engine/text/GlyphText';
import { textDefaults } from '../engine/text/TextField';
import type { Size } from './layout/LayoutItem';
import { layoutable } from './layoutable';
import { style, type TextName } from './style';

/** Style objects by style name. They are shared by all labels. */
const styles = new Map<TextName | undefined, TextStyle>();

/** Characters in formatted numbers. */
const DIGITS = '0123456789.%/+万亿';

/**
 * Draws all digits in advance. Otherwise each new digit in a fight would change the font's large texture, and the
 * texture would be uploaded again.
 */
function drawDigits(look: TextStyle): void {
  const { renderer } = screen;
  if (!renderer) return;
  for (const { texture } of BitmapFontManager.getFont(DIGITS, look).pages) {
    texture.source.autoGarbageCollect = false;
    renderer.texture.initSource(texture.source);
  }
}

function styleOf(name: TextName | undefined): TextStyle {
  let known = styles.get(name);
  if (!known) {
    const look: Partial<typeof textDefaults> = name ? style.texts[name] : {};
    const { fontFamily, fontSize, bold, textColor, stroke, strokeColor, letterSpacing } = {
      ...textDefaults,
      ...look,
    };
    known = new TextStyle({
      fontFamily,
      fontSize,
      fontWeight: bold ? 'bold' : 'normal',
      fill: textColor,
      stroke: stroke ? { color: strokeColor, width: stroke * 2, join: 'round' } : undefined,
      letterSpacing,
    });
    styles.set(name, known);
    drawDigits(known);
  }
  return known;
}

/** Label for numbers that change often. Uses a bitmap font or a text style. */
export class GlyphLabel extends layoutable(GlyphText) {
  #styleName: TextName | undefined;

  get styleName(): TextName | undefined {
    return this.#styleName;
  }
  set styleName(value: TextName | undefined) {
    this.#styleName = value;
    this.shareStyle(styleOf(value));
    this.invalidateLayout();
  }

  override get text(): string {
    return super.text;
  }
  override set text(value: string | number) {
    const text = String(value ?? '');
    if (text === super.text) return;
    super.text = text;
    this.invalidateLayout();
  }

  protected override fontArrived(): void {
    super.fontArrived();
    this.invalidateLayout();
  }

  protected override measure(): Size {
    const { minX, maxX, minY, maxY } = this.bounds;
    return { width: Math.ceil(maxX - minX), height: Math.ceil(maxY - minY) };
  }
}

classes.register('GlyphLabel', GlyphLabel);
