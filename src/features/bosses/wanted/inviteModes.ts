/*
 * Gives the invitation windows one interface to three game modes. Each mode object forwards to its
 * own controller and looks it up on each call, so it holds no state. Without a controller there is
 * no team, the wait is 0, and sending does nothing.
 */
import { Data } from '#data/Data';
import { use } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';
import { BloodyBattleCon } from '../bloody/BloodyBattleCon';
import { Wanted } from './Wanted';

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
  /**
   * Sends the invitation to a chat channel. `power` is the value that the leader has set.
   */
  call(channel: number, rid: number, power: number, text: string): void;
  invite(player: { readonly rid?: number }): void;
}

const wanted: InviteMode = {
  team() {
    const team = Wanted.instance?.currentTeam;
    // The power comes from the row of the order's kind. If the row is missing it is undefined, and
    // the window uses its default.
    return team && { leads: team.isLeader, power: Data.getItem('RewardTokenData', team.tokenId)?.power };
  },
  left: () => Wanted.instance?.getRemainWantedCD() ?? 0,
  call: (...call) => Wanted.instance?.sendRewardTokenInviteMsg(...call),
  // Passes the whole player, while the other two modes pass just the `rid`.
  invite: player => Wanted.instance?.rewardTokenInvitePlayer(player),
};

const bloodyBattle: InviteMode = {
  team() {
    const battles = BloodyBattleCon.in;
    const team = battles?.myTeamInfo;
    return (
      team && {
        leads: team.isLeader(ownRid()),
        power: battles.getBloodyBattleItem(team.chapterId, team.stageId)?.power,
      }
    );
  },
  left: () => BloodyBattleCon.in?.getRemainWantedCD() ?? 0,
  call: (...call) => BloodyBattleCon.in?.sendBloodyBattleInviteMsg(...call),
  invite: ({ rid }) => BloodyBattleCon.in?.inviteBloodyBattlePlayer(rid, ''),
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
  // A player without `rid` is sent as 0.
  invite: ({ rid = 0 }) => use('Undertown')?.inviteUndertownPlayer(rid, ''),
};

const modes: Readonly<Record<number, InviteMode>> = {
  [InviteType.WANTED]: wanted,
  [InviteType.BLOODY]: bloodyBattle,
  [InviteType.UNDERTOWN]: undertown,
};
/**
 * Both a missing and an unknown type end at the wanted mode: 7 has no entry in `modes`, so
 * `wanted` is returned.
 */
export const inviteModeOf = (type: number | undefined): InviteMode =>
  modes[type ?? InviteType.WANTED] ?? wanted;
