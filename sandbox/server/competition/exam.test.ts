/*
 * Runs whole exams on a fake clock and checks what a simulated client is told at each stage. The
 * waits in `pass` mirror the exam's schedule, so a change to its timing means changing them too.
 * Messages are cleared when read, so each check sees what arrived since the last one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { exam } from '../../content/competition/exam';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { setFunction } from '../functions';
import { rowOf } from '../tables';

let guest: Guest;
const faults: string[] = [];
/**
 * The async variant also lets pending promises finish between timers, so work that the server
 * awaits is done before the next check.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

beforeEach(() => {
  // The next exam starts 30 seconds later.
  vi.useFakeTimers({ now: Date.UTC(2026, 4, 4, 4, 14, 30) });
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  guest = new Guest(world, '小红', { level: 40 });
  setFunction(guest.player, 70_013, 1);
});
afterEach(() => {
  guest.leave();
  vi.useRealTimers();
  expect(faults).toEqual([]);
});

const answer = (order: number, option: number): number[] =>
  guest.answerTo('examAnswer', 'onExamAnswer', order, option);

test('accepts one answer for each question until its time is over, and makes the player with the most points champion', async () => {
  // The exam began 2 seconds ago and its questions are known, but the first one hasn't been asked.
  // An early answer is therefore refused.
  await pass(32);
  const [[questions]] = guest.told('onExamStart') as [[number[]]];
  expect(new Set(questions).size).toBe(exam.questions);
  expect(answer(1, 1)[0]).not.toBe(0);
  await pass(60);
  for (let order = 1; order <= exam.questions; order++) {
    expect(guest.told('onExamAnswerStart').map(([asked]) => asked)).toEqual([order]);
    const right = rowOf('QuestionsData', questions[order - 1])!.rightOption;
    const [ret, , , point] = answer(order, right);
    // The right answer earns more than 20 points, and a second answer to the same question gets an
    // error code.
    expect([ret, point > 20, answer(order, right)[0] > 0]).toEqual([0, true, true]);
    // After 16 seconds the answering time is over and the ranking arrives. Another 4 seconds bring
    // the next question, so a round takes 20 seconds.
    await pass(16);
    const [[list, rank, points]] = guest.told('onExamAnswerEnd') as [[{ name: string }[], number, number]];
    // Ranks start at 1 and list indexes at 0.
    expect([list[rank - 1].name, points >= 20 * order]).toEqual(['小红', true]);
    expect(answer(order, right)[0]).not.toBe(0);
    await pass(4);
  }
  expect(guest.player.props.examTimes).toBe(1);
  const { mails } = guest.character.areas.mail as { mails: { title: string }[] };
  expect(mails.filter(({ title }) => title === '科举放榜')).toHaveLength(1);
  await pass(60);
  expect(guest.told('onExamEnd')).toHaveLength(1);
  // After the exam, the login sends the champion and the number of the last question.
  guest.leave();
  guest.told('onLoadExamInfo');
  guest.enter();
  const [[asked, , , champion, , order]] = guest.told('onLoadExamInfo') as [unknown[]];
  expect([(asked as number[]).length, champion, order]).toEqual([exam.questions, '小红', exam.questions]);
});

test('continues the same exam after a restart of the server', async () => {
  await pass(100);
  const [[questions]] = guest.told('onExamStart');
  const next = new World({ schema: Dump.instance, log: line => faults.push(line) });
  // The clone stands for the saved state. It keeps the old world, whose timers may still run, from
  // changing the new one's data.
  next.areas = structuredClone(guest.player.world.areas);
  guest.leave();
  guest = new Guest(next, '小明', { level: 40 });
  await pass(20);
  const [[loaded]] = guest.told('onLoadExamInfo');
  // The new world must keep the same questions and not draw others. The 20 seconds since the login
  // cover one round, so exactly one question starts.
  expect([loaded, guest.told('onExamAnswerStart').length]).toEqual([questions, 1]);
});
