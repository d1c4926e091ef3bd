import { classes } from '../core/classes';
import type { TouchEvent } from '../engine/events';
import type { Stage } from '../engine/Stage';
import type { InputField } from './InputField';

/**
 * Ends the typing in a field when a touch begins anywhere else. Phones do so only behind the tap, if at all: what was
 * tapped would not know yet what was typed.
 */
export class BlurTxtMgr {
  static readonly instance = new BlurTxtMgr();
  readonly #fields = new Map<InputField, Stage>();

  /** While somebody types in it. */
  attach(field: InputField): void {
    if (!field.stage) return;
    this.#fields.set(field, field.stage);
    field.stage.addListener('touchBegin', this.#onTouch, this);
  }

  detach(field: InputField): void {
    const stage = this.#fields.get(field);
    this.#fields.delete(field);
    if (![...this.#fields.values()].includes(stage!))
      stage?.removeListener('touchBegin', this.#onTouch, this);
  }

  #onTouch({ target }: TouchEvent): void {
    for (const field of this.#fields.keys()) if (target !== field) field.blur();
  }
}

classes.register('core.BlurTxtMgr', BlurTxtMgr);
