import { callNextFrame } from '../frame';
import { guarded } from '../log';
import { RpcDef } from './RpcDef';
import type { MethodEntry, Schema } from './Schema';

/** Maximum time in milliseconds that a tap waits for the server's answer to an earlier tap. */
const LONGEST_WAIT = 1000;
const PLAYER = 'Player';

interface Request {
  /** Stem of the answer's name; see `stemOf`. */
  readonly answer: string;
  readonly waitingTaps: (() => void)[];
  readonly timeout: ReturnType<typeof setTimeout>;
}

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
const stemOf = (name: string): string =>
  name.replace(/^(on)?([Rr]eq)?(?=[A-Z])|(All|Result|RefreshTimes)$/g, '').toLowerCase();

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
 * a double tap doesn't pay twice. If there is no answer within `LONGEST_WAIT`, the waiting taps are dropped.
 */
export function handleTap(control: object, handle: () => void): void {
  const request = requests.get(control);
  if (request) request.waitingTaps.push(handle);
  else runFor(control, handle);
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
  const control = tapped;
  const former = requests.get(control);
  clearTimeout(former?.timeout);
  const timeout = setTimeout(() => requests.delete(control), LONGEST_WAIT);
  requests.set(control, { answer, waitingTaps: former?.waitingTaps ?? [], timeout });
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
  if (control && requests.get(control) === request) callNextFrame(endRequest, request, [control, request]);
}

/** Ends a request and handles the taps that waited for its answer. */
function endRequest(control: object, request: Request): void {
  if (requests.get(control) !== request) return;
  clearTimeout(request.timeout);
  requests.delete(control);
  for (const handle of request.waitingTaps) handleTap(control, handle);
}

/** Calls a function on behalf of a control. Requests that the function sends belong to the control. */
function runFor(control: object | undefined, handle: () => void): void {
  const former = tapped;
  tapped = control;
  guarded(handle, undefined);
  tapped = former;
}
