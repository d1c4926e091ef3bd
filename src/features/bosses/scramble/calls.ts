import { calls } from '#platform/core/remote/calls';

/**
 * Bosses that a player holds for some hours after a victory, or until another player wins. A player can hold one boss.
 * After a payment, further fights for the same boss are free until it has no holder any more. When the activity 60080
 * starts or ends, the clients remove all holders. If there are holders then, send the list a few seconds later. A
 * holder who loses the boss earlier gets the items for the time until then. The payment for the first fight determines
 * the holding time.
 */
export const scrambleCalls = calls('Player', {
  structs: {
    /**
     * Boss with its holder. `ownerRid` is 0 if there is none. `startTime` is in server seconds, `time` is the holding
     * time in seconds. `ability` is the holder's power.
     */
    ScrambleBoss: {
      bossId: 'int',
      ownerRid: 'int48',
      ownerIcon: 'int',
      ownerName: 'string',
      startTime: 'uint',
      time: 'int',
      ability: 'int48',
    },
    /** Item that the player has gained by holding a boss, and can claim. */
    ScrambleItem: { id: 'int', num: 'int' },
  },
  hall: {
    reqScrambleBossList: '',
    /** `option` is the selected price, as a position in `cost` from 1. */
    reqScrambleBoss: 'bossId: int, option: int',
    /** Claims all gained items. */
    reqScrambleBossItemBox: '',
  },
  client: {
    onScrambleBossList: 'list: ScrambleBoss[], items: ScrambleItem[]',
    onScrambleBoss: 'ret: int, bossId: int',
    /** Sent after a victory that doesn't count, for example because another player has won the boss in the meantime. */
    onScrambleBossFail: 'ret: int',
    /** Sent to all players when a boss has a new holder. */
    onScrambleBossIsScrambled:
      'bossId: int, ownerRid: int48, ownerIcon: int, ownerName: string, ability: int48, startTime: uint, time: int',
    /**
     * All items that the player can claim. Sent when the player no longer holds a boss, and after a claim, with an
     * empty list. The player can't fight for a boss before claiming them.
     */
    onScrambleBossItemBox: 'items: ScrambleItem[]',
  },
});
