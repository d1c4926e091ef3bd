import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ChapterData: ChapterData[];
    FairylandData: FairylandData[];
  }
}

/** A dream chapter of six stages. */
export interface ChapterData {
  id: number;
  name: string;
  preChapterId?: number;
  /** Reward boxes: required stars and drop group. */
  star: { num: number; drop: number }[];
}

export interface FairylandData {
  id: number;
  /** Chapter ID. */
  section: number;
  /** Number of the stage in its chapter, from 1. */
  customs: number;
  /** ID of the previous stage, which may be in another chapter. */
  preId?: number;
  lv?: number;
  grade?: number;
  /** Power required to pass the stage without a fight. 0 if it must be fought. */
  x?: number;
  /** Times of the star marks on the battle's time bar, in seconds. */
  starTime?: number;
  starTime1?: number;
  timeLimit2?: number;
  firstDropId?: number;
  dropId?: number;
}

export const rules: TableRules = {
  refs: {
    ChapterData: { preChapterId: 'ChapterData', 'star.drop': 'DropGroupData' },
    FairylandData: {
      section: 'ChapterData',
      preId: 'FairylandData',
      firstDropId: 'DropGroupData',
      dropId: 'DropGroupData',
    },
  },
  ends: { ChapterData: ['preChapterId'], FairylandData: ['preId'] },
};
