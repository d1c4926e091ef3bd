/*
 * Fills one row of a team list from its `data`, and swaps the member's details for an invite
 * button when `data` is undefined. Subclasses supply the game mode, the player's right to remove
 * members and the removal itself.
 */
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { headOf } from '#ui/widgets/icons/showHead';
import type { BossBloodyPlayerItemSkin } from './skins';
import type { TeamMember } from './TeamRecord';

/**
 * Merges the skin's parts into the type of the class below, so `kickBtn` and the others need no
 * field declarations.
 */
export interface TeamMemberItem extends PartsOf<typeof BossBloodyPlayerItemSkin> {}

/** A team member, or a button that invites one. */
export abstract class TeamMemberItem extends ItemView<TeamMember | undefined> {
  static override skin = 'BossBloodyPlayerItemSkin';
  /** Game mode of the team, as a value of `InviteType`. Passed to the window that invites players. */
  protected abstract readonly inviteType: number;
  protected abstract readonly leads: boolean;
  protected abstract kick(rid: number): void;

  protected override addUI(): void {
    super.addUI();
    // Reads `data` at the tap, so the member removed is the one the row holds then.
    this.onTap(this.kickBtn, () => {
      if (this.data) this.kick(this.data.rid);
    });
    this.onTap(this.inviteBtn, () => UI.in.openUI('WantedInviteWindowView', this.inviteType));
  }

  override update(): void {
    const { data } = this;
    this.inviteBtn.visible = !data;
    this.memberGrp.visible = !!data;
    if (!data) return;
    this.leaderMarkGrp.visible = data.isLeader;
    this.playerNameTxt.text = data.name;
    this.lvTxt.text = data.level;
    this.powerTxt.text = data.ability;
    this.playerIcon.setHeadIcon(headOf({ icon: data.icon, avatarId: data.icon }));
    // Stays hidden on the player's own row, even for a leader.
    this.kickBtn.visible = this.leads && !data.isSelf;
  }
}
