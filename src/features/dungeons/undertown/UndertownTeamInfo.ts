/*
 * Describes one team for an undertown dungeon, adding the chapter and dungeon IDs to the leader
 * and members that TeamRecord holds. The methods read and change that base record, so there is no
 * second member list to keep in step.
 */
import { type MemberFields, type TeamMember, TeamRecord } from '#player/teams/TeamRecord';

export class UndertownTeamInfo extends TeamRecord {
  constructor(
    readonly chaId: number,
    readonly dunId: number,
    leaderRid: number,
    members: readonly MemberFields[],
  ) {
    super(leaderRid, members);
  }

  /** Members of the team, followed by undefined for each free place. */
  get players(): readonly (TeamMember | undefined)[] {
    return this.places;
  }

  get leaderName(): string {
    return this.getLeaderName();
  }
  getPlayerByRid(rid: number): TeamMember | undefined {
    return this.memberOf(rid);
  }
  addPlayer(fields: MemberFields): void {
    this.add(fields);
  }
  removePlayer(rid: number): void {
    this.removeMember(rid);
  }
}
