/*
 * Keeps the state of the sign-in activities and passes the player's actions on to the server.
 * `onCreate` builds the records from the tables, and the server's list then fills in times and
 * statuses. Requests don't change a record themselves: the handlers for the server's answers do
 * so, and then have the red tips checked again.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { pay } from '#ui/common/pay';
import { ContinuousLoginInfo, OPENED, Sign } from '../login/ContinuousLoginInfo';
import type { continuousLoginCalls } from './calls';

/** ID of the sign-in activity that `ElevenLoginView` shows. */
export const FESTIVAL = 100;
export const Red = { DAY: 14_100, PACKET: 14_101 } as const;

/** Sign-in activities from the game's tables. The server decides for which days the player can sign in. */
export class ContinueLoginCon extends PlayerCom implements Handles<typeof continuousLoginCalls> {
  static in: ContinueLoginCon | undefined;

  /**
   * False until the client has read the server's latest list of sign-in activities. The activities then raise no events
   * of their own, because a single event for the whole list follows.
   */
  isInit = false;
  /**
   * Empty until `onCreate`. The server's lists update these records in place and don't replace
   * them.
   */
  infoArr: readonly ContinuousLoginInfo[] = [];
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.DAY, this.checkCanSign],
    [Red.PACKET, this.checkRedPackete],
  ];

  override onCreate(): void {
    super.onCreate();
    this.infoArr = Data.getData('ContinuousLoginData').map(row => new ContinuousLoginInfo(row));
  }

  getInfoById(id: number): ContinuousLoginInfo | undefined {
    return this.infoArr.find(info => info.id === id);
  }

  set_isInit(isInit: boolean): void {
    if (isInit === this.isInit) return;
    this.isInit = isInit;
    if (isInit) App.dispatch(Events.signInsKnown);
  }
  private checkCanSign(): boolean {
    return !!this.getInfoById(FESTIVAL)?.dayInfoArr.some(({ status }) => status === Sign.READY);
  }
  /**
   * False for an activity that isn't in the tables, since `undefined` isn't 0.
   */
  private checkRedPackete(): boolean {
    return this.getInfoById(FESTIVAL)?.redPackete === 0;
  }

  onContinuousLoginList(list: readonly Struct<'ContinuousLogin'>[]): void {
    // Has to come before the setters, or a repeated list would make the records raise their own
    // events.
    this.set_isInit(false);
    for (const { id, startTime, stopTime, redPacket, items } of list) {
      const info = this.getInfoById(id);
      // An activity or a day that the tables lack is skipped. One that the list lacks keeps its
      // previous state.
      if (!info) continue;
      // The server counts in seconds, the client in milliseconds: 1,000,009 becomes 1,000,009,000.
      info.set_startTime(1000 * startTime);
      info.set_stopTime(1000 * stopTime);
      info.set_redPackete(redPacket);
      for (const { day, status } of items) info.getDayInfoByDay(day)?.set_status(status);
    }
    // Last, so that whoever hears the event finds the whole list applied.
    this.set_isInit(true);
    this.triggerRedTip();
  }

  /** Signs in for a day. The player has to pay for a missed day. */
  continuousLoginSign(id: number, day: number): void {
    const info = this.getInfoById(id)?.getDayInfoByDay(day);
    const send = () => this.owner.hall.continuousLoginSign(id, day);
    if (info?.status === Sign.READY) send();
    else if (info?.status === Sign.MISSED) {
      const { moneyType, moneyNum: num } = info;
      // `send` runs once the payment succeeds, so a player who declines sends no request.
      pay(this, { currencyArr: { moneyType, num } }, {}, send);
    }
  }
  /**
   * The day's new status comes with `continuousLoginSignResult`, so there is nothing to store
   * here.
   */
  onContinuousLoginSign(ret: number): void {
    if (!isRefused(ret)) this.triggerRedTip();
  }
  continuousLoginSignResult(id: number, day: number): void {
    this.getInfoById(id)?.getDayInfoByDay(day)?.set_status(Sign.DONE);
    this.triggerRedTip();
  }

  // Red packet

  continuousLoginReceiveRedPackets(id: number): void {
    const info = this.getInfoById(id);
    if (info?.redPackete === OPENED) Prompt.msgId('common_have_get');
    else if (info) this.owner.hall.continuousLoginReceiveRedPackets(id);
  }
  onContinuousLoginReceiveRedPackets(id: number, ret: number, items: readonly Struct<'ItemInfo'>[]): void {
    const info = isRefused(ret) ? undefined : this.getInfoById(id);
    if (!info) return;
    // Stored before `set_redPackete`, so that a listener of the event it raises can already read
    // the new items.
    info.redPacketeItems = items;
    info.set_redPackete(OPENED);
    // The log on the client lacks the new entry, so it is fetched again. The answer arrives in
    // `onGetRedPacketRecords`.
    this.getContinuousLoginRedPacketRecords(id);
    this.triggerRedTip();
  }

  getContinuousLoginRedPacketRecords(id: number): void {
    this.owner.hall.getContinuousLoginRedPacketRecords(id);
  }
  onGetRedPacketRecords(id: number, logs: readonly Struct<'RedPacketLog'>[]): void {
    this.getInfoById(id)?.set_logArr(logs);
    this.triggerRedTip();
  }
}

classes.register('com.ContinueLoginCon', ContinueLoginCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.signInsKnown]: undefined;
  }
}
