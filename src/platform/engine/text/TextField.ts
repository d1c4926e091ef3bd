import { type BoundsData, ViewContainer } from 'pixi.js';
import type { ColorValue, TextRun } from '#platform/core/richText';
import { displayed } from '../displayed';
import { type Align, layoutText, type TextBlock, type TextLine, type TextLook } from './layoutText';
import './TextPipe';

export const textDefaults: TextLook = {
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
 * Text of one look or of many runs, drawn as one texture. It is measured in the moment in which it is set,
 * also where it never shows.
 */
export class TextField extends displayed(TextView) {
  readonly look: TextLook = { ...textDefaults };
  /** Counts the changes of what is drawn, for the texture. */
  version = 0;
  #content = '';
  #styled: readonly TextRun[] | undefined = undefined;
  /** Its runs as they were set: callers write into them afterwards. */
  #written = '';
  #breaks = false;
  #vertical: 'top' | 'middle' | 'bottom' = 'top';
  #boxWidth = Number.NaN;
  #boxHeight = Number.NaN;
  #block: TextBlock | undefined = undefined;
  readonly #drawnAt: BoundsData = { minX: 0, minY: 0, maxX: 0, maxY: 0 };

  get text(): string {
    return this.#content;
  }
  set text(value: string | number | undefined | null) {
    const text = value === undefined || value === null ? '' : String(value);
    if (text === this.#content && !this.#styled) return;
    this.#content = text;
    this.#styled = undefined;
    this.#written = '';
    this.textChanged();
  }

  /** Replaces `text`, which then reads as the plain text of the runs. */
  get runs(): readonly TextRun[] {
    return this.#styled ?? (this.#content ? [{ text: this.#content }] : []);
  }
  set runs(value: readonly TextRun[] | undefined | null) {
    this.#styled = value ?? [];
    const written = JSON.stringify(this.#styled);
    // Nor does what comes back with the same words have to be painted anew.
    if (written === this.#written) return;
    this.#written = written;
    this.#content = this.#styled.map(run => run.text).join('');
    this.textChanged();
  }

  get textColor(): ColorValue {
    return this.look.textColor;
  }
  set textColor(value: ColorValue) {
    this.setLook('textColor', value);
  }

  get fontSize(): number {
    return this.look.fontSize;
  }
  set fontSize(value: number) {
    this.setLook('fontSize', value);
  }

  get fontFamily(): string {
    return this.look.fontFamily;
  }
  set fontFamily(value: string) {
    this.setLook('fontFamily', value);
  }

  get bold(): boolean {
    return this.look.bold;
  }
  set bold(value: boolean) {
    this.setLook('bold', value);
  }

  get stroke(): number {
    return this.look.stroke;
  }
  set stroke(value: number) {
    this.setLook('stroke', value);
  }

  get strokeColor(): ColorValue {
    return this.look.strokeColor;
  }
  set strokeColor(value: ColorValue) {
    this.setLook('strokeColor', value);
  }

  get lineSpacing(): number {
    return this.look.lineSpacing;
  }
  set lineSpacing(value: number) {
    this.setLook('lineSpacing', value);
  }

  get letterSpacing(): number {
    return this.look.letterSpacing;
  }
  set letterSpacing(value: number) {
    this.setLook('letterSpacing', value);
  }

  get align(): Align {
    return this.look.align;
  }
  set align(value: Align) {
    this.setLook('align', value);
  }

  get verticalAlign(): 'top' | 'middle' | 'bottom' {
    return this.#vertical;
  }
  set verticalAlign(value: 'top' | 'middle' | 'bottom') {
    this.#vertical = value;
    this.onViewUpdate();
  }

  /** Breaks lines at the field's width. */
  get wrap(): boolean {
    return this.#breaks;
  }
  set wrap(value: boolean) {
    if (value === this.#breaks) return;
    this.#breaks = value;
    this.textChanged();
  }

  setLook<K extends keyof TextLook>(key: K, value: TextLook[K]): void {
    if (this.look[key] === value) return;
    this.look[key] = value;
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

  /** NaN leaves a side to the text. */
  setBox(width: number, height: number): void {
    if (Object.is(width, this.#boxWidth) && Object.is(height, this.#boxHeight)) return;
    const rewrap = this.#breaks && !Object.is(width, this.#boxWidth);
    this.#boxWidth = width;
    this.#boxHeight = height;
    if (rewrap) this.textChanged();
    else this.onViewUpdate();
  }

  /** The size as it is drawn now; controls derive their `width` from a layout, which may still be pending. */
  get drawnWidth(): number {
    return Number.isNaN(this.#boxWidth) ? Math.ceil(this.block.width) : this.#boxWidth;
  }

  get drawnHeight(): number {
    return Number.isNaN(this.#boxHeight) ? Math.ceil(this.block.height) : this.#boxHeight;
  }

  /** The laid-out lines. Written back, they are drawn as they are until the text changes. */
  get lines(): TextLine[] {
    return this.block.lines;
  }
  set lines(value: TextLine[]) {
    this.#written = '';
    const width = value.reduce((most, line) => Math.max(most, line.width), 0);
    const last = value.at(-1);
    this.#block = { lines: value, width, height: last ? last.y + last.height : 0 };
    this.redraw();
  }

  get block(): TextBlock {
    this.#block ??= this.laidOut(
      layoutText(this.runs, this.look, this.#breaks && this.#boxWidth >= 0 ? this.#boxWidth : undefined),
    );
    return this.#block;
  }

  /** The lines as they are drawn, once they are known. */
  protected laidOut(block: TextBlock): TextBlock {
    return block;
  }

  /** Where the block of lines starts in the box. */
  get blockX(): number {
    return (this.drawnWidth - this.block.width) * SHARE[this.look.align];
  }

  get blockY(): number {
    return (this.drawnHeight - this.block.height) * SHARE[this.#vertical];
  }

  /** A line may be aligned unlike the field; it keeps to the block then. */
  lineX(line: TextLine): number {
    return (this.block.width - line.width) * SHARE[line.align];
  }

  /** The link under a point of this field, or none. */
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
