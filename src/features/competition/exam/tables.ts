declare module '#data/tables' {
  interface Tables {
    QuestionsData: QuestionsData[];
  }

  interface SystemParamData {
    /** Seconds until the first question, for an answer, and until the next question. */
    IMPERIAL_EXAM_PREPARE_TIME: number;
    IMPERIAL_EXAM_ANSWER_TIME: number;
    IMPERIAL_EXAM_NEXT_TIME: number;
  }
}

export interface QuestionsData {
  id: number;
  content: string;
  option: string[];
  /** Number of the right option, from 1. */
  rightOption: number;
}
