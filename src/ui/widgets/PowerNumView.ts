/*
 * Keeps the value given to `text` as a string, which `update` converts with `FontMerge` and writes
 * to the label, so the getter returns the plain digits.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { FontMerge } from '../FontMerge';
import { View } from '../View';
import type { PowerNumViewSkin } from './skins';

export interface PowerNumView extends PartsOf<typeof PowerNumViewSkin> {}

/** Shows fighting power in large digits. */
export class PowerNumView extends View {
  static override skin = 'PowerNumViewSkin';
  #digits = '';

  get text(): string {
    return this.#digits;
  }
  set text(value: string | number) {
    // Null and undefined become an empty string, while 0 becomes "0".
    this.#digits = String(value ?? '');
    this.updateIfReady();
  }

  override update(): void {
    this.powerLab.text = FontMerge.getKey('ability_1', this.#digits);
  }
}

classes.register('PowerNumView', PowerNumView);
