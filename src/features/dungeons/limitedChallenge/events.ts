import type * as Events from '#framework/events';
import { App, type AppEvents } from '#platform/core/App';
import { use } from '#platform/core/classes';

declare module '#platform/core/App' {
  interface AppEvents {
    /** All is known that the player has passed. */
    c483: undefined;
    /** Another round of a challenge is the present one, maybe in another group. */
    c484: { id: number; isDivGroupIdChange: boolean };
    /** A round was passed; its ranking has come. */
    c486: { id: number; roundId: number };
    c487: { id: number; roundId: number };
  }
}

/** Before all is known, nothing is news. */
export function tell<
  C extends
    | typeof Events.challengeRoundChanged
    | typeof Events.challengeRoundPassed
    | typeof Events.challengeRankingKnown,
>(code: C, data: AppEvents[C]): void {
  if (use('TimeChallengeCon')?.isFinishedInit) App.dispatch<string>(code, data);
}
