/*
 * Holds everything that the exam windows show and raises an event when a part of it changes.
 * Changes go through setters that compare or prepare the value, store it, and then report it, so
 * listeners already find the new state. Exactly one phase is active once the first has been
 * entered; a change leaves the old phase before it enters the new one. Questions are numbered from
 * 1, and the current number links the phase to its question.
 */
import * as Events from '#framework/events';
import { playerText } from '#framework/messages/playerText';
import { App } from '#platform/core/App';
import { isNumber } from '#platform/core/NumberUtils';
import { ImperialExamQuestionInfo } from './ImperialExamQuestionInfo';
import type { ImperialExamRankInfo } from './ImperialExamRankInfo';
import {
  ImperialExamState_Answer,
  type ImperialExamState_Base,
  ImperialExamState_Close,
  ImperialExamState_Prepare,
  ImperialExamState_Transition,
} from './phases';

type Code =
  | typeof Events.examRankingChanged
  | typeof Events.examPhaseChanged
  | typeof Events.examQuestionChanged
  | typeof Events.examChampionChanged
  | typeof Events.examAnswered;

/** Stores the state of the exam: its phase, its questions, and the ranking. */
export class ImperialExamInfo {
  /**
   * One object per phase for the whole lifetime, so phases can be compared with `===`. They
   * receive this object to reach the shared state.
   */
  readonly state_Close = new ImperialExamState_Close(this);
  readonly state_Prepare = new ImperialExamState_Prepare(this);
  readonly state_Answer = new ImperialExamState_Answer(this);
  readonly state_Transition = new ImperialExamState_Transition(this);
  /**
   * Undefined until the first phase is entered.
   */
  #state: ImperialExamState_Base | undefined;

  // Winner of the last exam
  lastFirstRid = 0;
  lastFirstName = '';
  lastFirstScore = 0;
  lastFirstAvatarId = 0;

  imperialExamRankInfoArr: readonly ImperialExamRankInfo[] = [];
  #myRank: ImperialExamRankInfo | undefined;
  #order = 0;
  #isAnswer = false;
  /**
   * The key is the number of the question, starting at 1 like `order`.
   */
  readonly #questions = new Map<number, ImperialExamQuestionInfo>();

  /** `exam` tells whether the server has sent the first data. Before that, no events are raised. */
  constructor(private readonly exam: { readonly isInitFinished: boolean }) {}

  #tell(code: Code): void {
    // Before the first data, changes are still stored; just the event is left out.
    if (this.exam.isInitFinished) App.dispatch(code);
  }

  get curState(): ImperialExamState_Base | undefined {
    return this.#state;
  }
  /**
   * Enters a phase. `startTime` is in milliseconds. Without it, the phase starts when the previous one ends.
   */
  set_curState(state: ImperialExamState_Base, startTime?: number): void {
    const old = this.#state;
    // Entering the active phase again has no effect, even with another `startTime`.
    if (state === old) return;
    old?.onExitState();
    this.#state = state;
    // Runs before the event, so listeners can rely on the times of the new phase. If there is
    // neither a `startTime` nor a previous phase, the start is 0.
    state.onEnterState(startTime ?? old?.endTime ?? 0);
    this.#tell(Events.examPhaseChanged);
  }

  set_lastFirst(rid: number, name: string, score: number, avatarId: number): void {
    // Remembers the old values for the comparison below. A value of the wrong type leaves its
    // field unchanged, and the name is compared as it is stored, after `playerText`.
    const { lastFirstRid, lastFirstName, lastFirstScore, lastFirstAvatarId } = this;
    if (isNumber(rid)) this.lastFirstRid = rid;
    if (typeof name === 'string') this.lastFirstName = playerText(name);
    if (isNumber(score)) this.lastFirstScore = score;
    if (isNumber(avatarId)) this.lastFirstAvatarId = avatarId;
    const isSame =
      lastFirstRid === this.lastFirstRid &&
      lastFirstName === this.lastFirstName &&
      lastFirstScore === this.lastFirstScore &&
      lastFirstAvatarId === this.lastFirstAvatarId;
    if (!isSame) this.#tell(Events.examChampionChanged);
  }

  set_ranks(ranks: readonly ImperialExamRankInfo[]): void {
    // Sorts a copy, since `sort` changes its array and the caller's list is read-only. The best
    // rank comes first, and ImperialExamCon takes the winner from there.
    this.imperialExamRankInfoArr = [...ranks].sort((a, b) => a.rank - b.rank);
    this.#tell(Events.examRankingChanged);
  }

  get myRankInfo(): ImperialExamRankInfo | undefined {
    return this.#myRank;
  }
  set myRankInfo(info: ImperialExamRankInfo | undefined) {
    this.#myRank = info;
    this.#tell(Events.examRankingChanged);
  }

  /** Number of the current question, from 1. 0 before the first question. */
  get order(): number {
    return this.#order;
  }
  set order(order: number) {
    // A repeated number changes nothing, so the mark for a given answer survives if the server
    // sends the same question again.
    if (!isNumber(order) || order === this.#order) return;
    this.#order = order;
    // The new number is already stored here, because clearing the mark can raise `examAnswered`.
    this.isAnswer = false;
    this.#tell(Events.examQuestionChanged);
  }

  /** True if the player has answered the current question. */
  get isAnswer(): boolean {
    return this.#isAnswer;
  }
  set isAnswer(flag: boolean) {
    if (flag === this.#isAnswer) return;
    this.#isAnswer = flag;
    this.#tell(Events.examAnswered);
  }

  get mayAnswer(): boolean {
    return !this.#isAnswer && this.#state === this.state_Answer;
  }

  set_questions(ids: readonly number[]): void {
    this.#questions.clear();
    for (const [place, id] of ids.entries()) {
      // Uses the place as the key, not the ID, so a question may occur more than once: [5, 5]
      // gives the questions 1 and 2.
      this.#questions.set(place + 1, new ImperialExamQuestionInfo(id, place + 1));
    }
  }
  get questionTotalNum(): number {
    return this.#questions.size;
  }
  get curQuestionInfo(): ImperialExamQuestionInfo | undefined {
    // Undefined before the first question, where the number is 0, and beyond the last one.
    return this.#questions.get(this.#order);
  }
}
