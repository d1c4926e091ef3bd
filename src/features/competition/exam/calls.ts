import { calls } from '#platform/core/remote/calls';

export const examCalls = calls('Player', {
  structs: {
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
    /** `order` is the number of the question, `option` the selected answer, from 1. */
    examAnswer: 'order: int, option: int',
    getExamRank: '',
  },
  client: {
    /**
     * `rid`, `avatarId`, `name` and `score` belong to the winner of the last exam. `order` is the number of
     * the current question.
     */
    onLoadExamInfo: 'questions: int[], rid: int48, avatarId: int, name: string, score: int, order: int',
    /** `questions` contains rows of the table with questions, in the order in which they are asked. */
    onExamStart: 'questions: int[]',
    /** `startTime` is in server seconds. */
    onExamAnswerStart: 'order: int, startTime: uint',
    /** Sent after each question. `rank` and `point` belong to the player. */
    onExamAnswerEnd: 'list: ExamRank[], rank: int, point: int',
    onExamEnd: '',
    /** `point` is the number of points for this answer. */
    onExamAnswer: 'ret: int, order: int, option: int, point: int',
    onGetExamRank: 'list: ExamRank[], rank: int, point: int',
  },
});
