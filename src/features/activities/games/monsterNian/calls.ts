import { calls } from '#platform/core/remote/calls';

/** Calls for the fight against the boss of an operator's activity. */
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
