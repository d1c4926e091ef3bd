import type { ColorValue, TextRun } from '#platform/core/richText';
import { toColor } from './color';
import { measure } from './measure';

export type Align = 'left' | 'center' | 'right';

/** How a text looks where its runs say nothing else. */
export interface TextLook {
  fontFamily: string;
  fontSize: number;
  bold: boolean;
  textColor: ColorValue;
  /** Width of the outline, 0 for none. */
  stroke: number;
  strokeColor: ColorValue;
  align: Align;
  /** Between lines, in points. */
  lineSpacing: number;
  letterSpacing: number;
}

export interface TextElement {
  text: string;
  x: number;
  width: number;
  font: string;
  size: number;
  color: number;
  underline: boolean;
  link: string;
}

export interface TextLine {
  elements: TextElement[];
  y: number;
  width: number;
  height: number;
  baseline: number;
  align: Align;
}

export interface TextBlock {
  lines: TextLine[];
  width: number;
  height: number;
}

/**
 * Lines are as high as 1.2 times their largest letters, whatever a font file claims: so that a screen looks the
 * same with every phone's own Chinese font. Signs stand in the middle of that height.
 */
const LINE_HEIGHT = 1.2;
const BASELINE = 0.96;

/** What stays together on a line: a word, or a Chinese sign with the stops that may not begin a line. */
const PIECE =
  /[“‘「『（《〈【]*(?:[\u2e80-\ud7af\uf900-\ufaff\uff00-\uffef\u{10000}-\u{10ffff}]|[^\s\u2e80-\ud7af\uf900-\ufaff\uff00-\uffef\u{10000}-\u{10ffff}]+)[，。！？、；：”’」』）》〉】…]*|\s/gu;

export function layoutText(
  runs: readonly TextRun[],
  look: TextLook,
  maxWidth = Number.POSITIVE_INFINITY,
): TextBlock {
  const lines: TextLine[] = [];
  let line = newLine(look.align);
  let leading = look.lineSpacing;
  let size = look.fontSize;

  const close = () => {
    const tallest = line.elements.reduce((most, element) => Math.max(most, element.size), 0) || size;
    line.height = tallest * LINE_HEIGHT;
    line.baseline = tallest * BASELINE;
    lines.push(line);
    line = newLine(line.align);
  };

  for (const run of runs) {
    const style = run.style ?? {};
    size = style.size ?? look.fontSize;
    leading = style.leading ?? leading;
    const bold = style.bold ?? look.bold;
    const font = `${bold ? '700 ' : ''}${size}px ${style.face ? `"${style.face.replace(/["\\]/g, '')}",` : ''}${look.fontFamily}`;
    const element = (text: string, width: number): TextElement => ({
      text,
      x: line.width,
      width,
      font,
      size,
      color: toColor(style.textColor, toColor(look.textColor, 0)),
      underline: style.underline ?? false,
      link: style.link ?? '',
    });
    const put = (text: string, width: number) => {
      const last = line.elements.at(-1);
      // Signs of one run on one line are drawn in one go.
      if (last && last.font === font && current === last) {
        last.text += text;
        last.width += width;
      } else {
        line.elements.push((current = element(text, width)));
      }
      line.width += width;
    };
    let current: TextElement | undefined;

    const paragraphs = run.text.replace(/\r\n?/g, '\n').split('\n');
    for (const [index, paragraph] of paragraphs.entries()) {
      if (index > 0) close();
      if (style.align) line.align = style.align as Align;
      if (!paragraph) continue;
      const whole = widthOf(font, paragraph, look.letterSpacing);
      if (line.width + whole <= maxWidth) {
        put(paragraph, whole);
        continue;
      }
      for (const piece of paragraph.match(PIECE) ?? []) {
        const width = widthOf(font, piece, look.letterSpacing);
        if (line.width + width <= maxWidth) {
          put(piece, width);
          continue;
        }
        if (line.width > 0) close();
        if (width <= maxWidth) {
          if (piece.trim()) put(piece, width);
          continue;
        }
        for (const sign of piece) {
          const signWidth = widthOf(font, sign, look.letterSpacing);
          if (line.width > 0 && line.width + signWidth > maxWidth) close();
          put(sign, signWidth);
        }
      }
    }
  }
  close();

  let y = 0;
  let width = 0;
  for (const each of lines) {
    each.y = y;
    y += each.height + leading;
    width = Math.max(width, each.width);
  }
  return { lines, width, height: y - leading };
}

function newLine(align: Align): TextLine {
  return { elements: [], y: 0, width: 0, height: 0, baseline: 0, align };
}

function widthOf(font: string, text: string, letterSpacing: number): number {
  return measure(font, text) + (letterSpacing ? letterSpacing * [...text].length : 0);
}
