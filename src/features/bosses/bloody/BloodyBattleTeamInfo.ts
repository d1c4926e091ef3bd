/*
 * Keeps a team and its members. `setStruct` fills the team from a received struct and passes each
 * member through `addMember`, which creates the member object and hands it this team. Lookups go
 * by `rid`, so the leader is found among the members and needs no record of its own.
 */
import { classes } from '#platform/core/classes';
import { type MemberFields, TeamMember } from '#player/teams/TeamRecord';

export interface Fields extends MemberFields {
  readonly vipLevel: number;
}

interface Team {
  readonly chapterId: number;
  readonly stageId: number;
  readonly leaderRid: number;
  readonly items: readonly Fields[];
}

export class BloodyBattleTeamPlayerInfo extends TeamMember {
  /** Unused in this project, but kept for extensions. */
  readonly vipLevel: number;

  constructor(fields: Fields, team: BloodyBattleTeamInfo) {
    super(fields, team);
    this.vipLevel = fields.vipLevel;
  }
}

export class BloodyBattleTeamInfo {
  static readonly TOTAL_MEMBER = 3;
  chapterId = 0;
  stageId = 0;
  leaderRid = 0;
  /** Members in the order in which they joined. */
  items: BloodyBattleTeamPlayerInfo[] = [];

  setStruct({ chapterId, stageId, leaderRid, items }: Team): this {
    this.chapterId = chapterId;
    this.stageId = stageId;
    this.leaderRid = leaderRid;
    // Starts with a new array, so that members from an earlier struct don't remain. If a `rid`
    // occurs twice, the later record wins.
    this.items = [];
    for (const member of items) this.addMember(member.rid, member);
    return this;
  }

  get memberNum(): number {
    return this.items.length;
  }
  /**
   * Undefined if the leader isn't among the members, for example before the first `setStruct`.
   * `getLeaderName` then returns an empty string.
   */
  get leaderPlayer(): BloodyBattleTeamPlayerInfo | undefined {
    return this.memberOf(this.leaderRid);
  }
  getLeaderName(): string {
    return this.leaderPlayer?.name ?? '';
  }
  isLeader(rid: number): boolean {
    return rid === this.leaderRid;
  }
  memberOf(rid: number): BloodyBattleTeamPlayerInfo | undefined {
    return this.items.find(member => member.rid === rid);
  }

  /** Adds a member. If the player is already a member, replaces the existing record. */
  addMember(rid: number, fields: Fields): void {
    const member = new BloodyBattleTeamPlayerInfo(fields, this);
    const index = this.items.findIndex(each => each.rid === rid);
    if (index < 0) this.items.push(member);
    else this.items[index] = member;
  }
  removeMember(rid: number): void {
    // An unknown `rid` removes nobody. `leaderRid` stays as it is, even if the leader is removed.
    this.items = this.items.filter(member => member.rid !== rid);
  }

  /** Returns the members of the team, followed by undefined for each free place. */
  viewGetList(): (BloodyBattleTeamPlayerInfo | undefined)[] {
    // Two members give a length of 3, with undefined at the end. Four would give 4, so no member
    // is cut off.
    const length = Math.max(BloodyBattleTeamInfo.TOTAL_MEMBER, this.memberNum);
    return this.memberNum ? Array.from({ length }, (_, at) => this.items[at]) : [];
  }
}

classes.register('com.BloodyBattleTeamInfo', BloodyBattleTeamInfo);
