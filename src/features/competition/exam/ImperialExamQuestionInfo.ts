/*
 * Models a question of the exam and its options on top of a row of `QuestionsData`. An option
 * holds just its question and its number, and reads its text and whether it is right through the
 * question.
 */
import { Data } from '#data/Data';
import type { QuestionsData } from './tables';

/** Option of a question. `index` is its number, from 1. */
export class ImperialExamOptionInfo {
  constructor(
    private readonly question: ImperialExamQuestionInfo,
    readonly index: number,
  ) {}

  get content(): string {
    return this.question.optionArr[this.index - 1] ?? '';
  }
  get isCorrect(): boolean {
    return this.index === this.question.rightOption;
  }
}

export class ImperialExamQuestionInfo {
  readonly #row: Partial<QuestionsData>;
  readonly optionInfoArr: readonly ImperialExamOptionInfo[];

  constructor(
    readonly id: number,
    /** Number of the question in this exam, from 1. */
    readonly order: number,
  ) {
    // Must come before the options are built, because `optionArr` reads the row. An unknown ID
    // gives an empty row, and so a question without text or options.
    this.#row = Data.getItem('QuestionsData', id) ?? {};
    this.optionInfoArr = this.optionArr.map((_, place) => new ImperialExamOptionInfo(this, place + 1));
  }

  get content(): string {
    return this.#row.content ?? '';
  }
  get optionArr(): readonly string[] {
    return this.#row.option ?? [];
  }
  get rightOption(): number {
    // The fallback 0 matches no option, as their numbers begin with 1.
    return this.#row.rightOption ?? 0;
  }
}
