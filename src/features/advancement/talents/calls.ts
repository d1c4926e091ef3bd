import { calls } from '#platform/core/remote/calls';

export const talentCalls = calls('Player', {
  structs: { AvatarGift: { giftId: 'int', level: 'int' } },
  hall: { reqAvatarGiftLvUp: 'giftId: int' },
  client: {
    onLoadAvatarGift: 'gifts: AvatarGift[]',
    /** One level more. */
    onAvatarGiftLvUp: 'ret: int, giftId: int',
  },
});
