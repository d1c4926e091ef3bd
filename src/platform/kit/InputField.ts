import { classes } from '../core/classes';
import { addTick, removeTick } from '../core/frame';
import type { TextRun } from '../core/richText';
import { screen } from '../engine/screen';
import { toColor, toCss } from '../engine/text/color';
import { BlurTxtMgr } from './BlurTxtMgr';
import { Component } from './Component';
import type { Label } from './Label';
import type { SkinSpec } from './skin';

/** Space above a text with several lines, in pixels. */
const LONG_TOP = 14;

const InputSkin: SkinSpec = {
  width: 320,
  height: 64,
  frame: 'input',
  parts: {
    promptDisplay: { type: 'Label', props: { style: 'quiet', left: 16, right: 16, verticalCenter: 0 } },
    textDisplay: { type: 'Label', props: { style: 'text', left: 16, right: 16, verticalCenter: 0 } },
  },
  layout: { box: 'layers', items: [] },
};

declare module '../engine/events' {
  interface DisplayEvents {
    focusIn: DisplayEvent;
    focusOut: DisplayEvent;
  }
}

/**
 * A text field for input. While it has the focus, an input element of the page covers it, because Chinese input methods
 * don't work without one.
 */
export class InputField extends Component {
  declare textDisplay: Label;
  declare promptDisplay: Label | undefined;
  /** Maximum number of characters, or 0 for no limit. */
  maxChars = 0;
  password = false;
  /** If true, phones show a keyboard with digits only. */
  isNumber = false;
  /** If true, the text is wrapped to several lines. The player can't enter line breaks. */
  isLong = false;
  /** True after the player has changed the text. */
  isTyped = false;
  /** True while an input method is composing a word. The text must not be changed by code during this time. */
  isComposing = false;
  #text = '';
  #prompt = '';
  #element: HTMLInputElement | HTMLTextAreaElement | undefined;

  constructor() {
    super();
    this.fillsWidth = true;
    this.touchChildren = false;
    this.addListener('tap', this.focus, this);
  }

  get text(): string {
    return this.#text;
  }
  set text(value: string | number) {
    this.#text = this.#fit(String(value ?? ''));
    this.#updateElement(this.#text);
    this.#show();
  }

  /** Sets the text from text runs. Their styles are ignored. */
  set runs(value: readonly TextRun[]) {
    this.text = value.map(run => run.text).join('');
  }

  get prompt(): string {
    return this.#prompt;
  }
  set prompt(value: string) {
    this.#prompt = value;
    this.#show();
  }

  get hasFocus(): boolean {
    return this.#element !== undefined;
  }

  focus(): void {
    const canvas = screen.renderer?.canvas;
    if (this.#element || !canvas?.parentElement || !this.stage) return;
    const element = document.createElement(this.isLong ? 'textarea' : 'input');
    if (element instanceof HTMLInputElement) element.type = this.password ? 'password' : 'text';
    element.value = this.#text;
    if (this.isNumber) element.inputMode = 'numeric';
    element.autocomplete = 'off';
    element.spellcheck = false;
    this.#element = element;
    this.#placeElement();
    element.addEventListener('input', event => {
      this.#typed(element.value, (event as InputEvent).isComposing);
    });
    element.addEventListener('compositionend', () => this.#typed(element.value));
    element.addEventListener('keydown', event => {
      if ((event as KeyboardEvent).key === 'Enter') element.blur();
    });
    element.addEventListener('blur', () => this.blur());
    canvas.parentElement.append(element);
    element.focus();
    // Updates the position in each frame, because the keyboard can resize the page.
    addTick(this.#placeElement, this);
    BlurTxtMgr.instance.attach(this);
    this.#show();
    this.dispatch('focusIn');
    // A number that the player types replaces the former one. Listeners can have changed the text, which ends a selection.
    if (this.isNumber) element.select();
  }

  blur(): void {
    const element = this.#element;
    if (!element) return;
    this.#element = undefined;
    removeTick(this.#placeElement, this);
    BlurTxtMgr.instance.detach(this);
    this.#typed(element.value);
    element.remove();
    this.#show();
    this.dispatch('focusOut');
  }

  protected override defaultSkin(): SkinSpec {
    return InputSkin;
  }

  protected override childrenCreated(): void {
    for (const display of [this.textDisplay, this.promptDisplay]) {
      if (!this.isLong || !display) continue;
      display.wrap = true;
      display.top = LONG_TOP;
      display.verticalCenter = undefined;
    }
    this.#show();
  }

  protected override onRemovedFromStage(): void {
    this.blur();
  }

  /** Updates the text of the field after a change in the page's input element. */
  #typed(value: string, isComposing = false): void {
    const text = this.#fit(value);
    const hasComposed = this.isComposing && !isComposing;
    this.isComposing = isComposing;
    this.#updateElement(text);
    // Listeners ignore the changes during the composition, so they need an event at its end.
    if (text === this.#text && !hasComposed) return;
    this.#text = text;
    this.isTyped = true;
    this.#show();
    this.dispatch('change');
  }

  /** Copies the text to the page's input element. */
  #updateElement(text: string): void {
    const element = this.#element;
    if (element && !this.isComposing && element.value !== text) element.value = text;
  }

  /** Replaces line breaks and shortens the text to `maxChars`, without splitting a character. */
  #fit(text: string): string {
    const line = text.replace(/[\r\n]+/g, ' ');
    return this.maxChars > 0 ? [...line].slice(0, this.maxChars).join('') : line;
  }

  #show(): void {
    if (!this.textDisplay) return;
    this.textDisplay.visible = !this.#element;
    this.textDisplay.typed = this.password ? '•'.repeat([...this.#text].length) : this.#text;
    if (this.promptDisplay) {
      this.promptDisplay.text = this.#prompt;
      this.promptDisplay.visible = !this.#text && !this.#element;
    }
  }

  /** Places the page's input element over this field. */
  #placeElement(): void {
    const canvas = screen.renderer!.canvas;
    const { format } = this.textDisplay;
    const page = canvas.getBoundingClientRect();
    const scale = page.width / this.stage!.stageWidth;
    const start = this.textDisplay.toGlobal({ x: 0, y: 0 });
    const field = this.toGlobal({ x: 0, y: 0 });
    Object.assign(this.#element!.style, {
      position: 'fixed',
      left: `${page.left + start.x * scale}px`,
      top: `${page.top + field.y * scale}px`,
      width: `${this.textDisplay.width * scale}px`,
      height: `${this.height * scale}px`,
      padding: this.isLong ? `${LONG_TOP * scale}px 0` : '0',
      boxSizing: 'border-box',
      resize: 'none',
      border: '0',
      outline: '0',
      background: 'transparent',
      font: `${format.fontSize * scale}px ${format.fontFamily}`,
      color: toCss(toColor(format.textColor, 0)),
      textAlign: format.align,
    });
  }
}

classes.register('InputField', InputField);
