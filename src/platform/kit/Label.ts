import { classes } from '../core/classes';
import { colorRuns, type TextRun } from '../core/richText';
import { StringUtils } from '../core/StringUtils';
import type { TouchEvent } from '../engine/events';
import type { TextBlock, TextFormat, TextLine } from '../engine/text/layoutText';
import { TextField, textDefaults } from '../engine/text/TextField';
import type { Size } from './layout/LayoutItem';
import { validateLayout } from './layout/layoutQueue';
import { layoutable } from './layoutable';
import { legible } from './legible';
import { type Ground, isForPaper, style, type TextName } from './style';

declare module '../engine/events' {
  interface DisplayEvents {
    /** A link in a label was tapped. The data is the target of the link. Raised before the parents receive the tap. */
    link: DisplayEvent<string>;
  }
}

/** Splits a text run at its colour tags. Each new run has the colour of its tag. */
const colored = (run: TextRun): TextRun[] =>
  colorRuns(run.text)?.map(({ text, style }) => ({ text, style: { ...run.style, ...style } })) ?? [run];

/** Text in a layout. Its size depends on its lines. */
export class Label extends layoutable(TextField) {
  #styleName: TextName | undefined;
  #ground: Ground | undefined;

  constructor() {
    super();
    this.verticalAlign = 'middle';
  }

  /** Plain text. Colour tags, which messages may contain, are converted; all other markup is shown unchanged. */
  override get text(): string {
    return super.text;
  }
  override set text(value: string | number | undefined | null) {
    if (typeof value === 'string' && value.includes('color')) this.runs = [{ text: value }];
    else super.text = value;
  }
  override get runs(): readonly TextRun[] {
    return super.runs;
  }
  override set runs(value: readonly TextRun[] | undefined | null) {
    super.runs = value?.some(({ text }) => text?.includes('color')) ? value.flatMap(colored) : value;
  }
  /** Sets the text from markup, such as colours and line breaks. */
  set markup(value: string | undefined | null) {
    this.runs = StringUtils.textToRichText(value);
  }
  /** Sets the text without converting colour tags. Used for text entered by the player. */
  set typed(value: string) {
    super.text = value;
  }

  /** Name of a text style. Setting it resets all values that the style doesn't define. */
  get style(): TextName | undefined {
    return this.#styleName;
  }
  set style(value: TextName | undefined) {
    if (value === this.#styleName) return;
    this.#styleName = value;
    const format: TextFormat = { ...textDefaults, align: this.align, ...(value && style.texts[value]) };
    Object.assign(this.format, format);
    this.#ground = isForPaper(value) ? 'paper' : undefined;
    this.textChanged();
  }

  /**
   * Background for which the text colours are adjusted. Colours that don't come from the text style are made darker or
   * lighter to be readable. Text styles for light backgrounds set this property to "paper".
   */
  get ground(): Ground | undefined {
    return this.#ground;
  }
  set ground(value: Ground | undefined) {
    if (value === this.#ground) return;
    this.#ground = value;
    this.textChanged();
  }

  protected override laidOut(block: TextBlock): TextBlock {
    const ground = this.#ground;
    // Text with an outline is readable in any colour.
    if (!ground || this.stroke) return block;
    const own = this.#styleName && style.texts[this.#styleName].textColor;
    for (const { elements } of block.lines)
      for (const element of elements)
        if (element.color !== own) element.color = legible(element.color, ground);
    return block;
  }

  /** Lines of the text. Updates the layout first if necessary. */
  override get lines(): TextLine[] {
    validateLayout();
    return super.lines;
  }
  override set lines(value: TextLine[]) {
    super.lines = value;
    this.invalidateLayout();
  }

  protected override textChanged(): void {
    super.textChanged();
    this.invalidateLayout();
  }

  protected override measure(): Size {
    const { block } = this;
    return { width: Math.ceil(block.width), height: Math.ceil(block.height) };
  }

  protected override resized(width: number, height: number): void {
    this.setBox(width, height);
  }

  /** A label with links is a control. Otherwise taps belong to the control or row that contains the label. */
  override hasListener(type: string): boolean {
    return super.hasListener(type) || (type === 'tap' && super.hasListener('link'));
  }

  override deliver(event: TouchEvent, capture: boolean, begun: number): void {
    if (event.type === 'tap' && !capture) this.#onTap(event);
    super.deliver(event, capture, begun);
  }

  #onTap(event: TouchEvent): void {
    const link = this.linkAt(event.x, event.y);
    if (!link) return;
    if (this.dispatch('link', link).stopped) event.stop();
  }
}

classes.register('Label', Label);
