import { ConstD } from '#data/ConstD';
import { CronUtils } from '#data/CronUtils';
import { BOUND_INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { serverSeconds } from '#platform/core/DateUtils';
import type { TextRun } from '#platform/core/richText';
import { Player } from '#player/Player';
import { BodyguardCarInfo, type DartCar, type Escorts } from './BodyguardCarInfo';
import { BodyguardCfgInfo } from './BodyguardCfgInfo';
import { BodyguardRecordInfo, type DartCarRecord } from './BodyguardRecordInfo';

const DEFAULT_RECORDS = 10;
/** Colours of the number of escorts or robberies that are left. */
const SOME_LEFT = '#46fa46';
const NONE_LEFT = '#f43737';

export interface CarPage {
  readonly list: readonly BodyguardCarInfo[] | undefined;
  readonly hasPrePage: boolean;
  readonly hasNextPage: boolean;
}

const noCfg = new BodyguardCfgInfo();

/** Stores all cars on the road, the player's own escort, and the latest robberies. */
export class BodyguardData implements Escorts {
  static readonly _dartCarMaxLvCostType = BOUND_INGOT;

  readonly #cfgs = new Map<number, BodyguardCfgInfo>();

  _type = 0;
  /** Time when the escort started, in seconds. 0 if the player hasn't started one. */
  _startTime = 0;
  _robTimes = 0;
  isProtecting = false;

  _cars = new Map<string, BodyguardCarInfo>();
  /** Cars on the road. Those with the best quality come first. */
  _carList: BodyguardCarInfo[] = [];
  _pageIndex = 0;

  readonly _records = new Map<string, BodyguardRecordInfo>();
  /** Latest robberies by the player or of the player's cars. The newest comes first. */
  _recordList: BodyguardRecordInfo[] = [];

  // Values of system parameters. The constructor replaces these defaults.
  static _dartCarNum = 3;
  static _robDartCarNum = 3;
  static _dartCarCostTime = 900;
  static _dartCarMaxLvCost = 500;
  static _dartMoveSpeed = 12_000;
  static _pageLimit = 5;

  constructor() {
    BodyguardData._dartCarNum = Data.getSystemParam('DART_CAR_NUM') || 3;
    BodyguardData._robDartCarNum = Data.getSystemParam('ROB_DART_CAR_NUM') || 3;
    BodyguardData._dartCarCostTime = Data.getSystemParam('DART_CAR_COST_TIME') || 900;
    BodyguardData._dartCarMaxLvCost = Data.getSystemParam('DART_CAR_MAX_LV_COST') || 500;
    BodyguardData._dartMoveSpeed = Data.getSystemParam('DART_CAR_SPEED') || 12_000;
    BodyguardData._pageLimit = Data.getSystemParam('DART_CAR_PAGE_LIMIT') || 5;
    for (const row of Data.getData('DartCarData')) this.#cfgs.set(row.id, new BodyguardCfgInfo(row));
  }

  get duration(): number {
    return BodyguardData._dartCarCostTime;
  }

  // Qualities of cars

  getCfgDataByType(type: number): BodyguardCfgInfo {
    return this.#cfgs.get(type) ?? noCfg;
  }
  get displayCarList(): BodyguardCfgInfo[] {
    return [...this.#cfgs.values()].sort((a, b) => a.type - b.type);
  }
  isMaxLv(type: number): boolean {
    return !this.#cfgs.has(type + 1);
  }
  getRobItemByType(type: number): ItemLike[] {
    return this.getCfgDataByType(type).robItems;
  }
  getRevengeItemByType(type: number): ItemLike[] {
    return this.getCfgDataByType(type).revengeItems;
  }
  get oneClickRefreshCostNum(): string {
    return String(BodyguardData._dartCarMaxLvCost);
  }
  get oneClickRefreshCostType(): string | undefined {
    return ConstD.getCurrencyIconByType(BodyguardData._dartCarMaxLvCostType);
  }

  // The player's car

  get type(): number {
    return this._type || 1;
  }

  /**
   * Car of the player. Searches by player ID, because the player's name may have changed during the escort.
   */
  get selfData(): BodyguardCarInfo | null {
    return this._carList.find(({ rid }) => rid === Player.in?.rid) ?? null;
  }

  /**
   * Adds the player's car to the list of cars, or updates the car. Does nothing if the player isn't escorting
   * a car. Copies the car's position from `previous`, which contains the previous cars by name.
   */
  refreshSelf(previous?: ReadonlyMap<string, BodyguardCarInfo>): void {
    if (!this.isProtecting) return;
    const { rid = 0, name = '' } = Player.in ?? {};
    const { type, _robTimes: robTimes, _startTime: startTime } = this;
    const record = { rid, name, type, robTimes, startTime };
    let own = this.selfData;
    if (own) {
      this._cars.delete(own.name);
      this._cars.set(name, own);
      own.car = record;
      own.isTimeOut = false;
      own.randomPos();
    } else {
      own = new BodyguardCarInfo(this, record);
      this.#add(own);
    }
    own.x = previous?.get(name)?.x ?? own.x;
    this.#sort();
    own.updateTimeOut();
  }

  /** Changes the start time so that the player's car has arrived now. */
  finishSelf(): void {
    this._startTime = serverSeconds() - this.duration;
    const own = this.selfData;
    if (own) own.car = { ...own.car, startTime: this._startTime };
  }

  /** Items that the player gets for the current escort. */
  get rewardList(): ItemLike[] {
    return this.getCfgDataByType(this.type).getRewardItems(this._robTimes, this.#isDouble);
  }

  get #isDouble(): boolean {
    const activity = Data.getItem('ActivityMgrData', Data.getSystemParam('DART_CAR_ACT_ID') ?? 0);
    return !!activity?.doubleType?.some(id => CronUtils.instance.checkIsInCycle(id, this._startTime * 1000));
  }

  // All cars

  #add(car: BodyguardCarInfo): void {
    this._cars.set(car.name, car);
    this._carList.push(car);
  }

  #sort(): void {
    this._carList.sort((a, b) => b.type - a.type);
  }

  setCars(cars: readonly DartCar[]): void {
    const previous = this._cars;
    this._pageIndex = 0;
    this._cars = new Map();
    this._carList = [];
    for (const record of cars) {
      if (!record.name) continue;
      const car = new BodyguardCarInfo(this, record);
      car.x = previous.get(car.name)?.x ?? car.x;
      if (car.remainingTime) this.#add(car);
    }
    this.refreshSelf(previous);
    this.#sort();
  }

  /**
   * Returns the names of the players whose listed cars have arrived. A car stays in the list until all cars
   * of its page have arrived.
   */
  checkArrivals(): string[] {
    const arrived = this._carList.filter(car => car.updateTimeOut());
    for (const car of arrived) this.#leavePage(car);
    return arrived.map(({ name }) => name);
  }

  /**
   * Removes the page that contains a car if all cars of the page have arrived. Otherwise the cars stay at
   * their places.
   */
  #leavePage(car: BodyguardCarInfo): void {
    const limit = BodyguardData._pageLimit;
    const index = this._carList.indexOf(car);
    if (index < 0) return;
    const first = Math.floor(index / limit) * limit;
    const page = this._carList.slice(first, first + limit);
    if (!page.every(({ remainingTime }) => remainingTime === null)) return;
    for (const { name } of page) this._cars.delete(name);
    this._carList.splice(first, limit);
  }

  getCarList(step: number): CarPage {
    const limit = BodyguardData._pageLimit;
    const pages = Math.ceil(this._carList.length / limit);
    if (!pages) return { list: undefined, hasPrePage: false, hasNextPage: false };
    const index = Math.max(0, Math.min(this._pageIndex + step, pages - 1));
    this._pageIndex = index;
    return {
      list: this._carList.slice(index * limit, (index + 1) * limit),
      hasPrePage: index > 0,
      hasNextPage: pages > index + 1,
    };
  }

  // Robberies

  get recordList(): readonly BodyguardRecordInfo[] {
    return this._recordList;
  }

  addRecords(records: readonly DartCarRecord[]): void {
    for (const record of records) {
      if (!record.rid || !record.robTime) continue;
      const info = new BodyguardRecordInfo(this, record);
      this._records.set(info.key, info);
      this._recordList.push(info);
    }
    this._recordList.sort((a, b) => b.time - a.time);
    const max = Data.getSystemParam('DART_CAR_RECORD_MAX_NUM') || DEFAULT_RECORDS;
    for (const { key } of this._recordList.splice(max)) this._records.delete(key);
  }

  /** Robberies of the player's car since the current escort started. */
  get simpleRecord(): BodyguardRecordInfo[] {
    const before = this._recordList.findIndex(({ time }) => time < this._startTime);
    const recent = before < 0 ? this._recordList : this._recordList.slice(0, before);
    return recent.filter(({ isRob }) => !isRob);
  }

  // Number of escorts and robberies left today

  get #escortsLeft(): number {
    return BodyguardData._dartCarNum - (Player.in?.dartCarNum ?? 0);
  }
  get #robberiesLeft(): number {
    return BodyguardData._robDartCarNum - (Player.in?.robDartCarNum ?? 0);
  }
  get canStart(): boolean {
    return !this.isProtecting && this.#escortsLeft > 0;
  }

  get protectProgress(): string {
    return progress(this.#escortsLeft, BodyguardData._dartCarNum);
  }
  get robProgress(): string {
    return progress(this.#robberiesLeft, BodyguardData._robDartCarNum);
  }
  get specialProtectProgress(): TextRun[] {
    return progressOnDark(this.#escortsLeft, BodyguardData._dartCarNum);
  }
  get specialRobProgress(): TextRun[] {
    return progressOnDark(this.#robberiesLeft, BodyguardData._robDartCarNum);
  }
}

const progress = (left: number, max: number): string =>
  Msg.getPHE(left > 0 ? 'dart_car_progress_green' : 'dart_car_progress_red', left, max);

const progressOnDark = (left: number, max: number): TextRun[] =>
  Msg.getRich('common_progress_5', left, max, left > 0 ? SOME_LEFT : NONE_LEFT);
