/*
 * Builds a bitmap font, either as a picture or as the text that describes it. Glyphs are first
 * made as sizes with a function that paints them later, then arranged in rows on a sheet of fixed
 * width. After that, one branch runs the paint functions at the places found, and the other writes
 * the same places as numbers. Picture and text come from separate calls, so the arrangement must
 * come out the same each time.
 */
import { type Brush, darker, disc, fade, glow, newBrush } from '../paint';
import { between, randomOf } from '../random';
import { gold, measure, paintWords, type WordStyle } from '../type';
import { type FontName, fontStyles, type GlyphStyle, glyphCodes } from './styles';

/**
 * `paint` draws with the origin at the glyph's top left corner. `sheet` moves the brush there and
 * cuts off what exceeds `width` and `height`.
 */
interface Glyph {
  code: number;
  width: number;
  height: number;
  paint(brush: Brush): void;
  /** Number of pixels by which the next glyph overlaps this one. Only the dark edges overlap. */
  tight: number;
}

interface Placed extends Glyph {
  x: number;
  y: number;
}

const sheetWidth = 1024;
const gap = 2;

/** Returns the picture of a bitmap font if `ending` is "png", and otherwise the text file that describes its glyphs. */
export function fontArt(name: FontName, ending: string): Brush | string {
  const placed = place(glyphsOf(name));
  // Needs at least one glyph, because `Math.max` of nothing is -Infinity.
  const height = Math.max(...placed.map(glyph => glyph.y + glyph.height + gap));
  return ending === 'png' ? sheet(placed, height) : description(name, placed, height);
}

function glyphsOf(name: FontName): Glyph[] {
  const codes = glyphCodes(name);
  return Object.entries<GlyphStyle>(fontStyles[name]).flatMap(([style, look]) =>
    look.symbols.map(symbol => {
      const code = codes.get(`${style}_${symbol}`)!;
      if (name === 'font_merge_fnt') return letters(code, symbol, { ...gold, face: 'heavy', ...look }, 0.1);
      if (name === 'font_combo_1_fnt')
        return style === '底' ? splash(code, symbol) : hits(code, symbol, look);
      if (symbol === '背景') return burst(code);
      // Symbols of more than two characters shrink to 72%, for example from 50 to 36.
      const size = look.size! * (symbol.length > 2 ? 0.72 : 1);
      return letters(code, symbol, { ...gold, face: 'heavy', ...look, size }, 0.13, -0.1);
    }),
  );
}

function letters(code: number, text: string, style: WordStyle, tight: number, slant = 0, room = 0.1): Glyph {
  const pad = Math.ceil(style.size * room);
  const width = Math.ceil(measure(text, style) + Math.abs(slant) * style.size) + pad * 2;
  const height = Math.ceil(style.size * 1.08) + pad * 2;
  return {
    code,
    width,
    height,
    tight: tight * style.size,
    paint: brush => {
      // Shifts each row by `slant` times its distance from the middle, so the text leans without
      // moving sideways as a whole. With slant -0.1 and height 52, the top moves 2.6 to the right
      // and the bottom 2.6 to the left.
      brush.transform(1, 0, slant, 1, -slant * height * 0.5, 0);
      paintWords(brush, text, width / 2, pad + style.size * 0.92, style);
    },
  };
}

/**
 * Returns a glyph of the counter for consecutive hits: a digit, or the word beside the number. The variants of the word
 * differ slightly in size.
 */
function hits(code: number, symbol: string, look: GlyphStyle): Glyph {
  const [sign, variant] = symbol.split('_') as [string, string];
  const word = sign === '击';
  const flash = !word && variant === '2';
  const style: WordStyle = { ...gold, ...look, border: 0.11 };
  // `style` is a fresh copy, so this doesn't change `gold` or `look`. Variant 2 of the word gets
  // size 44.
  style.size = word ? 40 + Number(variant) * 2 : look.size!;
  if (flash)
    Object.assign(style, { colours: ['#ffffff', '#ffffff', look.colours![1]], glow: look.colours![1] });
  return letters(code, word ? '连击' : sign, style, word ? 0.16 : 0.32, -0.08, 0.2);
}

/** Returns the dark brush stroke behind the counter for consecutive hits. */
function splash(code: number, variant: string): Glyph {
  const [width, height] = [270, 110];
  return {
    code,
    width,
    height,
    tight: 0,
    paint: brush => {
      const random = randomOf(`splash ${variant}`);
      for (let i = 0; i < 60; i++) {
        const along = random();
        // The sine makes the stroke thickest near its middle: the factor is about 0.37 at the left
        // end, 1 at `along` = 0.475 and 0.25 at the right end.
        const reach = between(random, 12, 46) * Math.sin(Math.PI * (0.12 + along * 0.8));
        brush.fillStyle = fade('#12080c', between(random, 0.16, 0.4));
        disc(brush, 20 + along * (width - 46), 55 + between(random, -16, 16), reach * 1.5, reach * 0.55);
        brush.fill();
      }
      for (let i = 0; i < 22; i++) {
        brush.fillStyle = fade(i % 3 ? '#12080c' : '#ffb35c', 0.75);
        disc(brush, between(random, 6, width - 6), between(random, 6, height - 6), between(random, 0.8, 3));
        brush.fill();
      }
    },
  };
}

/** Returns the picture of an explosion that is shown behind the number of firecrackers. */
function burst(code: number): Glyph {
  const [width, height] = [228, 110];
  return {
    code,
    width,
    height,
    tight: 0,
    paint: brush => {
      const random = randomOf('burst');
      glow(brush, 114, 55, 108, '#ff5a1e', 2);
      for (let ray = 0; ray < 28; ray++) {
        const angle = (ray / 28) * Math.PI * 2;
        const reach = between(random, 0.62, 1);
        brush.beginPath();
        brush.moveTo(114 + Math.cos(angle - 0.09) * 40, 55 + Math.sin(angle - 0.09) * 20);
        // The longest rays end 110 pixels beside and 53 above or below the centre, just inside the
        // picture.
        brush.lineTo(114 + Math.cos(angle) * 110 * reach, 55 + Math.sin(angle) * 53 * reach);
        brush.lineTo(114 + Math.cos(angle + 0.09) * 40, 55 + Math.sin(angle + 0.09) * 20);
        brush.fillStyle = ray % 2 ? '#ffd23c' : darker('#ff5a1e', 0.1);
        brush.fill();
      }
      glow(brush, 114, 55, 88, '#fff3c0', 2);
    },
  };
}

/** Arranges the glyphs in rows, starting with the tallest. */
function place(glyphs: Glyph[]): Placed[] {
  let [x, y, row] = [gap, gap, 0];
  // Equal heights are ordered by code, which keeps the arrangement fixed. The sorting must come
  // before `map`, whose steps share `x`, `y` and `row`.
  return glyphs
    .sort((a, b) => b.height - a.height || a.code - b.code)
    .map(glyph => {
      // At x = 900, a glyph of width 130 would need 1032 pixels, so it opens a new row. A glyph
      // wider than 1020 doesn't fit even there.
      if (x + glyph.width + gap > sheetWidth) [x, y, row] = [gap, y + row + gap, 0];
      const placed = { ...glyph, x, y };
      x += glyph.width + gap;
      row = Math.max(row, glyph.height);
      return placed;
    });
}

function sheet(glyphs: readonly Placed[], height: number): Brush {
  const brush = newBrush(sheetWidth, height);
  for (const glyph of glyphs) {
    brush.save();
    // Without a new path, the last shape of the previous glyph would be part of the clip, because
    // `restore` doesn't reset the path.
    brush.beginPath();
    brush.rect(glyph.x, glyph.y, glyph.width, glyph.height);
    brush.clip();
    brush.translate(glyph.x, glyph.y);
    glyph.paint(brush);
    brush.restore();
  }
  return brush;
}

/**
 * Returns the text file that describes the font. All glyphs are centred vertically, because a line can contain small
 * and large glyphs.
 */
function description(name: FontName, glyphs: Placed[], height: number): string {
  const line = Math.max(...glyphs.map(glyph => glyph.height));
  const chars = glyphs
    .sort((a, b) => a.code - b.code)
    .map(
      ({ code, x, y, width, height: high, tight }) =>
        `char id=${code} x=${x} y=${y} width=${width} height=${high} xoffset=0 yoffset=${Math.round((line - high) / 2)} xadvance=${Math.round(width - tight)} page=0 chnl=15`,
    );
  return [
    `info face="${name}" size=${line} bold=0 italic=0 charset="" unicode=1 stretchH=100 smooth=1 aa=1 padding=0,0,0,0 spacing=0,0`,
    `common lineHeight=${line} base=${line} scaleW=${sheetWidth} scaleH=${height} pages=1 packed=0`,
    `page id=0 file="${name}.png"`,
    `chars count=${chars.length}`,
    ...chars,
    '',
  ].join('\n');
}
