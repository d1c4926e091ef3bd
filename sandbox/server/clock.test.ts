import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { dateOf, eachDay, eachWeek, moveClock, nextWindow, now, onWindow, openDay, windowOf } from './clock';
import { pages } from './core/area';
import { connectTo, schema } from './core/smallClient';
import { World } from './core/World';

const HOUR = 3_600_000;

const { EVENING, crontab } = vi.hoisted(() => ({
  EVENING: 990_001,
  crontab: { year: '*', month: '*', day: '*', week: '*', openDays: '*', combineDays: '*' },
}));
vi.mock('./tables', async load => {
  const tables = await load<typeof import('./tables')>();
  const evening = { id: EVENING, duration: 3600, desc: '', crontab: { ...crontab, hour: '20', minute: '0' } };
  return {
    ...tables,
    rowsOf: (name: any) => [...tables.rowsOf(name), ...(name === 'CycleData' ? [evening] : [])],
  };
});

let world: World;
const told: string[] = [];
eachDay(({ props }) => told.push(`a day for ${props.name}`));
eachWeek(({ props }) => told.push(`a week for ${props.name}`));
onWindow(EVENING, { open: () => told.push('open'), close: () => told.push('close') });

const settle = () => vi.advanceTimersByTimeAsync(1100);
const enter = async () => {
  GameService.connect();
  await settle();
};
const leave = async () => {
  GameService.disconnect();
  GameService.removeEntities();
  await settle();
};
const news = () => told.splice(0);

beforeEach(() => {
  vi.useFakeTimers({ now: Date.UTC(2026, 4, 4, 2) });
  world = new World({ schema, log: line => expect.unreachable(line) });
  connectTo(world);
});
afterEach(async () => {
  await leave();
  vi.useRealTimers();
});

test('starts each new day once for each player, at midnight or at the next login', async () => {
  await enter();
  // The weekly reset runs before the daily one.
  expect(news()).toEqual(['a week for 李白', 'a day for 李白']);
  await leave();
  await enter();
  moveClock(world, 10.5 * HOUR);
  expect(news()).toEqual(['open']);
  moveClock(world, 3.5 * HOUR - 5000);
  expect(news()).toEqual(['close']);
  await vi.advanceTimersByTimeAsync(5000);
  expect(news()).toEqual(['a day for 李白']);
  await leave();
  moveClock(world, 72 * HOUR);
  expect(news()).toEqual([]);
  await enter();
  expect(news()).toEqual(['a day for 李白']);
});

test("moves the clock to the start of a schedule's next period, on the server and on the client", async () => {
  await enter();
  news();
  const move = (query: string) => pages.get('/sandbox/clock')!(new URLSearchParams(query), world);
  expect(windowOf(world, EVENING)).toBeUndefined();
  expect(nextWindow(world, EVENING)).toBe(Date.UTC(2026, 4, 4, 12));
  move(`cycle=${EVENING}`);
  await settle();
  expect(news()).toEqual(['open']);
  expect([dateOf(world), DateUtils.serverDateTime!].map(date => date.getHours())).toEqual([20, 20]);
  expect(windowOf(world, EVENING)?.end).toBe(Date.UTC(2026, 4, 4, 13));
  // The period ends while nobody is online.
  await leave();
  move('days=1');
  move('hours=1');
  move('hours=-5');
  move('hours=x');
  expect(DateUtils.formatTime(now(world))).toMatch(/^2026-05-05 01:00/);
  await enter();
  expect(news()).toEqual(['close', 'a day for 李白']);
});

test('a new server can start at an earlier time, which is then its first day', () => {
  pages.get('/sandbox/clock')!(new URLSearchParams(`time=${Date.UTC(2020, 0, 5)}`), world);
  expect([dateOf(world).getFullYear(), openDay(world)]).toEqual([2020, 1]);
});

test("neither repeats a daily reset nor ends a period early when the machine's clock is set back and forward", async () => {
  await enter();
  moveClock(world, 10.5 * HOUR);
  expect(news()).toEqual(['a week for 李白', 'a day for 李白', 'open']);
  const evening = Date.now();
  const shift = async (hours: number) => {
    vi.setSystemTime(evening + hours * HOUR);
    await settle();
    return news();
  };
  expect([await shift(-2), await shift(0)]).toEqual([[], []]);
  expect(await shift(4)).toEqual(['close', 'a day for 李白']);
  expect([await shift(2), await shift(4)]).toEqual([[], []]);
});
