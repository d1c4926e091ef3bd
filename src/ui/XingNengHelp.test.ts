/*
 * Checks when `XingNengHelp` asks the player about a low frame rate, without real time or real
 * frames. Fake timers supply the clock, `play` produces the frames of each second, and a replaced
 * `Prompt.confirm` collects the questions with their answers.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { runFrame } from '#platform/core/frame';
import { TimerManager } from '#platform/core/TimerManager';
import { XingNengHelp } from './XingNengHelp';

type Answer = (noCheck: boolean) => void;

let questions: { yes: Answer; no: Answer }[];
let help: XingNengHelp;
/**
 * The stub hands out this same object, so a test changes the setting by writing to it.
 */
const settings = { performance: 3 };

beforeEach(() => {
  vi.useFakeTimers();
  // Starts each test 1000 seconds after the start of the engine.
  vi.advanceTimersByTime(1_000_000);
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  questions = [];
  vi.spyOn(Prompt, 'confirm').mockImplementation(((...values: any[]) => {
    const [, , , yes, no, owner] = values;
    // `#onAnswer` is passed as a bare method, so it needs its owner bound to reach the fields.
    questions.push({ yes: yes.bind(owner), no: no.bind(owner) });
  }) as never);
  stub('com.SettingManager', { in: settings });
  help = new XingNengHelp();
});

afterEach(() => {
  help.stop();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/** Simulates one second with each of these frame rates. */
const play = (...rates: number[]) => {
  // The frames must run before the timer fires, because the tick reads and clears the frame count.
  // Each step of 1000 ms exceeds the minimum of 990, so every rate becomes one sample.
  for (const rate of rates) {
    for (let frame = 0; frame < rate; frame++) runFrame();
    vi.advanceTimersByTime(1000);
    TimerManager.onFrame();
  }
};
const seconds = (count: number, rate: number) => Array(count).fill(rate);

// At 20 frames, the seventh low second raises the count above 6, and the average 140 / 7 = 20 is
// below the 24 needed for setting 3. Setting 2 only needs 12. Alternating seconds move the count
// between 1 and 0.
test.each<[string, number, number[], number]>([
  ['low for seven seconds', 3, seconds(7, 20), 1],
  ['low for six seconds', 3, seconds(6, 20), 0],
  ['low only for a higher setting', 2, seconds(12, 20), 0],
  ['low for the middle setting', 2, seconds(7, 10), 1],
  ['low at the lowest setting', 1, seconds(12, 5), 0],
  ['low in every other second', 3, Array.from({ length: 30 }, (_, second) => (second % 2 ? 60 : 10)), 0],
])(
  'asks the player to open the settings only if the frame rate is too low: %s',
  (_, performance, rates, asked) => {
    settings.performance = performance;
    help.reset();
    play(...rates);
    expect(questions).toHaveLength(asked);
  },
);

test('asks at most twice, and not while a question is open or after the player has refused further questions', () => {
  settings.performance = 3;
  // `reset` clears the samples, but not the open question, the refusal or the number of questions
  // left.
  const low = () => {
    help.reset();
    play(...seconds(8, 10));
    return questions.length;
  };
  expect([low(), low()]).toEqual([1, 1]);
  questions[0].no(true);
  expect(low()).toBe(1);
  help.onDisconnect();
  expect(low()).toBe(2);
  questions[1].yes(false);
  help.onDisconnect();
  // Neither an open question nor a refusal applies here; both permitted questions have been used.
  expect(low()).toBe(2);
});
