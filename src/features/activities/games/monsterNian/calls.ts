import { calls } from '#platform/core/remote/calls';

/** The room in which an operator's boss is fought. */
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
