/*
 * Keeps the player's undertown progress, today's finished dungeons and the current team, and
 * exchanges calls with the server about them. A request method checks its conditions locally and
 * then only sends; the state changes when the server's answer reaches one of the handlers. The
 * handlers store the new state first and dispatch an event afterwards, because the windows read
 * everything from this component when they hear it. Progress is a single place, the last passed
 * dungeon, from which it follows which dungeons are passed, open or locked.
 */
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import { Outcome, SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { TeamCall } from '#player/teams/TeamCall';
import { asMember } from '#player/teams/TeamRecord';
import { SceneManager } from '#scene/SceneManager';
import { askInvited } from '#ui/common/invitations';
import { UI } from '#ui/UI';
import type { undertownCalls } from './calls';
import { UndertownChapter, type UndertownDungeon } from './UndertownChapter';
import { UndertownTeamInfo } from './UndertownTeamInfo';

/**
 * Red point IDs that the windows bind to their buttons and arrows. redChecks below decides when
 * each is lit.
 */
export const MOP_RED = 20_316;
export const ALL_MOP_RED = 20_317;
/** ID of the chapter that the player must complete before one request can sweep all dungeons. */
const SWEEPING_CHAPTER = 2;

type Place = { readonly chaId: number; readonly dunId: number };
type ItemInfos = readonly Struct<'ItemInfo'>[];

/**
 * Returns false so that a condition can be written as a test followed by || and this call, which
 * then shows the message only if the test fails.
 */
const refuse = (key: string): false => {
  Prompt.msgId(key);
  return false;
};
/**
 * The separator keeps places apart: chapter 1, dungeon 12 gives 1_12, while chapter 11, dungeon 2
 * gives 11_2.
 */
const keyOf = (chaId: number, dunId: number): string => `${chaId}_${dunId}`;

/**
 * Component for the undertown. Teams of up to three players pass its dungeons in order. A player can sweep
 * each passed dungeon once a day, which means getting its rewards without a fight.
 */
export class Undertown extends PlayerCom implements Handles<typeof undertownCalls> {
  static instance: Undertown | undefined;

  readonly #chapters = new Map<number, UndertownChapter>();
  /** Last dungeon that the player has passed. Both IDs are 0 before the first victory. */
  undertownPass: Place = { chaId: 0, dunId: 0 };
  /**
   * Keys from keyOf for the dungeons passed or swept today. Victories and sweeps add to it, and
   * only onLoadUndertown empties it.
   */
  readonly #today = new Set<string>();
  readonly #call = new TeamCall();
  /**
   * Undefined while the player has no undertown team. Assign it before dispatching a team event,
   * since the listeners read it.
   */
  undertownTeamInfo: UndertownTeamInfo | undefined;
  /**
   * True from enterUndertownRoom until clearTeam. While it is true, #isFree refuses requests to
   * create, join, leave, start or sweep. The end of a team alone doesn't reset it.
   */
  #isFighting = false;
  protected override readonly redChecks: readonly RedCheck[] = [
    [MOP_RED, (chaId: number, dunId: number) => this.checkMopTip(chaId, dunId)],
    [ALL_MOP_RED, (chaId: number, dunId: number) => this.checkAllMopTip(chaId, dunId)],
  ];

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('DungeonsData'))
      if (row) this.#chapters.set(row.id, new UndertownChapter(row));
  }

  // Red points

  checkMopTip(chaId: number, dunId: number): boolean {
    return this.canMop(chaId, dunId);
  }
  /**
   * Lit only if the player may sweep everything and this dungeon is still left for today.
   */
  checkAllMopTip(chaId: number, dunId: number): boolean {
    return this.checkCanAllMop() && this.checkMopTip(chaId, dunId);
  }

  // Chapters and dungeons

  get dungeonsInfo(): readonly UndertownChapter[] {
    // Sorts a copy by ID. The windows turn a chapter's ID into its list position by subtracting 1,
    // so they need this order.
    return [...this.#chapters.values()].sort((a, b) => a.id - b.id);
  }
  getChaInfoById(chaId: number | undefined): UndertownChapter | undefined {
    return this.#chapters.get(chaId ?? 0);
  }
  getDunInfo(chaId: number, dunId: number): UndertownDungeon | undefined {
    return this.getChaInfoById(chaId)?.getDunInfo(dunId);
  }

  /**
   * Joins the names of the chapter and the dungeon, or returns a fixed text before the first
   * victory.
   */
  get maxPassFloor(): string {
    const { chaId, dunId } = this.undertownPass;
    const chapter = this.getChaInfoById(chaId);
    const name = `${chapter?.chapterName ?? ''}${chapter?.getDunInfo(dunId)?.stageName ?? ''}`;
    return chaId || dunId ? name : Msg.getContent('undertown_has_no_pass_recove');
  }

  canChallenge(chaId: number, dunId: number): boolean {
    return !!this.getDunInfo(chaId, dunId) && this.#isReached(chaId, dunId);
  }
  /** Unused in this project, but kept for extensions. */
  canFirstDrop(chaId: number, dunId: number): boolean {
    return this.canChallenge(chaId, dunId);
  }
  /** Returns true if the player has passed the previous dungeon, which may be in the previous chapter. */
  #isReached(chaId: number, dunId: number): boolean {
    const { chaId: last, dunId: lastDungeon } = this.undertownPass;
    if (!last && !lastDungeon) return chaId === 1 && dunId === 1;
    // The next chapter opens with its first dungeon, and only once the last chapter is complete.
    // With two dungeons in chapter 1 and the last victory at 1-2, 2-1 is reached but 2-2 isn't.
    if (chaId === last + 1) return dunId <= 1 && lastDungeon === (this.getChaInfoById(last)?.dunNum ?? 0);
    // Within the same chapter, the dungeon after the last passed one is open too: after 2-1, 2-2
    // is reached.
    return chaId < last || (chaId === last && dunId <= lastDungeon + 1);
  }

  /**
   * One place is enough to tell, because dungeons are passed in order. After 2-1, all of chapter 1
   * and 2-1 are passed. Before the first victory, the place 0-0 lies before every real dungeon.
   */
  #isPassed(chaId: number, dunId: number): boolean {
    const { chaId: last, dunId: lastDungeon } = this.undertownPass;
    return chaId < last || (chaId === last && dunId <= lastDungeon);
  }

  /** Returns true if the player has passed or swept the dungeon today. */
  isMoped(chaId: number, dunId: number): boolean {
    return this.#today.has(keyOf(chaId, dunId));
  }
  canMop(chaId: number, dunId: number): boolean {
    return !!this.getDunInfo(chaId, dunId) && this.#isPassed(chaId, dunId) && !this.isMoped(chaId, dunId);
  }
  checkCanAllMop(): boolean {
    const chapter = this.getChaInfoById(SWEEPING_CHAPTER);
    // Passing the chapter's last dungeon means that the whole chapter is complete.
    return !!chapter && this.#isPassed(SWEEPING_CHAPTER, chapter.dunNum);
  }

  /**
   * Returns the chapter of the player's team. Without a team, returns the first chapter with a dungeon that
   * the player hasn't passed or swept today. If there is none, returns the last chapter.
   */
  getDefautChaId(): number {
    const team = this.undertownTeamInfo;
    if (team?.memberNum) return team.chaId;
    const chapter = this.dungeonsInfo.find(({ id, duns }) =>
      duns.some(dungeon => !this.isMoped(id, dungeon.id)),
    );
    // The number of chapters equals the last ID only while the IDs run from 1 without gaps.
    return chapter?.id ?? this.#chapters.size;
  }
  /**
   * Returns the dungeon of the player's team. Without a team, returns the first dungeon that the player
   * hasn't passed or swept today, or 0 if there is none.
   */
  getDefautDunId(chaId: number): number {
    const team = this.undertownTeamInfo;
    // A team in another chapter is ignored here, because its dungeon ID would mean nothing in this
    // one.
    if (team?.memberNum && team.chaId === chaId) return team.dunId;
    const chapter = this.getChaInfoById(chaId);
    // For an unknown chapter the result is 1, not 0.
    return chapter ? (chapter.duns.find(({ id }) => !this.isMoped(chaId, id))?.id ?? 0) : 1;
  }

  // Conditions for requests. If a condition isn't met, its method shows a message and returns false.

  #isOpen(): boolean {
    return NewFunction.isOpen(Feature.UNDERTOWN, true);
  }
  #isFree(): boolean {
    return !this.#isFighting || refuse('undertown_is_battle');
  }
  #hasNoTeam(): boolean {
    return !this.owner.inTeam || refuse('common_has_team');
  }
  #hasTeam(): boolean {
    return !!this.undertownTeamInfo || refuse('undertown_has_no_team');
  }
  #leads(): boolean {
    return this.isLeader || refuse('undertown_is_not_leader');
  }
  #mayEnter(): boolean {
    return SceneManager.in.checkCanEnterScene(SceneType.UNDERTOWN);
  }

  #exists(chaId: number, dunId: number): boolean {
    return !!this.getDunInfo(chaId, dunId) || refuse('undertown_dunId_err');
  }
  #reaches(chaId: number, dunId: number): boolean {
    // Chooses the message: a player without any victory is told to begin with the first dungeon,
    // others to pass the previous one.
    const isNew = !this.undertownPass.chaId && !this.undertownPass.dunId;
    return (
      this.#isReached(chaId, dunId) ||
      refuse(isNew ? 'undertown_need_pass_first' : 'undertown_need_pass_prev')
    );
  }
  /**
   * vipMsg returns finished text, so it goes to Prompt.msg instead of msgId. No text means that
   * the chapter has no VIP condition left to meet.
   */
  #hasVip(chaId: number): boolean {
    const text = this.getChaInfoById(chaId)?.vipMsg();
    if (text) Prompt.msg(text);
    return !text;
  }

  // Requests

  get isLeader(): boolean {
    return !!this.undertownTeamInfo?.isLeader;
  }

  reqCreateUndertownTeam(chaId: number, dunId: number): void {
    // The chain stops at the first condition that fails, so the later ones show no message.
    // Existence is checked before progress, so that an invalid ID isn't reported as a locked
    // dungeon.
    if (
      this.#isFree() &&
      this.#isOpen() &&
      this.#exists(chaId, dunId) &&
      this.#hasNoTeam() &&
      this.#reaches(chaId, dunId) &&
      this.#hasVip(chaId) &&
      hasRoom() &&
      this.#mayEnter()
    )
      this.owner.hall.reqCreateUndertownTeam(chaId, dunId);
  }

  /**
   * Requests to join a team. The player may join a team for a dungeon that is still locked. Returns true if
   * the request was sent.
   */
  reqJoinUndertownTeam(chaId = 0, dunId = 0, leaderRid = 0): boolean {
    const isAllowed =
      this.#isOpen() &&
      this.#isFree() &&
      this.#exists(chaId, dunId) &&
      this.#hasNoTeam() &&
      hasRoom() &&
      this.#mayEnter();
    if (isAllowed) this.owner.hall.reqJoinUndertownTeam(chaId, dunId, leaderRid);
    return isAllowed;
  }

  reqLeaveUndertownTeam(): void {
    if (this.#isOpen() && this.#isFree() && this.#hasTeam()) this.owner.hall.reqLeaveUndertownTeam();
  }

  reqKickSomeoneOutUndertown(rid: number): void {
    // A function, so that its message can appear only after the earlier conditions have passed.
    // Evaluated up front, it would complain about the member even if there is no team.
    const isMember = () =>
      !!this.undertownTeamInfo?.getPlayerByRid(rid) || refuse('undertown_has_not_that_player');
    if (this.#isOpen() && this.#isFree() && this.#hasTeam() && this.#leads() && isMember())
      this.owner.hall.reqKickSomeoneOutUndertown(rid);
  }

  reqStartUndertown(): void {
    if (this.#isOpen() && this.#isFree() && this.#hasTeam() && this.#leads() && hasRoom() && this.#mayEnter())
      this.owner.hall.reqStartUndertown();
  }

  reqMopUndertown(chaId: number, dunId: number): void {
    // Both checks are functions for the same reason: they run in their place in the chain. A
    // dungeon that was never passed gets the first message and doesn't reach the second.
    const isPassed = () => this.#isPassed(chaId, dunId) || refuse('undertown_needs_pass_thet');
    const isLeft = () => !this.isMoped(chaId, dunId) || refuse('undertown_has_mop');
    if (
      this.#isOpen() &&
      this.#isFree() &&
      this.#exists(chaId, dunId) &&
      isPassed() &&
      isLeft() &&
      hasRoom() &&
      this.#mayEnter()
    )
      this.owner.hall.reqMopUndertown(chaId, dunId);
  }

  reqMopAllUndertown(): void {
    const mayMopAll = () => this.checkCanAllMop() || refuse('bloody_battle_not_allow_moppingall');
    if (this.#isOpen() && this.#isFree() && mayMopAll() && hasRoom() && this.#mayEnter())
      this.owner.hall.reqMopAllUndertown();
  }

  // Invitations, and the end of a team

  inviteUndertownPlayer(rid: number, text: string): void {
    // Without a team, nothing is sent and no message appears.
    if (this.undertownTeamInfo?.memberNum) this.owner.hall.inviteUndertownPlayer(rid, text);
  }

  /** Asks for members in a chat channel. `_rid` is only used by other team modes. */
  sendUndertownInviteMsg(channel: number, _rid: number, ability: number, text: string): void {
    // TeamCall decides whether the call goes out, and runs the function with the words to send.
    // During the waiting time after a call it shows a prompt instead. The server gets 0 in place
    // of the player ID.
    this.#call.send(text, words => this.owner.hall.sendUndertownInviteMsg(channel, 0, ability, words));
  }

  getRemainWantedCD(): number {
    return this.#call.left;
  }

  rejectUndertownInvite(chaId: number, dunId: number, leaderRid: number, value: number): void {
    this.owner.hall.rejectUndertownInvite(chaId, dunId, leaderRid, value);
  }

  clearTeam(): void {
    // Reset before the event, so that listeners already find the player free.
    this.#isFighting = false;
    this.#endTeam();
  }

  /**
   * Removes the team before the event, because the room window reads undertownTeamInfo to decide
   * which buttons and members to show.
   */
  #endTeam(): void {
    this.undertownTeamInfo = undefined;
    App.dispatch(Events.undertownTeamGone);
  }

  // Server calls

  onLoadUndertown(pass: Place, _allPass: readonly Place[], today: readonly Place[]): void {
    this.undertownPass = { chaId: pass.chaId, dunId: pass.dunId };
    // #finish only adds places, so the old ones must be removed first.
    this.#today.clear();
    this.#finish(today);
  }

  /**
   * Shared end of loading and sweeping. An empty list adds nothing but still refreshes the windows
   * and red points. Places that are already known do no harm, since the set keeps each key once.
   */
  #finish(places: readonly Place[]): void {
    for (const { chaId, dunId } of places) this.#today.add(keyOf(chaId, dunId));
    App.dispatch(Events.undertownPassed);
    this.triggerRedTip();
  }

  onCreateUndertownTeam(ret: number, chaId: number, dunId: number): void {
    if (!isRefused(ret)) {
      const { owner } = this;
      // The creator is both the leader and the first member.
      this.undertownTeamInfo = new UndertownTeamInfo(chaId, dunId, owner.rid, [asMember(owner)]);
      App.dispatch(Events.undertownTeamCame);
    }
    this.triggerRedTip();
  }

  onJoinUndertownTeam(
    ret: number,
    chaId: number,
    dunId: number,
    leaderRid: number,
    players: readonly Struct<'UndertownMember'>[],
  ): void {
    if (!isRefused(ret)) {
      // Stored before the window opens, because the window selects the team's chapter and dungeon.
      // If it is already open, the event updates it instead.
      this.undertownTeamInfo = new UndertownTeamInfo(chaId, dunId, leaderRid, players);
      App.dispatch(Events.undertownTeamCame);
      UI.in.closeUI('ChatView');
      if (!UI.in.isOpen('UnderTownRoomView')) UI.in.openUI('UnderTownRoomView', chaId);
    }
    this.triggerRedTip();
  }

  onLeaveUndertownTeam(ret: number): void {
    if (!isRefused(ret)) this.#endTeam();
  }

  onUndertownTeamDissolve(): void {
    this.triggerRedTip();
    this.#endTeam();
  }

  onBeKickedOutUndertown(): void {
    this.#endTeam();
  }

  /** Adds a member. The team may no longer exist when this call arrives. */
  onAnotherJoinUndertown(
    rid: number,
    name: string,
    icon: number,
    level: number,
    grade: number,
    ability: number,
  ): void {
    this.undertownTeamInfo?.addPlayer({ rid, name, icon, level, grade, ability });
    App.dispatch(Events.undertownTeamChanged);
  }

  /**
   * Also called by onKickAnotherOutUndertown, so a member who is removed and one who leaves are
   * handled alike.
   */
  onAnotherLeaveUndertown(rid: number): void {
    this.undertownTeamInfo?.removePlayer(rid);
    App.dispatch(Events.undertownTeamChanged);
  }

  onKickAnotherOutUndertown(ret: number, rid: number): void {
    if (!isRefused(ret)) this.onAnotherLeaveUndertown(rid);
  }

  /**
   * A refusal is only shown. The fight itself begins with enterUndertownRoom.
   */
  onStartUndertown(ret: number): void {
    tellRefusal(ret);
  }

  /**
   * Closes the windows that belong to forming a team, then blocks further requests until
   * clearTeam.
   */
  enterUndertownRoom(): void {
    UI.in.closeUI('UnderTownRoomView');
    UI.in.closeUI('CrossServerHallView');
    UI.in.closeUI('WantedInviteWindowView');
    this.#isFighting = true;
  }

  onUndertownBattleEnd(
    chaId: number,
    dunId: number,
    _leaderRid: number,
    isPassed: boolean,
    items: ItemInfos,
  ): void {
    const drops = ItemUtils.decodeDropItems(items);
    // A player can join a team for a dungeon that is still locked to them. Such a victory shows
    // its result, but changes neither the progress nor today's list. This must be decided before
    // undertownPass changes.
    const counts = isPassed && this.canChallenge(chaId, dunId);
    if (counts) {
      // Repeating an earlier dungeon must not move the progress back: with 2-1 as the last place,
      // a victory in 1-1 leaves it there.
      if (!this.#isPassed(chaId, dunId)) this.undertownPass = { chaId, dunId };
      this.#today.add(keyOf(chaId, dunId));
    }
    SceneManager.in.battleOver(0, SceneType.UNDERTOWN, 0, isPassed ? Outcome.VICTORY : Outcome.DEFEAT, drops);
    this.#endTeam();
    this.triggerRedTip();
  }

  onMopUndertown(ret: number, chaId: number, dunId: number): void {
    tellRefusal(ret);
    // Any code other than 0 is a refusal, so nothing is marked as swept, but the windows and red
    // points are still refreshed.
    this.#finish(ret ? [] : [{ chaId, dunId }]);
  }

  /**
   * The server lists the dungeons it has swept. An empty list means that none was left, so a
   * message replaces the reward window.
   */
  onMopAllUndertown(places: readonly Place[], items: ItemInfos): void {
    if (places.length) UI.in.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items) });
    else Prompt.msgId('undertown_has_no_dun_can_mop');
    this.#finish(places);
  }

  onUndertownInvitePlayer(ret: number): void {
    // 0 means success. Any other code is itself the ID of the message to show.
    Prompt.msgId(ret || 'wanted_invite_success');
  }

  onUndertownBeInvite(
    chaId: number,
    dunId: number,
    leaderRid: number,
    inviter: { readonly name: string },
    value: number,
  ): void {
    const chapter = this.getChaInfoById(chaId);
    // Names missing from the tables become empty text, so the invitation can still be shown.
    const names = [chapter?.chapterName ?? '', chapter?.getDunInfo(dunId)?.stageName ?? ''];
    askInvited(Msg.getPHE('undertown_invite_msg', playerText(inviter.name), ...names), {
      accept: () => this.reqJoinUndertownTeam(chaId, dunId, leaderRid),
      // The inviter's value isn't used here, only sent back with the refusal.
      decline: () => this.rejectUndertownInvite(chaId, dunId, leaderRid, value),
    });
  }

  /** Does nothing, because the player isn't told about declined invitations. */
  onBeRejectUndertownInvite(): void {}
}

classes.register('com.Undertown', Undertown);
/**
 * The events carry no data. Listeners read the new state from the component.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.undertownPassed]: undefined;
    [Events.undertownTeamCame]: undefined;
    [Events.undertownTeamGone]: undefined;
    [Events.undertownTeamChanged]: undefined;
  }
}
