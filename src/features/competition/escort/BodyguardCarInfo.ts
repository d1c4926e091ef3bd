import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import type { BodyguardCfgInfo } from './BodyguardCfgInfo';

export type DartCar = Partial<Struct<'DartCar'>>;

// Range of the random start positions of cars, in pixels: the leftmost position, and the width of the range.
const FIRST_X = -384;
const ROAD = 1136;

/** Data that all cars need: the duration of an escort in seconds, and the car qualities. */
export interface Escorts {
  readonly duration: number;
  getCfgDataByType(type: number): BodyguardCfgInfo;
}

/** Car that a player escorts. */
export class BodyguardCarInfo {
  /**
   * Horizontal position of the car in pixels. `BodyguardCarIdleItemView` updates the position while the car
   * moves.
   */
  x = 0;
  isTimeOut = false;

  constructor(
    private readonly escorts: Escorts,
    public car: DartCar,
  ) {
    this.randomPos();
  }

  get rid(): number {
    return this.car.rid ?? 0;
  }
  get svrId(): number {
    return this.car.svrId ?? 0;
  }
  get name(): string {
    return this.car.name ?? '';
  }
  get type(): number {
    return this.car.type || 1;
  }
  get robTimes(): number {
    return this.car.robTimes ?? 0;
  }
  get startTime(): number {
    return this.car.startTime ?? 0;
  }

  get #secondsLeft(): number {
    return this.startTime + this.escorts.duration - DateUtils.serverNow / 1000;
  }
  get remainingTime(): string | null {
    const left = this.#secondsLeft;
    return left > 0 ? DateUtils.formatDigitTimespan(Math.trunc(left)) : null;
  }

  get effectUrl(): string {
    return this.escorts.getCfgDataByType(this.type).effectUrl;
  }
  get state(): string {
    return this.escorts.getCfgDataByType(this.type).state;
  }

  randomPos(): void {
    this.x = Math.floor(ROAD * Math.random()) + FIRST_X;
  }

  /** Returns true if the car has arrived, and stores the result in `isTimeOut`. */
  updateTimeOut(): boolean {
    if (this.#secondsLeft <= 0) this.isTimeOut = true;
    return this.isTimeOut;
  }
}
