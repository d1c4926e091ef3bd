import { calls } from '#platform/core/remote/calls';

/** The main stage: its rounds, the next chapter, and help for those who can't go on. */
export const stageCalls = calls('Player', {
  structs: {
    /** A round: the highest that was won, or the one to be fought. */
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
