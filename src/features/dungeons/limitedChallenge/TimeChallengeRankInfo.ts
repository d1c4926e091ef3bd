/*
 * Turns a ranking row from the server into a read-only record, with 0 or an empty string for each
 * missing field, so that sorting by `rank` never meets undefined.
 */
import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';

/** Player in the ranking of a round. */
export class TimeChallengeRankInfo {
  readonly rank: number;
  readonly name: string;
  readonly ability: number;
  readonly passTime: number;
  readonly rid: number;

  constructor({ rank = 0, name = '', ability = 0, passTime = 0, rid = 0 }: Partial<Struct<'LimitedRank'>>) {
    this.rank = rank;
    this.name = name;
    this.ability = ability;
    this.passTime = passTime;
    this.rid = rid;
  }
}

classes.register('com.TimeChallengeRankInfo', TimeChallengeRankInfo);
