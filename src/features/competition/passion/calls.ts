import { calls } from '#platform/core/remote/calls';

/**
 * A city in which players get experience, gold and boxes while they chat. The server raises `bubblePointExp` and
 * `bubbleMoneyTotal` every few seconds, and opens a box for each player when `nextAwardTime` of the city has come.
 * Players can take one of five seats, which give better rewards, with `CityAgent.challengeDesk`. The seats have the
 * numbers 1 to 5. A player who defeats the holder of a seat takes it. In the sample, players lose their seat when they
 * walk away. The contents of a box reach the bag at once; then set `nextAwardTime` to the time of the next box.
 */
export const passionCalls = calls('Player', {
  structs: {
    /**
     * Line of passion chat, which is a copy of the scene. `personNum` players are in it, `entering` players
     * are about to enter it.
     */
    BubbleLine: { line: 'int', personNum: 'int', entering: 'int' },
    BoxOpener: { name: 'string' },
    /** Box that a player has opened. `itemId` is the box, `dropItems` its contents. */
    OpenedBox: { playerInfo: 'BoxOpener', itemId: 'int', dropItems: 'ItemInfo[]' },
  },
  hall: {
    /** `line` is the number of a copy of the scene. 0 stands for any copy. */
    reqBubblePointCity: 'line: int',
    getLines: '',
    getBoxHistory: '',
    /** The client never sends this call. */
    reqEnterPK: 'value: int',
  },
  answers: {
    reqBubblePointCity: 'onReqEnterBubblePointCity',
  },
  client: {
    onReqEnterBubblePointCity: 'ret: int',
    onGetLines: 'lines: BubbleLine[]',
    /** Boxes that players have opened, the newest first. */
    onGetBoxHistory: 'list: OpenedBox[]',
    /** The client ignores this call. Rewards reach the player with `onItemChange`. */
    onAddBubblePointAward: 'isDouble: bool, items: array, specialItems: array',
    /** Refuses a fight against another player. The client only uses `ret`. */
    onEnterPKError: 'ret: int, value: int',
    /** The client ignores this call. */
    onEnterPKResult: 'value: int',
  },
});
