import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';

/** Team invitation in the `extra` data of a chat message. */
export interface Invitation {
  /** Activity ID of the mode. */
  readonly type: number;
  /** Minimum power of new members. */
  readonly ability: number;
  /** Current number of members. */
  readonly num: number;
  /** Text of the leader. */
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
  /** Returns the text of a chat strip, with a link to join. */
  line(invitation: Invitation, name: string): string;
  /** Returns chapter and stage as markup. Undefined for wanted orders, which show their boss instead. */
  place?(invitation: Invitation): string;
  /** System parameter with the boss picture. */
  readonly picture?: 'BLOODYBATTLE_CHAT_BOSS_HEAD' | 'UNDERTOWN_CHAT_BOSS_HEAD';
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
