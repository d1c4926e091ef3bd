import { classes } from '#platform/core/classes';
import { type MemberFields, TeamRecord } from '#player/teams/TeamRecord';

/** Team of two players, who needn't be married to each other. */
export class MarryDungeonTeamInfo extends TeamRecord {
  constructor(leaderRid: number, items: readonly MemberFields[]) {
    super(leaderRid, items, 2);
  }
}

classes.register('com.MarryDungeonTeamInfo', MarryDungeonTeamInfo);
