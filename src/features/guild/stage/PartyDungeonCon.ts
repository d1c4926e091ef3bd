/*
 * Keeps the client's picture of the guild's stages and of the player's team in step with the
 * server. Requests go out through `owner.hall`, and the answers arrive in the `on...` methods,
 * which update `dungeonList`, `teamList` or the team before they raise events for the views. A
 * request changes no team by itself; the team is set or cleared when the server answers. The base
 * class `TeamStarts` holds the team and the switches for automatic play, and calls back through
 * the protected overrides. Events that go through `#tell` are dropped until the first list of
 * stages has arrived.
 */
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import { NoMoreConst } from '#data/NoMoreConst';
import { Outcome, SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App, type AppEvents } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import type { RedCheck } from '#player/PlayerCom';
import { TaskCon } from '#player/tasks/TaskCon';
import { asMember } from '#player/teams/TeamRecord';
import { fullestOf, TeamStarts, type TeamSwitch } from '#player/teams/TeamStarts';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { partyDungeonCalls } from './calls';
import { PartyDungeonInfo, PartyDungeonTeamInfo } from './records';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.guildStagesKnown]: undefined;
    [Events.guildTeamMade]: undefined;
    [Events.guildTeamsKnown]: undefined;
    [Events.guildTeamChanged]: undefined;
    [Events.guildTeamLeft]: undefined;
    [Events.guildTeamDissolved]: undefined;
    [Events.guildStageStarted]: undefined;
    /** Undefined if any stage can have changed. */
    [Events.guildStageOver]: { stageId: number } | undefined;
    [Events.guildFullChanged]: undefined;
    [Events.guildLaterChanged]: undefined;
    [Events.guildTeamReplaced]: undefined;
    [Events.guildJoinChanged]: undefined;
  }
}

/**
 * Argument with which `GuildView` opens after a successful join through a link.
 */
const PAGE = 2;
/** Milliseconds until a player who was removed from a team requests the list of other teams. */
const PAUSE = 300;
/**
 * Event for each switch of the base class. `tellSwitch` looks it up by the switch's name, so the
 * keys have to match `TeamSwitch`.
 */
const SWITCHES = {
  full: Events.guildFullChanged,
  later: Events.guildLaterChanged,
  join: Events.guildJoinChanged,
} as const;

/**
 * Red point for fights that still bring the normal rewards; its condition is in `redChecks`.
 */
const FIGHTS_RED = 20_509;
/**
 * Red points for the two tasks of the guild's city. `accepted` means that the task is running, `canSumbit` that its
 * reward can be claimed.
 */
const TASK_REDS = [
  [20_518, 'accepted'],
  [20_520, 'accepted'],
  [20_519, 'canSumbit'],
  [20_521, 'canSumbit'],
] as const;

type Items = readonly Struct<'ItemInfo'>[];

/** The stages that members of a guild play in teams of three, and the player's team. */
export class PartyDungeonCon
  extends TeamStarts<PartyDungeonTeamInfo>
  implements Handles<typeof partyDungeonCalls>
{
  /**
   * Current instance, or undefined if there is none. The delayed request in
   * `onPartyDungeonBeKickedOut` compares it with `this` to notice that it has been replaced.
   */
  static in: PartyDungeonCon | undefined;

  /**
   * Becomes true with the first list of stages. Until then `#tell` stays silent.
   */
  isInitFinished = false;
  /** Stages, sorted by ID. */
  readonly dungeonList: readonly PartyDungeonInfo[] = Data.getData('PartyDungeonData')
    .map(row => new PartyDungeonInfo(row))
    .sort((a, b) => a.id - b.id);
  /**
   * Teams from the latest answer of the server. Each answer replaces the whole array, so don't
   * keep a reference to it.
   */
  teamList: PartyDungeonTeamInfo[] = [];
  /** Team that the player wanted to join through a link. The page selects the stage of this team. */
  reqData: { readonly dungeonId: number; readonly leaderRid: number; readonly clientLink: true } | undefined =
    undefined;
  /**
   * Pairs of a red point's code and its condition. The conditions from `TASK_REDS` receive a task
   * ID and read the field named by `state`: 20_518 lights up if the task's `accepted` is truthy. A
   * missing `TaskCon` or an unknown task counts as false.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [FIGHTS_RED, () => this.#isMember && this.remainChallengeCount > 0],
    ...TASK_REDS.map(
      ([code, state]): RedCheck => [
        code,
        taskId => this.#isMember && !!TaskCon.in?.getTaskInfo(taskId)?.[state],
      ],
    ),
  ];

  /**
   * A `partyId` of 0 counts as having no guild.
   */
  get #isMember(): boolean {
    return NewFunction.isOpen(Feature.GUILD) && this.owner.partyId > 0;
  }

  /**
   * Skips the checks of the base class while the stages are closed to the player, although
   * `#isMember` alone could already be true.
   */
  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.GUILD_STAGES)) super.triggerRedTip();
  }

  // Stages

  getPartyDungeonInfo(id: number): PartyDungeonInfo | undefined {
    return this.dungeonList.find(stage => stage.id === id);
  }
  /**
   * Position in the sorted `dungeonList`, or -1 for an unknown ID.
   */
  getItemIndex(id: number): number {
    return this.dungeonList.findIndex(stage => stage.id === id);
  }

  /** ID of the stage that the page selects: the stage of the player's team, or else the highest one that is open. */
  get defaultDungeonId(): number | undefined {
    if (this.team) return this.team.stageId;
    // Open stages end at the first locked one. With level limits 1, 3 and 5 and a guild of level
    // 4, `end` is 2, the slice keeps two stages, and the second is selected. If no stage is
    // locked, `end` is -1 and the whole list counts.
    const end = this.dungeonList.findIndex(({ isUnlock }) => !isUnlock);
    const open = end < 0 ? this.dungeonList : this.dungeonList.slice(0, end);
    // If even the first stage is locked, `open` is empty and the first stage is selected anyway.
    // The result is undefined only if the table has no rows.
    return (open.at(-1) ?? this.dungeonList[0])?.id;
  }

  /**
   * Not limited to 0: without the system parameter, one counted victory gives -1. Compare it with
   * `> 0` or `<= 0`, not with `=== 0`. The same holds for `remainHelpCount`.
   */
  get remainChallengeCount(): number {
    return (Data.getSystemParam('PARTY_DUNGEON_NUM') ?? 0) - this.owner.partyDungeonNum;
  }
  get remainHelpCount(): number {
    return (Data.getSystemParam('PARTY_DUNGEON_HELP_NUM') ?? 0) - this.owner.partyDungeonHelpNum;
  }

  // Team

  get myTeamInfo(): PartyDungeonTeamInfo | undefined {
    return this.team;
  }
  /**
   * Answers that bring, replace or end the team pass through here. `guildTeamReplaced` depends on
   * the result of `setTeam`; the callers raise their own event afterwards in either case.
   */
  set_curTeamDungeonTeamInfo(team: PartyDungeonTeamInfo | undefined): void {
    if (this.setTeam(team)) this.#tell(Events.guildTeamReplaced);
  }

  /** Raises an event if the server has already sent the stages. */
  #tell(code: keyof AppEvents): void {
    // With `string` as the type argument, the compiler doesn't ask for a payload. Pass only codes
    // whose payload can be undefined.
    if (this.isInitFinished) App.dispatch<string>(code);
  }

  protected override mayEnter(isAsked = false): boolean {
    return SceneManager.in.checkCanEnterScene(SceneType.GUILD_STAGE, isAsked);
  }
  /**
   * Takes the same path as other starts, so a lone player without rewards left gets the prompt
   * here too.
   */
  protected override startByItself(): void {
    this.reqPartyDungeonStartDungeon();
  }
  protected override tellSwitch(which: TeamSwitch): void {
    this.#tell(SWITCHES[which]);
  }

  // Requests

  getPartyDungeonList(): void {
    this.owner.hall.getPartyDungeonList();
  }

  reqPartyDungeonTeamList(stageId: number): void {
    this.owner.hall.reqPartyDungeonTeamList(stageId);
  }

  /** Requests a new team for a stage. Returns whether the request was sent. */
  reqPartyDungeonCreateTeam(stageId: number): boolean {
    // The checks stop at the first one that fails, and then nothing is sent. A result of true
    // doesn't mean that the team exists: `onPartyDungeonCreateTeam` can still bring a refusal.
    if (!hasRoom() || !this.mayEnter(true)) return false;
    if (!SceneManager.in.checkCanCreateTeam(SceneType.GUILD_STAGE)) return false;
    this.owner.hall.reqPartyDungeonCreateTeam(stageId);
    return true;
  }

  reqPartyDungeonJoinTeam(stageId: number, leaderRid: number, isLink = false): boolean {
    if (refuses([!!this.team, 'team_dungeon_have_team']) || !hasRoom() || !this.mayEnter(true)) return false;
    this.owner.hall.reqPartyDungeonJoinTeam(stageId, leaderRid);
    // Remembered for the answer, which opens `GuildView` only after a join through a link. An
    // ordinary join clears it, so that an older link has no effect on the new answer.
    this.reqData = isLink ? { dungeonId: stageId, leaderRid, clientLink: true } : undefined;
    return true;
  }

  /**
   * Joins the team with the most members, or creates one if there is none. Checks the stage, because `teamList` can
   * still belong to another stage.
   */
  quickJoin(stageId: number): boolean {
    const team = fullestOf(this.teamList.filter(each => each.stageId === stageId));
    if (team) this.reqPartyDungeonJoinTeam(team.stageId, team.leaderRid);
    else this.reqPartyDungeonCreateTeam(stageId);
    return true;
  }

  reqPartyDungeonLeaveTeam(): void {
    // The player can't leave the team while in the room of the fight. The room's class is given by
    // its name, so this module doesn't have to import it.
    const isFighting = isA(SceneManager.in.room, 'PartyDungeonRoom');
    if (!refuses([isFighting, 'boss_personal_fight'])) this.owner.hall.reqPartyDungeonLeaveTeam();
  }

  reqPartyDungeonKickSomeoneOut(rid: number): void {
    this.owner.hall.reqPartyDungeonKickSomeoneOut(rid);
  }

  /** Starts the stage. Asks first if the player is alone and can't get any more rewards today. */
  reqPartyDungeonStartDungeon(): void {
    const send = () => this.owner.hall.reqPartyDungeonStartDungeon();
    // True for a lone player with no normal and no helping rewards left. With a second member, or
    // with one helping reward left, the request goes out at once.
    const isVain = this.team?.memberNum === 1 && this.remainChallengeCount <= 0 && this.remainHelpCount <= 0;
    if (!isVain || NoMoreConst.partyDungeonChallenge) {
      send();
      return;
    }
    const onSure = (isNoMore: boolean) => {
      // Once set, the flag makes later starts skip the prompt. `||=` never turns it back to false.
      NoMoreConst.partyDungeonChallenge ||= isNoMore;
      send();
    };
    const labels = Msg.getContent('get_item_and_challenge_next');
    Prompt.confirm(Msg.getPHE('party_challenge_msg'), null, labels, onSure, null, this, true);
  }

  // Answers

  onPartyDungeonList(stages: readonly Struct<'PartyDungeonState'>[]): void {
    // Updates the existing objects, so views that hold a stage see its new status. Stages that the
    // table doesn't contain are ignored.
    for (const stage of stages) this.getPartyDungeonInfo(stage.id)?.setStruct(stage);
    // Later lists, such as the one requested after each victory, update the stages without raising
    // this event again.
    if (this.isInitFinished) return;
    this.isInitFinished = true;
    App.dispatch(Events.guildStagesKnown);
  }

  onPartyDungeonTeamList(teams: readonly Struct<'PartyDungeonTeam'>[]): void {
    this.teamList = teams.map(
      ({ dungeonId, leaderRid, items }) => new PartyDungeonTeamInfo(dungeonId, leaderRid, items),
    );
    // A listed team that contains the player becomes the player's team. If there is none, the
    // current team stays, because the list covers only the requested stage.
    for (const team of this.teamList)
      if (team.memberOf(this.owner.rid)) this.set_curTeamDungeonTeamInfo(team);
    App.dispatch(Events.guildTeamsKnown);
  }

  onPartyDungeonCreateTeam(ret: number, stageId: number): void {
    if (isRefused(ret)) return;
    const { owner } = this;
    // The answer contains no members, so the leader's entry is built from the player's own data.
    // The ability is 0 if there is no `Player.in`.
    const leader = { ...asMember(owner), ability: Player.in?.clientAbility ?? 0 };
    this.set_curTeamDungeonTeamInfo(new PartyDungeonTeamInfo(stageId, owner.rid, [leader]));
    App.dispatch(Events.guildTeamMade);
  }

  onPartyDungeonJoinTeam(
    ret: number,
    stageId: number,
    leaderRid: number,
    members: readonly Struct<'PartyDungeonMember'>[],
  ): void {
    if (isRefused(ret)) return;
    this.set_curTeamDungeonTeamInfo(new PartyDungeonTeamInfo(stageId, leaderRid, members));
    const { reqData } = this;
    // Both the stage and the leader must match, so that the answer to a different join doesn't
    // open the window.
    if (reqData?.dungeonId === stageId && reqData.leaderRid === leaderRid) UI.in.openUI('GuildView', PAGE);
    App.dispatch(Events.guildTeamMade);
  }

  onPartyDungeonLeaveTeam(): void {
    this.set_curTeamDungeonTeamInfo(undefined);
    App.dispatch(Events.guildTeamLeft);
  }

  // The server may send the following calls after the team was dissolved.

  onPartyDungeonKickAnotherOut(ret: number, rid: number): void {
    if (isRefused(ret)) return;
    this.team?.removeMember(rid);
    App.dispatch(Events.guildTeamChanged);
  }

  onPartyDungeonBeKickedOut(): void {
    // Read before the team is cleared below, because the delayed request needs it. Without a team
    // it is undefined and no list is requested.
    const { stageId } = this.team ?? {};
    // Otherwise the player would join the same team again after ten seconds.
    this.set_isAutoJoin(false);
    this.set_curTeamDungeonTeamInfo(undefined);
    if (stageId) {
      Functor.delay(() => {
        // The controller can have been replaced during the pause; then the old one must not send
        // anything.
        if (PartyDungeonCon.in === this) this.reqPartyDungeonTeamList(stageId);
      }, PAUSE);
    }
    App.dispatch(Events.guildTeamChanged);
  }

  onPartyDungeonAnotherJoin(rid: number, member: Struct<'PartyDungeonMember'>): void {
    if (!this.team) return;
    this.team.addMember(rid, member);
    App.dispatch(Events.guildTeamChanged);
  }

  onPartyDungeonAnotherLeave(rid: number): void {
    if (!this.team) return;
    this.team.removeMember(rid);
    App.dispatch(Events.guildTeamChanged);
  }

  onPartyDungeonTeamDissolve(): void {
    // Has to come before the team is cleared, which would lose the stage's ID.
    if (this.team) this.reqPartyDungeonTeamList(this.team.stageId);
    this.set_curTeamDungeonTeamInfo(undefined);
    App.dispatch(Events.guildTeamDissolved);
  }

  onPartyDungeonStartDungeon(ret: number): void {
    if (isRefused(ret)) {
      // Otherwise the same refusal would show every five seconds.
      this.set_isAutoChallenge_full(false);
      return;
    }
    this.resetTimers();
    App.dispatch(Events.guildStageStarted);
  }

  onPartyDungeonOver(
    stageId: number,
    isPassed: boolean,
    first: Items,
    second: Items,
    third: Items,
    exp = 0,
  ): void {
    const scenes = SceneManager.in;
    // A defeat changes no stage and brings no items, so there is no event and no new list.
    if (!isPassed) {
      scenes.battleOver(0, SceneType.GUILD_STAGE, 0, Outcome.DEFEAT);
      return;
    }
    const stage = this.getPartyDungeonInfo(stageId);
    // Set before the event, because the stage's card reads the status as soon as it hears it. The
    // list requested afterwards would come too late for that.
    if (stage) stage.status = PartyDungeonInfo.STATE_PASS;
    App.dispatch(Events.guildStageOver, { stageId });
    this.getPartyDungeonList();
    const items = ItemUtils.decodeDropItems(third, first, second);
    scenes.battleOver(0, SceneType.GUILD_STAGE, 0, Outcome.VICTORY, items, { exp });
  }
}

classes.register('com.PartyDungeonCon', PartyDungeonCon);
