import { playerText } from '#framework/messages/playerText';
import { use } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';

// What the client knows of a team that gathers for a fight. Each mode has calls and events of its own, and says where
// its team goes; what a team is, all modes share:
//
//   export class UndertownTeamInfo extends TeamRecord {
//     constructor(readonly chaId: number, readonly dunId: number, leaderRid: number, members: readonly MemberFields[]) {
//       super(leaderRid, members);
//     }
//   }
//
//   onAnotherJoinUndertown(rid, name, …) { if (this.team?.add({ rid, name, … })) App.dispatch(Events.undertownTeamChanged); }
//   onAnotherLeaveUndertown(rid)         { if (this.team?.remove(rid)) App.dispatch(Events.undertownTeamChanged); }
//
// `TeamCall` looks for members in the chat. The server's half is `sandbox/server/rooms/teams.ts`.

export interface MemberFields {
  readonly rid: number;
  readonly name: string;
  /** 0 for a real player. */
  readonly robId?: number;
  readonly icon: number;
  readonly level: number;
  readonly grade: number;
  readonly ability: number;
}

export class TeamMember implements MemberFields {
  readonly rid: number;
  readonly #name: string;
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
    this.#name = playerText(name);
    this.robId = robId;
    this.icon = icon;
    this.level = level;
    this.grade = grade;
    this.ability = ability;
  }

  /** The player may have taken another one since he came. */
  get name(): string {
    return (this.isSelf && playerText(use('Player')?.name)) || this.#name;
  }
  get isLeader(): boolean {
    return this.rid === this.team.leaderRid;
  }
  get isSelf(): boolean {
    return this.rid === ownRid();
  }
}

/** The player as the first member of a team that he has made. Who has chosen no picture shows his avatar. */
export const asMember = (player: MemberFields & { readonly sex: number }): MemberFields => {
  const { rid, name, icon, sex, level, grade, ability } = player;
  return { rid, name, icon: icon || sex, level, grade, ability };
};

export class TeamRecord {
  /** In the order of their coming. */
  readonly members: TeamMember[] = [];

  constructor(
    readonly leaderRid: number,
    members: readonly MemberFields[],
    /** So many have a place. */
    readonly TOTAL_MEMBER = 3,
  ) {
    for (const member of members) this.add(member);
  }

  get isLeader(): boolean {
    return this.leaderRid === ownRid();
  }
  get leaderName(): string {
    return this.memberOf(this.leaderRid)?.name ?? '';
  }
  get memberNum(): number {
    return this.members.length;
  }
  get isFull(): boolean {
    return this.memberNum >= this.TOTAL_MEMBER;
  }

  /** The members, then the places that are free; nothing without any member. */
  get places(): (TeamMember | undefined)[] {
    return this.memberNum
      ? Array.from({ length: Math.max(this.TOTAL_MEMBER, this.memberNum) }, (_, at) => this.members[at])
      : [];
  }

  memberOf(rid: number): TeamMember | undefined {
    return this.members.find(member => member.rid === rid);
  }

  /** Gives the new member; nothing when he is there already. */
  add(fields: MemberFields): TeamMember | undefined {
    if (this.memberOf(fields.rid)) return undefined;
    const member = new TeamMember(fields, this);
    this.members.push(member);
    return member;
  }

  /** Adds him, or takes over what has become of him. */
  put(fields: MemberFields): void {
    const place = this.members.findIndex(({ rid }) => rid === fields.rid);
    if (place < 0) this.add(fields);
    else this.members[place] = new TeamMember(fields, this);
  }

  /** Gives who has gone. */
  remove(rid: number): TeamMember | undefined {
    const member = this.memberOf(rid);
    if (member) this.members.splice(this.members.indexOf(member), 1);
    return member;
  }
}
