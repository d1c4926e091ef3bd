/*
 * Connects the controls of the settings window to the `SettingManager`. When the window is built,
 * the stored values go into the controls, and afterwards each change is written straight back, so
 * there is no step to confirm or cancel.
 */
import { classes, use } from '../../platform/core/classes';
import type { RadioGroup } from '../../platform/kit/RadioButton';
import type { PartsOf } from '../../platform/kit/skin';
import { Layer } from '../../platform/views/LayerManager';
import { UI } from '../../ui/UI';
import { UIView } from '../../ui/UIView';
import type { PlayerSystemSetWindowSkin } from './skins';

export interface PlayerSystemSetWindow extends PartsOf<typeof PlayerSystemSetWindowSkin> {}

/** Sound, and how many effects are shown. A choice counts at once. */
export class PlayerSystemSetWindow extends UIView {
  static override skin = 'PlayerSystemSetWindowSkin';
  override layerIndex = Layer.DIALOG;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;

  protected override addUI(): void {
    super.addUI();
    const settings = use('SettingManager');
    // Without a manager, the window still opens, but its controls keep the state of the skin and
    // change nothing.
    if (!settings) return;
    const { soundCheckBox, performance1, performance2, performance3 } = this;
    soundCheckBox.selected = settings.isMute;
    this.addL(soundCheckBox, 'change', () => {
      settings.isMute = soundCheckBox.selected;
    });
    // The group compares text, so the number is converted here and back in the listener: 2 selects
    // the button with the value '2'.
    (performance1.group as RadioGroup).selectedValue = String(settings.performance);
    for (const choice of [performance1, performance2, performance3]) {
      this.bindSound(choice);
      this.addL(choice, 'change', () => {
        settings.performance = Number(choice.value);
      });
    }
  }
}

classes.register('PlayerSystemSetWindow', PlayerSystemSetWindow);
declare module '../../platform/core/classes' {
  interface Classes {
    PlayerSystemSetWindow: typeof PlayerSystemSetWindow;
  }
}
