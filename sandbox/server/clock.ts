import { CronUtils } from '#data/CronUtils';
import { type ByKey, indexed } from '#data/rows';
import type { CycleData } from '#data/tables';
import type { CalendarDate } from '#platform/core/CalendarDate';
import { DateUtils } from '#platform/core/DateUtils';
import { control, keep, keepForAll, whenJoined } from './core/area';
import type { Entity } from './core/Entity';
import type { Session } from './core/Session';
import type { World } from './core/World';
import { rowsOf } from './tables';

// Clock of the server. Tests and developers can move it, so don't use the machine's clock. `seconds` returns the
// current time in seconds, the unit of times in tables, calls and properties.
//
// Example of a daily reset, which runs at midnight or at the player's next login. `eachWeek` and `eachMonth` work the
// same way:
//   eachDay(player => {
//     counts(player).challenges = 0;
//     sendCounts(player);
//   });
//
// Example of an activity with a schedule in `CycleData`:
//   onWindow(CYCLE, {
//     open: world => damage.clear(world),
//     close: world => sendPrizes(world),
//   });
//   if (!windowOf(player, CYCLE)) return player.client.onEnterBoss(codeOf('boss_not_open'));

type Player = Entity<'Player'>;
/** Object that belongs to a world, such as a player, or the world itself. */
export interface Here {
  readonly world: World;
}

/** Time zone of the server, in hours ahead of UTC. */
export const TIME_ZONE = 8;

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

const clock = keepForAll('clock', () => ({ ahead: 0 }));

/**
 * Returns the server's time in milliseconds. Reads the saved data directly, because `clock` would save the state at
 * each call.
 */
export const now = ({ world }: Here): number =>
  Date.now() + ((world.areas.clock as ReturnType<typeof clock> | undefined)?.ahead ?? 0);

export const seconds = (here: Here): number => Math.floor(now(here) / 1000);

export const dateOf = (here: Here): CalendarDate => DateUtils.getRelativeDate(now(here));

const server = keepForAll('server', world => ({ openTime: now(world) }));
/** Returns the time at which the server was opened, in milliseconds. */
export const openTime = (here: Here): number => server(here).openTime;

export function tellTime({ client, world }: Session): void {
  client.adjustTime(performance.now(), now({ world }) / 1000);
}

/** Moves the server's clock forward by `ms` milliseconds. */
export function moveClock(here: Here, ms: number): void {
  clock(here).ahead += Math.max(0, ms);
  for (const session of here.world.sessions) if (session.stage === 'login') tellTime(session);
  tick(here);
}

// Days

export const dayNumber = (here: Here): number => Math.floor((now(here) + TIME_ZONE * HOUR) / DAY);
/** Returns the number of the day to which a time in seconds belongs. */
export const dayOf = (time: number): number => Math.floor((1000 * time + TIME_ZONE * HOUR) / DAY);

/** Returns how many days the server has been open. The first day is 1. */
export const openDay = (here: Here): number =>
  dayNumber(here) - Math.floor((openTime(here) + TIME_ZONE * HOUR) / DAY) + 1;

export const monthNumber = (here: Here): number => 12 * dateOf(here).getFullYear() + dateOf(here).getMonth();

/** Returns the time in seconds at which the current week started, on Monday. */
export const weekStart = (here: Here): number =>
  (dayNumber(here) - ((dayNumber(here) + 3) % 7)) * (DAY / 1000) - (TIME_ZONE * HOUR) / 1000;

/**
 * Functions that return the number of the current month, week and day. The resets run in this order, because the daily
 * resets send data that the monthly and weekly ones change.
 */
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
/**
 * Number of resets of each kind (daily, weekly, monthly) that are saved for each player. Saved resets don't run again
 * if the machine's clock is set back.
 */
const REMEMBERED = 40;

const busy: ((player: Player) => boolean)[] = [];
/** Delays a player's daily reset while `isBusy` returns true. Used for fights that still belong to the previous day. */
export const putsOffDay = (isBusy: (player: Player) => boolean): void => void busy.push(isBusy);

/** Returns the number of the player's current day. While the daily reset is delayed, this is still the previous day. */
export const ownDay = (player: Player): number => seen(player).day;

/** Returns whether a new day has started, but the player's daily reset is delayed. */
export const isBetweenDays = (player: Player): boolean =>
  ownDay(player) !== dayNumber(player) && busy.some(isBusy => isBusy(player));

/** Last time in milliseconds at which each player's daily reset was still delayed. */
const waited = new WeakMap<Player, number>();
/** Returns the seconds since the player's daily reset. */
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

/** Schedule rules of the client, applied to the server's tables. */
class Schedules extends CronUtils {
  readonly #rows = indexed(rowsOf('CycleData'), row => row.id);

  override get cycleData(): ByKey<CycleData> {
    return this.#rows;
  }
}
let schedules: Schedules | undefined;

/** Rounds a time down to the minute, because the client's schedule rules can return a start with milliseconds. */
const wholeMinute = (time: number): number => time - (time % 60_000);

/** Time in milliseconds that replaces the current time inside `asBegun`. */
let beginning: number | undefined;

/**
 * Runs `bring` as if the current time were `time`, in milliseconds. Used for late payments and for rewards of fights,
 * which depend on the schedules at the time of the order, or at the start of the fight.
 */
export function asBegun(time: number, bring: () => void): void {
  const former = beginning;
  beginning = time;
  try {
    bring();
  } finally {
    beginning = former;
  }
}

/** Returns the current time in seconds. Inside `asBegun`, returns the time that was passed to it. */
export const countedAt = (here: Here): number => Math.floor((beginning ?? now(here)) / 1000);

/**
 * Returns start and end of the schedule's current period, in milliseconds. Returns undefined between two periods.
 * Inside `asBegun`, uses the time that was passed to it.
 */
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

/** Returns the start of the schedule's next period in milliseconds, or 0 if there is none. */
export function nextWindow(here: Here, cycleId: number): number {
  schedules ??= new Schedules();
  return wholeMinute(schedules.getNextTime(cycleId, dateOf(here), openTime(here), 0));
}

/**
 * Returns the start of the schedule's current period in seconds, or of the next one. Don't use the time at which
 * `onWindow` calls `open`: if nobody is online, this is the time of the next login.
 */
export const beginOf = (here: Here, cycleId: number): number =>
  Math.floor((windowOf(here, cycleId)?.start ?? nextWindow(here, cycleId)) / 1000);

interface Opening {
  /** Called when a period has started, but not again if the server restarts during the period. */
  open?(world: World): void;
  /** Called when a period has ended. If nobody is online, it is called at the next login. */
  close?(world: World): void;
}
const openings: (Opening & { readonly cycleId: number })[] = [];
export function onWindow(cycleId: number, opening: Opening): void {
  openings.push({ cycleId, ...opening });
}

/** Start of the last period that was handled, in milliseconds, by schedule ID. */
const opened = keepForAll('windows', (): Record<number, number> => ({}));

function checkWindows(world: World): void {
  const known = opened(world);
  const changed = new Map<number, { from: number; to: number }>();
  for (const { cycleId } of openings) {
    const [from, to] = [known[cycleId] ?? 0, windowOf(world, cycleId)?.start ?? 0];
    // True if the machine's clock was set back to a time before the current period.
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
/**
 * Calls `visit` when a period of the schedule starts. If several periods have started while nobody was online, calls it
 * once.
 */
export function eachStart(cycleId: number, visit: (world: World) => void): void {
  starts.push({ cycleId, visit });
}

/** Start of the next period in milliseconds, by schedule ID. */
const awaited = keepForAll('starts', (): Record<number, number> => ({}));

function checkStarts(world: World): void {
  const known = awaited(world);
  for (const { cycleId, visit } of starts) {
    const start = known[cycleId];
    if (start > now({ world })) continue;
    const next = nextWindow({ world }, cycleId);
    // In the first second of a period, `nextWindow` still returns the start of this period.
    if (next === start) continue;
    known[cycleId] = next;
    if (start) world.attempt('the start of a window', () => visit(world));
  }
}

// Checks every second

/** Time in seconds at which each world was last checked for new days and periods. */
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

whenJoined(player => {
  tick(player);
  beginDay(player);
  player.addLoopTimer(1, () => tick(player));
}, -3);

/**
 * Moves the clock: `?hours=1` by an hour, `?days=1` to the next midnight, `?cycle=ID` to the start of a schedule's next
 * period. `?time=MS` sets the clock, also to an earlier time, so only use it before the first login.
 */
control('/sandbox/clock', (query, world) => {
  const time = Number(query.get('time'));
  if (time > 0) clock(world).ahead = time - Date.now();
  const next = nextWindow(world, Number(query.get('cycle')));
  const midnight = (dayNumber(world) + Number(query.get('days'))) * DAY - TIME_ZONE * HOUR;
  if (query.has('hours')) moveClock(world, Number(query.get('hours')) * HOUR || 0);
  if (query.has('days')) moveClock(world, midnight - now(world) || 0);
  if (query.has('cycle')) moveClock(world, next - now(world));
  return { now: now(world) };
});
