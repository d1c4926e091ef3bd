/*
 * Shows all guilds to a player who is in one, together with the player's own post and a button to
 * leave. The list is requested on opening and filled again when the answer arrives. Leaving isn't
 * handled on the tap: the window waits for the change of the guild, and then opens the window for
 * players without one. The rows reuse the class from that window, with applying switched off.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { GuildCreateItem } from './GuildCreateView';
import { LEAVE } from './memberMenu';
import { showOwnPost } from './ownPost';
import { Party } from './Party';
import { ALL_PARTIES } from './PartyEntry';
import type { GuildListViewSkin } from './skins';

export interface GuildListView extends PartsOf<typeof GuildListViewSkin> {}

/** Window with all guilds, for players who are already in a guild. */
export class GuildListView extends DialogView {
  static override skin = 'GuildListViewSkin';
  override commands = [Events.guildsKnown, Events.partyIdChanged];

  protected override onOpen(): void {
    Party.in?.searchPartyList(1, ALL_PARTIES);
  }

  protected override addUI(): void {
    super.addUI();
    // Uses the same entry as the member menu, so leaving follows one path from both places.
    this.onTap(this.quitBtn, () => Party.in?.menuHandler(LEAVE));
  }

  override update(): void {
    showOwnPost(this);
    this.partyList.collection = Party.in?.getPartyList() ?? [];
    this.partyList.scrollV = 0;
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.guildsKnown) {
      this.partyList.collection = Party.in?.getPartyList() ?? [];
    } else if (!Party.in?.isInParty) {
      // Reached when the player's guild has changed and there is none now, whether the player left
      // through this window or not.
      this.close();
      UI.in.openUI('GuildCreateView');
    }
  }
}

/** Row of a guild. The button to apply does nothing here. */
export class GuildListItemView extends GuildCreateItem {
  /**
   * Drops the events of the base class, since the state of applications has no use for a member.
   */
  override commands = [];

  protected override apply(): void {}

  override update(): void {
    // Must come first. The base class sets the state and shows `checkGroup` by its own rules, and
    // the two lines below override that.
    super.update();
    this.currentState = '2';
    show(this.checkGroup, false);
  }
}

classes.register('GuildListView', GuildListView);
classes.register('GuildListItemView', GuildListItemView);
