/*
 * Tracks the stars and the status of one reward box and reports each change of status with
 * `dreamBoxChanged`. The chapter passes its star total to `set_starNum`, which can move the box
 * from SHORT to READY; CLAIMED is set through `set_status`.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import { tell } from './events';
import type { FairylandChapterInfo } from './FairylandChapterInfo';
import type { ChapterData } from './tables';

export const BoxStatus = { SHORT: 0, READY: 1, CLAIMED: 2 } as const;

/** Reward box of a chapter. The player can open it after collecting enough stars. */
export class FairylandChapterBoxInfo {
  starNum = 0;
  status: number = BoxStatus.SHORT;

  constructor(
    readonly fairylandChapterInfo: FairylandChapterInfo,
    /** Number of the box in its chapter, from 1. */
    readonly index: number,
    private readonly row: Partial<ChapterData['star'][number]>,
  ) {}

  get num(): number {
    return this.row.num ?? 0;
  }

  get drop(): number {
    return this.row.drop ?? 0;
  }

  get dropItemArr(): ItemLike[] {
    return this.drop ? DropGroupUtils.getAllDropItems(this.drop) : [];
  }

  set_starNum(stars: number): void {
    // NaN needs its own test, because it is unequal to itself and would pass the comparison.
    if (stars === this.starNum || Number.isNaN(stars)) return;
    this.starNum = stars;
    // Only a SHORT box advances, so new stars never reopen a claimed one. With `num` 6, 5 stars
    // leave it SHORT and 6 make it READY. Fewer stars later do not take READY back.
    if (this.status === BoxStatus.SHORT && stars >= this.num) this.set_status(BoxStatus.READY);
  }

  set_status(status: number): void {
    if (status === this.status || Number.isNaN(status)) return;
    this.status = status;
    tell(Events.dreamBoxChanged, { chapterId: this.fairylandChapterInfo.id, index: this.index });
  }

  checkCanGet(): boolean {
    return !!use('FairylandCon')?.isOpen && this.status === BoxStatus.READY;
  }
}

classes.register('com.FairylandChapterBoxInfo', FairylandChapterBoxInfo);
