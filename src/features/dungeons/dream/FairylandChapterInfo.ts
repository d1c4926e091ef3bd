/*
 * Links a chapter to its neighbours, stages and boxes, and keeps its star total. The constructor
 * creates the boxes from the table row, while the stages and the links start empty and are filled
 * from outside. `updateStarNum` adds up the stages and passes the total to `set_starNum`, which
 * informs the boxes and then the listeners.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { tell } from './events';
import { FairylandChapterBoxInfo } from './FairylandChapterBoxInfo';
import type { FairylandDungeonInfo } from './FairylandDungeonInfo';
import type { ChapterData } from './tables';

/** Dream chapter with its stages and reward boxes. */
export class FairylandChapterInfo {
  readonly fairylandChapterBoxInfoArr: readonly FairylandChapterBoxInfo[];
  readonly fairylandDungeonInfoArr: FairylandDungeonInfo[] = [];
  preFairylandChapterInfo: FairylandChapterInfo | undefined;
  nextFairylandChapterInfo: FairylandChapterInfo | undefined;
  fairylandChapterDungeonHeadNode: FairylandDungeonInfo | undefined;
  isChapterHeadNode = false;
  starNum = 0;

  constructor(private readonly row: Partial<ChapterData>) {
    // The getter reads `row`, which a parameter property assigns before the body runs.
    this.fairylandChapterBoxInfoArr = this.starInfoArr.map(
      (star, index) => new FairylandChapterBoxInfo(this, index + 1, star),
    );
  }

  get id(): number {
    return this.row.id ?? 0;
  }

  get name(): string {
    return this.row.name ?? '';
  }

  get preChapterId(): number {
    return this.row.preChapterId ?? 0;
  }

  get starInfoArr(): ChapterData['star'] {
    return this.row.star ?? [];
  }

  /** Returns the box with the number `index`, from 1. */
  getFairylandChapterBoxInfoByIndex(index: number): FairylandChapterBoxInfo | undefined {
    return this.fairylandChapterBoxInfoArr[index - 1];
  }

  updateStarNum(): void {
    // Adds up afresh instead of counting on, so repeated calls do no harm. Stages with 3, 2 and 0
    // stars give 5.
    this.set_starNum(this.fairylandDungeonInfoArr.reduce((sum, { starNum }) => sum + starNum, 0));
  }

  set_starNum(stars: number): void {
    if (stars === this.starNum) return;
    this.starNum = stars;
    // The boxes are updated before the event is sent, so its listeners already find the new box
    // statuses.
    for (const box of this.fairylandChapterBoxInfoArr) box.set_starNum(stars);
    tell(Events.dreamStarsChanged, { chapterId: this.id });
  }
}

classes.register('com.FairylandChapterInfo', FairylandChapterInfo);
