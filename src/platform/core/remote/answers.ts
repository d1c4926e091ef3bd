import { engineTime } from '../clock';
import { callNextFrame, seenAt } from '../frame';
import { guarded } from '../log';
import { RpcDef } from './RpcDef';
import type { MethodEntry } from './Schema';

/** Milliseconds for which taps wait for an answer. Afterwards, the control looks disabled and ignores taps. */
const LONGEST_WAIT = 1000;
/** Milliseconds for which a result must be visible before a tap can take ingots instead of items; see `isPriceUnread`. */
const GLANCE = 600;
const PLAYER = 'Player';

/** A control that can be tapped. */
export interface Tappable {
  /** True if the control looks disabled, because the server is slow. */
  isWaiting?: boolean;
  /** True if the control also reacts while the server is slow, for example a bar with tabs. */
  readonly neverWaits?: boolean;
  /** Ignores touches until the player has seen the change. */
  noteChange?(): void;
}

/** Begins when a tap has sent a request, and ends when the control is free again. */
interface Wait {
  /** Name and arguments of the request. */
  readonly request: string;
  /** Name of the call that answers the request. Empty or undefined if there is none, or if it has arrived. */
  answer?: string;
  /** Taps to handle after the answer. Undefined if taps are ignored until then. */
  taps?: (() => void)[];
  readonly timer: ReturnType<typeof setTimeout>;
}

const waits = new Map<Tappable, Wait>();
/** Engine time at which the server has last answered a request of each control that wasn't a payment. */
const answeredAt = new WeakMap<Tappable, number>();

/**
 * Control that was tapped. Only set while the client handles the tap, or the answer to the request that the tap has
 * sent.
 */
let tapped: Tappable | undefined;
/** Whether `pauseTaps` was called for the current tap. */
let isPaused = false;

/** `ask` calls `onAnswer` when the server has handled all requests that were sent so far. Set by `RpcStatic`. */
export const connection = { ask: (onAnswer: () => void): void => onAnswer() };

/**
 * Handles a tap on a control. If an earlier tap has sent a request, the new tap waits for the answer, so that a double
 * tap doesn't pay twice.
 */
export function handleTap(control: Tappable, handle: () => void): void {
  // Drops the taps that still wait on other controls. The player may just have selected another record for them.
  for (const [other, { taps }] of waits) if (other !== control && taps) taps.length = 0;
  const wait = waits.get(control);
  if (wait) wait.taps?.push(handle);
  else runFor(control, handle);
}

/** Returns whether a control waits for the server's answer to an earlier tap. */
export const isAwaiting = (control: Tappable): boolean => waits.has(control);

/**
 * Ignores further taps on the tapped control until the player has seen the result. Must be called before a request that
 * pays without a question, or that replaces or destroys what the window shows. Otherwise a double tap would do this twice.
 */
export function pauseTaps(): void {
  isPaused = true;
  tapped?.noteChange?.();
}

/**
 * Returns whether the player can't have read that the tapped control now takes ingots, because an earlier tap has only just
 * used the last item.
 */
export const isPriceUnread = (): boolean =>
  !!tapped && engineTime() < seenAt(answeredAt.get(tapped) ?? Number.NEGATIVE_INFINITY) + GLANCE;

/** Calls a function when the server has handled all requests that were sent so far, or when the connection has ended. */
export const afterRequests = (handle: () => void): void => runFor(undefined, () => connection.ask(handle));

const textOf = ({ name }: MethodEntry, args: readonly unknown[]) => name + JSON.stringify(args);

/**
 * Returns whether a payment would be sent twice, because the server hasn't answered it yet. This happens if the server is
 * slow, and the player closes the window, opens it again, and taps the new button.
 */
export const isPaidTwice = (entry: MethodEntry, args: readonly unknown[]): boolean =>
  isPaused &&
  [...waits].some(([control, { request }]) => control !== tapped && request === textOf(entry, args));

/** Called after each request. If a tap has sent it, further taps on the same control wait for the answer. */
export function noteRequest(entry: MethodEntry, args: readonly unknown[]): void {
  if (!tapped || tapped.neverWaits || entry.className !== PLAYER || entry.server !== 'hall') return;
  const control = tapped;
  const previous = waits.get(control);
  clearTimeout(previous?.timer);
  const answer = RpcDef.schema.answerTo(entry);
  const ask = () => connection.ask(() => settle(control, wait));
  const wait: Wait = {
    request: textOf(entry, args),
    answer,
    taps: isPaused ? undefined : previous ? previous.taps : [],
    timer: setTimeout(() => {
      wait.taps = undefined;
      control.isWaiting = true;
      ask();
    }, LONGEST_WAIT),
  };
  waits.set(control, wait);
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

/** Called when the server has handled a request. Frees the control as soon as the result is visible. */
function settle(control: Tappable, wait: Wait): void {
  if (waits.get(control) !== wait) return;
  clearTimeout(wait.timer);
  if (wait.taps) answeredAt.set(control, engineTime());
  else control.noteChange?.();
  callNextFrame(free, wait, [control, wait]);
}

function free(control: Tappable, wait: Wait): void {
  if (waits.get(control) !== wait) return;
  waits.delete(control);
  control.isWaiting = false;
  for (const handle of wait.taps ?? []) handleTap(control, handle);
}

/** Returns whether the current code runs because of a tap. */
export const isTapped = (): boolean => tapped !== undefined;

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
  const previous = { tapped, isPaused };
  tapped = control;
  isPaused = false;
  guarded(handle, undefined);
  ({ tapped, isPaused } = previous);
}
