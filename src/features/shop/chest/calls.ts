import { calls } from '#platform/core/remote/calls';

/** Shares of the game, and the friends who came by them. Rows of friends go by `shareId`: 1 and 3, invitations 2. */
export const chestCalls = calls('Player', {
  structs: {
    /** Without a `rid` it is nobody. */
    SharePlayerStruct: {
      rid: 'int48?',
      name: 'string?',
      /** A picture's name or web address. */
      icon: 'string?',
      level: 'int?',
      vipLevel: 'int?',
      ability: 'int48?',
      /** Ingots that he has bought since the last rebate. */
      ingot: 'int?',
    },
    ShareSlotStruct: { slotId: 'int', shareInfo: 'SharePlayerStruct?', isRec: 'bool' },
    ShareSlotListStruct: { shareId: 'int', slots: 'ShareSlotStruct[]' },
    /** How many there are, and for which numbers the award was taken. */
    SharePostStruct: { shareId: 'int', count: 'int', indexs: 'int[]' },
    /** `inviteTotal` is the rebate that he has brought so far. */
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
    // The game was put on the desktop or among the favourites, its account followed, its guide read.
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
