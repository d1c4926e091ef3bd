import { calls } from '#platform/core/remote/calls';

/** Opened by `reqChallengeLinkBoss`. All players who fight the boss are in the same room. */
export const linkBossRoomCalls = calls('LinkBossRoom', {
  base: 'RRoom',
  props: {
    /** ID of the activity. */
    actId: 'int48',
    /** The client doesn't use this property. */
    linkId: 'int',
    /** ID of the boss in `datas`. */
    bossId: 'int',
  },
  client: {
    onPass: '',
    onFail: 'items: ItemInfo[]',
    onLinkBossBullet: '',
    onLinkBossBuff: '',
  },
});
