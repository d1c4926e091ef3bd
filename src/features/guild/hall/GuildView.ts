import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { GuildSacrificeStackView } from '../growth/GuildSacrificeStackView';
import { GuildSkillStackView } from '../growth/GuildSkillStackView';
import { GuildHallStackView } from './GuildHallStackView';
import { Party } from './Party';

/** The guild of the player. It closes when he loses it. */
export class GuildView extends TabWindow {
  static override skin = 'GuildViewSkin';
  override modal = true;
  override commands = ['c376', 'c394'];

  protected override get pages() {
    return [
      GuildHallStackView,
      GuildSacrificeStackView,
      'GuildStageRoomStackView',
      GuildSkillStackView,
    ] as const;
  }

  override command(code: string): void {
    if (code === 'c376' || !Party.in?.isInParty) this.close();
  }
}

classes.register('GuildView', GuildView);
