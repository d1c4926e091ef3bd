import { App, type AppEvents } from '#platform/core/App';
import { use } from '#platform/core/classes';

declare module '#platform/core/App' {
  interface AppEvents {
    /** All is known that the player has done in his dreams. */
    c471: undefined;
    /** The present stage is another one. */
    c472: { isChapterChange: boolean; chapterId: number };
    /** Stars of a chapter, and the state of one of its boxes. */
    c474: { chapterId: number };
    c475: { chapterId: number; index: number };
    /** A stage was passed for the first time, is done or free again today, has more stars. */
    c476: { dungeonId: number };
    c477: { dungeonId: number };
    c478: { dungeonId: number };
  }
}

/** Before all is known, nothing is news. */
export function tell<C extends `c47${number}` & keyof AppEvents>(code: C, data: AppEvents[C]): void {
  if (use('FairylandCon')?.isFinishedInit) App.dispatch<string>(code, data);
}
