import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ChapterData: ChapterData[];
    FairylandData: FairylandData[];
  }
}

/** A chapter of dreams, which has six stages. */
export interface ChapterData {
  id: number;
  name: string;
  preChapterId?: number;
  /** Its boxes: the stars that each asks for, and what is in it. */
  star: { num: number; drop: number }[];
}

export interface FairylandData {
  id: number;
  /** The chapter, and the stage's number in it, from 1. */
  section: number;
  customs: number;
  /** The stage before it, also where that is in another chapter. */
  preId?: number;
  lv?: number;
  grade?: number;
  /** The power that passes it without a fight; none without one. */
  x?: number;
  /** Seconds, for the marks of the stars on the time bar. */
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
