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
    /** Enters the next chapter, after all rounds of the current one. */
    enterNewChapter: '',
    /** Asks other players for help against the boss: the guild, or all players. */
    reqSeekHelp: 'toGuild: bool',
    /** Helps the player `rid`, who has asked for it. */
    reqSeekHelpGiveHand: 'rid: int48',
  },
  client: {
    onCopyData: 'rounds: RoundInfo[]',
    onSeekHelp: 'errcode: int, unused: int',
    onSeekHelpGiveHand: 'errcode: int, unused: int',
  },
});
