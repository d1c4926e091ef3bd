import { type BoundsData, ViewContainer } from 'pixi.js';
import type { ColorValue, TextRun } from '#platform/core/richText';
import { displayed } from '../displayed';
import { type Align, layoutText, type TextBlock, type TextFormat, type TextLine } from './layoutText';
import './TextPipe';

export const textDefaults: TextFormat = {
  fontFamily: '"Noto Sans SC","Microsoft YaHei","PingFang SC",sans-serif',
  fontSize: 24,
  bold: false,
  textColor: 0x4b3216,
  stroke: 0,
  strokeColor: 0x2a1203,
  align: 'left',
  lineSpacing: 0,
  letterSpacing: 0,
};

/** Fraction of the free space that is to the left of the text or above it, by alignment. */
const SHARE: Record<string, number> = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };

class TextView extends ViewContainer {
  override readonly renderPipeId = 'textField';
  readonly batched = true;

  constructor() {
    super({});
    this.allowChildren = false;
  }

  protected override updateBounds(): void {}
}

/**
 * Plain text or styled runs, drawn into a texture. The size is available immediately, even if the text is never
 * shown.
 */
export class TextField extends displayed(TextView) {
  readonly format: TextFormat = { ...textDefaults };
  /** Increased with each visible change, so that the texture is drawn again. */
  version = 0;
  #text = '';
  #runs: readonly TextRun[] | undefined;
  /** JSON text of the runs, to detect changes. Callers can modify the run objects later. */
  #runsAsJson = '';
  #wrap = false;
  #vertical: 'top' | 'middle' | 'bottom' = 'top';
  #boxWidth = Number.NaN;
  #boxHeight = Number.NaN;
  #block: TextBlock | undefined;
  /** Area of the drawn text. Set by `TextPipe`. */
  readonly #drawnAt: BoundsData = { minX: 0, minY: 0, maxX: 0, maxY: 0 };

  get text(): string {
    return this.#text;
  }
  set text(value: string | number | undefined | null) {
    const text = value === undefined || value === null ? '' : String(value);
    if (text === this.#text && !this.#runs) return;
    this.#text = text;
    this.#runs = undefined;
    this.#runsAsJson = '';
    this.textChanged();
  }

  /** Styled runs. Setting them changes `text` to their plain text. */
  get runs(): readonly TextRun[] {
    return this.#runs ?? (this.#text ? [{ text: this.#text }] : []);
  }
  set runs(value: readonly TextRun[] | undefined | null) {
    this.#runs = value ?? [];
    const written = JSON.stringify(this.#runs);
    // Identical runs don't have to be drawn again.
    if (written === this.#runsAsJson) return;
    this.#runsAsJson = written;
    this.#text = this.#runs.map(run => run.text).join('');
    this.textChanged();
  }

  get textColor(): ColorValue {
    return this.format.textColor;
  }
  set textColor(value: ColorValue) {
    this.setFormat('textColor', value);
  }

  get fontSize(): number {
    return this.format.fontSize;
  }
  set fontSize(value: number) {
    this.setFormat('fontSize', value);
  }

  /** Unused in this project, but kept for extensions. */
  get fontFamily(): string {
    return this.format.fontFamily;
  }
  set fontFamily(value: string) {
    this.setFormat('fontFamily', value);
  }

  get bold(): boolean {
    return this.format.bold;
  }
  set bold(value: boolean) {
    this.setFormat('bold', value);
  }

  get stroke(): number {
    return this.format.stroke;
  }
  set stroke(value: number) {
    this.setFormat('stroke', value);
  }

  get strokeColor(): ColorValue {
    return this.format.strokeColor;
  }
  set strokeColor(value: ColorValue) {
    this.setFormat('strokeColor', value);
  }

  get lineSpacing(): number {
    return this.format.lineSpacing;
  }
  set lineSpacing(value: number) {
    this.setFormat('lineSpacing', value);
  }

  get letterSpacing(): number {
    return this.format.letterSpacing;
  }
  set letterSpacing(value: number) {
    this.setFormat('letterSpacing', value);
  }

  get align(): Align {
    return this.format.align;
  }
  set align(value: Align) {
    this.setFormat('align', value);
  }

  get verticalAlign(): 'top' | 'middle' | 'bottom' {
    return this.#vertical;
  }
  set verticalAlign(value: 'top' | 'middle' | 'bottom') {
    this.#vertical = value;
    this.onViewUpdate();
  }

  /** If true, lines are broken at the field's width. */
  get wrap(): boolean {
    return this.#wrap;
  }
  set wrap(value: boolean) {
    if (value === this.#wrap) return;
    this.#wrap = value;
    this.textChanged();
  }

  setFormat<K extends keyof TextFormat>(key: K, value: TextFormat[K]): void {
    if (this.format[key] === value) return;
    this.format[key] = value;
    this.textChanged();
  }

  override get width(): number {
    return this.drawnWidth;
  }
  override set width(value: number) {
    this.setBox(value, this.#boxHeight);
  }

  override get height(): number {
    return this.drawnHeight;
  }
  override set height(value: number) {
    this.setBox(this.#boxWidth, value);
  }

  /** Sets the size of the field in pixels. If a value is NaN, the field is as wide or high as its text. */
  setBox(width: number, height: number): void {
    if (Object.is(width, this.#boxWidth) && Object.is(height, this.#boxHeight)) return;
    const rewrap = this.#wrap && !Object.is(width, this.#boxWidth);
    this.#boxWidth = width;
    this.#boxHeight = height;
    if (rewrap) this.textChanged();
    else this.onViewUpdate();
  }

  /** Width with which the field is drawn. Reading `width` of a component would update the layout first. */
  get drawnWidth(): number {
    return Number.isNaN(this.#boxWidth) ? Math.ceil(this.block.width) : this.#boxWidth;
  }

  get drawnHeight(): number {
    return Number.isNaN(this.#boxHeight) ? Math.ceil(this.block.height) : this.#boxHeight;
  }

  /** Lines after the layout. Lines that are set here are drawn unchanged until the text changes. */
  get lines(): TextLine[] {
    return this.block.lines;
  }
  set lines(value: TextLine[]) {
    // Otherwise, setting the same runs again would keep these lines.
    this.#runsAsJson = '';
    const width = value.reduce((max, line) => Math.max(max, line.width), 0);
    const last = value.at(-1);
    this.#block = { lines: value, width, height: last ? last.y + last.height : 0 };
    this.redraw();
  }

  get block(): TextBlock {
    this.#block ??= this.laidOut(
      layoutText(this.runs, this.format, this.#wrap && this.#boxWidth >= 0 ? this.#boxWidth : undefined),
    );
    return this.#block;
  }

  /** Called after the layout. Subclasses can change the lines. */
  protected laidOut(block: TextBlock): TextBlock {
    return block;
  }

  /** Horizontal position of the text in the field. */
  get blockX(): number {
    return (this.drawnWidth - this.block.width) * SHARE[this.format.align];
  }

  /** Vertical position of the text in the field. */
  get blockY(): number {
    return (this.drawnHeight - this.block.height) * SHARE[this.#vertical];
  }

  /** Returns the horizontal position of a line, relative to the whole text. Lines can have their own alignment. */
  lineX(line: TextLine): number {
    return (this.block.width - line.width) * SHARE[line.align];
  }

  /** Returns the link at a point of this field, or an empty string. */
  linkAt(x: number, y: number): string {
    for (const line of this.block.lines) {
      const top = this.blockY + line.y;
      if (y < top || y > top + line.height) continue;
      const left = this.blockX + this.lineX(line);
      const element = line.elements.find(each => x >= left + each.x && x <= left + each.x + each.width);
      return element?.link ?? '';
    }
    return '';
  }

  protected textChanged(): void {
    this.#block = undefined;
    this.redraw();
  }

  protected redraw(): void {
    this.version++;
    this.onViewUpdate();
  }

  get visualBounds(): BoundsData {
    return this.#drawnAt;
  }

  protected override updateBounds(): void {
    const bounds = this._bounds;
    bounds.minX = 0;
    bounds.minY = 0;
    bounds.maxX = this.drawnWidth;
    bounds.maxY = this.drawnHeight;
  }

  override hits(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x <= this.drawnWidth && y <= this.drawnHeight;
  }
}
