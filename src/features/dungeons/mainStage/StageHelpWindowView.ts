import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import type { StageHelpWindowViewSkin } from './skins';

export interface StageHelpWindowView extends PartsOf<typeof StageHelpWindowViewSkin> {}

/** Asks all players or the guild for help. The server's answer closes the window. */
export class StageHelpWindowView extends DialogView {
  static override skin = 'StageHelpWindowViewSkin';

  protected override addUI(): void {
    super.addUI();
    for (const button of [this.worldBtn, this.guildBtn]) {
      // The server refuses the request during a boss fight and on the chapter's last round.
      this.onTap(button, () => Player.in?.stageHelp?.reqSeekHelp(button === this.guildBtn));
    }
  }
}

classes.register('StageHelpWindowView', StageHelpWindowView);
