import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ChapterData: ChapterData[];
    FairylandData: FairylandData[];
  }
}

/** Dream chapter, which has six stages. */
export interface ChapterData {
  id: number;
  name: string;
  /** ID of the chapter whose stages the player must have passed before. */
  preChapterId?: number;
  /** Reward boxes. `num` is the number of stars required, `drop` the drop group. */
  star: { num: number; drop: number }[];
}

export interface FairylandData {
  id: number;
  /** ID of the chapter. */
  section: number;
  /** Number of the stage in its chapter, from 1. */
  customs: number;
  /** ID of the previous stage, which may be in another chapter. */
  preId?: number;
  /** Player level required for the stage. */
  lv?: number;
  /** Rebirth grade required for the stage. */
  grade?: number;
  /** Power required to pass the stage without a fight. 0 if the stage always requires a fight. */
  x?: number;
  /** Seconds within which a victory gives one star. */
  starTime?: number;
  /** Seconds within which a victory gives two stars. */
  starTime1?: number;
  /** Seconds within which a victory gives three stars. */
  timeLimit2?: number;
  /** Additional reward for the first victory in this stage. */
  firstDropId?: number;
  /** Reward for the first victory of each day. */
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
