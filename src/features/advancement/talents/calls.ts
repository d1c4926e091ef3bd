import { calls } from '#platform/core/remote/calls';

export const talentCalls = calls('Player', {
  structs: { AvatarGift: { giftId: 'int', level: 'int' } },
  hall: { reqAvatarGiftLvUp: 'giftId: int' },
  client: {
    onLoadAvatarGift: 'gifts: AvatarGift[]',
    /** If `ret` is 0, the talent `giftId` has gained one level. */
    onAvatarGiftLvUp: 'ret: int, giftId: int',
  },
});
