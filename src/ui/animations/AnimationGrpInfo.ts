import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { AnimationInfo } from './AnimationInfo';

/** Animations that must not pile up: they start some seconds apart, and only so many play at once. */
export class AnimationGrpInfo {
  private readonly _infoDic = new Set<AnimationInfo>();
  private _infoQueue: AnimationInfo[] = [];
  private _startTime = Number.NEGATIVE_INFINITY;

  constructor(
    readonly type: number,
    private readonly _interval = 0,
    private readonly _maxPlayNum = Number.POSITIVE_INFINITY,
    /** Where objects show that hang nowhere. */
    readonly layer?: number,
  ) {}

  addInfo(info: AnimationInfo): AnimationInfo {
    this._infoDic.add(info);
    this._infoQueue.push(info);
    this.startNext();
    return info;
  }

  delInfo(info: AnimationInfo): void {
    this._infoDic.delete(info);
    this._infoQueue = this._infoQueue.filter(each => each !== info);
    this.startNext();
  }

  clearInfo(): void {
    this._infoQueue = [];
    for (const info of [...this._infoDic]) info.destroy();
  }

  /** One that waits for its time doesn't play yet, and takes no place. */
  private startNext(): void {
    const playing = [...this._infoDic].filter(({ isPlaying }) => isPlaying).length;
    const info = playing < this._maxPlayNum ? this._infoQueue.shift() : undefined;
    if (!info) return;
    this._startTime = Math.max(this._startTime + this._interval * 1000, DateUtils.serverNow);
    info.set_startTime(this._startTime);
  }
}

classes.register('com.AnimationGrpInfo', AnimationGrpInfo);
