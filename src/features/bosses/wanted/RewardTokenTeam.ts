import { playerText } from '#framework/messages/playerText';
import type { Struct } from '#platform/core/remote/calls';
import { ownRid } from '#scene/ownRid';

/** Status of a member who is ready for the fight. */
export const READY = 1;

/** Member of a team. `status` is `READY` or 0. */
export interface WantedMember {
  readonly info: {
    readonly rid: number;
    readonly name: string;
    readonly sex?: number;
    readonly icon?: number;
    readonly avatarId?: number;
    readonly level?: number;
    readonly ability?: number;
  };
  status: number;
}

/** Place in a team. It can be free. */
export interface WantedSlot {
  readonly data: WantedMember | undefined;
  readonly leaderRid: number;
}

export const memberFrom = ({ info, status }: WantedMember): WantedMember => {
  const { rid, name, sex, icon, avatarId, level, ability } = info;
  return { info: { name: playerText(name), rid, sex, icon, avatarId, level, ability }, status };
};

/** Team of players who fight for a wanted order. */
export class RewardTokenTeam {
  static readonly MAX_MEMBER = 4;
  readonly teamId: number;
  readonly tokenId: number;
  /** Index of the wanted order for which the team fights. */
  readonly idx: number;
  readonly bossId: number;
  readonly leaderRid: number;
  members: WantedMember[];

  constructor({ teamId, tokenId, idx, bossId, leaderRid, members }: Struct<'RewardTokenTeamInfo'>) {
    this.teamId = teamId;
    this.tokenId = tokenId;
    this.idx = idx;
    this.bossId = bossId;
    this.leaderRid = leaderRid;
    this.members = members.map(member => memberFrom(member));
  }

  get isLeader(): boolean {
    return this.leaderRid === ownRid();
  }
  getMemberByRid(rid: number): WantedMember | undefined {
    return this.members.find(({ info }) => info.rid === rid);
  }
  getMe(): WantedMember | undefined {
    return this.getMemberByRid(ownRid());
  }

  /** Returns the four places of the team. The leader has the first place. */
  getMembers(): WantedSlot[] {
    const { leaderRid } = this;
    const leader = this.getMemberByRid(leaderRid);
    const others = this.members.filter(member => member !== leader);
    const members = leader ? [leader, ...others] : others;
    return Array.from({ length: RewardTokenTeam.MAX_MEMBER }, (_, at) => ({ data: members[at], leaderRid }));
  }

  removeMember(rid: number): void {
    const index = this.members.findIndex(({ info }) => info.rid === rid);
    if (index >= 0) this.members.splice(index, 1);
  }
  setStatus(rid: number, status: number): void {
    const member = this.getMemberByRid(rid);
    if (member) member.status = status;
  }
}
