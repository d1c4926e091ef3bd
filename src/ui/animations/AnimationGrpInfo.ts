import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { AnimationInfo } from './AnimationInfo';

/**
 * Group of animations. The group limits how many of them play at the same time, and sets the minimum interval
 * between two starts.
 */
export class AnimationGrpInfo {
  private readonly _infoDic = new Set<AnimationInfo>();
  private _infoQueue: AnimationInfo[] = [];
  private _startTime = Number.NEGATIVE_INFINITY;

  constructor(
    readonly type: number,
    /** Seconds between two starts. */
    private readonly _interval = 0,
    private readonly _maxPlayNum = Number.POSITIVE_INFINITY,
    /** Layer to which objects without a parent are added. */
    readonly layer?: number,
  ) {}

  addInfo(info: AnimationInfo): AnimationInfo {
    this._infoDic.add(info);
    if (this.#hasPlace) this.#schedule(info);
    else this._infoQueue.push(info);
    return info;
  }

  delInfo(info: AnimationInfo): void {
    this._infoDic.delete(info);
    this._infoQueue = this._infoQueue.filter(each => each !== info);
    const next = this.#hasPlace && this._infoQueue.shift();
    if (next) this.#schedule(next);
  }

  clearInfo(): void {
    this._infoQueue = [];
    for (const info of [...this._infoDic]) info.destroy();
  }

  /** Whether a further animation can start. Animations that are scheduled but haven't started don't count. */
  get #hasPlace(): boolean {
    return [...this._infoDic].filter(({ isPlaying }) => isPlaying).length < this._maxPlayNum;
  }

  #schedule(info: AnimationInfo): void {
    this._startTime = Math.max(this._startTime + this._interval * 1000, DateUtils.serverNow);
    info.set_startTime(this._startTime);
  }
}

classes.register('com.AnimationGrpInfo', AnimationGrpInfo);
