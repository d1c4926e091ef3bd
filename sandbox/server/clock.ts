import { CronUtils } from '#data/CronUtils';
import { type ByKey, indexed } from '#data/rows';
import type { CycleData } from '#data/tables';
import type { CalendarDate } from '#platform/core/CalendarDate';
import { DateUtils } from '#platform/core/DateUtils';
import { control, greet, keep, keepForAll } from './core/area';
import type { Entity } from './core/Entity';
import type { Session } from './core/Session';
import type { World } from './core/World';
import { rowsOf } from './tables';

// The time of this server. Tests and the developer's page move it, so no area reads the machine's clock:
//
//   pet.born = seconds(player);                  as tables, calls and properties hold times
//
//   eachDay(player => {                          once on every day that he is here, before his greetings;
//     counts(player).challenges = 0;             eachWeek and eachMonth likewise
//     sendCounts(player);
//   });
//
//   onWindow(CYCLE, {                            a schedule of the cycle table, whoever is here
//     open: world => damage.clear(world),
//     close: world => sendPrizes(world),
//   });
//   eachStart(CYCLE, world => settle(world));    when a window begins, or when the first player comes after it
//   if (!windowOf(player, CYCLE)) return player.client.onEnterBoss(codeOf('boss_not_open'));

type Player = Entity<'Player'>;
/** A player, a world, or anything else in one. */
export interface Here {
  readonly world: World;
}

/** Hours that this server's calendar is ahead of UTC. */
export const TIME_ZONE = 8;

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

const clock = keepForAll('clock', () => ({ ahead: 0 }));

/** In milliseconds. It is asked all the time, so it saves nothing. */
export const now = ({ world }: Here): number =>
  Date.now() + ((world.areas.clock as ReturnType<typeof clock> | undefined)?.ahead ?? 0);

export const seconds = (here: Here): number => Math.floor(now(here) / 1000);

export const dateOf = (here: Here): CalendarDate => DateUtils.getRelativeDate(now(here));

const server = keepForAll('server', world => ({ openTime: now(world) }));
/** When this server opened, in milliseconds. */
export const openTime = (here: Here): number => server(here).openTime;

export function tellTime({ client, world }: Session): void {
  client.adjustTime(performance.now(), now({ world }) / 1000);
}

/** Lets so many milliseconds pass at once. */
export function moveClock(here: Here, ms: number): void {
  clock(here).ahead += Math.max(0, ms);
  for (const session of here.world.sessions) if (session.stage === 'login') tellTime(session);
  tick(here);
}

// Days

export const dayNumber = (here: Here): number => Math.floor((now(here) + TIME_ZONE * HOUR) / DAY);
/** The same for a time in seconds. */
export const dayOf = (time: number): number => Math.floor((1000 * time + TIME_ZONE * HOUR) / DAY);

/** The day on which this server opened is day 1. */
export const openDay = (here: Here): number =>
  dayNumber(here) - Math.floor((openTime(here) + TIME_ZONE * HOUR) / DAY) + 1;

export const monthNumber = (here: Here): number => 12 * dateOf(here).getFullYear() + dateOf(here).getMonth();

/** The midnight before this week's Monday, in seconds. */
export const weekStart = (here: Here): number =>
  (dayNumber(here) - ((dayNumber(here) + 3) % 7)) * (DAY / 1000) - (TIME_ZONE * HOUR) / 1000;

/** Weeks begin on Mondays. The longest first: what a new day sends must not tell of the week before. */
const numbers = {
  month: monthNumber,
  week: (here: Here) => Math.floor((dayNumber(here) + 3) / 7),
  day: dayNumber,
};
type Span = keyof typeof numbers;
const spans = Object.keys(numbers) as Span[];

const resets: Record<Span, ((player: Player) => void)[]> = { day: [], week: [], month: [] };
export const eachDay = (reset: (player: Player) => void) => void resets.day.push(reset);
export const eachWeek = (reset: (player: Player) => void) => void resets.week.push(reset);
export const eachMonth = (reset: (player: Player) => void) => void resets.month.push(reset);

type Begun = Partial<Record<Span, readonly number[]>>;
const seen = keep('days', (): Record<Span, number> & { begun?: Begun } => ({ day: 0, week: 0, month: 0 }));
/** A machine's clock may be set back, and forward again: none of so many begins a second time. */
const REMEMBERED = 40;

const busy: ((player: Player) => boolean)[] = [];
/** Whose deed still belongs to the day on which it began: his next one begins behind it. */
export const putsOffDay = (isBusy: (player: Player) => boolean): void => void busy.push(isBusy);

/** The day that his client shows: it is put off while such a deed lasts. */
export const ownDay = (player: Player): number => seen(player).day;

/** Midnight has passed, and the end of his deed will wipe what he did that day. */
export const isBetweenDays = (player: Player): boolean =>
  ownDay(player) !== dayNumber(player) && busy.some(isBusy => isBusy(player));

/** When a player's new day was last put off. */
const waited = new WeakMap<Player, number>();
/** Seconds since it began, at midnight or behind such a deed. */
export const sinceNewDay = (player: Player): number =>
  Math.min(
    (now(player) + TIME_ZONE * HOUR) % DAY,
    now(player) - (waited.get(player) ?? Number.NEGATIVE_INFINITY),
  ) / 1000;

function beginDay(player: Player): void {
  if (isBetweenDays(player)) waited.set(player, now(player));
  if (busy.some(isBusy => isBusy(player))) return;
  const last = seen(player);
  last.begun ??= { day: [last.day], week: [last.week], month: [last.month] };
  for (const span of spans) {
    const number = numbers[span](player);
    const begun = last.begun[span] ?? [];
    last[span] = number;
    if (begun.includes(number)) continue;
    last.begun[span] = [...begun, number].slice(-REMEMBERED);
    for (const reset of resets[span]) player.session.run(`a new ${span}`, () => reset(player));
  }
}

// Schedules

/** The same rules as the client's, on the server's own rows. */
class Schedules extends CronUtils {
  private readonly rows = indexed(rowsOf('CycleData'), row => row.id);

  override get cycleData(): ByKey<CycleData> {
    return this.rows;
  }
}
let schedules: Schedules | undefined;

/** Windows start with a minute; the rules leave the milliseconds of the moment that was asked about. */
const wholeMinute = (time: number): number => time - (time % 60_000);

/** When what is being given began, in milliseconds. */
let beginning: number | undefined;

/** Gives what something brings that began at this time: in the hours that it brought the double, it still does. */
export function asBegun(time: number, bring: () => void): void {
  const former = beginning;
  beginning = time;
  try {
    bring();
  } finally {
    beginning = former;
  }
}

/** What runs at this moment counts, in seconds. */
export const countedAt = (here: Here): number => Math.floor((beginning ?? now(here)) / 1000);

/** The window of a schedule that is open now, in milliseconds; for what is being given that in which it began. */
export function windowOf(
  here: Here,
  cycleId: number,
  at = beginning ?? now(here),
): { start: number; end: number } | undefined {
  schedules ??= new Schedules();
  const date = DateUtils.getRelativeDate(at);
  const start = wholeMinute(schedules.getStartTime(cycleId, date, openTime(here), 0));
  return start ? { start, end: start + schedules.cycleData[cycleId].duration * 1000 } : undefined;
}

/** When the next window opens; 0 without one. */
export function nextWindow(here: Here, cycleId: number): number {
  schedules ??= new Schedules();
  return wholeMinute(schedules.getNextTime(cycleId, dateOf(here), openTime(here), 0));
}

/**
 * When the window began that is open now, or when the next one will, in seconds. Its `open`, and the `close` before it,
 * may run much later: when the first player comes.
 */
export const beginOf = (here: Here, cycleId: number): number =>
  Math.floor((windowOf(here, cycleId)?.start ?? nextWindow(here, cycleId)) / 1000);

interface Opening {
  /** Once for each window, also when the server was started anew in the middle of it. */
  open?(world: World): void;
  /** Its end may be long past: nobody was here. */
  close?(world: World): void;
}
const openings: (Opening & { readonly cycleId: number })[] = [];
export function onWindow(cycleId: number, opening: Opening): void {
  openings.push({ cycleId, ...opening });
}

/** By cycle, the start of the window that was open last time. */
const opened = keepForAll('windows', (): Record<number, number> => ({}));

function checkWindows(world: World): void {
  const known = opened(world);
  const changed = new Map<number, { from: number; to: number }>();
  for (const { cycleId } of openings) {
    const [from, to] = [known[cycleId] ?? 0, windowOf(world, cycleId)?.start ?? 0];
    // Set back to before it, the clock comes to it once more.
    const isAhead = from > now({ world }) && from - now({ world }) < DAY;
    if (from !== to && !isAhead) changed.set(cycleId, { from, to });
  }
  for (const { cycleId, open, close } of openings) {
    const change = changed.get(cycleId);
    if (!change) continue;
    known[cycleId] = change.to;
    if (change.from) world.attempt('the end of a window', () => close?.(world));
    if (change.to) world.attempt('the start of a window', () => open?.(world));
  }
}

const starts: { readonly cycleId: number; readonly visit: (world: World) => void }[] = [];
/** For what happens at a moment: whoever misses it finds it done, once for all that have passed. */
export function eachStart(cycleId: number, visit: (world: World) => void): void {
  starts.push({ cycleId, visit });
}

/** By cycle, the start that comes next. */
const awaited = keepForAll('starts', (): Record<number, number> => ({}));

function checkStarts(world: World): void {
  const known = awaited(world);
  for (const { cycleId, visit } of starts) {
    const start = known[cycleId];
    if (start > now({ world })) continue;
    const next = nextWindow({ world }, cycleId);
    // In its first second the search finds the same one.
    if (next === start) continue;
    known[cycleId] = next;
    if (start) world.attempt('the start of a window', () => visit(world));
  }
}

// What drives them

/** The second in which this was done last. */
const checked = new WeakMap<World, number>();

function tick({ world }: Here): void {
  const last = checked.get(world);
  const second = seconds(world);
  if (last === second) return;
  checked.set(world, second);
  if (openings.length) checkWindows(world);
  checkStarts(world);
  if (last !== undefined) for (const player of world.players) beginDay(player);
}

greet(player => {
  tick(player);
  beginDay(player);
  player.addLoopTimer(1, () => tick(player));
}, -3);

/** ?hours=1 lets an hour pass, ?days=1 goes to the next midnight, ?cycle=ID to the start of its next window. */
control('/sandbox/clock', (query, world) => {
  const next = nextWindow(world, Number(query.get('cycle')));
  const midnight = (dayNumber(world) + Number(query.get('days'))) * DAY - TIME_ZONE * HOUR;
  if (query.has('hours')) moveClock(world, Number(query.get('hours')) * HOUR || 0);
  if (query.has('days')) moveClock(world, midnight - now(world) || 0);
  if (query.has('cycle')) moveClock(world, next - now(world));
  return { now: now(world) };
});
