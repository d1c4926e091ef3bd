/*
 * Copies the current settings into the controls when the window's UI is added, then writes each
 * change back to `SettingManager`. Without a manager the controls stay unconnected.
 */
import { classes } from '#platform/core/classes';
import type { RadioGroup } from '#platform/kit/RadioButton';
import type { PartsOf } from '#platform/kit/skin';
import { SettingManager } from '#player/SettingManager';
import { DialogView } from '#ui/DialogView';
import type { PlayerSystemSetWindowSkin } from './skins';

export interface PlayerSystemSetWindow extends PartsOf<typeof PlayerSystemSetWindowSkin> {}

/** Window with the settings for sound and effects. Each change is applied immediately. */
export class PlayerSystemSetWindow extends DialogView {
  static override skin = 'PlayerSystemSetWindowSkin';

  protected override addUI(): void {
    super.addUI();
    const settings = SettingManager.in;
    if (!settings) return;
    const { soundCheckBox, performance1, performance2, performance3 } = this;
    // A selected box means that the sound is muted.
    soundCheckBox.selected = settings.isMute;
    this.addL(soundCheckBox, 'change', () => {
      settings.isMute = soundCheckBox.selected;
    });
    // Radio buttons hold strings, so the number is converted here and converted back in the
    // listener. The choice is set before those listeners are added.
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
