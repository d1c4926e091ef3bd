import { calls } from '#platform/core/remote/calls';

export const drawCalls = calls('Player', {
  structs: {
    DrawState: {
      drawId: 'int',
      /** Time until which a single draw is free. −1 if the pool has no free draw. */
      cd: 'int48',
      /**
       * Luck points: 1 for each draw, if the pool has `blessings`. At the values in `blessingsDrop`, the next prize is
       * guaranteed. After the last value, they start at 0 again.
       */
      lucky: 'int',
      /** Total number of draws. */
      drawNum: 'int',
      /** Number of today's draws. */
      dayDrawNum: 'int',
      /** Number of draws that count for the prize `special`, which the player gets once. */
      specialDrawNum: 'int',
      /** Whether the player has never drawn from the pool. */
      first: 'bool',
      /** Claimed boxes, as positions in `boxAward` from 1. */
      boxIds: 'int[]',
    },
    DrawLogLine: { rid: 'int48', drawId: 'int', name: 'string', itemid: 'int', num: 'int' },
    /**
     * A change of one place in an altar's storage. Types 1 and 2 put an item in the place `idx`, other types empty the
     * place.
     */
    RecruitBagChange: { type: 'int', idx: 'int', id: 'int', num: 'int', extra: 'string', fromId: 'int' },
  },
  hall: {
    /**
     * `drawId` is a row of HeroRecruitData. `type` 1: one draw, 2: ten draws, 3: fifty draws. The prizes are those in
     * `showItemId`; the server chooses their probabilities. If `autoBuy` is true, the player also pays for missing
     * items. Prizes of altars (`type` 2) go into a separate bag, those of other pools into the player's bag. Draws from
     * altars raise `recruitScore`. Each of these draws gives 1 point. The server chooses which pools have a free draw
     * each day.
     */
    drawCard: 'drawId: int, type: int, autoBuy: bool',
    /**
     * Claims a box, when `drawNum` has reached its `num`. `index` is the position of the box in `boxAward`, from 1. The
     * client never sends this call.
     */
    getBoxReward: 'drawId: int, index: int',
    /** Moves all items from an altar's bag to the player's bag. The server answers with `onRecruitBagChange`. */
    putItemsInBag: 'bagIndex: int',
    /** The client never sends this call. */
    getDrawLogInfo: 'drawId: int',
    /** Claims a reward of RecruitRewardData for `recruitScore`. The sample resets both each week. */
    reqRecruitScoreReward: 'id: int',
  },
  answers: {
    putItemsInBag: 'onRecruitBagChange',
    getDrawLogInfo: 'onDrawLogInfo',
  },
  client: {
    /** `claimed` contains the claimed rewards in RecruitRewardData. */
    onDrawInfos: 'pools: DrawState[], claimed: int[]',
    /**
     * The counters have the same meaning as in DrawState. `dropItems` contains the prizes, and `giveItems` the items
     * that come with each draw.
     */
    drawCardResult:
      'ret: int, drawId: int, type: int, cd: int48, drawNum: int, dayDrawNum: int, lucky: int, autoBuy: bool, dropItems: ItemInfo[], giveItems: ItemInfo[], specialDrawNum: int',
    onGetBoxReward: 'ret: int, drawId: int, index: int',
    /** The last good prizes of all players. The newest is last. */
    onDrawLogInfo: 'lines: DrawLogLine[]',
    /** Tells all players about a good prize. `ret` is always 0. */
    onDrawAddLog: 'ret: int, rid: int48, drawId: int, name: string, itemId: int, num: int',
    /** All items in an altar's bag. */
    onLoadRecruitBag: 'bagIndex: int, items: ItemInfo[]',
    onRecruitBagChange: 'bagIndex: int, changes: RecruitBagChange[]',
    onRecruitScoreReward: 'ret: int, id: int, score: int',
  },
});
