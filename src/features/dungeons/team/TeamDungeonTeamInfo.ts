import * as Events from '#framework/events';
import { type MemberFields, type TeamMember, TeamRecord } from '#player/teams/TeamRecord';
import { tell } from './events';

/** Team for a team dungeon. Dispatches an event when a member is added or removed. */
export class TeamDungeonTeamInfo extends TeamRecord {
  constructor(
    readonly dungeonId: number,
    leaderRid: number,
    readonly players: readonly MemberFields[],
  ) {
    super(leaderRid, players);
  }

  get teamDungeonPlayerInfoArr(): readonly TeamMember[] {
    return this.items;
  }
  get teamName(): string {
    return this.getLeaderName();
  }

  /** Unused in this project, but kept for extensions. */
  getTeamDungeonPlayerInfoByRid(rid: number): TeamMember | undefined {
    return this.memberOf(rid);
  }

  addTeamDungeonPlayerInfo(fields: MemberFields): boolean {
    const member = this.add(fields);
    if (member) tell(Events.teammateCame, { teamDungeonPlayerInfo: member });
    return !!member;
  }

  delTeamDungeonPlayerInfoByRid(rid: number): boolean {
    const member = this.removeMember(rid);
    if (member) tell(Events.teammateGone, { teamDungeonPlayerInfo: member });
    return !!member;
  }
}
