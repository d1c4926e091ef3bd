import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { nextHashCode } from '#platform/core/hash';
import type { DisplayObject } from '#platform/engine/displayed';
import { Tween } from '#platform/engine/tween/Tween';
import { LayerManager } from '#platform/views/LayerManager';
import type { AnimationStep } from './Animation_Move';
import type { AnimationGrpInfo } from './AnimationGrpInfo';

/** Type of the animation group that has no limits. */
const UNLIMITED = 1;

/**
 * Object with the steps of its animation. The group sets the start time. If the group has a layer, the object is
 * removed when the animation ends.
 */
export class AnimationInfo {
  /** Unused in this project, but kept for extensions. */
  readonly hashCode = nextHashCode();
  isPlaying = false;

  constructor(
    private readonly _obj: DisplayObject,
    private readonly _effectGrp: readonly AnimationStep[],
    /**
     * Start time in milliseconds of the server's clock. Until the group has set it, the value is 0 or less.
     */
    private _startTime: number,
    private readonly _grpInfo: AnimationGrpInfo,
  ) {}

  static create(
    obj: DisplayObject,
    effectGrp: readonly AnimationStep[],
    startTime: number,
    grpInfo: AnimationGrpInfo = use('AnimationCon')!.getGrpInfoByType(UNLIMITED)!,
  ): AnimationInfo {
    return grpInfo.addInfo(new AnimationInfo(obj, effectGrp, startTime, grpInfo));
  }

  /** Unused in this project, but kept for extensions. */
  static destroy(info: AnimationInfo): void {
    info.destroy();
  }

  set_startTime(time: number): void {
    if (time === this._startTime) return;
    this.#removeTrigger();
    this._startTime = time;
    if (!(time > 0)) return;
    if (time <= DateUtils.serverNow) this.play();
    else CronTriggerUtils.registerTriggerAbsoluteTime(time, this.play, this, 0);
  }

  play(): void {
    const { _obj: obj, _grpInfo: group } = this;
    this.isPlaying = true;
    if (!obj.parent && group.layer) LayerManager.addLayer(group.layer, obj);
    const tween = Tween.on(obj);
    for (const step of this._effectGrp) step.play(tween, obj);
    tween.call(this.destroy, this);
  }

  destroy(): void {
    this.isPlaying = false;
    Tween.stop(this._obj);
    if (this._grpInfo.layer) this._obj.removeFromParent();
    this.#removeTrigger();
    this._grpInfo.delInfo(this);
  }

  #removeTrigger(): void {
    CronTriggerUtils.removeTriggerAbsoluteTime(this._startTime, this.play, this);
  }
}

classes.register('com.AnimationInfo', AnimationInfo);
