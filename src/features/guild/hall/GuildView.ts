/*
 * Groups the guild's pages as tabs in one window and closes it on the events that end the
 * membership.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { TabWindow } from '#ui/TabWindow';
import { GuildSacrificeStackView } from '../growth/GuildSacrificeStackView';
import { GuildSkillStackView } from '../growth/GuildSkillStackView';
import { GuildHallStackView } from './GuildHallStackView';
import { Party } from './Party';

/** Window of the player's guild. It closes when the player is no longer a member. */
export class GuildView extends TabWindow {
  static override skin = 'GuildViewSkin';
  override commands = [Events.guildLost, Events.partyIdChanged];

  protected override get pages() {
    return [
      GuildHallStackView,
      GuildSacrificeStackView,
      'GuildStageRoomStackView',
      GuildSkillStackView,
    ] as const;
  }

  override command(...[code]: Heard<this>): void {
    // guildLost closes the window whatever the player's guild id is, because loseParty sends it
    // without changing that id. partyIdChanged can also mean a new guild, so there the id decides.
    if (code === Events.guildLost || !Party.in?.isInParty) this.close();
  }
}

classes.register('GuildView', GuildView);
