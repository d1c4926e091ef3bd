import { rowOf } from '#data/rows';
import type { MainChapterData } from '#data/tables';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';

/** Returns the name of the chapter: the second word of the column `section`. */
const nameOf = (row: Partial<MainChapterData> | undefined): string => row?.section?.split(' ')[1] ?? '';

/** Chapter of the main stage. */
export class ChapterInfo {
  nextChapterId = 0;
  isCurrent = false;
  #isPassed = false;

  constructor(readonly configData: Partial<MainChapterData> = {}) {}

  get id(): number {
    return this.configData.id ?? 0;
  }

  get sectionName(): string {
    return nameOf(this.configData);
  }

  get levelLimit(): number {
    return this.configData.levelLimit ?? 0;
  }

  get preChapterId(): number {
    return this.configData.preChapterId ?? 0;
  }

  get isPassed(): boolean {
    return this.#isPassed;
  }
  set isPassed(value: boolean) {
    this.#isPassed = value;
    if (value) this.isCurrent = false;
  }

  /**
   * Text with the conditions for entering the chapter. The first line names the previous chapter. The first
   * chapter has no such line.
   */
  get newChapterCondition(): string {
    const before = nameOf(rowOf('MainChapterData', this.preChapterId));
    const text = Msg.getPHE('seek_help_new_chapter_condition', before, this.levelLimit);
    return before ? text : text.slice(text.indexOf('\n') + 1);
  }
}

classes.register('com.ChapterInfo', ChapterInfo);
