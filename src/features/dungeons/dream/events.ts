import { App, type AppEvents } from '#platform/core/App';
import { use } from '#platform/core/classes';

declare module '#platform/core/App' {
  interface AppEvents {
    /** The player's progress has arrived. */
    c471: undefined;
    /** The current stage has changed. */
    c472: { isChapterChange: boolean; chapterId: number };
    /** The stars of a chapter (c474) or the state of a box (c475) have changed. */
    c474: { chapterId: number };
    c475: { chapterId: number; index: number };
    /** A stage was passed for the first time (c476). Its daily state (c477) or its stars (c478) have changed. */
    c476: { dungeonId: number };
    c477: { dungeonId: number };
    c478: { dungeonId: number };
  }
}

/** Dispatches only after the player's progress has arrived. */
export function tell<C extends `c47${number}` & keyof AppEvents>(code: C, data: AppEvents[C]): void {
  if (use('FairylandCon')?.isFinishedInit) App.dispatch<string>(code, data);
}
