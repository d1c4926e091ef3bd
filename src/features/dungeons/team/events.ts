import type * as Events from '#framework/events';
import { App, type AppEvents } from '#platform/core/App';
import { use } from '#platform/core/classes';
import type { TeamMember } from '#player/teams/TeamRecord';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.teamDungeonsKnown]: undefined;
    [Events.teamChanged]: undefined;
    [Events.teamsKnown]: undefined;
    [Events.teamEntriesChanged]: undefined;
    [Events.teamLaterChanged]: undefined;
    [Events.teamFullChanged]: undefined;
    [Events.teamJoinChanged]: undefined;
    [Events.teamDungeonPassed]: { dungeonId: number };
    [Events.teammateCame]: { teamDungeonPlayerInfo: TeamMember };
    [Events.teammateGone]: { teamDungeonPlayerInfo: TeamMember };
  }
}

type Code = `c49${3 | 4 | 5 | 6 | 7 | 8 | 9}` | typeof Events.teammateCame | typeof Events.teammateGone;

/** Dispatches an event. Does nothing until the server has sent the passed dungeons. */
export function tell<C extends Code>(
  code: C,
  ...data: AppEvents[C] extends undefined ? [] : [AppEvents[C]]
): void {
  if (use('TeamDungeonCon')?.isInitFinished) App.dispatch<string>(code, ...data);
}
