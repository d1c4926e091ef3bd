import { calls } from '#platform/core/remote/calls';

/** Calls for sharing the game and for invited friends. `shareId` is the ID of a row in `ShareData`. */
export const chestCalls = calls('Player', {
  structs: {
    /** A friend whom the player has invited. If `rid` is missing, this place in the list is free. */
    SharePlayerStruct: {
      rid: 'int48?',
      name: 'string?',
      /** Name or web address of the friend's picture. */
      icon: 'string?',
      level: 'int?',
      vipLevel: 'int?',
      ability: 'int48?',
      /** Number of ingots that the friend has bought since the player claimed the last rebate. */
      ingot: 'int?',
    },
    /**
     * Place for a friend in the `data` of ShareData. `slotId` is the `num` of this entry. `isRec` is true if its reward
     * was claimed, for the friend in `shareInfo`.
     */
    ShareSlotStruct: { slotId: 'int', shareInfo: 'SharePlayerStruct?', isRec: 'bool' },
    ShareSlotListStruct: { shareId: 'int', slots: 'ShareSlotStruct[]' },
    /**
     * `count` is the number of friends. `indexs` contains the claimed rewards: 3 stands for the reward for three
     * friends.
     */
    SharePostStruct: { shareId: 'int', count: 'int', indexs: 'int[]' },
    /** `inviteTotal` is the sum of the rebates that were already claimed. */
    ShareInviteStruct: { shareInfo: 'SharePlayerStruct?', inviteTotal: 'int' },
  },
  hall: {
    getShareInfo: '',
    /** The player has shared the game. The server sets `scdOverTime`, and the next chest can be opened. */
    shareSuccess: '',
    /**
     * Opens the next chest, after the player has shared the game. The server adds 1 to `sopenBox` and `sopenAddBox`,
     * and gives the reward SHARE_SEND_AWARD for the new `sopenBox`.
     */
    openShareBox: '',
    /** Claims the reward SHARE_OPEN_AWARD for `num` opened chests, counted by `sopenAddBox`. */
    openAddBox: 'num: int',
    /** Claims the `money` of a place for a friend who has reached the row's `lv`. Each friend counts once. */
    levelAward: 'shareId: int, slotId: int, rid: int48',
    /** Claims the reward for `index` friends who have reached the row's `lv`. */
    postAward: 'shareId: int, index: int',
    /**
     * Claims a share of the ingots that an invited friend has bought: SHARE_RECHARGE_AWARD_RATE, at most
     * SHARE_IVITE_MAX_LIMIT. It is paid in currency 4.
     */
    getInviteAward: 'rid: int48',
    /** The player has added the game to the desktop. The server sets `collectAwardState` to 1. */
    setCollectState: '',
    /**
     * The player has followed the game's account. The server sets `focusAwardState` to 1. The client never sends this
     * call.
     */
    setFocusState: '',
    /** The player has read the guide. The server sets `guideAwardState` to 1. */
    setGuideState: '',
    /** Claims the drop group COLLECT_AWARD. The server sets `collectAwardState` to 2. */
    getCollectAward: '',
    /** Claims the drop group FOCUS_AWARD. The server sets `focusAwardState` to 2. */
    getFocusAward: '',
    /** Claims the drop group GUIDE_AWARD. The server sets `guideAwardState` to 2. */
    getGuideAward: '',
  },
  answers: {
    getShareInfo: 'onShareInfo',
    getCollectAward: 'onCollectAward',
    getFocusAward: 'onFocusAward',
    getGuideAward: 'onGuideAward',
  },
  client: {
    /**
     * `opened` contains the claimed rewards for opened chests, as their number of chests. `friends` are all players who
     * have joined through the player's shares; the platform tells the server about them.
     */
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
