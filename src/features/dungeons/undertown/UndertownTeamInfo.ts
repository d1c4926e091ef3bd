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

  /** With a place for each who may still come. */
  get players(): readonly (TeamMember | undefined)[] {
    return this.places;
  }

  /** Nothing in this game asks for it. */
  getPlayerByRid(rid: number): TeamMember | undefined {
    return this.memberOf(rid);
  }
}
