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
import { answer, control, keep, keepForAll, serve, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { HIDDEN, hideWhen, isOpenFor, SHOWN, setFunction } from '../functions';
import { codeOf, rowOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';

// Running activities. Each feature answers the requests for its type of activity. `operationOf` and `timeLimitOf`
// return the running activity with its configuration. If the activity has ended, they send the player a message and
// return undefined. Example:
//   const DISCOUNT = 7;
//   answer('Player', {
//     getDiscountShopOperList: (player, id) => send(player, operationOf(player, DISCOUNT, id)),
//     getDiscountShopList: (player, openId, index) => send(player, timeLimitOf(player, DISCOUNT, openId, index)),
//   });

type Player = Entity<'Player'>;

export interface Activity {
  /** Unique ID of this run of the activity: the activity's key and start. */
  readonly run: string;
  readonly type: number;
  readonly funcId: number;
  readonly start: number;
  readonly end: number;
  /** The operator's configuration, or the activity's row in the data table. */
  readonly config: Readonly<Record<string, any>>;
  /**
   * Numbers that identify the activity in calls: the ID of an operator's activity, or `openId` and `index` of an
   * activity from the data table.
   */
  readonly names: readonly [id: number] | readonly [openId: number, index: number];
  /** ID of the activity's row in the table for its type. */
  readonly activityId: number;
  readonly label: string;
}

/**
 * Returns how much of an activity's run has passed, from 0 to 1. The values of simulated players grow in proportion.
 */
export const progressOf = (here: Here, { start, end }: Pick<Activity, 'start' | 'end'>): number =>
  Math.max(0, Math.min(1, (seconds(here) - start) / (end - start)));

const DAY = 86_400;
/**
 * Seconds after the end of an activity in which late payments are accepted. The player must have ordered before the
 * end.
 */
const SETTLES = 7 * DAY;

/** Start of each activity in seconds; 0 if a developer has ended it. */
const starts = keepForAll('activities', (): Record<string, number> => ({}));

/**
 * Returns the start of an activity, and sets it at the first call. Later calls only read, so that the state isn't saved
 * each time.
 */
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

/** Returns whether the client shows an activity. Some activities show their result for some time after the end. */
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

/** Returns the player's saved data for a run of an activity. `make` creates the data at the first call. */
export function ownIn<S extends object>(player: Player, { run }: Activity, make: () => S): S {
  const all = own(player);
  all[run] ??= make();
  return all[run] as S;
}

/** Returns whether the player has been online during this run of the activity. */
export const hasMet = (of: Parameters<typeof own>[0], { run }: Activity): boolean => run in own(of);

type Visit = (player: Player, activity: Activity) => void;
const arrivals = new Map<number, Visit>();
/**
 * Registers a function that is called when an activity of this type starts, and when a player logs in during the
 * activity.
 */
export function onArrival(type: number, visit: Visit): void {
  arrivals.set(type, visit);
}

const turns: ((player: Player) => void)[] = [];
/** Registers a function that is called for each online player when activities have started or ended. */
export const onTurn = (tell: (player: Player) => void): void => void turns.push(tell);

type Ending = (world: World, activity: Activity) => void;
const endings = new Map<number, Ending>();
/** Registers a function that is called once for each activity that has ended, even if nobody was online at its end. */
export function onEnd(type: number, ending: Ending): void {
  endings.set(type, ending);
}

type Rest = (player: Player, activity: Activity) => readonly Goods[];
const rests = new Map<number, Rest>();
const fees = new Map<number, Visit>();
/**
 * Sets the function that returns a player's unclaimed rewards at the end of an activity; they are sent by mail. `take`
 * is called after the mail, and removes the items that the rewards cost.
 */
export function onRest(type: number, rest: Rest, take?: Visit): void {
  rests.set(type, rest);
  if (take) fees.set(type, take);
}

/**
 * Returns the title of a mail: the names of the icon and of the activity, because two activities can have the same
 * name.
 */
function fullNameOf({ label, funcId }: Activity): string {
  const { name = label } = rowOf('OpenFunctionData', funcId) ?? {};
  return name === label ? label : `${name}·${label}`;
}

/** Mails the unclaimed rewards of a run. Further calls for the same run have no effect. */
function sendRest(player: Player, activity: Activity): void {
  const kept = own(player)[activity.run] as { isOver?: boolean } | undefined;
  if (!kept || kept.isOver || !isOpenFor(player, activity.funcId)) return;
  kept.isOver = true;
  sendUnclaimed(player, fullNameOf(activity), rests.get(activity.type)?.(player, activity) ?? []);
  fees.get(activity.type)?.(player, activity);
}

type Listing = (player: Player, activity: Activity) => readonly { index: number; status: number }[];
const listings = new Map<number, Listing>();
/**
 * Registers a function that returns the status of each reward of an activity, for example of each sign-in day. The
 * client's list of activities contains the status.
 */
export function onListing(type: number, listing: Listing): void {
  listings.set(type, listing);
}

/** Returns all activities of a type, including those that have ended. */
export const allOf = (here: Here, type: number): Activity[] =>
  samples.map(sample => activityOf(here, sample)).filter(activity => activity.type === type);

/**
 * Returns the running activities of a type. While a late payment is handled, returns those that ran at the time of the
 * order.
 */
export const runningOf = (here: Here, type: number): Activity[] =>
  samples
    .map(sample => activityOf(here, sample))
    .filter(activity => activity.type === type && activity.start > 0 && countedAt(here) <= activity.end);

/**
 * Handles a late payment that was ordered at `time`, in milliseconds. `bring` gives the goods. The payment also counts
 * in activities that have ended since the order; the player gets their rewards by mail.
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

// Lists and icons for the client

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

/**
 * Returns whether each icon should be hidden, by feature ID. An icon is hidden if the client shows none of its
 * activities.
 */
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

// Starts and ends of activities, and the login

/** Activities that were running at the last check, by run. */
const known = keepForAll('awaitedEnds', (): Record<string, Activity> => ({}));

/**
 * Handles all activities that have started or ended since the last check. Skips `newcomer`, a player who is logging in
 * and gets all lists anyway.
 */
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

// Runs early at each login, because other initial data depends on which activities have ended.
whenJoined(player => lookAgain(player.world, player), -1);
whenJoined(player => {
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

// Page for developers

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

/** Starts the activity of the query `?id=ID&on=1`, or ends it with `on=0`. */
control('/sandbox/activity', (query, world) => {
  const sample = samples.find(each => keyOf(each) === query.get('id'));
  if (!sample) return { fault: 'There is no such activity' };
  starts({ world })[keyOf(sample)] = query.get('on') === '0' ? 0 : seconds({ world });
  lookAgain(world);
  return {};
});
