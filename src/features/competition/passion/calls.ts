import { calls } from '#platform/core/remote/calls';

export const passionCalls = calls('Player', {
  structs: {
    /**
     * Line of passion chat, which is a copy of the scene. `personNum` players are in it, `entering` players
     * are about to enter it.
     */
    BubbleLine: { line: 'int', personNum: 'int', entering: 'int' },
    BoxOpener: { name: 'string' },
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
    onGetBoxHistory: 'list: OpenedBox[]',
    /** `items` and `specialItems` contain `ItemInfo` records. */
    onAddBubblePointAward: 'isDouble: bool, items: array, specialItems: array',
    /** Refuses a fight against another player. The client only uses `ret`. */
    onEnterPKError: 'ret: int, value: int',
    /** The client ignores this call. */
    onEnterPKResult: 'value: int',
  },
});
