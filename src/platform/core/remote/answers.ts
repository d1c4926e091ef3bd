import { engineTime } from '../clock';
import { callNextFrame } from '../frame';
import { guarded } from '../log';
import { RpcDef } from './RpcDef';
import type { MethodEntry } from './Schema';

/** Milliseconds for which taps wait for an answer. Afterwards, the control looks disabled and ignores taps. */
const LONGEST_WAIT = 1000;
/** Milliseconds for which a result must be visible before the next tap counts; see `pauseTaps`. */
const GLANCE = 500;
/** Milliseconds in which lists are updated after a tap or its answer. */
const UPDATE_MS = 100;
const PLAYER = 'Player';

/** A control that can be tapped. */
export interface Tappable {
  /** True if the control looks disabled, because the server is slow. */
  isWaiting?: boolean;
}

/** Begins when a tap has sent a request, and ends when the control is free again. */
interface Wait {
  /** Name of the call that answers the request. Empty or undefined if there is none, or if it has arrived. */
  answer?: string;
  /** Taps to handle after the answer. Undefined if taps are ignored until then. */
  taps?: (() => void)[];
  timer?: ReturnType<typeof setTimeout>;
}

const waits = new Map<Tappable, Wait>();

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
 * tap doesn't pay twice.
 */
export function handleTap(control: Tappable, handle: () => void): void {
  const wait = waits.get(control);
  if (wait) wait.taps?.push(handle);
  else runFor(control, handle);
}

/** Returns whether a control waits for the server's answer to an earlier tap. */
export const isAwaiting = (control: Tappable): boolean => waits.has(control);

/**
 * Ignores further taps on the tapped control until the result has been visible for a moment. Must be called before a
 * request that pays without a question, or that replaces or destroys what the window shows. Otherwise a double tap
 * would do this twice, although the player hasn't seen the first result.
 */
export function pauseTaps(): void {
  if (tapped) finish(tapped, begin(tapped, {}));
}

/** Called after each request. If a tap has sent it, further taps on the same control wait for the answer. */
export function noteRequest(entry: MethodEntry): void {
  if (!tapped || entry.className !== PLAYER || entry.server !== 'hall') return;
  const control = tapped;
  const former = waits.get(control);
  const answer = RpcDef.schema.answerTo(entry);
  const wait = begin(control, { answer, taps: former ? former.taps : [] });
  const ask = () => connection.ask(() => finish(control, wait));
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
  if (control && wait) finish(control, wait);
}

function begin(control: Tappable, wait: Wait): Wait {
  clearTimeout(waits.get(control)?.timer);
  waits.set(control, wait);
  return wait;
}

/** Called when the server has handled a request. Frees the control as soon as the result is visible. */
function finish(control: Tappable, wait: Wait): void {
  if (waits.get(control) !== wait) return;
  clearTimeout(wait.timer);
  if (wait.taps) callNextFrame(free, wait, [control, wait]);
  else wait.timer = setTimeout(free, GLANCE, control, wait);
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
 * Returns whether a change in a window probably results from a tap, because the server hasn't answered a tap yet, or has
 * only just answered it.
 */
export const isAfterTap = (): boolean => waits.size > 0 || engineTime() - handledAt < UPDATE_MS;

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
  const former = tapped;
  tapped = control;
  if (control) handledAt = engineTime();
  guarded(handle, undefined);
  tapped = former;
}
