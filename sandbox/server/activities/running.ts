import type { OperationRow } from '#features/activities/dynamic/calls';
import {
  icons,
  operations,
  type SampleOperation,
  type SampleTimeLimit,
  timeLimits,
} from '../../content/activities/running';
import { type Goods, merged, sumOf } from '../bag';
import { asBegun, countedAt, type Here, seconds, weekStart } from '../clock';
import { answer, control, greet, keep, keepForAll, serve } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { HIDDEN, hideWhen, isOpenFor, SHOWN, setFunction } from '../functions';
import { codeOf, rowOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';

// Running activities. A feature answers the requests for its type of activity:
//
//   const DISCOUNT = 7;
//   answer('Player', {
//     getDiscountShopOperList: (player, id) => send(player, operationOf(player, DISCOUNT, id)),
//     getDiscountShopList: (player, openId, index) => send(player, timeLimitOf(player, DISCOUNT, openId, index)),
//   });
//
// Both functions return the activity with its configuration. If it has ended, they tell the player and return undefined.
//
//   const bought = ownIn(player, activity, () => ({}));   the player's data, which is deleted with the activity
//   onArrival(DISCOUNT, send);                            for each player who is online or logs in while it runs
//   onEnd(RANK, sendPrizes);                              once for each run, even if nobody was online at its end
//   onRest(TARGETS, readyIn);                             rewards that weren't taken, which are sent by mail
//   onListing(ATTENDANCE, daysOf);                        data in the list of activities from the data table
//   onTurn(sendMarket);                                   when activities have started or ended

type Player = Entity<'Player'>;

export interface Activity {
  /** Identifies a run of the activity. */
  readonly run: string;
  readonly type: number;
  readonly funcId: number;
  readonly start: number;
  readonly end: number;
  /** The operator's configuration, or the row in the data table. */
  readonly config: Readonly<Record<string, any>>;
  /** The client's name for the activity: the ID of an operation, or a group and the position in it. */
  readonly names: readonly [id: number] | readonly [openId: number, index: number];
  /** Number of the activity in the table of its type. */
  readonly activityId: number;
  readonly label: string;
}

/** Returns the progress of a run from 0 at its start to 1 at its end. Values of simulated players grow with it. */
export const progressOf = (here: Here, { start, end }: Pick<Activity, 'start' | 'end'>): number =>
  Math.max(0, Math.min(1, (seconds(here) - start) / (end - start)));

const DAY = 86_400;
/** Seconds after the end for which payments of former orders are accepted. */
const SETTLES = 7 * DAY;

/** Start of each activity in seconds; 0 if the developer has ended it. */
const starts = keepForAll('activities', (): Record<string, number> => ({}));

/** Returns the start. Called often, so it only writes when the activity starts. */
function startOf(here: Here, key: string): number {
  const known = here.world.areas.activities as Record<string, number> | undefined;
  if (known && key in known) return known[key];
  const start = seconds(here);
  starts(here)[key] = start;
  return start;
}

const keyOf = (sample: SampleOperation | SampleTimeLimit): string =>
  'openId' in sample ? `${sample.openId}:${sample.index}` : `${sample.id}`;

const TABLES: Readonly<Record<number, string>> = {
  1: 'AccumulateData',
  2: 'RankActivityData',
  3: 'GroupBuyData',
  4: 'WishData',
  5: 'DailySignData',
  6: 'ShowResData',
  7: 'DiscountShopData',
  8: 'AdvancedActivityData',
  9: 'AdvancedAllData',
  10: 'ExchangeShopData',
};

function activityOf(here: Here, sample: SampleOperation | SampleTimeLimit): Activity {
  const key = keyOf(sample);
  const began = startOf(here, key);
  const isWeekly = 'isWeekly' in sample && sample.isWeekly;
  const start = began && isWeekly ? weekStart(here) : began;
  const common = { run: `${key} ${start}`, type: sample.type, start, end: start + DAY * sample.days };
  if ('openId' in sample) {
    const { openId, index, activityId, type, tabName = '' } = sample;
    const config = (rowOf(TABLES[type] as never, activityId) ?? {}) as object;
    return {
      ...common,
      config,
      names: [openId, index],
      activityId,
      label: tabName,
      funcId: rowOf('TimeLimitData', openId)?.funcId ?? icons.timeLimits,
    };
  }
  const { id, actId: activityId, config, name: label, funcId } = sample;
  return { ...common, config, names: [id], activityId, label, funcId };
}

const isRunning = (here: Here, { start, end }: Activity): boolean => start > 0 && seconds(here) <= end;

/** Tells whether an activity shows. Some show their result after the end. */
const isShown = (here: Here, { start, end, config }: Activity): boolean =>
  start > 0 && seconds(here) <= end + (config.showTime ?? 0);

const samples = [...operations, ...timeLimits];
const running = (here: Here): Activity[] =>
  samples.map(sample => activityOf(here, sample)).filter(activity => isRunning(here, activity));

function found(player: Player, type: number, ...names: number[]): Activity | undefined {
  const activity = samples
    .map(sample => activityOf(player, sample))
    .find(each => each.type === type && `${each.names}` === `${names}` && isShown(player, each));
  if (!activity) player.client.onCommonRet(codeOf('activity_over'));
  return activity;
}

export const operationOf = (player: Player, type: number, id: number): Activity | undefined =>
  found(player, type, id);
export const timeLimitOf = (player: Player, type: number, openId: number, index: number) =>
  found(player, type, openId, index);

const own = keep('activities', (): Record<string, object> => ({}));

export function ownIn<S extends object>(player: Player, { run }: Activity, make: () => S): S {
  const all = own(player);
  all[run] ??= make();
  return all[run] as S;
}

/** Tells whether the player was online while the activity ran. */
export const hasMet = (of: Parameters<typeof own>[0], { run }: Activity): boolean => run in own(of);

type Visit = (player: Player, activity: Activity) => void;
const arrivals = new Map<number, Visit>();
export function onArrival(type: number, visit: Visit): void {
  arrivals.set(type, visit);
}

const turns: ((player: Player) => void)[] = [];
export const onTurn = (tell: (player: Player) => void): void => void turns.push(tell);

type Ending = (world: World, activity: Activity) => void;
const endings = new Map<number, Ending>();
export function onEnd(type: number, ending: Ending): void {
  endings.set(type, ending);
}

type Rest = (player: Player, activity: Activity) => readonly Goods[];
const rests = new Map<number, Rest>();
const fees = new Map<number, Visit>();
/** Sets the function that returns rewards for the mail. `take` removes their price after the mail was sent. */
export function onRest(type: number, rest: Rest, take?: Visit): void {
  rests.set(type, rest);
  if (take) fees.set(type, take);
}

/** Returns the name for the mail. Adds that of the icon, because two activities can have the same name. */
function fullNameOf({ label, funcId }: Activity): string {
  const { name = label } = rowOf('OpenFunctionData', funcId) ?? {};
  return name === label ? label : `${name}·${label}`;
}

/** Sends rewards that weren't taken, once for each run. */
function sendRest(player: Player, activity: Activity): void {
  const kept = own(player)[activity.run] as { isOver?: boolean } | undefined;
  if (!kept || kept.isOver || !isOpenFor(player, activity.funcId)) return;
  kept.isOver = true;
  sendUnclaimed(player, fullNameOf(activity), rests.get(activity.type)?.(player, activity) ?? []);
  fees.get(activity.type)?.(player, activity);
}

type Listing = (player: Player, activity: Activity) => readonly { index: number; status: number }[];
const listings = new Map<number, Listing>();
export function onListing(type: number, listing: Listing): void {
  listings.set(type, listing);
}

/** Returns all activities of a type, including those that have ended. */
export const allOf = (here: Here, type: number): Activity[] =>
  samples.map(sample => activityOf(here, sample)).filter(activity => activity.type === type);

/** Returns the running activities of a type. For late payments, those that ran at the time of the order. */
export const runningOf = (here: Here, type: number): Activity[] =>
  samples
    .map(sample => activityOf(here, sample))
    .filter(activity => activity.type === type && activity.start > 0 && countedAt(here) <= activity.end);

/**
 * Gives what was ordered at `time`, in milliseconds. The payment also counts in activities that have ended since then.
 * Their rewards are sent by mail.
 */
export function giveLate(player: Player, time: number, bring: () => void): void {
  const over = samples
    .map(sample => activityOf(player, sample))
    .filter(activity => rests.has(activity.type) && !isRunning(player, activity))
    .filter(({ funcId }) => isOpenFor(player, funcId))
    .filter(({ start, end }) => start > 0 && start <= time / 1000 && time / 1000 <= end);
  for (const activity of over) sendRest(player, activity);
  const restOf = (activity: Activity) => rests.get(activity.type)!(player, activity);
  const former = over.map(activity => sumOf(restOf(activity)));
  asBegun(time, bring);
  for (const [index, activity] of over.entries()) {
    const gained = merged(restOf(activity)).map(({ id, num }) => ({
      id,
      num: num - (former[index].get(id) ?? 0),
    }));
    Object.assign(
      ownIn(player, activity, () => ({})),
      { isOver: true },
    );
    sendUnclaimed(
      player,
      fullNameOf(activity),
      gained.filter(({ num }) => num > 0),
    );
  }
}

// Lists for the client's windows

function rowFor(here: Here, sample: SampleOperation): OperationRow {
  const { start, end } = activityOf(here, sample);
  const { days: _, config, ...row } = sample;
  return { ...row, startTime: start, stopTime: end, cfg: JSON.stringify(config) };
}

function sendTimeLimits(player: Player, isAnswer = false): void {
  const ids = [...new Set(timeLimits.map(({ openId }) => openId))];
  const now = seconds(player);
  const groups = ids.map(openId => {
    const all = timeLimits.filter(each => each.openId === openId).map(each => activityOf(player, each));
    const activityList = all.map(activity => ({
      index: activity.names[1]!,
      endTime: activity.start ? activity.end : now - 1,
      items: (isRunning(player, activity) && listings.get(activity.type)?.(player, activity)) || [],
    }));
    return { openId, endTime: Math.max(...activityList.map(({ endTime }) => endTime)), activityList };
  });
  if (isAnswer) player.client.onGetTimeLimitList(groups);
  else player.client.onSyncTimeLimitList(groups);
}

function sendOperations(player: Player): void {
  const rows = operations.filter(sample => isRunning(player, activityOf(player, sample)));
  player.client.onGetOperationList(rows.map(sample => rowFor(player, sample)));
}

/** Tells for each icon whether it is hidden, because none of its activities shows. */
function emptyIcons(here: Here): Map<number, boolean> {
  const icons = new Map<number, boolean>();
  for (const sample of samples) {
    const activity = activityOf(here, sample);
    icons.set(activity.funcId, icons.get(activity.funcId) !== false && !isShown(here, activity));
  }
  return icons;
}
hideWhen((player, funcId) => !!emptyIcons(player).get(funcId));

const hidden = keep('hiddenActivities', (): Record<number, boolean> => ({}));

function showIcons(player: Player): void {
  for (const [funcId, isEmpty] of emptyIcons(player)) {
    if (isEmpty === !!hidden(player)[funcId] || !isOpenFor(player, funcId)) continue;
    hidden(player)[funcId] = isEmpty;
    setFunction(player, funcId, isEmpty ? HIDDEN : SHOWN);
  }
}

function welcome(player: Player, activities: readonly Activity[]): void {
  for (const activity of activities) arrivals.get(activity.type)?.(player, activity);
}

// Starts and ends

/** Activities that ran at the last check. */
const known = keepForAll('awaitedEnds', (): Record<string, Activity> => ({}));

/** Handles starts and ends since the last check. Leaves out the newcomer, who gets all lists anyway. */
function lookAgain(world: World, newcomer?: Player): void {
  const all = running({ world });
  const former = known({ world });
  const begun = all.filter(({ run }) => !former[run]);
  const ended = Object.values(former).filter(({ run }) => !all.some(each => each.run === run));
  if (!begun.length && !ended.length) return;
  for (const activity of begun) former[activity.run] = activity;
  for (const { run } of ended) delete former[run];
  for (const player of world.players) {
    if (player === newcomer) continue;
    for (const { names } of ended) if (names.length === 1) player.client.onDelOperation(names[0]);
    for (const sample of operations) {
      if (begun.some(({ names }) => `${names}` === keyOf(sample)))
        player.client.onAddOperation(rowFor(player, sample));
    }
    for (const activity of ended) sendRest(player, activity);
    sendTimeLimits(player);
    welcome(player, begun);
    for (const tell of turns) tell(player);
  }
  for (const activity of ended) endings.get(activity.type)?.(world, activity);
}

answer('Player', {
  getOperationList: sendOperations,
  getTimeLimitList: player => sendTimeLimits(player, true),
});

// Runs first, because other features depend on activities that have ended.
greet(player => lookAgain(player.world, player), -1);
greet(player => {
  const runs = new Set(running(player).map(({ run }) => run));
  const kept = own(player);
  for (const run of Object.keys(kept).filter(each => !runs.has(each))) {
    const sample = samples.find(each => run.startsWith(`${keyOf(each)} `));
    if (sample) sendRest(player, { ...activityOf(player, sample), run });
    const end = Number(run.split(' ')[1]) + DAY * (sample?.days ?? 0);
    if (seconds(player) > end + SETTLES) delete kept[run];
  }
  sendOperations(player);
  sendTimeLimits(player);
  showIcons(player);
  welcome(player, running(player));
  player.addLoopTimer(1, () => {
    lookAgain(player.world);
    showIcons(player);
  });
}, 1);

// Developer's page

serve('/sandbox/activities', (_, world) =>
  samples.map(sample => {
    const activity = activityOf({ world }, sample);
    const road = 'openId' in sample ? 'table' : 'operator';
    return {
      id: keyOf(sample),
      name: `${activity.label} (${road})`,
      isRunning: isRunning({ world }, activity),
    };
  }),
);

/** Starts an activity with `?id=ID&on=1`, and ends it with `on=0`. */
control('/sandbox/activity', (query, world) => {
  const sample = samples.find(each => keyOf(each) === query.get('id'));
  if (!sample) return { fault: 'There is no such activity' };
  starts({ world })[keyOf(sample)] = query.get('on') === '0' ? 0 : seconds({ world });
  lookAgain(world);
  return {};
});
