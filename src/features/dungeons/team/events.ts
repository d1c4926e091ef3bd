import type * as Events from '#framework/events';
import { App, type AppEvents } from '#platform/core/App';
import { use } from '#platform/core/classes';
import type { TeamMember } from '#player/teams/TeamRecord';

declare module '#platform/core/App' {
  interface AppEvents {
    /** The passed dungeons have arrived. */
    c492: undefined;
    /** The player's team was set or cleared (c493); a list of open teams has arrived (c494). */
    c493: undefined;
    c494: undefined;
    /** The number of remaining entries has changed. */
    c495: undefined;
    /** An option has changed: start after a minute, start when full, automatic joining. */
    c496: undefined;
    c497: undefined;
    c498: undefined;
    c499: { dungeonId: number };
    /** A member has joined or left. */
    c500: { teamDungeonPlayerInfo: TeamMember };
    c501: { teamDungeonPlayerInfo: TeamMember };
  }
}

type Code = `c49${3 | 4 | 5 | 6 | 7 | 8 | 9}` | typeof Events.teammateCame | typeof Events.teammateGone;

/** Dispatches only after the passed dungeons have arrived. */
export function tell<C extends Code>(
  code: C,
  ...data: AppEvents[C] extends undefined ? [] : [AppEvents[C]]
): void {
  if (use('TeamDungeonCon')?.isInitFinished) App.dispatch<string>(code, ...data);
}
