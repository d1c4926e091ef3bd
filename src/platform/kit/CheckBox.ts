import { classes } from '../core/classes';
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

/** A check box with a text. */
export class CheckBox extends ToggleButton {
  declare box: Image;
  /** Text style of the label. The default is only readable on a light background. */
  textStyle: TextName = 'text';

  constructor() {
    super();
    // The text can contain links.
    this.touchChildren = true;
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
