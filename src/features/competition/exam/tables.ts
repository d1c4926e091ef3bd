declare module '#data/tables' {
  interface Tables {
    QuestionsData: QuestionsData[];
  }

  interface SystemParamData {
    /** Seconds from the start of the exam to the first question. */
    IMPERIAL_EXAM_PREPARE_TIME: number;
    /** Seconds that players have to answer a question. */
    IMPERIAL_EXAM_ANSWER_TIME: number;
    /** Seconds between the end of a question and the start of the next one. */
    IMPERIAL_EXAM_NEXT_TIME: number;
  }
}

export interface QuestionsData {
  id: number;
  /** Text of the question. */
  content: string;
  /** Texts of the options. */
  option: string[];
  /** Number of the right option, from 1. */
  rightOption: number;
}
