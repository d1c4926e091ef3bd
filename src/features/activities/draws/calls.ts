import { calls } from '#platform/core/remote/calls';

export const drawCalls = calls('Player', {
  structs: {
    DrawState: {
      drawId: 'int',
      /** Time until which a single draw is free. −1 if the pool has no free draw. */
      cd: 'int48',
      lucky: 'int',
      drawNum: 'int',
      dayDrawNum: 'int',
      specialDrawNum: 'int',
      first: 'bool',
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
    /** `type` 1: one draw, 2: ten draws, 3: fifty draws. */
    drawCard: 'drawId: int, type: int, autoBuy: bool',
    getBoxReward: 'drawId: int, index: int',
    putItemsInBag: 'bagIndex: int',
    getDrawLogInfo: 'drawId: int',
    reqRecruitScoreReward: 'id: int',
  },
  client: {
    onDrawInfos: 'pools: DrawState[], claimed: int[]',
    /** `cd` is the same time as in DrawState. */
    drawCardResult:
      'ret: int, drawId: int, type: int, cd: int48, drawNum: int, dayDrawNum: int, lucky: int, autoBuy: bool, dropItems: ItemInfo[], giveItems: ItemInfo[], specialDrawNum: int',
    onGetBoxReward: 'ret: int, drawId: int, index: int',
    onDrawLogInfo: 'lines: DrawLogLine[]',
    onDrawAddLog: 'ret: int, rid: int48, drawId: int, name: string, itemId: int, num: int',
    onLoadRecruitBag: 'bagIndex: int, items: ItemInfo[]',
    onRecruitBagChange: 'bagIndex: int, changes: RecruitBagChange[]',
    onRecruitScoreReward: 'ret: int, id: int, score: int',
  },
});
