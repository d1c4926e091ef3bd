/*
 * Pairs a buff with the avatar grade that unlocks it. Nothing here changes `buffLevel`, so the
 * code that holds the object must set it; the lock state and the texts are derived from it on each
 * read.
 */
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';

/** Buff that an avatar grade unlocks. */
export class AvatarBuffInfo {
  /** 0 while the buff is locked. */
  buffLevel = 0;

  constructor(
    readonly buffId: number,
    readonly unlockLevel: number,
  ) {}

  get buffCfg(): Loaded<'BuffDataNew'> | undefined {
    return Data.getItem('BuffDataNew', this.buffId);
  }
  get isUnlock(): boolean {
    return this.buffLevel !== 0;
  }
  /**
   * Empty once the buff is unlocked, so a caller can show it without checking `isUnlock`.
   */
  get conditionTxt(): string {
    return this.isUnlock ? '' : Msg.getPHE('promote_awake_unlock_conditon', this.unlockLevel);
  }
  get conditionStr(): string {
    return this.conditionTxt;
  }
  get unlockDesc(): string {
    return this.isUnlock ? '' : Msg.getPHE('common_grade_desc_2', this.unlockLevel);
  }
}

classes.register('com.AvatarBuffInfo', AvatarBuffInfo, ['IComAssistBuff']);
