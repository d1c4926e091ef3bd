/*
 * Tests the exam component without a server: the test calls the handlers that the server would
 * call and then looks at the phase, the score and the requests sent. Every test gets a new
 * component with the same small tables. The times in these tables give the numbers that the tests
 * expect: 10 seconds of preparation, then rounds of 15 seconds for the answer and 5 for the pause.
 * Question 1 therefore starts at second 10, question 2 at 30 and question 3 at 50.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { daily, stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { UI } from '#ui/UI';
import { ImperialExamCon } from './ImperialExamCon';

/**
 * 04:00 UTC is noon at UTC+8. It has to agree with `daily(12)` below, because the component takes
 * the start of the exam from the cycle.
 */
const START = Date.UTC(2030, 0, 7, 4);
/**
 * Arguments of the answers sent to the server. The array outlives a single test, so it is emptied
 * before each one.
 */
const sent: unknown[][] = [];
const hall = { examAnswer: (...args: unknown[]) => sent.push(args), getExamRank() {} };
const owner: any = { hall, rid: 7, name: '我' };
let exam: ImperialExamCon;
let opened: string[];
let isOpen: boolean;

// Tables and stubs have to be in place before the component is created, since its setup may
// already read them.
beforeEach(() => {
  useTables({
    QuestionsData: [{ id: 5, content: '问', option: ['甲', '乙'], rightOption: 2 }],
    ActivityMgrData: [{ id: 1013, cycleList: [9] }],
    CycleData: [{ id: 9, duration: 300, crontab: daily(12) }],
    SystemParamData: {
      IMPERIAL_EXAM_ACTIVITY_ID: 1013,
      IMPERIAL_EXAM_PREPARE_TIME: 10,
      IMPERIAL_EXAM_ANSWER_TIME: 15,
      IMPERIAL_EXAM_NEXT_TIME: 5,
    },
  });
  opened = [];
  isOpen = true;
  vi.spyOn(UI.in, 'openUI').mockImplementation(name => void opened.push(name));
  stub('Player', { in: owner });
  stub('NewFunction', { isOpen: () => isOpen });
  stub('ActivityHallCon', {
    in: { getInfo_FuncId: () => ({ isInCycle: true }), checkIsInCycle: () => true },
  });
  exam = new ImperialExamCon();
  exam.initialize(owner);
  exam.onCreate();
  sent.length = 0;
});
afterEach(() => {
  exam.onDestroy();
  vi.restoreAllMocks();
});

const info = () => exam.imperialExamInfo;
/**
 * Sets the clock first, because `onLoadExamInfo` derives the phase from the server time.
 */
const load = (second: number, questions = [5, 5, 5, 5]) => {
  DateUtils.serverNow = START + second * 1000;
  exam.onLoadExamInfo(questions, 3, 1, '状元', 99, 0);
};
/**
 * Summarizes the exam as name of the phase, number of the question, and start of the phase in
 * seconds after `START`. `indexOf` returns -1 for the closed state or none, which the + 1 turns
 * into 'close'; the start then counts as 0.
 */
const phase = () => {
  const { curState, order, state_Prepare, state_Answer, state_Transition } = info();
  const name = [state_Prepare, state_Answer, state_Transition].indexOf(curState as never);
  const begun = curState ? Math.floor((curState.startTime - START) / 1000) : 0;
  return [['close', 'prepare', 'answer', 'pause'][name + 1], order, name < 0 ? 0 : begun];
};

// For example, second 47 is 37 seconds after the preparation: one full round of 20 and 17 seconds
// more. So question 2 is in its pause, which began at 45. At second 100 the calculation gives
// question 5 of 4, and the exam is closed.
test.each([
  [3, ['prepare', 0, 0]],
  [10, ['answer', 1, 10]],
  [33, ['answer', 2, 30]],
  [47, ['pause', 2, 45]],
  [50, ['answer', 3, 50]],
  [100, ['close', 5, 0]],
])(
  'onLoadExamInfo enters the right phase if the player logs in %i seconds after the start of the exam',
  (second, expected) => {
    load(second);
    expect(phase()).toEqual(expected);
  },
);

// `onLoadExamInfo` isn't called here, so `isInitFinished` is still false.
test('raises no events until the server has sent the first data', () => {
  const told: string[] = [];
  const listen = (code: typeof Events.examPhaseChanged | typeof Events.examQuestionChanged) =>
    App.addL(code, () => told.push(code));
  for (const code of [Events.examPhaseChanged, Events.examQuestionChanged] as const) listen(code);
  info().order = 3;
  expect(told).toEqual([]);
});

test('the exam stays closed if the server sends no questions', () => {
  load(12, []);
  expect(phase()[0]).toBe('close');
});

// Second 31 belongs to question 2, so the answer to question 1 isn't sent. The result 0 raises the
// score from 20 to 35; the refused result 8 adds nothing. The last answer falls into the pause and
// isn't sent either.
test("`examAnswer` only sends answers to the current question, and `onExamAnswer` immediately updates the player's score", () => {
  load(31);
  exam.onGetExamRank([], 1, 20);
  exam.examAnswer(1, 2);
  exam.examAnswer(2, 2);
  exam.onExamAnswer(0, 2, 2, 15);
  exam.onExamAnswer(8, 2, 2, 15);
  expect([sent, info().myRankInfo!.score]).toEqual([[[2, 2]], 35]);
  info().isAnswer = true;
  exam.onExamAnswerEnd([], 1, 35);
  expect([phase(), info().isAnswer, exam.isRunning]).toEqual([['pause', 2, 45], true, true]);
  exam.examAnswer(2, 2);
  exam.onExamAnswerStart(3, START / 1000 + 50);
  expect([sent.length, phase(), info().isAnswer]).toEqual([1, ['answer', 3, 50], false]);
});

test('an exam begins with a score of 0 and an empty ranking', () => {
  load(100);
  exam.onGetExamRank([{ rid: 2, rank: 1, name: '乙', point: 90 }], 2, 80);
  exam.onExamStart([5, 5]);
  const { myRankInfo, imperialExamRankInfoArr } = info();
  expect([myRankInfo!.score, myRankInfo!.rank, imperialExamRankInfoArr]).toEqual([0, 0, []]);
});

test('`isRunning` is true from the preparation until the exam is closed', () => {
  load(31);
  info().set_curState(info().state_Prepare, START);
  expect(exam.isRunning).toBe(true);
  info().set_curState(info().state_Close);
  expect(exam.isRunning).toBe(false);
});

// With two questions, the exam would already be closed at second 31. `onExamStart` with three
// opens it again. The ranks arrive unsorted, so the first place has to be found by rank, not by
// position.
test('`onExamAnswerEnd` opens the result after the last question, and stores the first player of the ranking', () => {
  load(31, [5, 5]);
  exam.onExamStart([5, 5, 5]);
  exam.onExamAnswerStart(3, START / 1000 + 50);
  const ranks = [
    { rid: 2, rank: 2, name: '乙', point: 5 },
    { rid: 1, rank: 1, name: '甲', point: 9 },
  ];
  exam.onExamAnswerEnd(ranks, 3, 0);
  expect([phase()[0], opened, info().lastFirstName]).toEqual(['close', ['ImperialExamResultView'], '甲']);
  isOpen = false;
  exam.onExamAnswerEnd([], 1, 0);
  expect([opened.length, info().lastFirstName, info().lastFirstRid]).toEqual([1, '', 0]);
});
