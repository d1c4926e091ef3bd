/*
 * Declares the data of the limited challenge events and dispatches them for the challenge and
 * round objects.
 */
import type * as Events from '#framework/events';
import { App, type EventCode, type EventData } from '#platform/core/App';
import { use } from '#platform/core/classes';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.challengesKnown]: undefined;
    [Events.challengeRoundChanged]: { id: number; isDivGroupIdChange: boolean };
    [Events.challengeRoundPassed]: { id: number; roundId: number };
    [Events.challengeRankingKnown]: { id: number; roundId: number };
  }
}

/** Dispatches an event. Does nothing until the server has sent the passed rounds. */
export function tell<C extends EventCode>(code: C, ...data: EventData<C>): void {
  // Looks the component up by name, because importing it would create a cycle through
  // `TimeChallengeInfo`.
  if (use('TimeChallengeCon')?.isFinishedInit) App.dispatch<string>(code, ...data);
}
