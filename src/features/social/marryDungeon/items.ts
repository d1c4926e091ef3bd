/*
 * Draws three kinds of rows for the marriage dungeon: the masks, the open teams, and the places in
 * the player's own team. Each row takes its content from `data` and writes it to the parts of its
 * skin in `update`. What depends on the player's role, such as the hand or the button to kick,
 * comes from `FateCon.in`, which also receives the taps on buttons. The names registered at the
 * end are those by which a skin refers to a row, as `stageList` does with `FateStageItem`.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { TeamMember } from '#player/teams/TeamRecord';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { headOf } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import { FateCon } from '../marriage/FateCon';
import { nameOf } from './options';
import type { MarryDungeonTeamInfo } from './records';
import type { FateStageItemSkin, FateStagePlayerItemSkin, FateStageRoomItemSkin } from './skins';

export interface FateStageItem extends PartsOf<typeof FateStageItemSkin> {}

/** One of the six masks. The right mask is marked with a hand, which only the leader's teammate sees. */
export class FateStageItem extends ItemView<number> {
  static override skin = 'FateStageItemSkin';
  /**
   * The mark depends on the team and its leader, not only on `data`, so a mask also has to hear of
   * changes to the team.
   */
  override commands = [Events.coupleTeamChanged];
  readonly #hand = new EffectSlot();

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.nameTxt.text = nameOf(data);
    const con = FateCon.in;
    // A player without a team isn't a leader either, so the team is tested as well. With
    // `systemFlag` 4, the leader's teammate sees the mark on mask 4 alone, and the leader sees
    // none.
    const isRight = !!con?.myTeamInfo && !con.isLeader && con.systemFlag === data;
    show(this.promptFlag, isRight);
    // Called for the other masks too, with `undefined` as the name, so that a hand from an earlier
    // update doesn't stay.
    this.#hand.show(this.handGroup, ConstD.getUIEffect('yindao_shou/'), isRight ? 'xiaoshouzhi' : undefined);
  }

  protected override removeUI(): void {
    this.#hand.dispose();
  }
}

export interface FateStageRoomItem extends PartsOf<typeof FateStageRoomItemSkin> {}

/** Row of a team that still has a free place. */
export class FateStageRoomItem extends ItemView<MarryDungeonTeamInfo | undefined> {
  static override skin = 'FateStageRoomItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.joinBtn, () => {
      // Reads `data` at the time of the tap, so the button joins the team that the row shows now.
      if (this.data) FateCon.in?.reqMarryDungeonJoinTeam(this.data.leaderRid);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.numTxt.text = `${data.memberNum}/${data.TOTAL_MEMBER}`;
    this.roomNameTxt.text = data.getLeaderName();
  }
}

export interface FateStagePlayerItem extends PartsOf<typeof FateStagePlayerItemSkin> {}

/** A member of the player's team, or a free place with a button to invite the mate. */
export class FateStagePlayerItem extends ItemView<TeamMember | undefined> {
  static override skin = 'FateStagePlayerItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.kickBtn, () => {
      if (this.data) FateCon.in?.reqMarryDungeonKickSomeoneOut(this.data.rid);
    });
    this.onTap(this.inviteBtn, () => FateCon.in?.inviteMarryDungeon());
  }

  override update(): void {
    const { data } = this;
    // Both parts are set before the early return, because the same row can change between a member
    // and a free place.
    show(this.teamGrp, !!data);
    show(this.inviteBtn, !data);
    if (!data) return;
    const { icon, isLeader, isSelf } = data;
    // An `icon` without a portrait is the ID of an avatar.
    this.playerIcon.setHeadIcon(headOf({ icon, avatarId: icon }));
    this.playerNameTxt.text = data.name;
    this.lvTxt.text = Msg.getPHE('hero_level_lv_txt', data.level);
    this.powerTxt.text = Msg.getPHE('common_ability_desc', data.ability);
    show(this.leaderMarkGrp, isLeader);
    // The leader sees this button on the teammate's row, but not on their own.
    show(this.kickBtn, !!FateCon.in?.isLeader && !isSelf);
  }
}

classes.register('FateStageItem', FateStageItem);
classes.register('FateStageRoomItem', FateStageRoomItem);
classes.register('FateStagePlayerItem', FateStagePlayerItem);
