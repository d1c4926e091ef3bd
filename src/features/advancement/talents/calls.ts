import { calls } from '#platform/core/remote/calls';

export const talentCalls = calls('Player', {
  structs: {
    /** `giftId` is the row of AvatarGiftData. Talents without a record have the level 0. */
    AvatarGift: { giftId: 'int', level: 'int' },
  },
  hall: {
    /** Raises the level of a talent by one. */
    reqAvatarGiftLvUp: 'giftId: int',
  },
  client: {
    onLoadAvatarGift: 'gifts: AvatarGift[]',
    /** If `ret` is 0, the talent `giftId` has gained one level. */
    onAvatarGiftLvUp: 'ret: int, giftId: int',
  },
});
