import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { formatCycleTimeStr } from '#ui/common/texts';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import type { overlordCalls } from './calls';
import { type Challenge, type Holder, isBetter, OverLordInfo, OverLordRecInfo } from './OverLordInfo';

export const RED = 10_035;
/** Seconds between a change of the schedule and the update of the times. */
const DELAY = 10;
const SEATS = [1, 2, 3];
const MAX_RECORDS = 10;

type Schedule = 'OVERLORD_CYCLE_ID' | 'BEF_OVERLORD_CYCLE_ID';

/**
 * Returns the time when the current period of a schedule started, in milliseconds. Returns 0 outside the
 * periods of the schedule.
 */
const startOf = (schedule: Schedule) =>
  CronUtils.instance.getDefaultStartTime(Data.getSystemParam(schedule) ?? 0);

/** Component for the three overlord seats. At scheduled times, all players can fight for the seats. */
export class OverLord extends PlayerCom implements Handles<typeof overlordCalls> {
  readonly items = new Map(SEATS.map(seat => [seat, new OverLordInfo(seat)]));
  recList: OverLordRecInfo[] = [];
  _myRank = 0;
  /** Time when the fights end, in seconds. */
  endTime = 0;
  /** Time when the announcement of the fights ends, in seconds. */
  preEndTime = 0;
  /** True if the player has turned off the notices about the overlord. */
  noMore = false;
  protected override readonly redChecks: readonly RedCheck[] = [[RED, () => this.checkRed()]];

  override onCreate(): void {
    super.onCreate();
    for (const id of this.#cycles)
      CronTriggerUtils.registerTriggerCycle(id, this.#onWindow, this.#onWindow, this, DELAY);
    this.#onWindow();
  }

  override onDestroy(): void {
    this.items.clear();
    for (const id of this.#cycles)
      CronTriggerUtils.removeTriggerCycle(id, this.#onWindow, this.#onWindow, this);
    super.onDestroy();
  }

  get #cycles(): readonly number[] {
    return [Data.getSystemParam('OVERLORD_CYCLE_ID') ?? 0, Data.getSystemParam('BEF_OVERLORD_CYCLE_ID') ?? 0];
  }

  // Times and red point

  #onWindow(): void {
    this.calcEndTime();
    this.calcPreEndTime();
    this.triggerRedTip();
  }

  calcEndTime(): void {
    this.endTime = this.#endOf('OVERLORD_CYCLE_ID') || this.endTime;
  }
  calcPreEndTime(): void {
    this.preEndTime = this.#endOf('BEF_OVERLORD_CYCLE_ID') || this.preEndTime;
  }
  #endOf(schedule: Schedule): number {
    const start = startOf(schedule);
    const { duration = 0 } = Data.getItem('CycleData', Data.getSystemParam(schedule) ?? 0) ?? {};
    return start && Math.trunc(start / 1000) + duration;
  }

  // The end times can still be missing in the first seconds of a period, because `#onWindow` is called with a delay.

  get endTimeStr(): string {
    if (!this.endTime) this.calcEndTime();
    const left = leftOf(this.endTime);
    return left > 0 ? formatCycleTimeStr(left) : '';
  }
  get preEndTimeStr(): string {
    if (!this.preEndTime) this.calcPreEndTime();
    const left = leftOf(this.preEndTime);
    return left > 0 ? DateUtils.formatChineseTimespan(left) : '';
  }

  get isOpen(): boolean {
    return startOf('OVERLORD_CYCLE_ID') > 0;
  }

  checkRed(): boolean {
    return this.isOpen;
  }
  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.OVERLORDS)) super.triggerRedTip();
  }

  // Seats and records

  getFirstInfo(): OverLordInfo | undefined {
    return this.items.get(1);
  }
  getOtherInfo(): OverLordInfo[] {
    return [...this.items.values()].slice(1);
  }
  get myRank(): string {
    return this._myRank ? String(this._myRank) : Msg.getContent('common_rank_form_1');
  }

  getRecList(): OverLordRecInfo[] {
    return this.recList.filter(({ str }) => str).slice(0, MAX_RECORDS);
  }
  getFirstRec(): OverLordRecInfo | undefined {
    return this.getRecList()[0];
  }
  #addRecords(challenges: readonly Challenge[]): void {
    this.recList.push(...challenges.map(challenge => new OverLordRecInfo(challenge)));
    this.recList.sort((a, b) => b.time - a.time);
  }

  /** Requests the fight for a seat. Returns true unless a rule forbids the fight, even if the bag is full. */
  reqChallenegOverlord(rank: number): boolean {
    // Prevents a player from taking an empty seat that is worse than the player's current one.
    const isStepDown = this._myRank > 0 && rank > this._myRank && !this.items.get(rank)?.rid;
    if (refuses([isStepDown, 'overlord_lower_seat'])) return false;
    if (!SceneManager.in.checkCanEnterScene(SceneType.OVERLORD)) return false;
    if (hasRoom()) this.owner.hall.reqChallenegOverlord(rank);
    return true;
  }

  // Calls from the server

  onOverlordInfos(holders: readonly Holder[], records: readonly Challenge[]): void {
    for (const holder of holders) {
      const seat = this.items.get(holder.rank ?? 0);
      if (seat) seat.data = holder;
    }
    this._myRank = holders.find(({ rid }) => rid === this.owner.rid)?.rank ?? 0;
    this.recList = [];
    this.#addRecords(records);
    App.dispatch(Events.overlordSeatsChanged);
  }

  onChallenegOverlord(ret: number): void {
    if (isRefused(ret)) return;
    UI.in.closeUI('OverLordView');
    App.dispatch(Events.overlordSeatsChanged);
  }

  onOverlordHasChanged(): void {
    Prompt.msgId('overlord_challenge_time_out');
  }

  addOverlordRec(player: Holder, oplayer: Holder, time: number, isWin: boolean): void {
    this.#addRecords([{ player, oplayer, time, isWin }]);
    const { rank: previous = 0 } = player;
    const { rank: seat = 0 } = oplayer;
    if (isWin && (!oplayer.rid || isBetter(seat, previous))) this.#move(player, oplayer, previous, seat);
    App.dispatch(Events.overlordSeatsChanged);
  }

  #move(winner: Holder, loser: Holder, previous: number, seat: number): void {
    const { rid } = this.owner;
    if (winner.rid === rid) this._myRank = seat;
    if (loser.rid === rid) {
      this._myRank = previous;
      RedManager.onTriggerShow(RED);
    }
    const won = this.items.get(seat);
    const left = this.items.get(previous);
    if (won) won.data = winner;
    if (left) left.data = loser;
  }

  onOverlordUpLine(holder: Holder): void {
    if (!this.noMore) App.dispatch(Events.overlordOnline, holder);
  }
}

const leftOf = (end: number) => Math.trunc(end - DateUtils.serverNow / 1000);

classes.register('OverLord', OverLord);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.overlordSeatsChanged]: undefined;
    [Events.overlordOnline]: Holder;
  }
}
