import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { engineTime } from '#platform/core/clock';
import { DAY_SECONDS, serverSeconds } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { PlayerInfo } from '#player/profiles/PlayerInfo';
import { UI } from '#ui/UI';
import { FatePart } from '../marriage/FatePart';
import { ApprenticeInfo, MentorPlayerInfo, type MentorTaskInfo, MentorTasks } from './records';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.masterTimeChanged]: undefined;
    [Events.masterKnown]: undefined;
    [Events.masterExpChanged]: undefined;
    [Events.mentorsChanged]: undefined;
    [Events.mentorTaskChanged]: MentorTaskInfo | undefined;
    /** The tasks of an apprentice have changed. The data is the apprentice's player ID. */
    [Events.apprenticeTasksChanged]: number;
    [Events.apprenticeWanted]: undefined;
    [Events.masterInfoChanged]: undefined;
    /** The player has sent experience to an apprentice. The data is the apprentice's player ID. */
    [Events.apprenticeExpSent]: number;
    /** The player's master or an apprentice has logged in or out. The data is the ID of this master or apprentice. */
    [Events.mentorPresence]: number;
    [Events.apprenticesChanged]: undefined;
  }
}

const MAX_APPRENTICES = 2;
/** Ways in which an apprentice can graduate. A perfect graduation costs money. */
export const Graduation = { COMMON: 1, PERFECT: 2 } as const;
/** Index of the page in `FateView`. */
const MENTOR_PAGE = 3;

type Players = readonly Struct<'MentorPlayer'>[];
type DropParam = `MENTOR_${'PERFECT' | 'NORMAL'}_DROP_ID${1 | 2}`;

/** The player's master and apprentices. Masters teach apprentices, who graduate after some days. */
export class FateMentors extends FatePart {
  masterInfo: PlayerInfo | null = null;
  readonly masterMap = new Map<number, PlayerInfo>();
  readonly apprenticeMap = new Map<number, ApprenticeInfo>();
  readonly baishiMap = new Map<number, MentorPlayerInfo>();
  readonly shoutuMap = new Map<number, MentorPlayerInfo>();
  #tasks!: MentorTasks;
  readonly #rewards = new Map<DropParam, ItemLike[]>();

  /** Milliseconds that the player must wait between two searches for a master. */
  sendBaiShiCd = 0;
  /** Time on the engine's clock when the player has last searched for a master, in milliseconds. */
  sendCd = 0;

  initMentors(): void {
    this.sendBaiShiCd = 1000 * (Data.getSystemParam('MENTOR_SEND_BAISHI_CD') || 180);
    this.sendCd = -this.sendBaiShiCd;
    this.#tasks = new MentorTasks();
  }

  get masterList(): PlayerInfo[] {
    return [...this.masterMap.values()];
  }
  get apprenticeList(): ApprenticeInfo[] {
    return [...this.apprenticeMap.values()];
  }
  get baishiList(): MentorPlayerInfo[] {
    return [...this.baishiMap.values()];
  }
  get shoutuList(): MentorPlayerInfo[] {
    return [...this.shoutuMap.values()];
  }
  getRequestMentorList(): MentorPlayerInfo[] {
    return [...this.baishiList, ...this.shoutuList];
  }
  get taskList(): MentorTaskInfo[] {
    return this.#tasks.list;
  }
  get taskMap(): ReadonlyMap<number, MentorTaskInfo> {
    return this.#tasks.map;
  }

  // Graduation rewards

  #rewardsOf(param: DropParam): ItemLike[] {
    let rewards = this.#rewards.get(param);
    if (!rewards) {
      rewards = DropGroupUtils.getAllDropItems(Data.getSystemParam(param) ?? 0);
      this.#rewards.set(param, rewards);
    }
    return rewards;
  }
  get perfectLeaveRewards(): ItemLike[] {
    return this.#rewardsOf('MENTOR_PERFECT_DROP_ID1');
  }
  get commonLeaveRewards(): ItemLike[] {
    return this.#rewardsOf('MENTOR_NORMAL_DROP_ID1');
  }
  get perfectShiFuLeaveRewards(): ItemLike[] {
    return this.#rewardsOf('MENTOR_PERFECT_DROP_ID2');
  }
  get commonShiFuLeaveRewards(): ItemLike[] {
    return this.#rewardsOf('MENTOR_NORMAL_DROP_ID2');
  }

  // Remaining time and red points

  get leaveMasterTime(): number {
    return this.owner.masterTime + (Data.getSystemParam('MENTOR_TUDU_LEAVE_TIME') ?? 0) - serverSeconds();
  }
  leaveTimeDay(seconds: number): number {
    return Math.max(0, Math.ceil(seconds / DAY_SECONDS));
  }
  canLeaveMaster(): boolean {
    return this.isOpen(false) && this.owner.masterTime > 0 && this.leaveMasterTime <= 0;
  }
  checkHasMasterExp(): boolean {
    return this.isOpen(false) && this.owner.masterExp > 0;
  }
  checkHasInvite(): boolean {
    return this.isOpen(false) && this.shoutuMap.size + this.baishiMap.size > 0;
  }
  /**
   * Returns whether the player can send experience to the apprentice with this index. Returns false without an index,
   * because only the buttons of single apprentices have this red point.
   */
  checkSendExp(index?: number): boolean {
    const apprentice = index === undefined ? undefined : this.apprenticeList[index];
    return this.isOpen(false) && !!apprentice && apprentice.sendExp <= 0;
  }

  // Invitations

  sendBaiShiMsg(): void {
    if (!this.isOpen()) return;
    const now = engineTime();
    if (refuses([now - this.sendCd < this.sendBaiShiCd, 'mentor_send_time_limit'])) return;
    this.sendCd = now;
    this.owner.hall.sendBaiShiMsg();
  }

  getBaiShiMsgs(): void {
    this.owner.hall.getBaiShiMsgs();
  }

  getReqShouTuList(): void {
    this.owner.hall.getReqShouTuList();
  }

  reqShouTu(rid: number): void {
    if (refuses([this.apprenticeMap.size >= MAX_APPRENTICES, 'mentor_tudi_full'])) return;
    const token = {
      itemId: Data.getSystemParam('MENTOR_SHITU_ITEM_ID') ?? 0,
      num: 1,
      marketId: Data.getSystemParam('MENTOR_SHITU_MARKET_ID'),
    };
    this.fate.pay(token, {}, () => this.owner.hall.reqShouTu(rid));
  }

  agreeShouTu(rid: number): void {
    if (this.isOpen()) this.owner.hall.agreeShouTu(rid);
  }

  rejectShouTu(rid: number): void {
    if (!this.isOpen()) return;
    this.owner.hall.rejectShouTu(rid);
    this.shoutuMap.delete(rid);
    App.dispatch(Events.mentorsChanged);
  }

  onSendBaiShiMsg(ret: number): void {
    tellRefusal(ret);
  }

  onGetBaiShiMsg(players: Players): void {
    this.#fill(this.baishiMap, players, MentorPlayerInfo.SEEKER);
  }

  onGetReqShouTuList(players: Players): void {
    this.#fill(this.shoutuMap, players, MentorPlayerInfo.MASTER);
  }

  #fill(map: Map<number, MentorPlayerInfo>, players: Players, type: number): void {
    map.clear();
    for (const player of players) map.set(player.rid, new MentorPlayerInfo(player, type));
    App.dispatch(Events.mentorsChanged);
  }

  onReqShouTu(rid: number, ret: number): void {
    if (isRefused(ret)) return;
    this.baishiMap.delete(rid);
    App.dispatch(Events.mentorsChanged);
    Prompt.msgId('fate_shoutu_success');
  }

  onBeShouTu(): void {
    this.getReqShouTuList();
    this.getBaiShiMsgs();
  }

  onAgreeShouTu(rid: number, ret: number): void {
    if (isRefused(ret)) return;
    this.shoutuMap.delete(rid);
    UI.in.openUI('FateView', MENTOR_PAGE);
    App.dispatch(Events.mentorsChanged);
  }

  // Master and apprentice

  sendExpToAprentice(rid: number): void {
    this.owner.hall.sendExpToAprentice(rid);
  }

  receiveMasterExp(): void {
    this.owner.hall.receiveMasterExp();
  }

  /** Ends the player's time as an apprentice. `kind` is one of the values in `Graduation`. */
  leaveMaster(kind: number): void {
    const send = () => this.owner.hall.leaveMaster(kind);
    if (kind !== Graduation.PERFECT) {
      send();
      return;
    }
    const price = Data.getSystemParam('MENTOR_PERFECT_COST')?.money[1] ?? {};
    this.fate.payMoney(price, 'mentor_leave_master_msg', send);
  }

  kickoutAprentice(rid: number): void {
    this.owner.hall.kickoutAprentice(rid);
  }

  onSendExpToAprentice(rid: number, ret: number): void {
    if (isRefused(ret)) return;
    const apprentice = this.apprenticeMap.get(rid);
    if (apprentice) apprentice.sendExp = 1;
    App.dispatch(Events.apprenticeExpSent, rid);
    this.fate.triggerRedTip();
  }

  onSyncApprenticeList(apprentices: readonly Struct<'ApprenticeInfo'>[]): void {
    this.apprenticeMap.clear();
    for (const each of apprentices) this.apprenticeMap.set(each.rid, new ApprenticeInfo(each));
    App.dispatch(Events.apprenticesChanged);
    this.fate.triggerRedTip();
  }

  onAddApprentice(apprentice: Struct<'ApprenticeInfo'>): void {
    const known = this.apprenticeMap.get(apprentice.rid);
    if (known) known.setData(apprentice);
    else this.apprenticeMap.set(apprentice.rid, new ApprenticeInfo(apprentice));
  }

  onSyncMasterList(masters: readonly Struct<'PlayerInfo'>[]): void {
    this.masterMap.clear();
    for (const each of masters) this.masterMap.set(each.rid, new PlayerInfo(each));
    this.masterInfo = this.masterList[0] ?? null;
    App.dispatch(Events.masterKnown);
  }

  onSetMasterInfo(master: Struct<'PlayerInfo'>): void {
    const known = this.masterMap.get(master.rid);
    if (known) known.setData(master);
    // The class also has the additional fields that extensions can read.
    else this.masterMap.set(master.rid, new ApprenticeInfo(master));
    this.masterInfo = this.masterMap.get(master.rid)!;
    App.dispatch(Events.masterInfoChanged);
  }

  on_masterRid(old: number): void {
    if (old <= 0 || this.owner.masterRid) return;
    this.masterInfo = null;
    this.masterMap.clear();
  }

  onLeaveMaster(ret: number): void {
    tellRefusal(ret);
  }

  onKickoutAprentice(rid: number): void {
    this.apprenticeMap.delete(rid);
    App.dispatch(Events.apprenticesChanged);
  }

  onNotifyOnline(rid: number, isOnline: boolean): void {
    for (const player of [this.apprenticeMap.get(rid), this.masterMap.get(rid)])
      if (player) player.isOnline = isOnline;
    App.dispatch(Events.mentorPresence, rid);
  }

  // Tasks

  /** Unused in this project, but kept for extensions. */
  reportMentorTask(taskId: number): void {
    this.owner.hall.reportMentorTask(taskId);
  }

  /**
   * Updates the tasks of the player and of the player's apprentices. If `tasks` is empty, the player's tasks start
   * again. If `apprentices` is empty, the tasks of all apprentices start again.
   */
  onSyncMentorTaskList(
    tasks: readonly Struct<'MentorTask'>[],
    apprentices: readonly Struct<'ApprenticeTasks'>[],
  ): void {
    if (!tasks.length) this.#tasks.reset();
    if (!apprentices.length) for (const apprentice of this.apprenticeList) apprentice.resetTasks();
    this.#tasks.update(tasks);
    for (const { rid, taskList } of apprentices) this.#updateTasks(rid, taskList);
  }

  onMentorTaskChanged(taskId: number, num: number, status: number): void {
    this.#tasks.update([{ taskId, num, status }]);
    App.dispatch(Events.mentorTaskChanged, this.taskMap.get(taskId));
  }

  onApprenticeTasksChanged(rid: number, tasks: readonly Struct<'MentorTask'>[]): void {
    this.#updateTasks(rid, tasks);
    App.dispatch(Events.apprenticeTasksChanged, rid);
  }

  #updateTasks(rid: number, tasks: readonly Struct<'MentorTask'>[]): void {
    const apprentice = this.apprenticeMap.get(rid);
    for (const task of tasks) apprentice?.updateTask(task);
  }
}
