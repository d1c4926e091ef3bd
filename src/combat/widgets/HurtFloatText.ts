/*
 * Shows a text that may be set before or after the skin's parts exist: the setter stores it and
 * writes it to `txt` if possible, and `childrenCreated` fills in what came too early.
 */
import { classes } from '#platform/core/classes';
import { Component } from '#platform/kit/Component';
import type { PartsOf } from '#platform/kit/skin';
import type { HurtFloatTextSkin } from '../skins';

/** Number that floats up and shows the damage of a firecracker. */
export interface HurtFloatText extends PartsOf<typeof HurtFloatTextSkin> {}
export class HurtFloatText extends Component {
  static override skin = 'HurtFloatTextSkin';
  #text = '';

  get text(): string {
    return this.#text;
  }
  set text(value: string) {
    this.#text = value;
    if (this.txt) this.txt.text = value;
  }

  protected override childrenCreated(): void {
    if (this.#text) this.txt.text = this.#text;
  }
}

classes.register('com.HurtFloatText', HurtFloatText);
