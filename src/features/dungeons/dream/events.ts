/*
 * Adds the dream events and the shape of their data to the app's event map. `tell` takes its
 * arguments from that map, so a wrong payload for a code fails to compile.
 */
import type * as Events from '#framework/events';
import { App, type EventCode, type EventData } from '#platform/core/App';
import { use } from '#platform/core/classes';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.dreamsKnown]: undefined;
    [Events.dreamStageChanged]: { isChapterChange: boolean; chapterId: number };
    [Events.dreamAutoChanged]: undefined;
    [Events.dreamStarsChanged]: { chapterId: number };
    [Events.dreamBoxChanged]: { chapterId: number; index: number };
    [Events.dreamStagePassed]: { dungeonId: number };
    [Events.dreamStageDone]: { dungeonId: number };
    [Events.dreamStageStarred]: { dungeonId: number };
  }
}

/** Dispatches an event. Does nothing until the server has sent the player's progress. */
export function tell<C extends EventCode>(code: C, ...data: EventData<C>): void {
  // Without a FairylandCon the condition is undefined and the event is dropped, not kept for
  // later.
  if (use('FairylandCon')?.isFinishedInit) App.dispatch<string>(code, ...data);
}
