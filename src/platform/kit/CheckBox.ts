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

/** A tick with a text beside it. The text takes touches of its own: links work, and may leave the tick as it is. */
export class CheckBox extends ToggleButton {
  declare box: Image;
  /** The look of the text, for another ground than paper. */
  textStyle: TextName = 'text';
  #heardPress = false;

  constructor() {
    super();
    this.touchChildren = true;
    this.addListener('touchBegin', this.#onBegin, this, true);
  }

  #onBegin(): void {
    this.#heardPress = false;
  }

  protected override onPress(): void {
    this.#heardPress = true;
    super.onPress();
  }

  /** A press that the text has kept to itself, as one with links does, ticks nothing. */
  protected override onToggle(event: DisplayEvent): void {
    if (event.target !== this.labelDisplay || this.#heardPress) super.onToggle(event);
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
