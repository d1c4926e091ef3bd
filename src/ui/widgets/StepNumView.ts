import { CurrencyConstD } from '#data/CurrencyConstD';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { isNumber, NumberUtils } from '#platform/core/NumberUtils';
import { runFor } from '#platform/core/remote/answers';
import type { LongPressButton } from '#platform/kit/LongPressButton';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '../View';
import type { StepNumViewSkin } from './skins';

type Callback = (...values: any[]) => unknown;

/** Number of steps that a tap on each button adds. The size of a step is `stepNum`. */
const BUTTONS = { addBtn: 1, minusBtn: -1, addBtn_Ten: 10, minusBtn_Ten: -10 } as const;
type ButtonName = keyof typeof BUTTONS;
const NAMES = Object.keys(BUTTONS) as ButtonName[];

export interface StepNumView extends Partial<PartsOf<typeof StepNumViewSkin>> {}

/** Control for choosing a number within limits. The player can tap or hold the buttons, or type the number. */
export class StepNumView extends View {
  static override skin = 'StepNumViewSkin';
  #value = 0;
  #step = 1;
  #lowest = 1;
  #highest = Number.POSITIVE_INFINITY;
  /** Whether the buttons repeat their step while the player holds them. */
  longPressEnable = false;
  #onChange: ((hasRisen: boolean) => unknown) | undefined;

  get num(): number {
    return this.#value;
  }
  set num(value: number) {
    let next = value;
    if (next < this.#lowest) {
      Prompt.msgId('common_reach_min_num');
      next = this.#lowest;
    }
    if (next > this.#highest) {
      Prompt.msgId('common_reach_max_num');
      next = this.#highest;
    }
    const previous = this.#value;
    if (!Number.isNaN(next)) this.#value = next;
    this.#show();
    if (this.#value !== previous) this.#onChange?.(next > previous);
  }

  /** Number that the text shows. Extensions can override this property to show a number other than `num`. */
  get displayNum(): number {
    return this.#value;
  }

  get stepNum(): number {
    return this.#step;
  }
  set stepNum(value: number) {
    if (!isNumber(value)) return;
    this.#step = value;
    this.#nameTens();
  }

  get minimum(): number {
    return this.#lowest;
  }
  set minimum(value: number) {
    if (isNumber(value)) this.#limit(value, Math.max(value, this.#highest));
  }

  get maximum(): number {
    return this.#highest;
  }
  set maximum(value: number) {
    if (isNumber(value)) this.#limit(Math.min(this.#lowest, value), value);
  }

  /**
   * Sets the function that is called after each change. Its arguments are `values`, and whether the number
   * has increased. The function is removed when the control leaves the stage.
   */
  set_changeCallBack(fn: Callback | undefined, thisObj?: unknown, ...values: unknown[]): void {
    this.#onChange = fn && (hasRisen => fn.call(thisObj, ...values, hasRisen));
  }

  set_longPressEnable(value: boolean): void {
    if (typeof value !== 'boolean') return;
    this.longPressEnable = value;
    for (const name of NAMES) if (this[name]) this[name].longPressEnabled = value;
  }

  protected override partAdded(name: string, part: any): void {
    super.partAdded(name, part);
    if (isButton(name)) part.longPressEnabled = this.longPressEnable;
    if (this.isEntered) this.#bind(name);
    if (name === 'numLabelDisplay') this.#show();
    if (name.endsWith('_Ten')) this.#nameTens();
  }

  protected override partRemoved(name: string, part: any): void {
    super.partRemoved(name, part);
    if (isButton(name)) this.#release(part);
  }

  protected override addUI(): void {
    super.addUI();
    for (const name of [...NAMES, 'numLabelDisplay']) this.#bind(name);
    this.#show();
  }

  protected override removeUI(): void {
    for (const name of NAMES) if (this[name]) this.#release(this[name]);
    this.#onChange = undefined;
  }

  #bind(name: string): void {
    if (isButton(name) && this[name]) {
      this.bindSound(this[name]);
      const step = () => {
        this.num = this.#value + BUTTONS[name] * this.#step;
      };
      // Marks the new price as a result of the player's touch, also while the button is held down.
      this[name].setOnceHandler(() => runFor(this, step));
    } else if (name === 'numLabelDisplay' && this.numLabelDisplay) {
      this.addL(this.numLabelDisplay, 'focusIn', this.#onFocus);
      this.addL(this.numLabelDisplay, 'change', this.#onTyping);
      this.addL(this.numLabelDisplay, 'focusOut', this.#onTyped);
    }
  }

  /** Labels the buttons for large steps, for example "+10". Steps of 1000 or more have a label without a number. */
  #nameTens(): void {
    const tens = 10 * this.#step;
    const isShort = tens < 1000;
    if (this.addBtn_Ten) this.addBtn_Ten.label = isShort ? `+${tens}` : '＋＋';
    if (this.minusBtn_Ten) this.minusBtn_Ten.label = isShort ? `-${tens}` : '－－';
  }

  #release(button: LongPressButton): void {
    this.unbindSound(button);
    button.removeHandler();
  }

  #limit(lowest: number, highest: number): void {
    this.#lowest = lowest;
    this.#highest = highest;
    this.num = NumberUtils.limit(this.#value, lowest, highest);
  }

  #onFocus(): void {
    this.numLabelDisplay!.text = this.#value;
  }

  #onTyped(): void {
    this.num = this.#typed;
  }

  /**
   * Updates the number while the player types, so that the window shows the new total. A tap on the purchase button ends
   * the input and pays at once.
   */
  #onTyping(): void {
    this.num = NumberUtils.limit(this.#typed, this.#lowest, this.#highest);
  }

  /** The typed number, or NaN. An empty field counts as 0. Chinese keyboards can type digits of double width. */
  get #typed(): number {
    return Math.floor(Number(this.numLabelDisplay!.text.normalize('NFKC')));
  }

  /** Updates the text, unless the player is typing. */
  #show(): void {
    if (this.numLabelDisplay && !this.numLabelDisplay.hasFocus)
      this.numLabelDisplay.text = CurrencyConstD.formatMoney(this.displayNum);
  }
}

const isButton = (name: string): name is ButtonName => name in BUTTONS;

classes.register('StepNumView', StepNumView);
