import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import type { StageHelpWindowViewSkin } from './skins';

export interface StageHelpWindowView extends PartsOf<typeof StageHelpWindowViewSkin> {}

/** Whom to ask for help: all players, or the guild. The server's answer closes it. */
export class StageHelpWindowView extends DialogView {
  static override skin = 'StageHelpWindowViewSkin';
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    for (const button of [this.worldBtn, this.guildBtn]) {
      // Whether there is a boss to be helped against, the server knows, and says so.
      this.onTap(button, () => Player.in?.stageHelp?.reqSeekHelp(button === this.guildBtn));
    }
  }
}

classes.register('StageHelpWindowView', StageHelpWindowView);
