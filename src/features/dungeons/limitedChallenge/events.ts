import type * as Events from '#framework/events';
import { App, type AppEvents } from '#platform/core/App';
import { use } from '#platform/core/classes';

declare module '#platform/core/App' {
  interface AppEvents {
    /** The passed rounds have arrived. */
    c483: undefined;
    /** The selected round of a challenge has changed. */
    c484: { id: number; isDivGroupIdChange: boolean };
    /** A round was passed (c486); its ranking has arrived (c487). */
    c486: { id: number; roundId: number };
    c487: { id: number; roundId: number };
  }
}

/** Dispatches only after the passed rounds have arrived. */
export function tell<
  C extends
    | typeof Events.challengeRoundChanged
    | typeof Events.challengeRoundPassed
    | typeof Events.challengeRankingKnown,
>(code: C, data: AppEvents[C]): void {
  if (use('TimeChallengeCon')?.isFinishedInit) App.dispatch<string>(code, data);
}
