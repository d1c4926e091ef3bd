import type * as Events from '#framework/events';
import { App, type AppEvents } from '#platform/core/App';
import { use } from '#platform/core/classes';
import type { TeamMember } from '#player/teams/TeamRecord';

declare module '#platform/core/App' {
  interface AppEvents {
    /** All is known that the player has passed. */
    c492: undefined;
    /** The player's team has come, changed or gone; a list of teams has come. */
    c493: undefined;
    c494: undefined;
    /** Entries that are left today. */
    c495: undefined;
    /** The switches: start after a while, start when full, join by itself. */
    c496: undefined;
    c497: undefined;
    c498: undefined;
    c499: { dungeonId: number };
    /** A member came, or went. */
    c500: { teamDungeonPlayerInfo: TeamMember };
    c501: { teamDungeonPlayerInfo: TeamMember };
  }
}

type Code = `c49${3 | 4 | 5 | 6 | 7 | 8 | 9}` | typeof Events.teammateCame | typeof Events.teammateGone;

/** Before all is known, nothing is news. */
export function tell<C extends Code>(
  code: C,
  ...data: AppEvents[C] extends undefined ? [] : [AppEvents[C]]
): void {
  if (use('TeamDungeonCon')?.isInitFinished) App.dispatch<string>(code, ...data);
}
