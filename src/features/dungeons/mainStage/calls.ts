import { calls } from '#platform/core/remote/calls';

/** Remote calls for the main stage: rounds, chapters and requests for help. */
export const stageCalls = calls('Player', {
  structs: {
    RoundInfo: {
      id: 'int',
      sectionId: 'int',
      subSection: 'string?',
      dropId: 'int',
      moneyPreHour: 'int?',
      moneyPreHour1: 'int?',
      ExpPreHour: 'int?',
      moneyType: 'int?',
      moneyType1: 'int?',
    },
  },
  hall: {
    enterNewChapter: '',
    reqSeekHelp: 'toGuild: bool',
    reqSeekHelpGiveHand: 'rid: int48',
  },
  client: {
    onCopyData: 'rounds: RoundInfo[]',
    onSeekHelp: 'errcode: int, value: int',
    onSeekHelpGiveHand: 'errcode: int, value: int',
  },
});
