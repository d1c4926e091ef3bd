import { callNextFrame } from '../frame';
import { guarded } from '../log';
import { RpcDef } from './RpcDef';
import type { MethodEntry, Schema } from './Schema';

/** Maximum time in milliseconds that a tap waits for the server's answer to an earlier tap. */
const LONGEST_WAIT = 1000;
/** Milliseconds for which an answer must be visible before the next tap counts; see `pauseTaps`. */
const GLANCE = 250;
const PLAYER = 'Player';

interface Request {
  /** Stem of the answer's name; see `stemOf`. Undefined if there is no answer, or if it has already come. */
  answer?: string;
  /** Taps that are handled after the answer. Undefined if taps are ignored until then. */
  waitingTaps?: (() => void)[];
  timeout?: ReturnType<typeof setTimeout>;
}

/** `ask` calls `onAnswer` when the server has handled all requests that were sent so far. Set by `RpcStatic`. */
export const connection = { ask: (onAnswer: () => void): void => onAnswer() };

/** Unanswered requests, by the control whose tap has sent them. */
const requests = new Map<object, Request>();
/**
 * Control that was tapped. Only set while the client handles the tap, or the answer to the request that the tap has
 * sent.
 */
let tapped: object | undefined;

/**
 * Returns the part that the names of a request and its answer share. `reqBuy`, `buyAll`, `onBuy` and `buyResult` have
 * the same stem, "buy".
 */
function stemOf(name: string): string {
  const stem = name.replace(/^(on)?([Rr]eq)?(?=[A-Z])|(All|Result|RefreshTimes)$/g, '').toLowerCase();
  return OTHER_STEMS[stem] ?? stem;
}
/** Requests whose answer has another name. */
const OTHER_STEMS: Readonly<Record<string, string>> = {
  signup: 'sign',
  challengepersonalboss: 'personalbosschallengebegin',
  seventdaylogingetrewar: 'sevendaylogingetrewar',
};

/** Stems of all calls that the server can send to the player, by schema. */
const answerStems = new WeakMap<Schema, ReadonlySet<string>>();
function hasAnswer(stem: string): boolean {
  const { schema } = RpcDef;
  let stems = answerStems.get(schema);
  if (!stems)
    answerStems.set(schema, (stems = new Set([...schema.methodsOf(PLAYER, 'client').keys()].map(stemOf))));
  return stems.has(stem);
}

/**
 * Handles a tap on a control. If an earlier tap has sent a request that is still unanswered, the new tap waits, so that
 * a double tap doesn't pay twice. If there is no answer within `LONGEST_WAIT`, the control ignores taps until the server
 * has handled the request.
 */
export function handleTap(control: object, handle: () => void): void {
  const request = requests.get(control);
  if (request) request.waitingTaps?.push(handle);
  else runFor(control, handle);
}

/**
 * Ignores further taps on the tapped control until the server's answer has been visible for a moment. Must be called
 * before a request that takes ingots without a question, or that replaces or destroys what the window shows. Otherwise
 * a double tap would do this twice, although the player hasn't seen the first result.
 */
export function pauseTaps(): void {
  if (tapped) hold(tapped, GLANCE, {});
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

/**
 * Stores which control has sent a request, so that further taps on this control wait for the answer. Called before each
 * request is sent.
 */
export function noteRequest({ className, server, name }: MethodEntry): void {
  const answer = stemOf(name);
  if (!tapped || className !== PLAYER || server !== 'hall' || !hasAnswer(answer)) return;
  const former = requests.get(tapped);
  hold(tapped, LONGEST_WAIT, { answer, waitingTaps: former ? former.waitingTaps : [] });
}

/**
 * Lets taps on a control wait for an answer. If there is none after `ms` milliseconds, ignores taps until the server has
 * handled the request.
 */
function hold(control: object, ms: number, request: Request): void {
  clearTimeout(requests.get(control)?.timeout);
  requests.set(control, request);
  request.timeout = setTimeout(() => {
    request.waitingTaps = undefined;
    connection.ask(() => endRequest(control, request));
  }, ms);
}

/**
 * Handles a call from the server. If the call answers a request, the taps that waited for the answer are handled in the
 * next frame.
 */
export function handleCall({ className, name }: MethodEntry, handle: () => void): void {
  const stem = stemOf(name);
  const [control, request] =
    (className === PLAYER && [...requests].find(([, { answer }]) => answer === stem)) || [];
  runFor(control, handle);
  if (!control || !request || requests.get(control) !== request) return;
  if (request.waitingTaps) callNextFrame(endRequest, request, [control, request]);
  else {
    request.answer = undefined;
    clearTimeout(request.timeout);
    request.timeout = setTimeout(endRequest, GLANCE, control, request);
  }
}

/** Ends a request and handles the taps that waited for its answer. */
function endRequest(control: object, request: Request): void {
  if (requests.get(control) !== request) return;
  clearTimeout(request.timeout);
  requests.delete(control);
  for (const handle of request.waitingTaps ?? []) handleTap(control, handle);
}

/** Calls a function on behalf of a control. Requests that the function sends belong to the control. */
function runFor(control: object | undefined, handle: () => void): void {
  const former = tapped;
  tapped = control;
  guarded(handle, undefined);
  tapped = former;
}
