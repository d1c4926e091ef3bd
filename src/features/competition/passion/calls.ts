import { calls } from '#platform/core/remote/calls';

export const passionCalls = calls('Player', {
  structs: {
    /** One of the like places, with those who are there and those on their way. */
    BubbleLine: { line: 'int', personNum: 'int', entering: 'int' },
    BoxOpener: { name: 'string' },
    OpenedBox: { playerInfo: 'BoxOpener', itemId: 'int', dropItems: 'ItemInfo[]' },
  },
  hall: {
    /** 0 for any. */
    reqBubblePointCity: 'line: int',
    getLines: '',
    getBoxHistory: '',
    reqEnterPK: 'value: int',
  },
  client: {
    onReqEnterBubblePointCity: 'ret: int',
    onGetLines: 'lines: BubbleLine[]',
    onGetBoxHistory: 'list: OpenedBox[]',
    /** Two lists of ItemInfo. */
    onAddBubblePointAward: 'isDouble: bool, items: array, specialItems: array',
    onEnterPKError: 'ret: int, value: int',
    onEnterPKResult: 'value: int',
  },
});
