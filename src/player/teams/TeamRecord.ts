import { playerText } from '#framework/messages/playerText';
import { ownRid } from '#scene/ownRid';

export interface MemberFields {
  readonly rid: number;
  readonly name: string;
  /** ID of a simulated player, or 0 for a real one. Unused in this project, but kept for extensions. */
  readonly robId?: number;
  readonly icon: number;
  readonly level: number;
  readonly grade: number;
  readonly ability: number;
}

/** Member of a `TeamRecord`. */
export class TeamMember implements MemberFields {
  readonly rid: number;
  readonly name: string;
  readonly robId: number;
  readonly icon: number;
  readonly level: number;
  readonly grade: number;
  readonly ability: number;

  constructor(
    { rid, name, robId = 0, icon, level, grade, ability }: MemberFields,
    readonly team: { readonly leaderRid: number },
  ) {
    this.rid = rid;
    this.name = playerText(name);
    this.robId = robId;
    this.icon = icon;
    this.level = level;
    this.grade = grade;
    this.ability = ability;
  }

  get isLeader(): boolean {
    return this.rid === this.team.leaderRid;
  }
  get isSelf(): boolean {
    return this.rid === ownRid();
  }
}

/** Returns the record with which the player on this device joins a team. */
export const asMember = ({ rid, name, icon, level, grade, ability }: MemberFields): MemberFields => ({
  rid,
  name,
  icon,
  level,
  grade,
  ability,
});

/**
 * Team that waits for its fight. Most game modes extend this class with the ID of their dungeon; `UndertownTeamInfo` is an
 * example.
 *
 * `TeamCall` invites members in the chat. The teams of the server are in `sandbox/server/rooms/teams.ts`.
 */
export class TeamRecord {
  /** Members in the order in which they joined. */
  readonly items: TeamMember[] = [];

  constructor(
    readonly leaderRid: number,
    members: readonly MemberFields[],
    /** Maximum number of members. */
    readonly TOTAL_MEMBER = 3,
  ) {
    for (const member of members) this.add(member);
  }

  get isLeader(): boolean {
    return this.leaderRid === ownRid();
  }
  getLeaderName(): string {
    return this.memberOf(this.leaderRid)?.name ?? '';
  }
  get memberNum(): number {
    return this.items.length;
  }
  get isFull(): boolean {
    return this.memberNum >= this.TOTAL_MEMBER;
  }

  /** Members followed by undefined for each free place. Empty if the team has no member. */
  get places(): (TeamMember | undefined)[] {
    return this.memberNum
      ? Array.from({ length: Math.max(this.TOTAL_MEMBER, this.memberNum) }, (_, at) => this.items[at])
      : [];
  }

  memberOf(rid: number): TeamMember | undefined {
    return this.items.find(member => member.rid === rid);
  }

  /** Adds a member and returns it. Returns undefined if the team already has a member with this ID. */
  add(fields: MemberFields): TeamMember | undefined {
    if (this.memberOf(fields.rid)) return undefined;
    const member = new TeamMember(fields, this);
    this.items.push(member);
    return member;
  }

  /** Adds the member, or replaces the record with the same ID. */
  addMember(rid: number, fields: MemberFields): void {
    const place = this.items.findIndex(member => member.rid === rid);
    this.items.splice(place < 0 ? this.memberNum : place, 1, new TeamMember({ ...fields, rid }, this));
  }

  /** Removes the member and returns it. Returns undefined if the team has no member with this ID. */
  removeMember(rid: number): TeamMember | undefined {
    const member = this.memberOf(rid);
    if (member) this.items.splice(this.items.indexOf(member), 1);
    return member;
  }
}
