import { classes } from '../core/classes';
import { colorRuns, type TextRun } from '../core/richText';
import type { TouchEvent } from '../engine/events';
import type { TextBlock, TextLine, TextLook } from '../engine/text/layoutText';
import { TextField, textDefaults } from '../engine/text/TextField';
import type { Size } from './layout/LayoutItem';
import { validateLayout } from './layout/layoutQueue';
import { layoutable } from './layoutable';
import { legible } from './legible';
import { type Ground, isForPaper, style, type TextName } from './style';

declare module '../engine/events' {
  interface DisplayEvents {
    /** A tap on a linked run, with the link's text; raised before any parent hears the tap. */
    link: DisplayEvent<string>;
  }
}

const colored = (run: TextRun): TextRun[] =>
  colorRuns(run.text)?.map(({ text, style }) => ({ text, style: { ...run.style, ...style } })) ?? [run];

/** Text in a layout. It grows with its lines, and what lies around it moves. */
export class Label extends layoutable(TextField) {
  #styleName: TextName | undefined = undefined;
  #lyingOn: Ground | undefined = undefined;

  constructor() {
    super();
    this.verticalAlign = 'middle';
    this.addListener('tap', this.#onTap, this);
  }

  /** Messages may bring colours along; of all markup a plain text can say no more, whoever wrote it. */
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
  /** As it stands, whatever it would mean elsewhere. */
  set typed(value: string) {
    super.text = value;
  }

  /** A look from the style file, whole: what it doesn't name goes back to the common look. */
  get style(): TextName | undefined {
    return this.#styleName;
  }
  set style(value: TextName | undefined) {
    if (value === this.#styleName) return;
    this.#styleName = value;
    const look: TextLook = { ...textDefaults, align: this.align, ...(value && style.texts[value]) };
    Object.assign(this.look, look);
    this.#lyingOn = isForPaper(value) ? 'paper' : undefined;
    this.textChanged();
  }

  /** Colours that others choose are made darker or lighter until they can be read there; styles for paper set it. */
  get ground(): Ground | undefined {
    return this.#lyingOn;
  }
  set ground(value: Ground | undefined) {
    if (value === this.#lyingOn) return;
    this.#lyingOn = value;
    this.textChanged();
  }

  protected override laidOut(block: TextBlock): TextBlock {
    const ground = this.#lyingOn;
    // An outline makes any colour stand out.
    if (!ground || this.stroke) return block;
    const own = this.#styleName && style.texts[this.#styleName].textColor;
    for (const { elements } of block.lines)
      for (const element of elements)
        if (element.color !== own) element.color = legible(element.color, ground);
    return block;
  }

  /** Right at once, like the size. */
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

  #onTap(event: TouchEvent): void {
    const link = this.linkAt(event.x, event.y);
    if (!link) return;
    if (this.dispatch('link', link).stopped) event.stop();
  }
}

classes.register('Label', Label);
