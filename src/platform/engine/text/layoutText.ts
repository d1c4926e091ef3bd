import type { ColorValue, TextRun, TextRunStyle } from '#platform/core/richText';
import { toColor } from './color';
import { measure } from './measure';

export type Align = 'left' | 'center' | 'right';

/** Default style of a text. Each `TextRun` can override it. */
export interface TextFormat {
  fontFamily: string;
  fontSize: number;
  bold: boolean;
  textColor: ColorValue;
  /** Width of the outline in pixels, 0 for none. */
  stroke: number;
  strokeColor: ColorValue;
  align: Align;
  /** Space between lines in pixels. */
  lineSpacing: number;
  letterSpacing: number;
}

/** A part of a line with a single style. */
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

/** Height of a line, relative to its largest font size. Doesn't depend on the font, which can differ between phones. */
const LINE_HEIGHT = 1.2;
/**
 * Distance from the top of a line to its baseline, relative to the largest font size. Centres the characters
 * vertically.
 */
const BASELINE = 0.96;

/** Part of a text that stays on one line: a word, or a Chinese character with the punctuation that belongs to it. */
const PIECE =
  /[“‘「『（《〈【]*(?:[\u2e80-\ud7af\uf900-\ufaff\uff00-\uffef\u{10000}-\u{10ffff}]|[^\s\u2e80-\ud7af\uf900-\ufaff\uff00-\uffef\u{10000}-\u{10ffff}]+)[，。！？、；：”’」』）》〉】…]*|\s/gu;

/** Invisible marks that would reverse the text beside them. Players can write them in their names. */
const REVERSING = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;

/** Count after the name of an item, for example "×3". */
const COUNT = /^ ?[*×x] ?\d+[，。、；）]?/;

/**
 * Returns the runs of an item's name and count, if such a name starts at index `from`. Otherwise returns an empty list.
 * The colour of the runs shows where the name starts and ends.
 */
function itemAt(runs: readonly TextRun[], from: number): readonly TextRun[] {
  const colorAt = (index: number) => runs[index]?.style?.textColor;
  const color = colorAt(from);
  if (color === undefined || colorAt(from - 1) === color) return [];
  let end = from + 1;
  while (colorAt(end) === color) end++;
  const name = runs.slice(from, end);
  const [count] = COUNT.exec(runs[end]?.text ?? '') ?? [];
  return count ? [...name, { ...runs[end], text: count }] : [];
}

/** Splits styled runs into lines with a maximum width in pixels. */
export function layoutText(
  runs: readonly TextRun[],
  format: TextFormat,
  maxWidth = Number.POSITIVE_INFINITY,
): TextBlock {
  const typesetter = new Typesetter(format, maxWidth);
  for (const [index, run] of runs.entries()) {
    typesetter.keepTogether(itemAt(runs, index));
    typesetter.add(run);
  }
  return typesetter.end();
}

/** Arranges styled runs in lines. Starts a new line when the current one is full. */
class Typesetter {
  readonly #lines: TextLine[] = [];
  #line: TextLine;
  #leading: number;
  /** Font size of the current run. It determines the height of empty lines. */
  #size: number;
  #font = '';
  #style: TextRunStyle = {};
  /** Element of the current run on the current line. */
  #element: TextElement | undefined;

  constructor(
    private readonly format: TextFormat,
    private readonly maxWidth: number,
  ) {
    this.#line = newLine(format.align);
    this.#leading = format.lineSpacing;
    this.#size = format.fontSize;
  }

  /** Starts a new line if these runs don't fit on the current line, but fit completely on a new one. */
  keepTogether(runs: readonly TextRun[]): void {
    let width = 0;
    for (const { text, style } of runs) {
      this.#useStyle(style);
      width += this.#widthOf(text);
    }
    if (this.#line.width > 0 && width <= this.maxWidth && this.#line.width + width > this.maxWidth)
      this.#closeLine();
  }

  #useStyle(style: TextRunStyle = {}): void {
    const { format } = this;
    this.#style = style;
    this.#size = style.size ?? format.fontSize;
    const weight = (style.bold ?? format.bold) ? '700 ' : '';
    const face = style.face ? `"${style.face.replace(/["\\]/g, '')}",` : '';
    this.#font = `${weight}${this.#size}px ${face}${format.fontFamily}`;
  }

  add({ text, style = {} }: TextRun): void {
    this.#useStyle(style);
    this.#leading = style.leading ?? this.#leading;
    this.#element = undefined;
    const paragraphs = text.replace(REVERSING, '').split(/\r\n?|\n/);
    for (const [index, paragraph] of paragraphs.entries()) {
      if (index > 0) this.#closeLine();
      if (style.align || !this.#line.elements.length) this.#line.align = style.align ?? this.format.align;
      if (paragraph) this.#addParagraph(paragraph);
    }
  }

  end(): TextBlock {
    this.#closeLine();
    let y = 0;
    let width = 0;
    for (const line of this.#lines) {
      line.y = y;
      y += line.height + this.#leading;
      width = Math.max(width, line.width);
    }
    return { lines: this.#lines, width, height: y - this.#leading };
  }

  #addParagraph(paragraph: string): void {
    const whole = this.#widthOf(paragraph);
    if (this.#line.width + whole <= this.maxWidth) {
      this.#append(paragraph, whole);
      return;
    }
    for (const piece of paragraph.match(PIECE) ?? []) {
      const width = this.#widthOf(piece);
      const isBeyond = this.#line.width + width > this.maxWidth;
      if (isBeyond && this.#line.width > 0) this.#closeLine();
      if (width > this.maxWidth) this.#breakAnywhere(piece);
      // Spaces are dropped at the start of a line.
      else if (!isBeyond || piece.trim()) this.#append(piece, width);
    }
  }

  #breakAnywhere(piece: string): void {
    for (const sign of piece) {
      const width = this.#widthOf(sign);
      if (this.#line.width > 0 && this.#line.width + width > this.maxWidth) this.#closeLine();
      this.#append(sign, width);
    }
  }

  #append(text: string, width: number): void {
    const line = this.#line;
    const element = this.#element;
    // Characters of the same run on the same line are drawn together.
    if (element && element === line.elements.at(-1)) {
      element.text += text;
      element.width += width;
    } else {
      this.#element = this.#newElement(text, width);
      line.elements.push(this.#element);
    }
    line.width += width;
  }

  #newElement(text: string, width: number): TextElement {
    const { textColor, underline = false, link = '' } = this.#style;
    const color = toColor(textColor, toColor(this.format.textColor, 0));
    return { text, x: this.#line.width, width, font: this.#font, size: this.#size, color, underline, link };
  }

  #closeLine(): void {
    const line = this.#line;
    const tallest = line.elements.reduce((most, { size }) => Math.max(most, size), 0) || this.#size;
    line.height = tallest * LINE_HEIGHT;
    line.baseline = tallest * BASELINE;
    this.#lines.push(line);
    this.#line = newLine(line.align);
  }

  #widthOf(text: string): number {
    const { letterSpacing } = this.format;
    return measure(this.#font, text) + (letterSpacing ? letterSpacing * [...text].length : 0);
  }
}

function newLine(align: Align): TextLine {
  return { elements: [], y: 0, width: 0, height: 0, baseline: 0, align };
}
