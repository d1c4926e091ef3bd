import { calls } from '#platform/core/remote/calls';

/** Opened by `reqChallengeLinkBoss`. All players who fight the boss are in the same room. */
export const linkBossRoomCalls = calls('LinkBossRoom', {
  base: 'RRoom',
  props: { actId: 'int48', linkId: 'int', bossId: 'int' },
  client: {
    onPass: '',
    onFail: 'items: ItemInfo[]',
    onLinkBossBullet: '',
    onLinkBossBuff: '',
  },
});
