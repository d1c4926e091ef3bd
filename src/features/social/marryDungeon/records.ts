import { classes } from '#platform/core/classes';
import { type MemberFields, TeamRecord } from '#player/teams/TeamRecord';

/** A team of two players. They don't have to be married to each other. */
export class MarryDungeonTeamInfo extends TeamRecord {
  constructor(leaderRid: number, items: readonly MemberFields[]) {
    super(leaderRid, items, 2);
  }
}

classes.register('com.MarryDungeonTeamInfo', MarryDungeonTeamInfo);
