import { calls } from '#platform/core/remote/calls';

export const passionCalls = calls('Player', {
  structs: {
    /** Line of passion chat, with the players who are present and those who are entering. */
    BubbleLine: { line: 'int', personNum: 'int', entering: 'int' },
    BoxOpener: { name: 'string' },
    OpenedBox: { playerInfo: 'BoxOpener', itemId: 'int', dropItems: 'ItemInfo[]' },
  },
  hall: {
    /** `line`: 0 for any. */
    reqBubblePointCity: 'line: int',
    getLines: '',
    getBoxHistory: '',
    reqEnterPK: 'value: int',
  },
  client: {
    onReqEnterBubblePointCity: 'ret: int',
    onGetLines: 'lines: BubbleLine[]',
    onGetBoxHistory: 'list: OpenedBox[]',
    /** Both arrays hold `ItemInfo`. */
    onAddBubblePointAward: 'isDouble: bool, items: array, specialItems: array',
    onEnterPKError: 'ret: int, value: int',
    onEnterPKResult: 'value: int',
  },
});
