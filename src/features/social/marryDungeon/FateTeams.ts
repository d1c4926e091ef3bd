import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { ItemUtils } from '#data/ItemUtils';
import type { ItemLike } from '#data/items';
import { Outcome, SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { isA } from '#platform/core/classes';
import { Random } from '#platform/core/Random';
import type { Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { asMember } from '#player/teams/TeamRecord';
import { fullestOf } from '#player/teams/TeamStarts';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { FatePart } from '../marriage/FatePart';
import { OPTIONS } from './options';
import { MarryDungeonTeamInfo } from './records';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.marryDungeonNumChanged]: undefined;
    [Events.coupleTeamChanged]: number;
    [Events.coupleOptionChosen]: undefined;
    [Events.coupleJoinChanged]: undefined;
    [Events.coupleLaterChanged]: undefined;
    [Events.fateKnown]: undefined;
    [Events.coupleTeamReplaced]: undefined;
    [Events.coupleTeamsKnown]: undefined;
    [Events.coupleTeamMade]: undefined;
    [Events.coupleTeamLeft]: undefined;
    [Events.coupleMembersChanged]: undefined;
    [Events.coupleStarted]: undefined;
    [Events.coupleTeamEnded]: undefined;
  }
}

/** Index of the page in `FateView`. */
const STAGE_PAGE = 2;
/** Seconds until a player who was removed from a team requests the list of open teams. */
const SOON = 0.3;

type Members = readonly Struct<'MarryDungeonMember'>[];

/**
 * Teams of two players for the marriage dungeon. One of six masks is the right one, and the leader starts the dungeon
 * by selecting a mask. The client of the other member chooses the right mask at random. This member can give the leader
 * a hint.
 */
export class FateTeams extends FatePart {
  teamList: MarryDungeonTeamInfo[] = [];
  #team: MarryDungeonTeamInfo | undefined;
  /** Number of the mask that the leader has selected or the member has suggested, from 1 to 6. 0 if there is none. */
  flag = 0;
  /**
   * Number of the right mask, from 1 to 6. The member's client chooses this mask at random. 0 if the player leads the
   * team or has no team.
   */
  systemFlag = 0;
  #dialog: ReturnType<typeof Prompt.confirm> | undefined;
  /** Number of fights with rewards until the next reset. The player's property of this name counts them. */
  marryDungeonNum = 0;
  #rewards: ItemLike[] | undefined;

  initTeams(): void {
    this.marryDungeonNum = Data.getSystemParam('MARRY_DUNGEON_NUM') ?? 0;
  }

  get marryDungeonDropRewards(): ItemLike[] {
    return (this.#rewards ??= DropGroupUtils.getAllDropItems(
      Data.getSystemParam('MARRY_DUNGEON_DROP_ID') ?? 0,
    ));
  }

  remainIncomeCount(): number {
    return this.marryDungeonNum - this.owner.marryDungeonNum;
  }
  canGainInDungeon(): boolean {
    return this.isOpen(false) && this.fate.isMarried && this.remainIncomeCount() > 0;
  }

  // The player's team

  get myTeamInfo(): MarryDungeonTeamInfo | undefined {
    return this.#team;
  }
  /** Same as `myTeamInfo`. All components with teams have a property of this name. */
  get team(): MarryDungeonTeamInfo | undefined {
    return this.#team;
  }
  get isLeader(): boolean {
    return !!this.#team?.isLeader;
  }

  set_curTeamDungeonTeamInfo(team: MarryDungeonTeamInfo | undefined): void {
    if (team !== this.#team) {
      this.#team = team;
      this.fate.restartLater();
      App.dispatch(Events.coupleTeamReplaced);
    }
    if (team) {
      // The player can't accept an invitation while in a team.
      this.closeDialog();
      if (!this.isLeader) this.systemFlag ||= Math.round(Random.range(1, OPTIONS.length));
    } else {
      this.systemFlag = 0;
      this.onShowDungeonPrompt(0);
    }
    App.dispatch(Events.coupleTeamChanged, this.systemFlag);
  }

  // Requests

  reqMarryDungeonTeamList(): void {
    this.owner.hall.reqMarryDungeonTeamList();
  }

  /** Requests a new team. Returns whether the request was sent. */
  reqMarryDungeonCreateTeam(): boolean {
    if (!SceneManager.in.checkCanCreateTeam(SceneType.MARRIAGE_DUNGEON)) return false;
    this.owner.hall.reqMarryDungeonCreateTeam();
    return true;
  }

  reqMarryDungeonJoinTeam(leaderRid: number): boolean {
    if (refuses([!!this.#team, 'team_dungeon_have_team'])) return false;
    if (!hasRoom() || !this.fate.mayEnter()) return false;
    this.owner.hall.reqMarryDungeonJoinTeam(leaderRid);
    return true;
  }

  /** Joins the open team with the most members. If there is no open team, creates a new one. */
  quickJoin(): boolean {
    const team = fullestOf(this.teamList);
    return team ? this.reqMarryDungeonJoinTeam(team.leaderRid) : this.reqMarryDungeonCreateTeam();
  }

  reqMarryDungeonLeaveTeam(): void {
    const isInside = isA(SceneManager.in.room, 'MarryDungeonRoom');
    if (!refuses([isInside, 'boss_personal_fight'])) this.owner.hall.reqMarryDungeonLeaveTeam();
  }

  reqMarryDungeonKickSomeoneOut(rid: number): void {
    this.owner.hall.reqMarryDungeonKickSomeoneOut(rid);
  }

  reqMarryDungeonStartDungeon(): void {
    if (!refuses([!this.isLeader, 'battle_not_leader']))
      this.owner.hall.reqMarryDungeonStartDungeon(this.flag || 1);
  }

  /**
   * If the player leads the team, starts the dungeon with the mask `option`. Otherwise sends this mask to the leader as
   * a hint.
   */
  sendDungeonPrompt(option: number): void {
    if (refuses([!this.#team, 'msg_team_no'])) return;
    if (this.isLeader) {
      this.flag = option;
      this.reqMarryDungeonStartDungeon();
    } else if (option) {
      this.owner.hall.sendDungeonPrompt(option, this.systemFlag);
      this.onShowDungeonPrompt(option);
    }
  }

  inviteMarryDungeon(showsMessage = true): void {
    if (showsMessage) Prompt.msgId('fate_send_invite_success');
    this.owner.hall.inviteMarryDungeon();
  }

  closeDialog(): void {
    this.#dialog?.close();
    this.#dialog = undefined;
  }

  // Server calls

  onMarryDungeonTeamList(teams: readonly Struct<'MarryDungeonTeam'>[]): void {
    this.teamList = teams.map(({ leaderRid, items }) => new MarryDungeonTeamInfo(leaderRid, items));
    const own = this.teamList.find(team => team.memberOf(this.owner.rid));
    if (own) this.set_curTeamDungeonTeamInfo(own);
    App.dispatch(Events.coupleTeamsKnown);
  }

  onMarryDungeonCreateTeam(ret: number): void {
    if (isRefused(ret)) return;
    const { owner } = this;
    const leader = { ...asMember(owner), ability: owner.clientAbility };
    this.set_curTeamDungeonTeamInfo(new MarryDungeonTeamInfo(owner.rid, [leader]));
    this.inviteMarryDungeon(false);
    App.dispatch(Events.coupleTeamMade);
  }

  onMarryDungeonJoinTeam(ret: number, leaderRid: number, items: Members): void {
    if (isRefused(ret)) return;
    this.set_curTeamDungeonTeamInfo(new MarryDungeonTeamInfo(leaderRid, items));
    App.dispatch(Events.coupleTeamMade);
  }

  onMarryDungeonLeaveTeam(): void {
    this.set_curTeamDungeonTeamInfo(undefined);
    App.dispatch(Events.coupleTeamLeft);
  }

  onMarryDungeonKickAnotherOut(ret: number, rid: number): void {
    if (isRefused(ret)) return;
    this.#team?.removeMember(rid);
    App.dispatch(Events.coupleMembersChanged);
  }

  onMarryDungeonBeKickedOut(): void {
    this.fate.set_isAutoJoin(false);
    this.set_curTeamDungeonTeamInfo(undefined);
    this.fate.addOnceTimer(SOON, () => this.reqMarryDungeonTeamList());
    App.dispatch(Events.coupleMembersChanged);
  }

  onMarryDungeonAnotherJoin(_rid: number, member: Struct<'MarryDungeonMember'>): void {
    if (!this.#team) return;
    this.#team.addMember(member.rid, member);
    App.dispatch(Events.coupleMembersChanged);
  }

  onMarryDungeonAnotherLeave(rid: number): void {
    if (!this.#team) return;
    this.#team.removeMember(rid);
    App.dispatch(Events.coupleMembersChanged);
  }

  onMarryDungeonTeamDissolve(): void {
    if (this.#team) {
      this.reqMarryDungeonTeamList();
      this.set_curTeamDungeonTeamInfo(undefined);
    }
    App.dispatch(Events.coupleTeamEnded);
  }

  onMarryDungeonStartDungeon(ret: number): void {
    if (isRefused(ret)) return;
    this.fate.autoChallengeTimer_second.reset();
    App.dispatch(Events.coupleStarted);
  }

  onMarryDungeonOver(isPassed: boolean, items: readonly Struct<'ItemInfo'>[]): void {
    const drops = isPassed && items?.length ? ItemUtils.decodeDropItems(items) : undefined;
    SceneManager.in.battleOver(
      0,
      SceneType.MARRIAGE_DUNGEON,
      0,
      isPassed ? Outcome.VICTORY : Outcome.DEFEAT,
      drops,
    );
  }

  onShowDungeonPrompt(option: number): void {
    this.flag = option;
    App.dispatch(Events.coupleOptionChosen);
  }

  onMarryDungeonInvite(ret: number): void {
    tellRefusal(ret);
  }

  /** Asks the player whether to join the mate's team. Closes the question about an earlier invitation first. */
  onBeMarryDungeonInvite(leaderRid: number): void {
    this.closeDialog();
    this.#dialog = Prompt.confirm(Msg.getPHE('fate_invite_join_dungeon'), null, null, () => {
      this.reqMarryDungeonJoinTeam(leaderRid);
      UI.in.openUI('FateView', STAGE_PAGE);
    });
  }
}
