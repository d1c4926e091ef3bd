import { classes } from '../core/classes';
import type { TouchEvent } from '../engine/events';
import type { Stage } from '../engine/Stage';
import type { InputField } from './InputField';

/**
 * Removes the focus from an input field when a touch begins elsewhere. Phones only do this after the tap, when the
 * handler of a tapped button has already read the old text.
 */
export class BlurTxtMgr {
  static readonly instance = new BlurTxtMgr();
  readonly #fields = new Map<InputField, Stage>();

  /** Listens for touches outside of the field. Called when the field gets the focus. */
  attach(field: InputField): void {
    if (!field.stage) return;
    this.#fields.set(field, field.stage);
    field.stage.addListener('touchBegin', this.#onTouch, this);
  }

  /** Stops listening for touches. Called when the field loses the focus. */
  detach(field: InputField): void {
    const stage = this.#fields.get(field);
    this.#fields.delete(field);
    if (![...this.#fields.values()].includes(stage!))
      stage?.removeListener('touchBegin', this.#onTouch, this);
  }

  #onTouch({ target }: TouchEvent): void {
    for (const [field, { touch }] of this.#fields) {
      if (target === field) continue;
      // The letters of an unfinished Chinese word become the text. The player must see this before a tap uses it.
      if (field.isComposing && /[a-z]$/i.test(field.text)) touch.takeOver();
      field.blur();
    }
  }
}

classes.register('core.BlurTxtMgr', BlurTxtMgr);
