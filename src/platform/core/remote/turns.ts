import { guarded } from '../log';
import { RpcDef } from './RpcDef';
import type { MethodEntry } from './Schema';

// One answer before the next deed. Who taps twice on a slow line would else do the second time what he was shown before
// the first: for nothing what now has a price. So a tap whose deed has been sent holds back the next ones, and they meet
// what has come of it. None is lost, and no fight waits: only what a tap asks of the player's own entity counts.

/** Milliseconds after which nobody waits for an answer any longer. */
const PATIENCE = 1000;
/** By then has come what else belongs to an answer, and windows show it. */
const BURST = 120;
/** A server may answer with what has changed alone, and by its name only if it refuses. So long the named answer may follow. */
const GRACE = 200;
/** What comes within this share of the time that the last answer took was on its way before. */
const TOO_EARLY = 0.7;
/** Goes on by itself, and is nobody's answer. */
const BACKGROUND = ['heartBeat', 'onHeartBeat'];
/** Tells of changed properties, the player's among them. */
const CHANGES = 'syncProperty';

/** What a tap does. */
export interface Deed {
  /** The control, or all that take turns with one another. */
  readonly whose: object;
  run(): void;
  /** Whether the control is still there, for the same tap once more. */
  isThere(): boolean;
  again(): void;
}

interface Turn {
  /** When it was sent, in milliseconds. */
  readonly since: number;
  /** The call that answers, where one has the request's name; else any does. */
  readonly answer: string | undefined;
  timer: ReturnType<typeof setTimeout>;
  /** Something has come that may be the answer. */
  isAnswered: boolean;
}

/** Whose answer is on its way. */
const turns = new Map<object, Turn>();
const queues = new Map<object, Deed[]>();
/** Milliseconds that the last answer took. */
let roundTrip = 0;

/** What is being done just now. */
export const present: {
  deed: Deed | undefined;
  /** It has waited: the player has not seen what it meets. */
  isLate: boolean;
  /** Deeds until now. */
  count: number;
} = { deed: undefined, isLate: false, count: 0 };

/** Nobody answers any more. */
export function endTurns(): void {
  for (const { timer } of turns.values()) clearTimeout(timer);
  turns.clear();
  queues.clear();
  // The next line may be a faster one.
  roundTrip = 0;
}

/** Does it at once, or when all before it has been answered. */
export function takeTurn(deed: Deed): void {
  const turn = turns.get(deed.whose);
  // The timer of a page that slept is late.
  if (turn && Math.abs(performance.now() - turn.since) > PATIENCE) end(deed.whose);
  if (!turns.has(deed.whose)) {
    run(deed);
    return;
  }
  const queue = queues.get(deed.whose) ?? [];
  queues.set(deed.whose, queue);
  queue.push(deed);
}

function run(deed: Deed, isLate = false): void {
  const former = { ...present };
  Object.assign(present, { deed, isLate, count: former.count + 1 });
  guarded(deed.run, deed);
  Object.assign(present, { deed: former.deed, isLate: former.isLate });
}

function end(whose: object): void {
  clearTimeout(turns.get(whose)?.timer);
  turns.delete(whose);
  const queue = queues.get(whose);
  while (queue?.length && !turns.has(whose)) run(queue.shift()!, true);
  if (!queue?.length) queues.delete(whose);
}

/** `reqBuy`, `onBuy`, `setBuy` and `buy` belong together. */
const stemOf = (name: string) => name.replace(/^(req|on)?([GSgs]et)?(?=[A-Z])/, '').toLowerCase();

const answers = new WeakMap<ReadonlyMap<string, MethodEntry>, ReadonlySet<string>>();

function hasAnswer({ name, className }: MethodEntry): boolean {
  const methods = RpcDef.getClassMethods(className, 'client');
  let found = answers.get(methods);
  if (!found) answers.set(methods, (found = new Set([...methods.keys()].map(stemOf))));
  return found.has(stemOf(name));
}

const isPlayers = ({ name, className }: MethodEntry) => className === 'Player' && !BACKGROUND.includes(name);

export function noteSent(entry: MethodEntry): void {
  const whose = present.deed?.whose;
  if (!whose || entry.server !== 'hall' || !isPlayers(entry)) return;
  clearTimeout(turns.get(whose)?.timer);
  turns.set(whose, {
    since: performance.now(),
    answer: hasAnswer(entry) ? stemOf(entry.name) : undefined,
    timer: setTimeout(end, PATIENCE, whose),
    isAnswered: false,
  });
}

/** Behind the handler of a call that has come. */
export function noteReceived(entry: MethodEntry): void {
  if (!turns.size || !(isPlayers(entry) || entry.name === CHANGES)) return;
  for (const [whose, turn] of turns) {
    const passed = performance.now() - turn.since;
    const isNamed = turn.answer === stemOf(entry.name);
    if (isNamed) roundTrip = passed;
    else if (turn.isAnswered || passed < TOO_EARLY * roundTrip) continue;
    turn.isAnswered = true;
    clearTimeout(turn.timer);
    turn.timer = setTimeout(end, isNamed || !turn.answer ? BURST : GRACE, whose);
  }
}
