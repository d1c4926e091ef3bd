/*
 * Keeps the exam in step with the server and sends the player's answers. The state itself is in
 * ImperialExamInfo; the handlers here write to it, and it raises the events. After a login or at
 * the start of an exam, `resetState` calculates phase and question from the server time and the
 * cycle of the activity. From then on, the server's messages about the start and end of each
 * question move the exam along. If no exam is running, a trigger on the cycle waits for the next
 * one.
 */
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Handles } from '#platform/core/remote/calls';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { UI } from '#ui/UI';
import type { examCalls } from './calls';
import { ImperialExamInfo } from './ImperialExamInfo';
import { type ExamRank, ImperialExamRankInfo } from './ImperialExamRankInfo';

const RED = 20_604;

/** Component for the exam. All players of a server answer the same questions at the same time. */
export class ImperialExamCon extends PlayerCom implements Handles<typeof examCalls> {
  static in: ImperialExamCon | undefined;
  #info: ImperialExamInfo | undefined;
  /**
   * Becomes true with the first data from the server. ImperialExamInfo reads it and raises no
   * events before.
   */
  isInitFinished = false;
  protected override readonly redChecks: readonly RedCheck[] = [[RED, () => this.checkCanJoin()]];

  get imperialExamInfo(): ImperialExamInfo {
    // Created on first use. It receives this component to be able to read `isInitFinished`.
    return (this.#info ??= new ImperialExamInfo(this));
  }

  get #activity() {
    return Data.getItem('ActivityMgrData', Data.getSystemParam('IMPERIAL_EXAM_ACTIVITY_ID') ?? 0);
  }
  get #cycles(): readonly number[] {
    return this.#activity?.cycleList ?? [];
  }

  override onDestroy(): void {
    // The arguments have to match those in `resetState`, or the trigger would outlive the
    // component.
    for (const id of this.#cycles) CronTriggerUtils.removeTriggerCycle(id, this.onCycleStart, null, this);
    // Uses `#info` directly, as the getter would create the state just to discard it. Leaving the
    // phase lets it end whatever it has begun.
    this.#info?.curState?.onExitState();
    super.onDestroy();
  }

  // Red points

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.IMPERIAL_EXAM)) super.triggerRedTip();
  }
  checkCanJoin(): boolean {
    // True while at least one question is still to come. With four questions, this holds for the
    // numbers 0 to 3. Without questions, 0 < 0 is false.
    const { order, questionTotalNum } = this.imperialExamInfo;
    return !!ActivityHallCon.in?.getInfo_FuncId(Feature.IMPERIAL_EXAM)?.isInCycle && order < questionTotalNum;
  }

  // Requests

  /**
   * Sends the number of the selected option. Does nothing if the question isn't the current one or its time
   * is over.
   */
  examAnswer(order: number, option = -1): void {
    if (!NewFunction.isOpen(Feature.IMPERIAL_EXAM, true)) return;
    const isOpen = ActivityHallCon.in?.checkIsInCycle(this.#activity?.id ?? 0);
    if (refuses([!isOpen, 'activity_hall_not_in_cycle'])) return;
    const info = this.imperialExamInfo;
    // `order` is the question that the player saw when choosing. If the exam has moved on in the
    // meantime, the answer is dropped instead of counting for another question.
    if (info.curState === info.state_Answer && info.order === order)
      this.owner.hall.examAnswer(order, option);
  }

  getExamRank(): void {
    this.owner.hall.getExamRank();
  }

  // Current phase of the exam

  resetState(): void {
    // Derives the phase from the clock, so it also works for a player who joins in the middle of
    // an exam.
    const info = this.imperialExamInfo;
    for (const id of this.#cycles) {
      const start = CronUtils.instance.getDefaultStartTime(id);
      if (start) this.#enterAt(start);
      else {
        // Sets a phase just if there is none yet, so that `curState` is defined from here on.
        if (!info.curState) info.set_curState(info.state_Close);
        CronTriggerUtils.registerTriggerCycle(id, this.onCycleStart, null, this);
      }
    }
    // Has to come after the loop. `#enterAt` knows nothing about the number of questions and goes
    // on counting: with four questions, it can arrive at number 5.
    if (info.order >= info.questionTotalNum) info.set_curState(info.state_Close);
  }

  /**
   * Calculates the current phase of an exam that has started at `start`, and enters this phase. Each question
   * has a time for answers, followed by a pause.
   */
  #enterAt(start: number): void {
    const info = this.imperialExamInfo;
    const { state_Prepare, state_Answer, state_Transition } = info;
    // Seconds since the end of the preparation; negative while it lasts.
    const passed = (DateUtils.serverNow - start) / SECOND - state_Prepare.interval;
    if (passed < 0) {
      info.set_curState(state_Prepare, start);
      return;
    }
    const round = state_Answer.interval + state_Transition.interval;
    // Number of rounds that are completely over. With 10 seconds of preparation, 15 for the answer
    // and 5 for the pause, second 47 gives 37 / 20, so one round is over and question 2 is
    // current. The remainder of 17 isn't below 15, so its pause is running, since second 10 + 20 +
    // 15 = 45.
    const before = Math.floor(passed / round);
    // Set before the phase, so that listeners to the change of phase already find the right
    // question.
    info.order = before + 1;
    const begun = start + SECOND * (before * round + state_Prepare.interval);
    if (passed % round < state_Answer.interval) info.set_curState(state_Answer, begun);
    else info.set_curState(state_Transition, begun + SECOND * state_Answer.interval);
  }

  onCycleStart(): void {
    // Looks for the cycle that has a start time now. If none has, the phase stays as it is.
    const start = this.#cycles.map(id => CronUtils.instance.getDefaultStartTime(id)).find(time => time > 0);
    if (start) this.imperialExamInfo.set_curState(this.imperialExamInfo.state_Prepare, start);
  }

  /** True from the preparation of the exam until the exam is closed. */
  get isRunning(): boolean {
    const { curState, state_Close } = this.imperialExamInfo;
    return !!curState && curState !== state_Close && NewFunction.isOpen(Feature.IMPERIAL_EXAM);
  }

  // Calls from the server

  onLoadExamInfo(
    questions: readonly number[],
    rid: number,
    avatarId: number,
    name: string,
    score: number,
    order: number,
  ): void {
    const info = this.imperialExamInfo;
    // The questions have to be stored before `resetState`, which compares their number with the
    // current one.
    info.set_questions(questions);
    info.set_lastFirst(rid, name, score, avatarId);
    info.order = order;
    // Comes after the data is stored: listeners to `examKnown` find it complete, and storing it
    // for the first time raises no events of its own.
    if (!this.isInitFinished) {
      this.isInitFinished = true;
      App.dispatch(Events.examKnown);
    }
    this.resetState();
    this.triggerRedTip();
  }

  onExamStart(questions: readonly number[]): void {
    this.imperialExamInfo.set_questions(questions);
    // Removes the ranking and the score of the previous exam.
    this.onGetExamRank([], 0, 0);
    this.resetState();
    this.triggerRedTip();
  }

  onExamAnswerStart(order: number, startTime: number): void {
    const info = this.imperialExamInfo;
    // A new number also clears the mark that the player has answered. This has to happen before
    // answers are possible again.
    info.order = order;
    // The server sends seconds, but phases count in milliseconds.
    info.set_curState(info.state_Answer, startTime * SECOND);
  }

  onExamAnswerEnd(list: readonly ExamRank[], rank: number, point: number): void {
    const info = this.imperialExamInfo;
    // Comes first because the winner is taken from the sorted ranking below.
    this.onGetExamRank(list, rank, point);
    if (info.order >= info.questionTotalNum) {
      info.set_curState(info.state_Close);
      // A rank of 0 means no place in the ranking, so there is no result to show.
      if (NewFunction.isOpen(Feature.IMPERIAL_EXAM) && rank) UI.in.openUI('ImperialExamResultView');
      const [first] = info.imperialExamRankInfoArr;
      // An empty ranking resets the winner instead of keeping the previous one.
      info.set_lastFirst(first?.rid ?? 0, first?.name ?? '', first?.score ?? 0, first?.avatarId ?? 0);
    } else info.set_curState(info.state_Transition, info.state_Answer.endTime);
    // The pause starts at the planned end of the answer time, not when the message arrives, so a
    // slow connection doesn't shift it.
    this.triggerRedTip();
  }

  onExamEnd(): void {
    this.imperialExamInfo.set_curState(this.imperialExamInfo.state_Close);
    this.triggerRedTip();
  }

  onExamAnswer(ret: number, _order: number, _option: number, point: number): void {
    if (isRefused(ret)) return;
    const { myRankInfo } = this.imperialExamInfo;
    // Makes the points visible at once. The next ranking replaces this object and brings the total
    // from the server.
    if (myRankInfo) myRankInfo.score += point;
  }

  onGetExamRank(list: readonly ExamRank[], rank: number, point: number): void {
    const { rid, name, grade, level, icon, vipLevel, ability } = this.owner;
    const info = this.imperialExamInfo;
    info.set_ranks(list.map(record => new ImperialExamRankInfo(record)));
    // The player's own entry is built from the local player data, so it exists even if `list`
    // doesn't contain the player. `point` becomes the score.
    const own = { rid, name, grade, level, icon, vipLevel, ability, rank, point };
    info.myRankInfo = new ImperialExamRankInfo(own);
  }
}

classes.register('ImperialExamCon', ImperialExamCon);
declare module '#platform/core/App' {
  interface AppEvents {
    /**
     * None of these events carries data. Listeners read the new state from ImperialExamInfo.
     */
    [Events.examKnown]: undefined;
    [Events.examRankingChanged]: undefined;
    [Events.examPhaseChanged]: undefined;
    [Events.examQuestionChanged]: undefined;
    [Events.examChampionChanged]: undefined;
    [Events.examAnswered]: undefined;
  }
}
