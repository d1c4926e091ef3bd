import { classes } from '../core/classes';
import { GlyphText } from '../engine/text/GlyphText';
import { textDefaults } from '../engine/text/TextField';
import type { Size } from './layout/LayoutItem';
import { layoutable } from './layoutable';
import { style, type TextName } from './style';

/** A number in a layout, in a bitmap font or in a look of the style file. */
export class GlyphLabel extends layoutable(GlyphText) {
  #styleName: TextName | undefined = undefined;

  /** A look from the style file. */
  get look(): TextName | undefined {
    return this.#styleName;
  }
  set look(value: TextName | undefined) {
    this.#styleName = value;
    const look: Partial<typeof textDefaults> = value ? style.texts[value] : {};
    const { fontFamily, fontSize, bold, textColor, stroke, strokeColor, letterSpacing } = {
      ...textDefaults,
      ...look,
    };
    Object.assign(this.style, {
      fontFamily,
      fontSize,
      fontWeight: bold ? 'bold' : 'normal',
      fill: textColor,
      stroke: stroke ? { color: strokeColor, width: stroke * 2, join: 'round' } : undefined,
      letterSpacing,
    });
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
declare module '../core/classes' {
  interface Classes {
    GlyphLabel: typeof GlyphLabel;
  }
}
