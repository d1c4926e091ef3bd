/*
 * Draws the entries of the guild stage lists: the card of a stage, the row of a team to join and
 * the row of a member. Each view gets its record as `data` and copies it into the parts of its
 * skin in `update`. Taps go to `PartyDungeonCon` as requests and change nothing here directly. The
 * card also listens for the end of a stage to redraw itself. The classes are registered by name at
 * the end, because skins refer to renderers by string.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { TeamMember } from '#player/teams/TeamRecord';
import { ItemView } from '#ui/ItemView';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { headOf } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import { PartyDungeonCon } from './PartyDungeonCon';
import { PartyDungeonInfo, type PartyDungeonTeamInfo } from './records';
import type { GuildStageItemSkin, GuildStagePlayerItemSkin, GuildStageRoomItemSkin } from './skins';

/**
 * Merges with the class of the same name, so that the parts of the skin, such as `nameTxt`, are
 * typed as its members. The other two views do the same.
 */
export interface GuildStageItem extends PartsOf<typeof GuildStageItemSkin> {}

/**
 * Card of a stage. Shows the rewards for the first victory. If the player has already cleared the stage,
 * shows the experience for a victory.
 */
export class GuildStageItem extends ItemView<PartyDungeonInfo> {
  static override skin = 'GuildStageItemSkin';
  override commands = [Events.guildStageOver];
  /**
   * Belongs to this card and is disposed of in `removeUI`.
   */
  readonly #figure = new FigureSlot();

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.nameTxt.text = data.name;
    this.#figure.show(this.bossGrp, data.bossPic);
    const isPassed = data.status === PartyDungeonInfo.STATE_PASS;
    // Checked before `isUnlock`, so a cleared stage keeps this text even if the guild's level is
    // below the limit.
    if (isPassed) this.rewardTxt.text = Msg.getPHE('team_dungeon_pass_reward');
    else if (data.isUnlock) this.rewardTxt.text = Msg.getPHE('team_dungeon_first_pass_reward');
    else this.rewardTxt.text = Msg.getPHE('party_dungeon_unlock_lv', data.levelLimit);
    // A locked stage also shows the rewards for the first victory, next to the level that it
    // needs.
    this.itemList.collection = isPassed ? data.passDropIdItems2 : data.firstDropIdItems;
  }

  override command(...[, change]: Heard<this>): void {
    if (change?.stageId === this.data?.id) this.update();
  }

  protected override removeUI(): void {
    this.#figure.dispose();
  }
}

export interface GuildStageRoomItem extends PartsOf<typeof GuildStageRoomItemSkin> {}

/** Row of a team that still has a free place. */
export class GuildStageRoomItem extends ItemView<PartyDungeonTeamInfo> {
  static override skin = 'GuildStageRoomItemSkin';

  protected override addUI(): void {
    super.addUI();
    // Reads `data` at the time of the tap, so the request fits the team that the row shows then.
    this.onTap(this.joinBtn, () => {
      if (this.data) PartyDungeonCon.in?.reqPartyDungeonJoinTeam(this.data.stageId, this.data.leaderRid);
    });
  }

  override update(): void {
    if (!this.data) return;
    this.roomNameTxt.text = this.data.getLeaderName();
    this.numTxt.text = `${this.data.memberNum}/${this.data.TOTAL_MEMBER}`;
  }
}

export interface GuildStagePlayerItem extends PartsOf<typeof GuildStagePlayerItemSkin> {}

/** A member of the player's team. */
export class GuildStagePlayerItem extends ItemView<TeamMember> {
  static override skin = 'GuildStagePlayerItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.kickBtn, () => {
      if (this.data) PartyDungeonCon.in?.reqPartyDungeonKickSomeoneOut(this.data.rid);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    // `PartyDungeonMember` has a single number for the picture, so `icon` fills both fields.
    this.playerIcon.setHeadIcon(headOf({ icon: data.icon, avatarId: data.icon }));
    this.playerNameTxt.text = data.name;
    this.lvTxt.text = Msg.getPHE('common_level_desc', data.level);
    this.powerTxt.text = Msg.getPHE('common_ability_desc', data.ability);
    show(this.leaderMarkGrp, data.isLeader);
    // Only the leader sees the button, and not in their own row. Without a controller it is
    // hidden.
    show(this.kickBtn, !!PartyDungeonCon.in?.isLeader && !data.isSelf);
  }
}

classes.register('GuildStageItem', GuildStageItem);
classes.register('GuildStageRoomItem', GuildStageRoomItem);
classes.register('GuildStagePlayerItem', GuildStagePlayerItem);
