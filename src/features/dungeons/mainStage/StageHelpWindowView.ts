import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import type { StageHelpWindowViewSkin } from './skins';

export interface StageHelpWindowView extends PartsOf<typeof StageHelpWindowViewSkin> {}

/** Window that asks all players or the guild for help. It closes when the server answers. */
export class StageHelpWindowView extends DialogView {
  static override skin = 'StageHelpWindowViewSkin';

  protected override addUI(): void {
    super.addUI();
    // The buttons are always enabled, because the server checks whether the player can ask for help.
    this.onTap(this.worldBtn, () => Player.in?.stageHelp?.reqSeekHelp(false));
    this.onTap(this.guildBtn, () => Player.in?.stageHelp?.reqSeekHelp(true));
  }
}

classes.register('StageHelpWindowView', StageHelpWindowView);
