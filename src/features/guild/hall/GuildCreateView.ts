/*
 * Lists the guilds for a player who has none, and lets the player apply to one. Opening the window
 * requests the list, and the answer arrives as an event that fills it, so until then it shows what
 * `Party` already holds. Each row follows the state of its own application through events. Once
 * the player has joined a guild, the window gives way to the guild's main window. The row class is
 * also the base of the row in the list for members.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { setBtnEnabled } from '#ui/common/locks';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { hasJoined } from './hasJoined';
import { Party } from './Party';
import { showPlace } from './place';
import type { PartyRankInfo } from './records';
import type { GuildCreateItemSkin, GuildCreateViewSkin } from './skins';

/**
 * Merges with the class below, so that the parts of the skin are typed members of it. The class
 * doesn't create them itself.
 */
export interface GuildCreateView extends PartsOf<typeof GuildCreateViewSkin> {}

/** Window with all guilds, for players without a guild. The player can apply to a guild or found a new one. */
export class GuildCreateView extends DialogView<{ readonly closeShowCity?: boolean }> {
  static override skin = 'GuildCreateViewSkin';
  override commands = [Events.guildsKnown, Events.partyIdChanged];

  protected override onOpen(): void {
    Party.in?.searchPartyList(1, Party.SEARCH_MAX_NUM);
  }

  protected override addUI(): void {
    super.addUI();
    // Both ways out of the window go through `#leave`, so that neither skips the return to the
    // city.
    this.panelBottomView.backHandler = this.panelBottomView.closeHandler = () => this.#leave();
    this.onTap(this.createBtn, () => UI.in.openUI('GuildCreateWindow'));
  }

  #leave(): void {
    // Read before closing, so that the decision doesn't depend on the parameters outliving the
    // window.
    const leadsBack = this.params?.closeShowCity;
    this.close();
    if (leadsBack) UI.in.openUI('HomeCityView');
  }

  /**
   * Goes back to the top of the list. The event handler below replaces the rows without doing so,
   * which leaves the scroll position alone when an answer comes while the player is reading.
   */
  override update(): void {
    this.partyList.collection = Party.in?.getPartyList() ?? [];
    this.partyList.scrollV = 0;
  }

  override command(...[code, change]: Heard<this>): void {
    if (code === Events.guildsKnown) {
      this.partyList.collection = Party.in?.getPartyList() ?? [];
    } else if (hasJoined(change)) {
      this.close();
      UI.in.openUI('GuildView');
    }
  }
}

export interface GuildCreateItem extends PartsOf<typeof GuildCreateItemSkin> {}

/** Row of a guild, with a button to apply. */
export class GuildCreateItem extends ItemView<PartyRankInfo> {
  static override skin = 'GuildCreateItemSkin';
  override commands = [Events.guildApplied, Events.guildInvitesKnown];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.applyBtn, () => this.apply());
  }

  /**
   * Protected so that the row for guild members can replace it. Nothing is sent while the row has
   * no data.
   */
  protected apply(): void {
    const { partyId, name } = this.data ?? {};
    if (partyId && name) Party.in?.applyInParty(partyId, name, Player.in?.name ?? '');
  }

  override update(): void {
    const { data: party } = this;
    if (!party) return;
    // State 2 is for players who already have a guild.
    this.currentState = Player.in?.partyId ? '2' : '1';
    // Indexes start at 0 and places at 1, so the row with index 0 shows place 1.
    showPlace(this, this.itemIndex + 1, false);
    this.nameTxt.text = party.name;
    this.levelTxt.text = `(${Msg.getPHE('common_level_desc_1', party.level)})`;
    this.abilityTxt.text = CurrencyConstD.formatMoney(party.abilityApplyNeed);
    this.memberTxt.text = `${party.curNum}/${party.maxNum}`;
    this.leaderTxt.text = party.leaderName;
    show(this.autoGroup, party.vipAutoAccept);
    show(this.checkGroup, !party.vipAutoAccept);
    this.#showApplication(party);
  }

  override command(...[code, data]: Heard<this>): void {
    if (!this.data) return;
    // The order of the two conditions matters: `data.partyId` belongs to the event about a single
    // application, and is read only for that one. The event about invitations updates every row.
    if (code === Events.guildInvitesKnown || data.partyId === this.data.partyId)
      this.#showApplication(this.data);
  }

  /**
   * A member sees the button, but disabled. A player without a guild sees an enabled button, or
   * the text in its place after applying. Membership is checked first, so a leftover application
   * doesn't hide the button from a member.
   */
  #showApplication({ partyId }: PartyRankInfo): void {
    const isMember = !!Party.in?.isInParty;
    const hasApplied = !isMember && !!Party.in?.hasApplyPartyByPartyId(partyId);
    show(this.applyBtn, !hasApplied);
    setBtnEnabled(this.applyBtn, !isMember);
    show(this.appliedTxt, hasApplied);
  }
}

classes.register('GuildCreateView', GuildCreateView);
classes.register('GuildCreateItem', GuildCreateItem);
