import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { GlobalFonts } from '@napi-rs/canvas';
import { type Brush, down, fade, newBrush } from './paint';

const faces = {
  /** Font for titles. */
  display: ['@fontsource/zcool-xiaowei', 'zcool-xiaowei-chinese-simplified-400-normal.woff2'],
  heavy: ['@fontsource/noto-sans-sc', 'noto-sans-sc-chinese-simplified-900-normal.woff2'],
} as const;

type Face = keyof typeof faces;

/** Characters that the display font draws as solid blocks. Texts that contain one of them use the heavy font. */
const BLOCKS = /[回圃圄崮徊蛔]/;

/** Returns the font for a text. The font comes from an npm package, because the computer may have no Chinese font. */
export function font(face: Face, size: number, text = ''): string {
  const written = BLOCKS.test(text) ? 'heavy' : face;
  const family = `Luoxia ${written}`;
  if (!GlobalFonts.has(family)) {
    const [pack, file] = faces[written];
    const folder = dirname(createRequire(import.meta.url).resolve(`${pack}/package.json`));
    GlobalFonts.registerFromPath(join(folder, 'files', file), family);
  }
  return `${size}px "${family}"`;
}

export interface WordStyle {
  face: Face;
  size: number;
  /** Colours of each letter, from top to bottom. */
  colours: readonly string[];
  edge: string;
  /** Width of the dark edge, relative to the size of the letters. */
  border?: number;
  spacing?: number;
  glow?: string;
}

export const gold: WordStyle = {
  face: 'display',
  size: 40,
  colours: ['#fffbe3', '#ffe08a', '#f2a53a', '#c9711f'],
  edge: '#3a1806',
};

export function measure(text: string, style: WordStyle): number {
  const brush = newBrush(1, 1);
  brush.font = font(style.face, style.size, text);
  brush.letterSpacing = `${style.spacing ?? 0}px`;
  return brush.measureText(text).width;
}

/** Paints a text with a dark edge and a colour gradient. `x` is the centre of the text, `y` its baseline. */
export function paintWords(brush: Brush, text: string, x: number, y: number, style: WordStyle): void {
  const { size, colours, edge, border = 0.15 } = style;
  brush.save();
  brush.font = font(style.face, size, text);
  brush.letterSpacing = `${style.spacing ?? 0}px`;
  brush.textAlign = 'center';
  brush.lineJoin = 'round';
  if (style.glow) {
    brush.shadowColor = style.glow;
    brush.shadowBlur = size * 0.2;
    brush.strokeStyle = style.glow;
    brush.lineWidth = size * border * 0.5;
    brush.strokeText(text, x, y);
  }
  brush.shadowColor = fade('#05060d', 0.6);
  brush.shadowBlur = size * 0.08;
  brush.shadowOffsetY = size * 0.05;
  brush.strokeStyle = edge;
  brush.lineWidth = size * border;
  brush.strokeText(text, x, y);
  brush.shadowColor = 'transparent';
  brush.fillStyle = down(brush, y - size * 0.86, y + size * 0.1, ...colours);
  brush.fillText(text, x, y);
  brush.restore();
}

/** Returns a picture that contains only a text. Its size is that of the text. */
export function words(text: string, style: WordStyle = gold): Brush {
  const pad = Math.ceil(style.size * (style.glow ? 0.3 : 0.16));
  const brush = newBrush(Math.ceil(measure(text, style)) + pad * 2, Math.ceil(style.size * 1.12) + pad * 2);
  paintWords(brush, text, brush.canvas.width / 2, pad + style.size * 0.92, style);
  return brush;
}
