import { classes } from '#platform/core/classes';
import { type MemberFields, TeamRecord } from '#player/teams/TeamRecord';

/** A couple's team, or two strangers'. */
export class MarryDungeonTeamInfo extends TeamRecord {
  constructor(leaderRid: number, items: readonly MemberFields[]) {
    super(leaderRid, items, 2);
  }
}

classes.register('com.MarryDungeonTeamInfo', MarryDungeonTeamInfo);
