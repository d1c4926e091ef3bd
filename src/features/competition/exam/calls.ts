import { calls } from '#platform/core/remote/calls';

/**
 * An exam for all players at the times of `IMPERIAL_EXAM_ACTIVITY_ID`. The server sends `onExamStart` at the start,
 * then `onExamAnswerStart` and `onExamAnswerEnd` for each question, and `onExamEnd`. After the last question, it sends
 * the rewards in `rankReward` of the activity by mail.
 */
export const examCalls = calls('Player', {
  structs: {
    /** Player in the ranking. `rank` begins with 1. */
    ExamRank: {
      rid: 'int48',
      rank: 'int',
      name: 'string',
      grade: 'int',
      level: 'int',
      icon: 'int',
      vipLevel: 'int',
      ability: 'int48',
      point: 'int',
      avatarId: 'int',
    },
  },
  hall: {
    /**
     * `order` is the number of the question, `option` the selected answer, from 1. Players can answer each question
     * once. Raise `examTimes` at the first answer in an exam.
     */
    examAnswer: 'order: int, option: int',
    getExamRank: '',
  },
  client: {
    /**
     * `questions` are those of the current exam, as in `onExamStart`. `rid`, `avatarId`, `name` and `score` belong to
     * the winner of the last exam. `order` is the number of the current question, from 1; 0 for none.
     */
    onLoadExamInfo: 'questions: int[], rid: int48, avatarId: int, name: string, score: int, order: int',
    /** `questions` contains IDs in QuestionsData, in the order in which they are asked. */
    onExamStart: 'questions: int[]',
    /** Asks a question. `order` is its number, from 1, and `startTime` the current time. */
    onExamAnswerStart: 'order: int, startTime: uint',
    /** Sent after each question. `list` is sorted by `rank`. `rank` and `point` belong to the player; 0 for none. */
    onExamAnswerEnd: 'list: ExamRank[], rank: int, point: int',
    onExamEnd: '',
    /** `point` is the number of points for this answer. The server decides how many; 0 for a wrong answer. */
    onExamAnswer: 'ret: int, order: int, option: int, point: int',
    onGetExamRank: 'list: ExamRank[], rank: int, point: int',
  },
});
