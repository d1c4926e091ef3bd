/*
 * Declares which data each team dungeon event carries, and dispatches these events for the
 * component and its records.
 */
import type * as Events from '#framework/events';
import { App, type EventCode, type EventData } from '#platform/core/App';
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

/** Dispatches an event. Does nothing until the server has sent the passed dungeons. */
export function tell<C extends EventCode>(code: C, ...data: EventData<C>): void {
  // Looks the component up by its registered name, because `TeamDungeonCon` itself imports `tell`.
  // While `onTeamDungeonInfo` marks the passed dungeons, the flag is still false, so no event is
  // sent for each of them.
  if (use('TeamDungeonCon')?.isInitFinished) App.dispatch<string>(code, ...data);
}
