import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';

/** Invitation to a team. A chat message contains it in `extra`. */
export interface Invitation {
  /** ID of the activity for which the team was created. */
  readonly type: number;
  /** Minimum power that new members need. */
  readonly ability: number;
  /** Number of members that the team has now. */
  readonly num: number;
  /** Text that the team's leader has written. */
  readonly msg: string;
  readonly leaderRid?: number;
  readonly chapterId?: number;
  readonly stageId?: number;
  readonly chaId?: number;
  readonly dunId?: number;
  readonly tokenId?: number;
  readonly bossId?: number;
  readonly teamId?: number;
}

interface Mode {
  /** Returns the invitation as markup for a chat strip, with a link to join the team. */
  line(invitation: Invitation, name: string): string;
  /**
   * Returns the dungeon's chapter and stage as markup. Missing for wanted orders, because their rows show the boss
   * instead.
   */
  place?(invitation: Invitation): string;
  /** Name of the system parameter with the image of the boss. */
  readonly picture?: 'BLOODYBATTLE_CHAT_BOSS_HEAD' | 'UNDERTOWN_CHAT_BOSS_HEAD';
  /** Returns the number of members in a full team. */
  members(invitation: Invitation): number | string;
  join(invitation: Invitation): void;
}

const link = (...parts: readonly (number | undefined)[]) => parts.join(',');

const bloodyChapter = ({ chapterId }: Invitation): string =>
  use('BloodyBattleCon')?.getChapterInfo(chapterId)?.chapterName ?? '';

function undertownPlace({ chaId, dunId }: Invitation): [chapter: string, stage: string] {
  const chapter = use('Undertown')?.getChaInfoById(chaId);
  return [chapter?.chapterName ?? '', chapter?.getDunInfo(dunId)?.stageName ?? ''];
}

export const bossOf = ({ tokenId, bossId }: Invitation) =>
  use('Wanted')?.getWantedTokenSub(tokenId, bossId) as
    | { readonly bosslv: number; readonly bossName: string; readonly headPic: string }
    | undefined;

export const tokenOf = ({ tokenId = 0 }: Invitation) => Data.getItem('RewardTokenData', tokenId);

const bloodyBattle: Mode = {
  line(invitation, name) {
    const { chapterId, stageId, leaderRid, ability } = invitation;
    const place = `${bloodyChapter(invitation)}(${stageId})`;
    return Msg.getParam('bloody_battle_send_team_msg', [
      name,
      place,
      link(chapterId, stageId, leaderRid, ability),
    ]);
  },
  place: invitation => `<b>${bloodyChapter(invitation)}</b> (${invitation.stageId})`,
  picture: 'BLOODYBATTLE_CHAT_BOSS_HEAD',
  members: () => 3,
  join: ({ chapterId, stageId, leaderRid }) =>
    use('BloodyBattleCon')?.reqBloodyBattleJoinTeam(chapterId, stageId, leaderRid, true),
};

const undertown: Mode = {
  line(invitation, name) {
    const { chaId, dunId, leaderRid, ability } = invitation;
    const join = link(chaId, dunId, leaderRid, ability);
    return Msg.getParam('undertown_send_team_msg', [name, ...undertownPlace(invitation), join]);
  },
  place(invitation) {
    const [chapter, stage] = undertownPlace(invitation);
    return `<b>${Msg.getContent('undertown_cnname')}${chapter}</b> ${stage}`;
  },
  picture: 'UNDERTOWN_CHAT_BOSS_HEAD',
  members: () => 3,
  join: ({ chaId, dunId, leaderRid }) => use('Undertown')?.reqJoinUndertownTeam(chaId, dunId, leaderRid),
};

const wantedOrder: Mode = {
  line(invitation) {
    const boss = bossOf(invitation);
    const join = `${invitation.teamId}_${invitation.ability}`;
    return boss ? Msg.getParam('wanted_chat_msg', [boss.bosslv, boss.bossName, join]) : '';
  },
  members: invitation => tokenOf(invitation)?.personMax ?? '',
  join: ({ teamId }) => use('Wanted')?.reqRewardTokenJoinTeam(teamId, false, true),
};

export function modeOf({ type }: Invitation): Mode {
  if (type === Data.getSystemParam('BLOODY_BATTLE_ACTIVITY_ID')) return bloodyBattle;
  return type === Data.getSystemParam('UNDERTOWN_ACTIVITY_ID') ? undertown : wantedOrder;
}
