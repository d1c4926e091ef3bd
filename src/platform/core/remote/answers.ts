import { engineTime } from '../clock';
import { callNextFrame, seenAt } from '../frame';
import { guarded } from '../log';
import { RpcDef } from './RpcDef';
import type { MethodEntry } from './Schema';

/** Milliseconds for which taps wait for an answer. Afterwards, the control looks disabled and ignores taps. */
const LONGEST_WAIT = 1000;
/** Milliseconds for which a result must be visible before the next tap counts; see `pauseTaps`. */
const GLANCE = 1000;
/** Milliseconds in which lists are updated after a tap or its answer. */
const UPDATE_MS = 100;
const PLAYER = 'Player';

/** A control that can be tapped. */
export interface Tappable {
  /** True if the control looks disabled, because the server is slow. */
  isWaiting?: boolean;
}

/**
 * Controls that spend nothing, such as tabs, buttons that close a window or stop a series of payments, and lists in which
 * the player selects something. They never wait for the server. They also react if something around them has just changed,
 * or if the player's last tap has only just opened their window. Otherwise the next tap would spend something that the
 * player has tried to protect.
 */
export const harmlessControls = new WeakSet<Tappable>();

/** Begins when a tap has sent a request, and ends when the control is free again. */
interface Wait {
  /** Name and arguments of the request. */
  request?: string;
  /** Name of the call that answers the request. Empty or undefined if there is none, or if it has arrived. */
  answer?: string;
  /** Taps to handle after the answer. Undefined if taps are ignored until then. */
  taps?: (() => void)[];
  timer?: ReturnType<typeof setTimeout>;
}

const waits = new Map<Tappable, Wait>();
/** Engine time at which the server last answered a tap on each control. */
const answeredAt = new WeakMap<Tappable, number>();
/** Engine time at which the last pause of each control has begun; see `pauseTaps`. */
const pausedAt = new WeakMap<Tappable, number>();

/**
 * Control that was tapped. Only set while the client handles the tap, or the answer to the request that the tap has
 * sent.
 */
let tapped: Tappable | undefined;
/** Engine time at which a tap or its answer was last handled. */
let handledAt = Number.NEGATIVE_INFINITY;

/** `ask` calls `onAnswer` when the server has handled all requests that were sent so far. Set by `RpcStatic`. */
export const connection = { ask: (onAnswer: () => void): void => onAnswer() };

/**
 * Handles a tap on a control. If an earlier tap has sent a request, the new tap waits for the answer, so that a double
 * tap doesn't pay twice. `time` is the engine time of the tap. On a slow phone, this can be long ago.
 */
export function handleTap(control: Tappable, handle: () => void, time = engineTime()): void {
  // Drops the taps that still wait on other controls. The player may just have selected another record for them.
  for (const [other, { taps }] of waits) if (other !== control && taps) taps.length = 0;
  const wait = waits.get(control);
  if (wait) wait.taps?.push(handle);
  else if (!isAwaiting(control, time)) runFor(control, handle);
}

/**
 * Returns whether a control waits for the server's answer to an earlier tap, or ignores taps at `time` because its result
 * was not visible long enough.
 */
export const isAwaiting = (control: Tappable, time = engineTime()): boolean =>
  waits.has(control) || isFresh(pausedAt.get(control), time);

/** Returns whether the result that has arrived at `since` was visible for less than `GLANCE` milliseconds at `time`. */
const isFresh = (since = Number.NEGATIVE_INFINITY, time = engineTime()): boolean =>
  time < seenAt(since) + GLANCE;

/**
 * Ignores further taps on the tapped control until the result has been visible for a moment. Must be called before a
 * request that pays without a question, or that replaces or destroys what the window shows. Otherwise a double tap
 * would do this twice, although the player hasn't seen the first result.
 */
export function pauseTaps(): void {
  // A wait without `taps` ignores them. Even if no request follows, the control only becomes free after a moment.
  if (tapped) finish(tapped, begin(tapped, {}));
}

/**
 * Returns whether the player can't have read the current price of the tapped control, because an earlier tap has only
 * just had its result. For example, the last voucher was used, so that the next tap would take ingots.
 */
export const isPriceUnread = (): boolean => !!tapped && isFresh(answeredAt.get(tapped));

/** Calls a function when the server has handled all requests that were sent so far, or when the connection has ended. */
export const afterRequests = (handle: () => void): void => runFor(undefined, () => connection.ask(handle));

const textOf = ({ name }: MethodEntry, args: readonly unknown[]) => name + JSON.stringify(args);

/**
 * Returns whether a payment would be sent twice, because the server hasn't answered it yet, or only just. This happens if
 * the server is slow, and the player closes the window, opens it again, and taps the new button.
 */
export function isPaidTwice(entry: MethodEntry, args: readonly unknown[]): boolean {
  const own = tapped && waits.get(tapped);
  if (!own || own.taps) return false;
  return [...waits.values()].some(wait => wait !== own && wait.request === textOf(entry, args));
}

/** Called after each request. If a tap has sent it, further taps on the same control wait for the answer. */
export function noteRequest(entry: MethodEntry, args: readonly unknown[]): void {
  if (!tapped || harmlessControls.has(tapped) || entry.className !== PLAYER || entry.server !== 'hall')
    return;
  const control = tapped;
  const previous = waits.get(control);
  const answer = RpcDef.schema.answerTo(entry);
  const taps = previous ? previous.taps : [];
  const wait = begin(control, { request: textOf(entry, args), answer, taps });
  const ask = () => connection.ask(() => settle(control, wait));
  wait.timer = setTimeout(() => {
    wait.taps = undefined;
    control.isWaiting = true;
    ask();
  }, LONGEST_WAIT);
  if (!answer) runFor(undefined, ask);
}

/** Handles a call from the server. If the call answers a request, the control that has sent it becomes free. */
export function handleCall({ className, name }: MethodEntry, handle: () => void): void {
  const isAnswered = ([, { answer }]: [Tappable, Wait]) => className === PLAYER && answer === name;
  const [control, wait] = [...waits].find(isAnswered) ?? [];
  // If another control has sent the same request, the next call with this name is its answer.
  if (wait) wait.answer = undefined;
  runFor(control, handle);
  if (control && wait) settle(control, wait);
}

function begin(control: Tappable, wait: Wait): Wait {
  clearTimeout(waits.get(control)?.timer);
  waits.set(control, wait);
  return wait;
}

/** Called when the server has handled a request. */
function settle(control: Tappable, wait: Wait): void {
  if (waits.get(control) === wait) answeredAt.set(control, engineTime());
  finish(control, wait);
}

/** Frees a control as soon as the result of its tap is visible. */
function finish(control: Tappable, wait: Wait): void {
  if (waits.get(control) !== wait) return;
  clearTimeout(wait.timer);
  if (wait.taps) callNextFrame(free, wait, [control, wait]);
  else {
    pausedAt.set(control, engineTime());
    wait.timer = setTimeout(free, GLANCE, control, wait);
  }
}

function free(control: Tappable, wait: Wait): void {
  if (waits.get(control) !== wait) return;
  waits.delete(control);
  control.isWaiting = false;
  for (const handle of wait.taps ?? []) handleTap(control, handle);
}

/** Returns whether the current code runs because of a tap. */
export const isTapped = (): boolean => tapped !== undefined;

/** Returns the engine time at which a tap or its answer was last handled. */
export const tapHandledAt = (): number => handledAt;

/**
 * Returns whether a change in a window probably results from a tap or its answer, because these were only just handled. On
 * a slow phone, this is the case until the next frame has been drawn.
 */
export const isAfterTap = (): boolean =>
  engineTime() < handledAt + UPDATE_MS || seenAt(handledAt) === Number.POSITIVE_INFINITY;

/**
 * Returns a function that runs as a part of the current tap. Used when a tap opens a dialog with a question. If the
 * answer of the player sends a request, further taps on the control that opened the dialog wait until the server has
 * replied.
 */
export function asPartOfTap<A extends unknown[]>(handle: (...values: A) => void): (...values: A) => void {
  const control = tapped;
  return (...values) => runFor(control ?? tapped, () => handle(...values));
}

/** Calls a function on behalf of a control. Requests that the function sends belong to the control. */
export function runFor(control: Tappable | undefined, handle: () => void): void {
  const previous = tapped;
  tapped = control;
  if (control) handledAt = engineTime();
  guarded(handle, undefined);
  tapped = previous;
}
