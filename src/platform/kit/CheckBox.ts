import { classes } from '../core/classes';
import type { DisplayEvent } from '../engine/events';
import type { Image } from './Image';
import { row, type SkinSpec } from './skin';
import type { TextName } from './style';
import { ToggleButton } from './ToggleButton';

const CheckBoxSkin: SkinSpec = {
  parts: {
    box: { type: 'Image', props: { frame: 'box', width: 40, height: 40, touchEnabled: false } },
    labelDisplay: { type: 'Label', props: { style: 'text' } },
  },
  layout: row({ gap: 12 }, 'box', 'labelDisplay'),
  states: { upAndSelected: { set: { box: { frame: 'boxChosen' } } } },
};

/**
 * A check box with a text, which can contain links. If a listener of a link stops the event, the tap doesn't change the
 * check box.
 */
export class CheckBox extends ToggleButton {
  declare box: Image;
  /** Text style of the label. The default is only readable on a light background. */
  textStyle: TextName = 'text';
  /** False if the text has stopped the event of the current touch, for example because a link was touched. */
  #wasPressed = false;

  constructor() {
    super();
    this.touchChildren = true;
    this.addListener('touchBegin', this.#onBegin, this, true);
  }

  #onBegin(): void {
    this.#wasPressed = false;
  }

  protected override onPress(): void {
    this.#wasPressed = true;
    super.onPress();
  }

  /** Ignores taps on the text if the text has stopped the event, for example because a link was tapped. */
  protected override onToggle(event: DisplayEvent): void {
    if (event.target !== this.labelDisplay || this.#wasPressed) super.onToggle(event);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    if (this.labelDisplay && !this.skinName) this.labelDisplay.style = this.textStyle;
  }

  protected override defaultSkin(): SkinSpec {
    return CheckBoxSkin;
  }
}

classes.register('CheckBox', CheckBox);
