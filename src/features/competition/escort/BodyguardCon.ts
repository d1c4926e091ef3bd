/*
 * Connects the escort windows with the server and with `BodyguardData`, which holds the cars and
 * records. The `req` methods check what the client can know and send a request; the `on` methods
 * take the answer, update the data, and then dispatch events and refresh the red points. A tick
 * each second detects arrivals without a call from the server. `isClaim` and the data's
 * `isProtecting` together describe the player's escort, so change them through `#begin` and `#end`
 * where both are affected.
 */
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { SECOND } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { BodyguardData } from './BodyguardData';
import type { BodyguardRecordInfo } from './BodyguardRecordInfo';
import type { escortCalls } from './calls';

/** Codes of red points. */
export const Red = {
  PROTECT: 20_608,
  REWARD: 20_609,
} as const;

/**
 * Component for escorting cars and robbing the cars of other players. In calls and tables, an escort is
 * called `DartCar`.
 */
export class BodyguardCon extends PlayerCom implements Handles<typeof escortCalls> {
  static in: BodyguardCon | undefined;

  readonly #data = new BodyguardData();
  /** False from the start of an escort until the player claims the reward. */
  isClaim = true;
  /**
   * True while a robbery or revenge request waits for its answer. Blocks further ones until then.
   */
  #isAsking = false;
  /**
   * Robbery that the latest fight request wants to avenge; undefined if that request was a
   * robbery.
   */
  #revenge: BodyguardRecordInfo | undefined;
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.PROTECT, () => this.checkProtectRedTip()],
    [Red.REWARD, () => this.checkRewardRedTip()],
  ];

  override onCreate(): void {
    super.onCreate();
    this.addCycle(SECOND, this.#onTick);
  }

  viewGetData(): BodyguardData {
    return this.#data;
  }

  /** Text with the number of escorts that are left today. The list of activities shows it. */
  get protectProgress(): string {
    return this.#data.protectProgress;
  }

  /**
   * Takes the player's car before `checkArrivals` and reads its `isTimeOut` afterwards, when the
   * check has updated it. An arrival ends `isProtecting` but leaves `isClaim` false, which turns
   * on the reward's red point. A car can be reported in several ticks, because `checkArrivals`
   * repeats the names of arrived cars while their page is still kept.
   */
  #onTick(): void {
    const { selfData } = this.#data;
    const names = this.#data.checkArrivals();
    if (!names.length) return;
    if (selfData?.isTimeOut) {
      this.#data.isProtecting = false;
      this.triggerRedTip();
    }
    App.dispatch(Events.carsArrived, { names });
  }

  // Red points

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.ESCORTS)) super.triggerRedTip();
  }

  checkProtectRedTip(): boolean {
    return !!ActivityHallCon.in?.getInfo_FuncId(Feature.ESCORTS)?.isInDoubleCycle && this.#data.canStart;
  }

  /**
   * On the road, `isProtecting` is true and `isClaim` false: no red point. After the arrival both
   * are false: red point. After the claim `isClaim` is true: none again.
   */
  checkRewardRedTip(): boolean {
    return !this.#data.isProtecting && !this.isClaim;
  }

  // Escorts, robberies and revenge

  reqDartCarList(): void {
    this.owner.hall.reqDartCarList();
  }

  reqStartDartCar(): void {
    if (this.#data.isProtecting) Prompt.msgId('dart_car_is_start');
    else this.owner.hall.reqStartDartCar(this.owner.dartCarType);
  }

  /** Upgrades the quality of the next car. `mode` 0: to the next quality, 1: to the best quality. */
  reqDartCarLeverUp(mode: number): void {
    this.owner.hall.reqDartCarLeverUp(mode);
  }

  /**
   * The reward goes into the bag, so the request isn't sent if there is no room.
   */
  reqFinishDartCar(): void {
    if (hasRoom()) this.owner.hall.reqFinishDartCar();
  }

  reqFinishDartCarNow(): void {
    this.owner.hall.reqFinishDartCarNow();
  }

  /**
   * Shared conditions for robbery and revenge: room in the bag, permission to enter the escort
   * scene, and no fight request that is still unanswered.
   */
  #mayFight(): boolean {
    if (!hasRoom()) return false;
    return SceneManager.in.checkCanEnterScene(SceneType.ESCORT) && !this.#isAsking;
  }

  reqRobDartCar(rid: number, svrId: number): void {
    if (!this.#mayFight()) return;
    this.owner.hall.reqRobDartCar(rid, svrId);
    this.#isAsking = true;
    // Forgets an earlier revenge. Otherwise, winning this robbery would make `revengeSuccess` mark
    // the old record as revenged.
    this.#revenge = undefined;
    for (const view of ['BodyguardShowView', 'BodyguardRobCarView']) UI.in.closeUI(view);
  }

  reqRevengeDartCar(rid: number, robTime: number, record: BodyguardRecordInfo): void {
    if (!this.#mayFight()) return;
    this.owner.hall.reqRevengeDartCar(rid, robTime);
    this.#isAsking = true;
    // Keeps the record itself, not a copy, so that `revengeSuccess` can mark it after the fight.
    this.#revenge = record;
    for (const view of ['BodyguardShowView', 'BodyguardRecordView', 'BodyguardRevengeView']) {
      UI.in.closeUI(view);
    }
  }

  /**
   * Called when the player has won a fight. If the fight was a revenge for a robbery, marks the robbery as
   * revenged.
   */
  revengeSuccess(): void {
    if (this.#revenge) this.#revenge.isRevenged = true;
  }

  // Calls from the server

  onLoadDartCar(
    type: number,
    startTime: number,
    robTimes: number,
    records: readonly Struct<'DartCarRecord'>[],
  ): void {
    // A start time of 0 means that there is no escort to resume. For an escort that ended in the
    // meantime, `#onTick` clears `isProtecting` once it finds that the car has arrived.
    if (startTime) this.#begin();
    this.#data._type = type || 1;
    this.#data._startTime = startTime;
    this.#data._robTimes = robTimes;
    // Must follow the assignments above, because the player's own car is built from these fields.
    this.#data.refreshSelf();
    this.#data.addRecords(records);
    this.triggerRedTip();
  }

  #begin(): void {
    this.isClaim = false;
    this.#data.isProtecting = true;
  }

  onDartCarList(cars: readonly Struct<'DartCar'>[]): void {
    this.#data.setCars(cars);
    App.dispatch(Events.carsKnown);
    this.triggerRedTip();
  }

  onStartDartCar(ret: number, type: number, startTime: number): void {
    if (isRefused(ret)) return;
    this.#begin();
    this.#data._type = type;
    this.#data._startTime = startTime;
    this.#data.refreshSelf();
    App.dispatch(Events.escortChanged, { isStart: true });
    this.triggerRedTip();
  }

  onFinishDartCar(ret: number, type: number, robTimes: number): void {
    if (isRefused(ret)) return;
    this.#end(type, robTimes);
    App.dispatch(Events.escortChanged, { isStart: false });
    this.triggerRedTip();
  }

  /**
   * Ends the escort as claimed, so neither the road nor the reward's red point applies any longer.
   * Used both for a normal claim and for an immediate finish.
   */
  #end(type: number, robTimes: number): void {
    this.isClaim = true;
    this.#data.isProtecting = false;
    this.#data._type = type;
    this.#data._robTimes = robTimes;
  }

  onFinishDartCarNow(
    ret: number,
    type: number,
    robTimes: number,
    items: readonly Struct<'ItemInfo'>[],
  ): void {
    if (isRefused(ret)) return;
    this.#end(type, robTimes);
    // An immediate finish can come while the car is still on the road, so the player's car has to
    // be ended too. `onFinishDartCar` doesn't need this step.
    this.#data.finishSelf();
    App.dispatch(Events.escortChanged, { isStart: false });
    UI.in.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items) });
    this.triggerRedTip();
  }

  onRobDartCar(ret: number): void {
    this.#onAnswer(ret, Events.carRobbed);
  }

  onRevengeDartCar(ret: number): void {
    this.#onAnswer(ret, Events.carRevenged);
  }

  #onAnswer(ret: number, code: typeof Events.carRobbed | typeof Events.carRevenged): void {
    // Cleared before the refusal check. If a refused request left it set, `#mayFight` would block
    // each later robbery and revenge.
    this.#isAsking = false;
    if (isRefused(ret)) return;
    App.dispatch(code);
    this.triggerRedTip();
  }

  onDartCarLeverUp(ret: number): void {
    if (isRefused(ret)) return;
    // A `dartCarType` of 0 counts as quality 1, the lowest default that `onLoadDartCar` uses too.
    Prompt.msgId('dart_car_type', this.#data.getCfgDataByType(this.owner.dartCarType || 1).stringName);
    App.dispatch(Events.carChanged);
    this.triggerRedTip();
  }

  onDartCarAddRecord(records: readonly Struct<'DartCarRecord'>[]): void {
    this.#data.addRecords(records);
    App.dispatch(Events.escortRecordAdded);
  }
}

classes.register('BodyguardCon', BodyguardCon);
/**
 * Types the payloads of the escort events. Those with `undefined` carry no data, so listeners read
 * the current state from `viewGetData`.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.carsKnown]: undefined;
    [Events.escortChanged]: { readonly isStart: boolean };
    [Events.carRobbed]: undefined;
    [Events.carChanged]: undefined;
    [Events.escortRecordAdded]: undefined;
    [Events.carRevenged]: undefined;
    [Events.carsArrived]: { readonly names: readonly string[] };
  }
}
