/*
 * Holds the client's state of the bloody battle: the chapters with their stages, the records of
 * stages, the player's team and the teams to join. `onCreate` builds the chapters from the tables,
 * and later server calls change their stages in place. Requests go out through `owner.hall`
 * without touching stages or teams; the server's answers do that, then refresh red points and
 * dispatch events for listeners. Handlers that get a result code leave the state alone if it is
 * refused.
 */
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { BAG_BUTTON } from '#data/ItemFromID_D';
import { ItemUtils } from '#data/ItemUtils';
import { Outcome, SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { TeamCall } from '#player/teams/TeamCall';
import { asMember } from '#player/teams/TeamRecord';
import { SceneManager } from '#scene/SceneManager';
import { askInvited } from '#ui/common/invitations';
import { pay } from '#ui/common/pay';
import { RedManager } from '#ui/red/RedManager';
import { RedPrompt } from '#ui/red/RedPrompt';
import { UI } from '#ui/UI';
import { BloodyBattleInfo, BloodyBattleItem } from './BloodyBattleInfo';
import { BloodyBattleTeamInfo, type Fields } from './BloodyBattleTeamInfo';
import type { bloodyCalls } from './calls';

export const CHAPTER_RED = 20_309;
/** Red point codes in the chapter window, for stages, arrows and sweep buttons. */
export const Red = { STAGE: 18_602, ARROW: 18_603, MOP: 18_604 } as const;
/** Number of locked chapters that are listed after the unlocked ones. */
const ANNOUNCED = 3;
/** Number of stages in each chapter. */
const STAGES = 6;
/** Index of the chapter that the player must complete before sweeping all stages at once. */
const SWEEPING_CHAPTER = 2;
/**
 * Must match no chapter ID, so that `nextBattleStage` is undefined while `lastChapterId` has this
 * value.
 */
const NO_CHAPTER = -1;

type ItemInfos = readonly Struct<'ItemInfo'>[];
/**
 * Either record is undefined if the server sent an empty list for it.
 */
type Detail = Partial<Record<'first' | 'fastest', Struct<'BloodyBattleRecord'>>>;

/**
 * Stage 3 of chapter 2 has the key `2_3_0`. `getDetailStage` expects this format, and
 * `bloodyRecordsKnown` carries it.
 */
const keyOf = (chapterId: number, stageId: number): string => `${chapterId}_${stageId}_0`;

/**
 * Component for the bloody battle. Teams of up to three players fight a boss in each stage of a chapter. A
 * player who has passed a stage can sweep it once a day, which gives its rewards without a fight.
 */
export class BloodyBattleCon extends PlayerCom implements Handles<typeof bloodyCalls> {
  static in: BloodyBattleCon | undefined;
  readonly #chapters: BloodyBattleInfo[] = [];
  readonly #details = new Map<string, Detail>();
  readonly #call = new TeamCall();
  /** Teams that the player can join, as last sent by the server. */
  teamList: BloodyBattleTeamInfo[] = [];
  /**
   * Undefined while the player has no team. Handlers for members do nothing in that case.
   */
  myTeamInfo: BloodyBattleTeamInfo | undefined;
  /**
   * Set when the player starts a fight and again when the fight ends. It stays until
   * `clearLastChapterId` is called.
   */
  lastChapterId = NO_CHAPTER;
  /**
   * Becomes true with the first chapter list, so that `bloodyBattlesKnown` is dispatched once per
   * component.
   */
  isInitFinished = false;
  protected override readonly redChecks: readonly RedCheck[] = [
    [CHAPTER_RED, (id: number) => this.checkBloodyBossChapterRedTip(id)],
  ];

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('BloodyBattleData')) {
      // Entries without a row are skipped, so an index in `#chapters` says nothing about the
      // position in the table.
      if (!row) continue;
      const chapter = new BloodyBattleInfo();
      chapter.setTemplateCfg(row);
      this.#chapters.push(chapter);
    }
    // Other methods rely on this order: `checkState` looks at the preceding chapter,
    // `SWEEPING_CHAPTER` is an index, and `getCurrentStage` multiplies the index by `STAGES`.
    this.#chapters.sort((a, b) => a.id - b.id);
  }

  /**
   * Cuts the list before the fourth locked chapter. If chapters 1 and 2 of ten are unlocked,
   * `closed` begins with 3, `closed[3]` is chapter 6, and chapters 1 to 5 are returned. With three
   * or fewer locked chapters the result is the internal array itself, so callers must not change
   * it.
   */
  get chapterList(): readonly BloodyBattleInfo[] {
    const closed = this.#chapters.filter(({ preChapterPass }) => !preChapterPass);
    const end = closed[ANNOUNCED];
    return end ? this.#chapters.slice(0, this.#chapters.indexOf(end)) : this.#chapters;
  }
  getChapterInfo(chapterId: number | undefined): BloodyBattleInfo | undefined {
    return this.#chapters.find(({ id }) => id === chapterId);
  }
  getBloodyBattleItem(chapterId: number, stageId: number): BloodyBattleItem | undefined {
    return this.getChapterInfo(chapterId)?.getBloodyBattleItem(stageId);
  }
  get passedNumber(): number {
    return this.#chapters.reduce((sum, chapter) => sum + chapter.passedNumber, 0);
  }

  /**
   * Counts the stages of all chapters up to the given stage. Without parameters, counts the stages before the
   * player's next stage.
   */
  getCurrentStage(chapterId?: number, stageId?: number): number {
    if (chapterId !== undefined && stageId !== undefined) {
      // The third stage of the second chapter is 6 × 1 + 3 = 9. The chapter must exist, because a
      // missing one has the index -1.
      return STAGES * this.#chapters.findIndex(({ id }) => id === chapterId) + stageId;
    }
    // The first chapter for which `getUnopen` finds a stage holds the player's next stage. If that
    // is stage 2 of the second chapter, the result is 6 × 1 + 2 − 1 = 7.
    const found = this.#chapters.findIndex(chapter => chapter.getUnopen());
    // If no chapter has such a stage, the last chapter and its `lastOne` are used. Without any
    // chapters the index is -1, no stage is found, and the result is 0.
    const index = found < 0 ? this.#chapters.length - 1 : found;
    const chapter = this.#chapters[index];
    const stage = chapter?.getUnopen() ?? chapter?.lastOne;
    return stage ? STAGES * index + stage.stageId - 1 : 0;
  }

  /** Chapter and stage that `BossBloodyRoomView` shows after a fight. */
  get nextBattleStage(): { data: BloodyBattleInfo; stageId: number } | undefined {
    const data = this.getChapterInfo(this.lastChapterId);
    // The stage is the chapter's current `defaultItem`, not the stage of the last fight, so it can
    // change when new states arrive.
    return data && { data, stageId: data.defaultItem?.stageId ?? 0 };
  }
  clearLastChapterId(): void {
    this.lastChapterId = NO_CHAPTER;
  }

  getDetailStage(key: string): Detail | undefined {
    return this.#details.get(key);
  }

  /** Unlocks the first stage of the chapter after the last completed chapter. */
  checkState(): void {
    // The first chapter can't match, because it has no predecessor. An unlocked stage no longer
    // has `STATE_UNOPEN`, so another call doesn't match it again.
    const next = this.#chapters.find(
      ({ firstItem }, index) =>
        this.#chapters[index - 1]?.isPass && firstItem?.status === BloodyBattleItem.STATE_UNOPEN,
    );
    if (next?.firstItem) next.firstItem.status = BloodyBattleItem.STATE_WAIT;
  }

  get #isOpen(): boolean {
    return NewFunction.isOpen(Feature.BLOODY_BATTLES);
  }
  /**
   * Doesn't call the inherited method. The chapter code goes through `RedManager` and the codes in
   * `Red` through `RedPrompt`, so a code added to `Red` is refreshed here too.
   */
  override triggerRedTip(): void {
    if (!this.#isOpen) return;
    RedManager.addCheckType(CHAPTER_RED);
    for (const type of Object.values(Red)) RedPrompt.instance.checkBloodyRedPoint(type);
  }
  /**
   * Used where the shop's red points must be refreshed too: after a chapter list, the start of a
   * fight and a victory.
   */
  #triggerAll(): void {
    this.triggerRedTip();
    Player.in?.shop?.triggerRedTip();
  }

  /**
   * An unknown chapter passes undefined, which becomes an empty list and gives false.
   */
  #canMop(stages: readonly BloodyBattleItem[] = []): boolean {
    return this.#isOpen && stages.some(({ canMop }) => canMop);
  }
  checkBloodyBossChapterRedTip(chapterId: number): boolean {
    return this.#canMop(this.getChapterInfo(chapterId)?.items);
  }
  checkBloodyBossStageRedTip(chapterId: number, stageId: number): boolean {
    return this.#isOpen && !!this.getBloodyBattleItem(chapterId, stageId)?.canMop;
  }
  checkMopAllBloodyBossRedTip(): boolean {
    // A missing third chapter counts as not completed, so sweeping all stages shows no red point
    // then.
    const isUnlocked = !!this.#chapters[SWEEPING_CHAPTER]?.isPass;
    return isUnlocked && this.#canMop(this.#chapters.flatMap(({ items }) => items));
  }
  /**
   * The left arrow covers the stages before the given one, and the right arrow covers the given
   * one and those after it. For stage 2 these are stage 1 and stages 2 to 6, so no stage is
   * counted twice or left out. Without a stage, both are false.
   */
  checkLeftArrowRedPoint(stage: BloodyBattleItem | undefined): boolean {
    const stages = this.getChapterInfo(stage?.chapterId)?.items;
    return !!stage && this.#canMop(stages?.filter(({ stageId }) => stageId < stage.stageId));
  }
  checkRightArrowRedPoint(stage: BloodyBattleItem | undefined): boolean {
    const stages = this.getChapterInfo(stage?.chapterId)?.items;
    return !!stage && this.#canMop(stages?.filter(({ stageId }) => stageId >= stage.stageId));
  }

  get isLeader(): boolean {
    return !!this.myTeamInfo?.isLeader(this.owner.rid);
  }
  get remainHelpCount(): number {
    // With a limit of 5 and a `bloodyHelpNum` of 2, the result is 3. A missing limit counts as 0.
    return (Data.getSystemParam('BLOODY_BATTLE_HELP_NUM') ?? 0) - this.owner.bloodyHelpNum;
  }

  /**
   * Sends nothing unless all three checks pass. The team itself is created in
   * `onBloodyBattleCreateTeam`, when the server has answered.
   */
  reqBloodyBattleCreateTeam(chapterId: number, stageId: number): void {
    const scenes = SceneManager.in;
    if (!hasRoom()) return;
    if (
      !scenes.checkCanEnterScene(SceneType.BLOODY_BATTLE) ||
      !scenes.checkCanCreateTeam(SceneType.BLOODY_BATTLE)
    )
      return;
    this.owner.hall.reqBloodyBattleCreateTeam(chapterId, stageId);
  }

  /**
   * Requests to join a team. Returns true if the request was sent. `_clientLink` is true for links in the
   * chat. It makes no difference here.
   */
  reqBloodyBattleJoinTeam(chapterId = 0, stageId = 0, leaderRid = 0, _clientLink = false): boolean {
    const hasTeam = !!this.owner.inTeam;
    // Doesn't return yet, so a player with a team sees both messages while the feature is closed.
    if (!this.#isOpen) Prompt.msgId('function_not_opened');
    if (hasTeam) Prompt.msgId('team_dungeon_have_team');
    if (!this.#isOpen || hasTeam || !hasRoom()) return false;
    if (!SceneManager.in.checkCanEnterScene(SceneType.BLOODY_BATTLE)) return false;
    this.owner.hall.reqBloodyBattleJoinTeam(chapterId, stageId, leaderRid);
    return true;
  }

  reqBloodyBattleLeaveTeam(): void {
    this.owner.hall.reqBloodyBattleLeaveTeam();
  }
  reqBloodyBattleKickSomeoneOut(rid: number): void {
    this.owner.hall.reqBloodyBattleKickSomeoneOut(rid);
  }
  reqBloodyBattleStartDungeon(): void {
    // Must be read from the team before the fight, and is `NO_CHAPTER` without a team.
    // `onBloodyBattleOver` later sets the chapter that the server names.
    this.lastChapterId = this.myTeamInfo?.chapterId ?? NO_CHAPTER;
    this.owner.hall.reqBloodyBattleStartDungeon();
  }

  inviteBloodyBattlePlayer(rid = 0, text = ''): void {
    // Without a team, or with an empty one, there is nothing to invite to and no request is sent.
    if (this.myTeamInfo?.memberNum) this.owner.hall.inviteBloodyBattlePlayer(rid, text);
  }
  /** Asks for members in a chat channel. `_rid` is only used by other team modes. */
  sendBloodyBattleInviteMsg(channel: number, _rid: number, power: number, text: string): void {
    // Sends `words`, the text that `TeamCall` passes to the callback, and 0 in place of `_rid`.
    this.#call.send(text, words => this.owner.hall.sendBloodyBattleInviteMsg(channel, 0, power, words));
  }
  getRemainWantedCD(): number {
    return this.#call.left;
  }
  rejectBloodyBattleInvite(chapterId: number, stageId: number, leaderRid: number, rid: number): void {
    this.owner.hall.rejectBloodyBattleInvite(chapterId, stageId, leaderRid, rid);
  }

  getBloodyBattleStageDetail(chapterId: number, stageId: number): void {
    this.owner.hall.getBloodyBattleStageDetail(chapterId, stageId);
  }
  getBloodyBattleChapterList(): void {
    this.owner.hall.getBloodyBattleChapterList();
  }
  /**
   * Only sends the request. The stage keeps its status until `onBloodyBattleMopping` reports
   * success.
   */
  moppingBloodyBattle({ chapterId, stageId }: BloodyBattleItem): void {
    this.owner.hall.moppingBloodyBattle(chapterId, stageId);
  }
  moppingAllBloodyBattle(): void {
    this.owner.hall.moppingAllBloodyBattle();
  }

  /**
   * Undefined if the cost isn't configured. `openBloodyBattleTreasureBox` then does nothing,
   * rather than open the box for free.
   */
  get boxPrice(): { readonly moneyType: number; readonly num: number } | undefined {
    return Data.getSystemParam('BLOODY_BATTLE_BOX_OPEN_COST')?.money?.[1];
  }
  openBloodyBattleTreasureBox({ chapterId, stageId }: BloodyBattleItem): void {
    const price = this.boxPrice;
    if (!hasRoom() || !price) return;
    // The request is handed to `pay` as a callback, so it is sent only when `pay` runs it.
    pay(
      this,
      { currencyArr: price },
      { key: 'openBloodyBattleTreasureBox', action: 'bloody_open_box_msg' },
      () => this.owner.hall.openBloodyBattleTreasureBox(chapterId, stageId),
    );
  }

  // Server calls about chapters and stages

  onBloodyBattleList(chapters: readonly Struct<'BloodyBattleInfo'>[]): void {
    // Updates just the stages in the list, so the server can send a part of the chapters and the
    // others keep their states. Chapters or stages that aren't in the tables are skipped. The `id`
    // of an item corresponds to the server's `stageId`.
    for (const { id, items } of chapters) {
      for (const stage of items) {
        this.getChapterInfo(id)
          ?.items.find(item => item.id === stage.stageId)
          ?.setStruct(stage);
      }
    }
    // Comes after the loop, so that listeners of `bloodyBattlesKnown` find the states already
    // loaded.
    if (!this.isInitFinished) {
      this.isInitFinished = true;
      App.dispatch(Events.bloodyBattlesKnown);
    }
    this.#triggerAll();
    App.dispatch(Events.bloodyStageChanged);
  }

  onBloodyBattleStageDetail(
    chapterId: number,
    stageId: number,
    [first]: readonly Struct<'BloodyBattleRecord'>[],
    [fastest]: readonly Struct<'BloodyBattleRecord'>[],
  ): void {
    const key = keyOf(chapterId, stageId);
    // Replaces earlier records of the stage. The event carries only the key, so the records must
    // be stored before it is dispatched.
    this.#details.set(key, { first, fastest });
    this.triggerRedTip();
    App.dispatch(Events.bloodyRecordsKnown, key);
  }

  onOpenBloodyBattleTreasureBox(chapterId: number, stageId: number, ret: number, items: ItemInfos): void {
    if (isRefused(ret)) return;
    const stage = this.getBloodyBattleItem(chapterId, stageId);
    // Marks the box as opened before the event, so that listeners reading the stage see the new
    // value without another chapter list.
    if (stage) stage.boxOpenned = 1;
    App.dispatch(Events.bloodyBoxOpened, { chapterId, stageId });
    UI.in.closeUI('BossBloodyOpenBoxView');
    this.triggerRedTip();
    App.dispatch(Events.itemsFly, { itemIds: items.map(({ id }) => id), toUI: BAG_BUTTON });
  }

  onBloodyBattleMopping(chapterId: number, stageId: number, errcode: number, items: ItemInfos): void {
    const stage = this.getBloodyBattleItem(chapterId, stageId);
    // If the stage is unknown, no status changes, but the event and the rewards still follow.
    this.#mopped(errcode, stage ? [stage] : [], items, { chapterId, stageId });
  }
  onBloodyBattleMoppingAll(errcode: number, items: ItemInfos): void {
    // The answer doesn't name the swept stages, so they are taken to be those that can be swept at
    // this moment. They must be collected before `#mopped` changes their status.
    const stages = this.#chapters.flatMap(chapter => chapter.items.filter(({ canMop }) => canMop));
    this.#mopped(errcode, stages, items);
  }
  #mopped(
    errcode: number,
    stages: readonly BloodyBattleItem[],
    items: ItemInfos,
    place?: { chapterId: number; stageId: number },
  ): void {
    if (isRefused(errcode)) return;
    // `STATE_PASS` keeps the stage passed but ends its `canMop`. This has to precede the refresh,
    // or the red points would still count the swept stages.
    for (const stage of stages) stage.status = BloodyBattleItem.STATE_PASS;
    this.triggerRedTip();
    App.dispatch(Events.bloodyStageChanged, place);
    if (items.length) UI.in.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items) });
  }

  onBloodyBattleStartDungeon(ret: number): void {
    if (isRefused(ret)) return;
    this.#triggerAll();
    App.dispatch(Events.bloodyBattleStarted);
  }

  onBloodyBattleOver(
    chapterId: number,
    _stageId: number,
    passed: boolean,
    dropItems: ItemInfos,
    helpItems: ItemInfos,
    firstItems: ItemInfos,
  ): void {
    // Set before the result is checked, so `nextBattleStage` leads back to this chapter after a
    // defeat too.
    this.lastChapterId = chapterId;
    if (!passed) {
      SceneManager.in.battleOver(0, SceneType.BLOODY_BATTLE, 0, Outcome.DEFEAT);
      return;
    }
    // The won stage isn't marked as passed here. `onBloodyBattleList` applies its new state when
    // the answer arrives.
    this.getBloodyBattleChapterList();
    // Puts `firstItems` ahead of the other rewards, unlike the order of the parameters.
    const rewards = ItemUtils.decodeDropItems(firstItems, dropItems, helpItems);
    SceneManager.in.battleOver(0, SceneType.BLOODY_BATTLE, 0, Outcome.VICTORY, rewards);
    this.checkState();
    this.#triggerAll();
  }

  // Server calls about teams

  #tellTeam(
    code:
      | typeof Events.bloodyTeamsKnown
      | typeof Events.bloodyMembersChanged
      | typeof Events.bloodyTeamMade
      | typeof Events.bloodyTeamLeft
      | typeof Events.bloodyTeamDissolved,
  ): void {
    this.triggerRedTip();
    // There is no second argument, so the type of `code` may list only events whose payload is
    // undefined.
    App.dispatch(code);
  }

  onBloodyBattleTeamList(teams: readonly Struct<'BloodyBattleTeamInfo'>[]): void {
    this.teamList = teams.map(team => new BloodyBattleTeamInfo().setStruct(team));
    // If no listed team contains the player, the known team is kept. An empty list therefore
    // doesn't mean that the player has left; that takes one of the calls for leaving, being kicked
    // out or dissolving.
    this.myTeamInfo = this.teamList.find(team => team.memberOf(this.owner.rid)) ?? this.myTeamInfo;
    this.#tellTeam(Events.bloodyTeamsKnown);
  }

  onBloodyBattleCreateTeam(ret: number, chapterId: number, stageId: number): void {
    if (isRefused(ret)) return;
    const { rid, vipLevel } = this.owner;
    const ability = Player.in?.clientAbility ?? 0;
    // The answer contains no member data, so the only member is built from the player's own.
    // `vipLevel` and `ability` come after the spread and win over fields of the same name.
    const items = [{ ...asMember(this.owner), vipLevel, ability }];
    this.myTeamInfo = new BloodyBattleTeamInfo().setStruct({ chapterId, stageId, leaderRid: rid, items });
    this.#tellTeam(Events.bloodyTeamMade);
  }

  onBloodyBattleJoinTeam(
    ret: number,
    chapterId: number,
    stageId: number,
    leaderRid: number,
    players: readonly Fields[],
  ): void {
    if (isRefused(ret)) return;
    // Stored before the room window opens, so that the window can already read the team.
    this.myTeamInfo = new BloodyBattleTeamInfo().setStruct({ chapterId, stageId, leaderRid, items: players });
    UI.in.closeUI('ChatView');
    if (!UI.in.isOpen('BossBloodyRoomView')) {
      UI.in.openUI('BossBloodyRoomView', { data: this.getChapterInfo(chapterId), stageId });
    }
    this.#tellTeam(Events.bloodyTeamMade);
  }

  /** Removes the team even if the server reports an error. */
  onBloodyBattleLeaveTeam(): void {
    this.myTeamInfo = undefined;
    this.#tellTeam(Events.bloodyTeamLeft);
  }
  onBloodyBattleKickAnotherOut(ret: number, orid: number): void {
    // After an accepted kick, the member is removed in the same way as one who left.
    if (!isRefused(ret)) this.onBloodyBattleAnotherLeave(orid);
  }
  /**
   * Listeners of `bloodyMembersChanged` must expect `myTeamInfo` to be undefined, because this
   * call clears the team and dispatches that event.
   */
  onBloodyBattleBeKickedOut(): void {
    this.myTeamInfo = undefined;
    this.#tellTeam(Events.bloodyMembersChanged);
  }
  onBloodyBattleAnotherJoin(rid: number, playerInfo: Fields): void {
    // Without a team the call is dropped, and no event is dispatched either.
    if (!this.myTeamInfo) return;
    this.myTeamInfo.addMember(rid, playerInfo);
    this.#tellTeam(Events.bloodyMembersChanged);
  }
  onBloodyBattleAnotherLeave(rid: number): void {
    if (!this.myTeamInfo) return;
    this.myTeamInfo.removeMember(rid);
    this.#tellTeam(Events.bloodyMembersChanged);
  }
  onBloodyBattleTeamDissolve(): void {
    this.myTeamInfo = undefined;
    this.#tellTeam(Events.bloodyTeamDissolved);
  }

  onBloodyBattleInvitePlayer(ret: number): void {
    // A nonzero `ret` is itself the ID of the message to show. 0 stands for success and gives
    // `wanted_invite_success`.
    Prompt.msgId(ret || 'wanted_invite_success');
  }
  onBloodyBattleBeInvite(
    chapterId: number,
    stageId: number,
    leaderRid: number,
    { name }: { readonly name: string },
    rid: number,
  ): void {
    const chapter = this.getChapterInfo(chapterId);
    // An invitation to a stage that isn't in the tables is dropped without an answer to the
    // server.
    if (!chapter?.getBloodyBattleItem(stageId)) return;
    askInvited(Msg.getPHE('bloody_invite_msg', playerText(name), chapter.chapterName, stageId), {
      // Accepting runs the usual checks for joining, so it may show a message and send nothing.
      // `rid` is needed only to decline.
      accept: () => this.reqBloodyBattleJoinTeam(chapterId, stageId, leaderRid),
      decline: () => this.rejectBloodyBattleInvite(chapterId, stageId, leaderRid, rid),
    });
  }
  /** Does nothing, because the player isn't told about declined invitations. */
  onBeRejectBloodyBattleInvite(): void {}
}

classes.register('com.BloodyBattleCon', BloodyBattleCon);
/**
 * Gives `App.dispatch` the payload type of each event. Events with undefined are dispatched by
 * their code alone.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.bloodyTeamsKnown]: undefined;
    [Events.bloodyMembersChanged]: undefined;
    [Events.bloodyTeamMade]: undefined;
    [Events.bloodyTeamLeft]: undefined;
    [Events.bloodyHelpNumChanged]: undefined;
    [Events.bloodyTeamDissolved]: undefined;
    [Events.bloodyBattleStarted]: undefined;
    [Events.bloodyBattlesKnown]: undefined;
    /** Stage that has changed. Undefined if all stages have changed. */
    [Events.bloodyStageChanged]: { chapterId: number; stageId: number } | undefined;
    [Events.bloodyBoxOpened]: { chapterId: number; stageId: number };
    /** Key of the stage whose records the server has sent. */
    [Events.bloodyRecordsKnown]: string;
  }
}
