import { Claim, Claims, inOrder } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { BAG_BUTTON } from '#data/ItemFromID_D';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { RedPrompt } from '#ui/red/RedPrompt';
import { UI } from '#ui/UI';
import { type Money, payFor } from '../prices';
import type { dailyTaskCalls } from './calls';
import {
  ActiveAwardInfo,
  DailyMentorInfo,
  DailyTaskInfo,
  DailyTeamDungeonInfo,
  MissionKind,
  TAKEN,
} from './records';

// IDs of the game features for the mentor dungeon and for the idle experience.
const MENTOR = 72_031;
const HANG_UP = 72_032;
/** Code of the red point on the button of the daily window. */
const RED = 10_018;

/** ID of the first stage of the target plan in which the mentor dungeon and the team dungeon can have red points. */
const DUNGEON_PLAN = 3;
/** `type` of rewards for the activity points of the day. */
const OF_DAY = 1;

const isOpen = (funcId: number) => NewFunction.isOpen(funcId);

/** Daily missions, rewards for activity points, and the daily tasks in the mentor dungeon and the team dungeon. */
export class DailyTask extends PlayerCom implements Handles<typeof dailyTaskCalls> {
  static instance: DailyTask | undefined;

  dailyMentorInfo!: DailyMentorInfo;
  teamDungeonInfo!: DailyTeamDungeonInfo;
  taskList: DailyTaskInfo[] = [];
  taskMap = new Map<number, DailyTaskInfo>();
  #ofDay = new Claims<ActiveAwardInfo>([], inOrder());
  #ofMonth = new Claims<ActiveAwardInfo>([], inOrder());
  /** Number of activity points that the last reward of the day requires. */
  dailyActiveTotal = 0;
  /** Unused in this project, but kept for extensions. */
  monthActiveTotal = 0;
  protected override readonly redChecks: readonly RedCheck[] = [[RED, this.checkDailyRedTip]];

  override onCreate(): void {
    super.onCreate();
    this.dailyMentorInfo = new DailyMentorInfo();
    this.teamDungeonInfo = new DailyTeamDungeonInfo();
    this.taskList = Data.getData('DailyTaskData').map(row => new DailyTaskInfo(row));
    this.taskMap = new Map(this.taskList.map(task => [task.taskId, task]));
    const awards = Data.getData('ActiveAwardData').map(row => new ActiveAwardInfo(row));
    this.#ofDay = new Claims(
      awards.filter(({ type }) => type === OF_DAY),
      inOrder(({ id }) => id),
    );
    this.#ofMonth = new Claims(
      awards.filter(({ type }) => type !== OF_DAY),
      inOrder(
        ({ sortId }) => -sortId,
        ({ sortId2 }) => -sortId2,
        ({ id }) => id,
      ),
    );
    const lastOf = ({ list }: Claims<ActiveAwardInfo>) =>
      list.toSorted(inOrder(({ id }) => id)).at(-1)?.total ?? 0;
    this.dailyActiveTotal = lastOf(this.#ofDay);
    this.monthActiveTotal = lastOf(this.#ofMonth);
  }

  override onDestroy(): void {
    this.taskList = [];
    this.taskMap.clear();
    this.#ofDay = this.#ofMonth = new Claims<ActiveAwardInfo>([], inOrder());
    super.onDestroy();
  }

  // Data for the windows

  /**
   * Returns the missions of a `MissionKind`. Missions that can be done now come first. Finished missions come after open
   * ones.
   */
  getTaskList(kind: number): DailyTaskInfo[] {
    return this.taskList
      .filter(task => (kind === MissionKind.DAILY ? task.isSatisfyDialy : task.isSatisfyLimit))
      .sort(
        inOrder(
          task => (task.inCycle ? 0 : 1),
          ({ state }) => state,
          ({ taskId }) => taskId,
        ),
      );
  }

  get dailyActiveAwards(): ActiveAwardInfo[] {
    return this.#ofDay.list;
  }
  /** Unused in this project, but kept for extensions. */
  get dailyActiveAwardMap(): ReadonlyMap<number, ActiveAwardInfo> {
    return this.#ofDay.records;
  }
  /** Rewards of the month. Those that can be claimed come first, claimed ones last. */
  get monthActiveAwards(): ActiveAwardInfo[] {
    return this.#ofMonth.list;
  }
  /** Unused in this project, but kept for extensions. */
  get monthActiveAwardMap(): ReadonlyMap<number, ActiveAwardInfo> {
    return this.#ofMonth.records;
  }

  get mentorBattleId(): number {
    return this.owner.mentorBattleId || this.dailyMentorInfo.randomBattleId();
  }
  get #mentorPicture(): number {
    return this.dailyMentorInfo.mentorDungeonPics?.[this.mentorBattleId] ?? 0;
  }
  /**
   * Returns the path of the monster's figure. If `HeroResData` has no path for the figure, the path contains the
   * figure's ID.
   */
  getMentorEffectRes(): string {
    const picture = this.#mentorPicture;
    return ConstD.getHeroGuiseUrl(Data.getItem('HeroResData', picture)?.res ?? (picture || ''));
  }
  getMentorMonsterName(): string {
    return Data.getItem('HeroResData', this.#mentorPicture)?.name ?? '';
  }

  // Requests to the server

  receiveDailyActiveAward(id: number, showMsg = true): void {
    if (this.#mayTake(this.#ofDay, id, showMsg)) this.owner.hall.receiveDailyActiveAward(id);
  }

  receiveMonthActiveAward(id: number): void {
    if (this.#mayTake(this.#ofMonth, id)) this.owner.hall.receiveMonthActiveAward(id);
  }

  #mayTake(awards: Claims<ActiveAwardInfo>, id: number, showMsg = true): boolean {
    if (!hasRoom()) return false;
    const state = awards.get(id)?.state;
    if (state === Claim.OPEN && showMsg) Prompt.msgId('daily_task_conditon_error');
    return state === Claim.READY;
  }

  receiveTeamDungeonRewards(finishNow: boolean): void {
    const { teamDungeonInfo: info } = this;
    this.#takeReward(finishNow, info, info.teamDungeonTaskCost, 'task_has_done', () =>
      this.owner.hall.receiveTeamDungeonRewards(finishNow),
    );
  }

  receiveMentorDungeonRewards(finishNow: boolean): void {
    const { dailyMentorInfo: info } = this;
    this.#takeReward(finishNow, info, info.mentorDungeonTaskCost, 'daily_task_all_finish', () =>
      this.owner.hall.receiveMentorDungeonRewards(finishNow),
    );
  }

  /** Claims the reward of a dungeon task. With `finishNow`, the player pays for the runs that are missing. */
  #takeReward(
    finishNow: boolean,
    info: DailyMentorInfo | DailyTeamDungeonInfo,
    price: Money | undefined,
    nothingLeft: string,
    send: () => void,
  ): void {
    const rest = () => info.remainDungeonTaskNum();
    if (!hasRoom()) return;
    if (!finishNow) send();
    else if (!refuses([rest() <= 0, nothingLeft])) {
      payFor(this, price, rest, 'daily_task_one_key_finish', send);
    }
  }

  refreshMentorDungeonStar(): void {
    const { mentorDungeonStar, mentorDungeonStarCost } = this.dailyMentorInfo;
    if (refuses([this.owner.mentorDungeonStar >= mentorDungeonStar, 'daily_mentor_full_star_msg'])) return;
    const once = () => 1;
    payFor(this, mentorDungeonStarCost, once, 'daily_task_add_star_msg', () =>
      this.owner.hall.refreshMentorDungeonStar(),
    );
  }

  enterMentorDungeonRoom(): void {
    if (!hasRoom() || !SceneManager.in.checkCanEnterScene(SceneType.MENTOR_DUNGEON)) return;
    if (refuses([this.owner.mentorDungeonNpcNum <= 0, 'daily_task_refresh_boss'])) return;
    this.owner.hall.enterMentorDungeonRoom(this.mentorBattleId);
    UI.in.closeUI('DailyActivityMainView');
    UI.in.closeUI('DailySectChallengeWindowView');
  }

  // Server calls

  onSyncDailyTaskList(list: readonly Struct<'TaskProgress'>[]): void {
    for (const state of list) this.taskMap.get(state.taskId)?.setData(state);
    this.triggerRedTip();
  }

  onSyncDailyActiveAwards(list: readonly Struct<'ActiveAwardState'>[]): void {
    this.#sync(this.#ofDay, list);
    App.dispatch(Events.dailyAwardsKnown);
  }

  onSyncMonthActiveAwards(list: readonly Struct<'ActiveAwardState'>[]): void {
    this.#sync(this.#ofMonth, list);
    App.dispatch(Events.monthAwardsChanged);
  }

  #sync(awards: Claims<ActiveAwardInfo>, list: readonly Struct<'ActiveAwardState'>[]): void {
    awards.sync(list);
    for (const { id, value } of list) {
      const award = awards.get(id);
      if (award) award.value = value;
    }
    this.triggerRedTip();
  }

  onDailyTaskChanged(state: Struct<'TaskProgress'>): void {
    const task = this.taskMap.get(state.taskId);
    task?.setData(state);
    if (task) App.dispatch(Events.missionChanged, task);
    this.triggerRedTip();
  }

  onReceiveDailyActiveAward(id: number, ret: number): void {
    if (isRefused(ret)) return;
    const award = this.#ofDay.set(id, Claim.TAKEN);
    if (award) App.dispatch(Events.dailyAwardTaken, award);
    this.checkReds();
  }

  onReceiveMonthActiveAward(id: number, ret: number): void {
    if (isRefused(ret)) return;
    this.#ofMonth.set(id, Claim.TAKEN);
    App.dispatch(Events.monthAwardsChanged);
    this.checkReds();
  }

  onReceiveTeamDungeonRewards(ret: number, items: readonly Struct<'ItemInfo'>[]): void {
    if (isRefused(ret)) return;
    this.triggerRedTip();
    App.dispatch(Events.itemsFly, { itemIds: items.map(({ id }) => id), toUI: BAG_BUTTON });
  }

  onReceiveMentorDungeonRewards(ret: number, items: readonly Struct<'ItemInfo'>[]): void {
    this.onReceiveTeamDungeonRewards(ret, items);
  }

  // Red points

  override triggerRedTip(): void {
    if (isOpen(Feature.DAILY_TASKS)) super.triggerRedTip();
  }

  /** Updates the red points in the daily window and on the main interface. */
  checkReds(): void {
    RedPrompt.instance.checkDailyRedTip();
    this.triggerRedTip();
  }

  checkTabDaily(): boolean {
    return isOpen(Feature.DAILY_TASKS) && (this.checkSubTabDaily() || this.checkSubTabMonth());
  }

  checkTabMentor(): boolean {
    const { planId, mentorDungeonNpcNum } = this.owner;
    return isOpen(MENTOR) && planId >= DUNGEON_PLAN && (this.checkMentorAward() || mentorDungeonNpcNum > 0);
  }

  checkMentorAward(): boolean {
    const { mentorDungeonStatus, mentorDungeonNum } = this.owner;
    return mentorDungeonStatus !== TAKEN && mentorDungeonNum === this.dailyMentorInfo.mentorDungeonTaskNum;
  }

  checkTabTeam(): boolean {
    const { planId, teamDungeonRewardStatus, teamDungeonRewardNum } = this.owner;
    const isDone = teamDungeonRewardNum >= this.teamDungeonInfo.teamDungeonTaskNum;
    return (
      isOpen(Feature.TEAM_DUNGEONS) && planId >= DUNGEON_PLAN && teamDungeonRewardStatus !== TAKEN && isDone
    );
  }

  checkTabExp(): boolean {
    return isOpen(HANG_UP) && !this.owner.expMultiple && !use('HangUpExp')?.isAllUseUp();
  }

  checkTabPrestige(): boolean {
    return isOpen(Feature.PRESTIGE) && (!!use('Prestige')?.canUpLv(false) || this.checkTabPrestigeBack());
  }

  checkTabPrestigeBack(): boolean {
    return !!use('Prestige')?.recycleList?.length;
  }

  checkSubTabDaily(): boolean {
    return this.#ofDay.hasReady;
  }
  /**
   * Returns the same as `checkSubTabDaily`, because the tab with the missions at certain times shows the same rewards.
   */
  checkSubTabLimit(): boolean {
    return this.#ofDay.hasReady;
  }
  checkSubTabMonth(): boolean {
    return this.#ofMonth.hasReady;
  }
  checkDailyReward(award: ActiveAwardInfo): boolean {
    return award.state === Claim.READY;
  }

  checkDailyRedTip(): boolean {
    return (
      this.checkTabDaily() ||
      this.checkTabExp() ||
      this.checkTabMentor() ||
      this.checkTabPrestige() ||
      this.checkTabTeam()
    );
  }
}

classes.register('com.DailyTask', DailyTask);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.dailyAwardsKnown]: undefined;
    [Events.dailyAwardTaken]: ActiveAwardInfo;
    [Events.missionChanged]: DailyTaskInfo;
    [Events.monthAwardsChanged]: undefined;
  }
}
