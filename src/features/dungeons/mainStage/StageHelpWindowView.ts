import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { mainRoom } from '#ui/ownRoomAgent';
import type { StageHelpWindowViewSkin } from './skins';

export interface StageHelpWindowView extends PartsOf<typeof StageHelpWindowViewSkin> {}

/** Whom to ask for help: all players, or the guild. The server's answer closes it. */
export class StageHelpWindowView extends DialogView {
  static override skin = 'StageHelpWindowViewSkin';
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    for (const button of [this.worldBtn, this.guildBtn]) {
      this.onTap(button, () => this.#ask(button === this.guildBtn));
    }
  }

  #ask(toGuild: boolean): void {
    const room = mainRoom();
    if (room && !room.lastRound && !room.isBoss) Player.in?.stageHelp?.reqSeekHelp(toGuild);
  }
}

classes.register('StageHelpWindowView', StageHelpWindowView);
