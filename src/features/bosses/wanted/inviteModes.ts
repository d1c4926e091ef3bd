import { Data } from '#data/Data';
import { use } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';

/** Game modes that use the invitation windows. */
export const InviteType = { WANTED: 1, BLOODY: 2, UNDERTOWN: 3 } as const;

interface InviteMode {
  /**
   * Returns whether the player leads the team, and the power recommended for the fight. Returns undefined if
   * the player has no team.
   */
  team(): { readonly leads: boolean; readonly power: number | undefined } | undefined;
  /** Returns the number of seconds until the next invitation in the chat is possible. */
  left(): number;
  call(channel: number, rid: number, power: number, text: string): void;
  invite(player: { readonly rid?: number }): void;
}

const wanted: InviteMode = {
  team() {
    const team = use('Wanted')?.currentTeam;
    return team && { leads: team.isLeader, power: Data.getItem('RewardTokenData', team.tokenId)?.power };
  },
  left: () => use('Wanted')?.getRemainWantedCD() ?? 0,
  call: (...call) => use('Wanted')?.sendRewardTokenInviteMsg(...call),
  invite: player => use('Wanted')?.rewardTokenInvitePlayer(player),
};

const bloodyBattle: InviteMode = {
  team() {
    const battles = use('BloodyBattleCon');
    const team = battles?.myTeamInfo;
    return (
      team && {
        leads: team.isLeader(ownRid()),
        power: battles.getBloodyBattleItem(team.chapterId, team.stageId)?.power,
      }
    );
  },
  left: () => use('BloodyBattleCon')?.getRemainWantedCD() ?? 0,
  call: (...call) => use('BloodyBattleCon')?.sendBloodyBattleInviteMsg(...call),
  invite: ({ rid }) => use('BloodyBattleCon')?.inviteBloodyBattlePlayer(rid, ''),
};

const undertown: InviteMode = {
  team() {
    const team = use('Undertown')?.undertownTeamInfo;
    return (
      team && { leads: team.isLeader, power: use('Undertown')?.getDunInfo(team.chaId, team.dunId)?.power }
    );
  },
  left: () => use('Undertown')?.getRemainWantedCD() ?? 0,
  call: (...call) => use('Undertown')?.sendUndertownInviteMsg(...call),
  invite: ({ rid = 0 }) => use('Undertown')?.inviteUndertownPlayer(rid, ''),
};

const modes: Readonly<Record<number, InviteMode>> = {
  [InviteType.WANTED]: wanted,
  [InviteType.BLOODY]: bloodyBattle,
  [InviteType.UNDERTOWN]: undertown,
};
export const inviteModeOf = (type: number | undefined): InviteMode => modes[type ?? 1] ?? wanted;
