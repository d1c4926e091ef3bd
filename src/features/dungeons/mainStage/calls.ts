import { calls } from '#platform/core/remote/calls';

/** Remote calls for the main stage: rounds, chapters and requests for help. */
export const stageCalls = calls('Player', {
  structs: {
    /**
     * Round of the main stage, with the income that players get while idle. In spite of their names, the columns
     * contain the income per minute. The sample pays it for the time offline, and into the reward box. During the
     * fights, each killed monster gives experience instead.
     */
    RoundInfo: {
      id: 'int',
      /** ID of the round's chapter. */
      sectionId: 'int',
      /** Text that is added to the chapter's name. */
      subSection: 'string?',
      dropId: 'int',
      /** Amount of the currency `moneyType`. */
      moneyPreHour: 'int?',
      /** Amount of the currency `moneyType1`. */
      moneyPreHour1: 'int?',
      ExpPreHour: 'int?',
      moneyType: 'int?',
      moneyType1: 'int?',
    },
  },
  hall: {
    /**
     * Enters the next chapter, after all rounds of the current one. The player needs its `levelLimit`. Set
     * `mainChapterId`, send `onCopyData`, and open the first round.
     */
    enterNewChapter: '',
    /**
     * Asks other players for help against the boss: the guild, or all players. Send them a chat message with a row of
     * MsgData that contains the link `{linkText:EXEC_FUNCTION:reqSeekHelpGiveHand:RID}text{/linkText}`. This costs one
     * of `seekHelpTimes`.
     */
    reqSeekHelp: 'toGuild: bool',
    /**
     * Helps the player `rid`, who has asked for it. A victory costs one of `giveHandTimes`. The helper then gets
     * `dropId` of the round. The player who has asked passes the round, with the usual rewards.
     */
    reqSeekHelpGiveHand: 'rid: int48',
  },
  client: {
    /**
     * Contains the round `maxRoundId` and the next round. Sent after the login and after each victory. For new players,
     * send only the first round.
     */
    onCopyData: 'rounds: RoundInfo[]',
    onSeekHelp: 'errcode: int, unused: int',
    onSeekHelpGiveHand: 'errcode: int, unused: int',
  },
});
