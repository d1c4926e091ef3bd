import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import type { RedCheck } from '#player/PlayerCom';
import { asMember } from '#player/teams/TeamRecord';
import { fullestOf, TeamStarts, type TeamSwitch } from '#player/teams/TeamStarts';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { teamDungeonCalls } from './calls';
import { tell } from './events';
import { TeamDungeonInfo } from './TeamDungeonInfo';
import { TeamDungeonTeamInfo } from './TeamDungeonTeamInfo';

export const RED = 20_203;
const SWITCHES = {
  later: Events.teamLaterChanged,
  full: Events.teamFullChanged,
  join: Events.teamJoinChanged,
} as const;
/** Milliseconds between two requests for simulated members. */
const ROBOTS_MS = 5000;
/** Highest number of members with which a team still requests simulated players. */
const FEW = 2;

const mayEnter = (showsMessage = false): boolean =>
  SceneManager.in.checkCanEnterScene(SceneType.TEAM_DUNGEON, showsMessage);

/**
 * Component for dungeons that teams of three players fight in. It can join a team automatically, start the
 * dungeon when the team is full, and start it with an incomplete team after a minute.
 */
export class TeamDungeonCon
  extends TeamStarts<TeamDungeonTeamInfo>
  implements Handles<typeof teamDungeonCalls>
{
  static in: TeamDungeonCon | undefined;

  readonly teamDungeonInfoArr: TeamDungeonInfo[] = [];
  teamDungeonTeamInfoArr: TeamDungeonTeamInfo[] = [];
  /** True once the server has sent the dungeons that the player has passed. */
  isInitFinished = false;

  #remainingTimes = 0;
  /** Team that the player has asked to join through a link in the chat. */
  #link: { readonly dungeonId: number; readonly leaderRid: number } | undefined;
  protected override readonly redChecks: readonly RedCheck[] = [[RED, () => this.checkCanChallenge()]];

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('ShuraMysteryData'))
      if (row) this.teamDungeonInfoArr.push(new TeamDungeonInfo(row));
    this.teamDungeonInfoArr.sort((a, b) => a.id - b.id);
    this.set_remainingTimes((Data.getSystemParam('TEAM_DUNGEON_NUM') ?? 0) - this.owner.teamDungeonNum);
    for (const id of this.#doubleCycles)
      CronTriggerUtils.registerTriggerCycle(id, this.triggerRedTip, this.triggerRedTip, this);
  }

  override onDestroy(): void {
    for (const id of this.#doubleCycles)
      CronTriggerUtils.removeTriggerCycle(id, this.triggerRedTip, this.triggerRedTip, this);
    super.onDestroy();
  }

  get #doubleCycles(): readonly number[] {
    return (
      Data.getData('ActivityMgrData').find(row => row?.funcId === Feature.TEAM_DUNGEONS)?.doubleType ?? []
    );
  }

  getTeamDungeonInfoById(id: number): TeamDungeonInfo | undefined {
    return this.teamDungeonInfoArr.find(info => info.id === id);
  }

  get remainingTimes(): number {
    return this.#remainingTimes;
  }
  /** Ignores negative values and `NaN`. */
  set_remainingTimes(value: number): void {
    if (!(value >= 0) || value === this.#remainingTimes) return;
    this.#remainingTimes = value;
    tell(Events.teamEntriesChanged);
    this.triggerRedTip();
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.TEAM_DUNGEONS)) super.triggerRedTip();
  }

  /** Returns true if the player can still get rewards today, and the rewards are doubled at this time. */
  checkCanChallenge(): boolean {
    const activity = ActivityHallCon.in?.getInfo_FuncId(Feature.TEAM_DUNGEONS);
    return this.#remainingTimes > 0 && !!activity?.isInDoubleCycle;
  }

  get curTeamDungeonTeamInfo(): TeamDungeonTeamInfo | undefined {
    return this.team;
  }
  set_curTeamDungeonTeamInfo(team: TeamDungeonTeamInfo | undefined): void {
    if (this.setTeam(team)) tell(Events.teamChanged);
  }

  protected override mayEnter(): boolean {
    return mayEnter();
  }
  protected override startByItself(): void {
    this.reqStartDungeon();
  }
  protected override tellSwitch(which: TeamSwitch): void {
    tell(SWITCHES[which]);
  }

  /**
   * Requests simulated players every five seconds while the team is incomplete. Stops when the team ends or
   * the player can't enter the dungeon.
   */
  private checkIsNeedRot(): void {
    this.addCycle(ROBOTS_MS, () => {
      if (!this.team || !mayEnter()) this.removeTask();
      else if (this.team.memberNum <= FEW) this.reqRobotJoinTeam();
    });
  }

  reqTeamList(dungeonId: number): void {
    this.owner.hall.reqTeamList(dungeonId);
  }

  /**
   * Checks whether the player can create or join a team. If not, shows the reason and turns off automatic
   * joining.
   */
  #mayGather(dungeonId: number): boolean {
    const isTooHard = !this.getTeamDungeonInfoById(dungeonId)?.isCanChallenge;
    const mayGather =
      !refuses([!!this.team, 'team_dungeon_have_team']) &&
      hasRoom() &&
      mayEnter(true) &&
      !refuses([isTooHard, 'team_dungeon_unreach_condition']);
    if (!mayGather) this.set_isAutoJoin(false);
    return mayGather;
  }

  reqCreateTeam(dungeonId: number): boolean {
    if (!SceneManager.in.checkCanCreateTeam(SceneType.TEAM_DUNGEON) || !this.#mayGather(dungeonId))
      return false;
    this.owner.hall.reqCreateTeam(dungeonId);
    return true;
  }

  reqJoinTeam(dungeonId: number, leaderRid: number, isLink = false): boolean {
    if (!this.#mayGather(dungeonId)) return false;
    this.#link = isLink ? { dungeonId, leaderRid } : undefined;
    this.owner.hall.reqJoinTeam(dungeonId, leaderRid);
    return true;
  }

  /**
   * Joins the team with the most members, or creates a team. Ignores teams for other dungeons, which the last
   * list from the server may contain.
   */
  autoJoinTeam(dungeonId: number): boolean {
    const team = fullestOf(this.teamDungeonTeamInfoArr.filter(each => each.dungeonId === dungeonId));
    if (team) this.reqJoinTeam(team.dungeonId, team.leaderRid);
    else this.reqCreateTeam(dungeonId);
    return true;
  }

  reqLeaveTeam(): boolean {
    if (!this.team || !mayEnter(true)) return false;
    this.owner.hall.reqLeaveTeam();
    return true;
  }

  reqKickSomeoneOut(rid: number): boolean {
    if (!mayEnter(true) || !this.isLeader || !this.team?.memberOf(rid)) return false;
    this.owner.hall.reqKickSomeoneOut(rid);
    return true;
  }

  reqStartDungeon(): boolean {
    if (hasRoom() && mayEnter(true) && this.isLeader) {
      this.owner.hall.reqStartDungeon();
      return true;
    }
    this.set_isAutoChallenge_second(false);
    this.set_isAutoChallenge_full(false);
    return false;
  }

  reqRobotJoinTeam(): void {
    this.owner.hall.reqRobotJoinTeam();
  }

  /** Called by `TeamDungeonRoom` after a victory. */
  onTeamDungeonPass(dungeonId: number): void {
    this.getTeamDungeonInfoById(dungeonId)?.set_isFirstPass(true);
  }

  // Server calls

  onTeamDungeonInfo(dungeonIds: readonly number[]): void {
    for (const id of dungeonIds) this.getTeamDungeonInfoById(id)?.set_isFirstPass(true);
    this.isInitFinished = true;
    App.dispatch(Events.teamDungeonsKnown);
  }

  onTeamList(_ret: number, teams: readonly Struct<'TeamDungeonTeam'>[]): void {
    this.teamDungeonTeamInfoArr = teams.map(
      ({ dungeonId, leaderRid, players }) => new TeamDungeonTeamInfo(dungeonId, leaderRid, players),
    );
    tell(Events.teamsKnown);
  }

  onCreateTeam(ret: number, dungeonId: number): void {
    if (isRefused(ret)) return;
    const { owner } = this;
    this.set_curTeamDungeonTeamInfo(new TeamDungeonTeamInfo(dungeonId, owner.rid, [asMember(owner)]));
    this.checkIsNeedRot();
  }

  onJoinTeam(
    ret: number,
    dungeonId: number,
    leaderRid: number,
    players: readonly Struct<'TeamDungeonMember'>[],
  ): void {
    const isLinked = this.#link?.dungeonId === dungeonId && this.#link.leaderRid === leaderRid;
    if (isLinked) this.#link = undefined;
    if (isRefused(ret)) {
      this.reqTeamList(dungeonId);
      this.set_isAutoJoin(false);
      return;
    }
    this.set_curTeamDungeonTeamInfo(new TeamDungeonTeamInfo(dungeonId, leaderRid, players));
    if (isLinked) UI.in.openUI('CrossServerHallView');
  }

  onLeaveTeam(ret: number): void {
    if (!isRefused(ret)) this.set_curTeamDungeonTeamInfo(undefined);
  }

  onKickAnotherOut(ret: number, rid: number): void {
    if (!isRefused(ret)) this.team?.delTeamDungeonPlayerInfoByRid(rid);
  }

  onStartDungeon(ret: number): void {
    if (!isRefused(ret)) this.resetTimers();
  }

  /** Adds a member. The team may no longer exist when this call arrives. */
  onAnotherJoin(
    rid: number,
    name: string,
    robId: number,
    icon: number,
    level: number,
    grade: number,
    ability: number,
  ): void {
    this.team?.addTeamDungeonPlayerInfo({ rid, name, robId, icon, level, grade, ability });
  }

  onAnotherLeave(rid: number): void {
    if (rid === this.owner.rid) this.set_curTeamDungeonTeamInfo(undefined);
    else this.team?.delTeamDungeonPlayerInfoByRid(rid);
  }

  onTeamDissolve(): void {
    this.set_curTeamDungeonTeamInfo(undefined);
  }

  onBeKickedOut(): void {
    // Otherwise the player would join the same team again after ten seconds.
    this.set_isAutoJoin(false);
    this.set_curTeamDungeonTeamInfo(undefined);
  }
}

classes.register('com.TeamDungeonCon', TeamDungeonCon);
