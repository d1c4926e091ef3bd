import { calls } from '#platform/core/remote/calls';

/** Shares of the game and invited friends. `shareId` is a row of `ShareData`. */
export const chestCalls = calls('Player', {
  structs: {
    /** Invited friend. Without a `rid`, the place is free. */
    SharePlayerStruct: {
      rid: 'int48?',
      name: 'string?',
      /** Name or web address of a picture. */
      icon: 'string?',
      level: 'int?',
      vipLevel: 'int?',
      ability: 'int48?',
      /** Ingots bought since the last rebate. */
      ingot: 'int?',
    },
    ShareSlotStruct: { slotId: 'int', shareInfo: 'SharePlayerStruct?', isRec: 'bool' },
    ShareSlotListStruct: { shareId: 'int', slots: 'ShareSlotStruct[]' },
    /** Number of friends, and the numbers whose awards were claimed. */
    SharePostStruct: { shareId: 'int', count: 'int', indexs: 'int[]' },
    /** `inviteTotal` is the sum of earlier rebates. */
    ShareInviteStruct: { shareInfo: 'SharePlayerStruct?', inviteTotal: 'int' },
  },
  hall: {
    getShareInfo: '',
    shareSuccess: '',
    openShareBox: '',
    openAddBox: 'num: int',
    levelAward: 'shareId: int, slotId: int, rid: int48',
    postAward: 'shareId: int, index: int',
    getInviteAward: 'rid: int48',
    // Report that the player has added the game to the desktop, has followed its account, or has read the guide.
    setCollectState: '',
    setFocusState: '',
    setGuideState: '',
    getCollectAward: '',
    getFocusAward: '',
    getGuideAward: '',
  },
  client: {
    onShareInfo:
      'opened: int[], slotLists: ShareSlotListStruct[], friends: SharePlayerStruct[], posts: SharePostStruct[], invites: ShareInviteStruct[]',
    onOpenShareBox: 'ret: int, items: ItemInfo[]',
    onOpenAddBox: 'ret: int, num: int, items: ItemInfo[]',
    onLevelAward: 'ret: int, shareId: int, slotId: int, amount: int',
    onPostAward: 'ret: int, shareId: int, index: int, items: ItemInfo[]',
    onGetInviteAward: 'ret: int, rid: int48, amount: int',
    onCollectAward: 'ret: int, items: ItemInfo[]',
    onFocusAward: 'ret: int, items: ItemInfo[]',
    onGuideAward: 'ret: int, items: ItemInfo[]',
  },
});
