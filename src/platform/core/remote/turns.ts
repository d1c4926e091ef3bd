import { engineTime } from '../clock';
import { guarded } from '../log';
import { RpcDef } from './RpcDef';
import type { MethodEntry, Schema } from './Schema';

// One answer before the next deed. Who taps twice on a slow line would else do the second time what he was shown before
// the first: for nothing what now has a price. So a tap whose deed has been sent holds back the next ones, and they meet
// what has come of it. While the server answers none is lost, and no fight waits: only what a tap asks of the player's own
// entity counts.

/** Milliseconds after a deed's first request when nobody waits any longer. */
const PATIENCE = 1000;
/** By then has come what else belongs to an answer, and windows show it. */
const BURST = 120;
/** A server may answer with what has changed alone, and by its name only if it refuses. So long the named answer may follow. */
const GRACE = 200;
/** What comes within this share of the time that answers take was on its way before: others go on talking. */
const TOO_EARLY = 0.7;
/** So long whatever lies outside the game takes to come over it. */
const COVERS = 800;
/** No line takes the same time twice. */
const JITTER = 20;
/** Tells of changed properties, the player's among them. */
const CHANGES = 'syncProperty';

/** What a tap does. */
export interface Deed {
  /** The control, or all that take turns with one another. */
  readonly whose: object;
  readonly control: object;
  /** The second half of a double tap: it does what it can, and asks for no reason. */
  readonly isEcho?: boolean;
  run(): void;
  /** Whether the control is still there, for the same tap once more. */
  isThere(): boolean;
  again(): void;
}

interface Turn {
  readonly deed: Deed;
  /** When its last request was sent, and when nobody waits for more, in milliseconds. */
  readonly since: number;
  readonly until: number;
  /** The call that answers, where one has the request's name; else any does. */
  readonly answer: string | undefined;
  timer: ReturnType<typeof setTimeout>;
  /** Something has come that may be the answer to this request. */
  isAnswered: boolean;
  /** The same for any request of the deed. */
  isHeard: boolean;
}

/** Whose answer is on its way. */
const turns = new Map<object, Turn>();
const queues = new Map<object, Deed[]>();
/** When each request was sent whose answer has its name, and is still to come. */
const asked = new Map<string, number>();
/** Milliseconds that answers take of late. */
let roundTrip = 0;

/** What nobody has answered in time: done again, it would be paid for twice once the line goes on. Behind each goes a question. */
const questioned: Turn[] = [];
let isAsking = false;
/** The answer to such a question is no other request's. */
let questionsAnswer: string | undefined;
export const line = {
  /** Asks what the server answers in any case: then all that was sent before has arrived. False where nobody can ask. */
  ask: (): boolean => false,
  /** The answers come in the order of the questions. */
  hasAnswered: (): void => void questioned.shift(),
};

let coveredUntil = 0;

/** What is being done just now, or answered. */
export const present: {
  deed: Deed | undefined;
  /** It has waited: the player has not seen what it meets. */
  isLate: boolean;
  isEcho: boolean;
  /** The same, until the tap has run: what the server says to it comes later. */
  isSecondTap: boolean;
  /** Deeds until now. */
  count: number;
} = { deed: undefined, isLate: false, isEcho: false, isSecondTap: false, count: 0 };

/** Nobody answers any more. */
export function endTurns(): void {
  for (const { timer } of turns.values()) clearTimeout(timer);
  turns.clear();
  queues.clear();
  asked.clear();
  questioned.length = 0;
  // The next line may be a faster one.
  roundTrip = 0;
  coveredUntil = 0;
}

/** A window of the phone comes over the game: who has tapped again, or does until he sees it, wants nothing more. */
export function coverGame(): void {
  queues.clear();
  coveredUntil = engineTime() + COVERS;
}

/** What waits there belongs to something that hasn't come about. */
export function forgetWaiting(whose: object): void {
  queues.get(whose)?.splice(0);
}

/** Does it at once, or when all before it has been answered. */
export function takeTurn(deed: Deed): void {
  if (engineTime() < coveredUntil) return;
  if (questioned.some(former => !former.isAnswered && former.deed.control === deed.control)) return;
  const turn = turns.get(deed.whose);
  // The timer of a page that slept is late.
  if (turn && Math.abs(engineTime() - turn.since) > PATIENCE) end(deed.whose);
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
  const isEcho = !!deed.isEcho;
  Object.assign(present, { deed, isLate, isEcho, isSecondTap: isEcho, count: former.count + 1 });
  guarded(deed.run, deed);
  Object.assign(present, { ...former, count: present.count });
}

function end(whose: object): void {
  clearTimeout(turns.get(whose)?.timer);
  turns.delete(whose);
  const queue = queues.get(whose);
  while (queue?.length && !turns.has(whose)) run(queue.shift()!, true);
  if (!queue?.length) queues.delete(whose);
}

/** Nobody knows what has come of it, so it isn't done a second time: whoever still wants that taps again. */
function giveUp(turn: Turn): void {
  const { whose, control } = turn.deed;
  const { isHeard } = turn;
  const waiting = queues.get(whose) ?? [];
  const others = waiting.filter(deed => deed.control !== control);
  if (!isHeard) {
    queues.set(whose, others);
    isAsking = true;
    if (line.ask()) questioned.push(turn);
    isAsking = false;
  }
  end(whose);
}

/** `reqBuy`, `onReqBuy`, `setBuy`, `buyAll` and `buyResult` belong together. */
const stemOf = (name: string) =>
  name.replace(/^(on)?([Rr]eq)?([GSgs]et)?(?=[A-Z])|(All|Result|Res|Ret)$/g, '').toLowerCase();

const PLAYER = 'Player';
/** What the server calls on a player. */
const answers = new WeakMap<Schema, ReadonlySet<string>>();

/** What a request shares with the call that answers it, where there is one. */
function answerOf({ name }: MethodEntry): string | undefined {
  const { schema } = RpcDef;
  let known = answers.get(schema);
  if (!known)
    answers.set(schema, (known = new Set([...schema.methodsOf(PLAYER, 'client').keys()].map(stemOf))));
  const stem = stemOf(name);
  return known.has(stem) ? stem : undefined;
}

export function noteSent(entry: MethodEntry): void {
  if (entry.server !== 'hall' || entry.className !== PLAYER) return;
  const since = engineTime();
  const answer = answerOf(entry);
  if (answer && !asked.has(answer)) asked.set(answer, since);
  if (isAsking) questionsAnswer = answer;
  const { deed } = present;
  if (!deed) return;
  const open = turns.get(deed.whose);
  const former = open?.deed === deed ? open : undefined;
  clearTimeout(open?.timer);
  const until = former?.until ?? since + PATIENCE;
  const turn: Turn = {
    deed,
    since,
    until,
    answer,
    timer: setTimeout(() => giveUp(turn), until - since),
    isAnswered: false,
    isHeard: !!former?.isHeard,
  };
  turns.set(deed.whose, turn);
}

/** Handles a call that has come. What an answer sends or opens belongs to the deed that it answers. */
export function hear({ name, className }: MethodEntry, handle: () => void): void {
  const stem = stemOf(name);
  const now = engineTime();
  const since = asked.get(stem);
  if (since !== undefined && className === PLAYER) {
    asked.delete(stem);
    // One slow answer says little about the line.
    roundTrip = Math.min(now - since, 1.5 * roundTrip || PATIENCE);
  }
  const isAnswer = (turn: Turn) =>
    turn.answer === stem || (!turn.isAnswered && now - turn.since >= TOO_EARLY * roundTrip - JITTER);
  const isQuestions = !!questioned.length && stem === questionsAnswer;
  const isHis = (className === PLAYER || name === CHANGES) && !isQuestions;
  const answered = isHis ? [...turns.values()].filter(isAnswer) : [];
  for (const turn of answered) turn.isAnswered = turn.isHeard = true;
  for (const turn of questioned) {
    if (turn.isAnswered || turn.answer !== stem) continue;
    turn.isAnswered = true;
    roundTrip = Math.max(roundTrip, now - turn.since);
  }
  const { deed, isEcho, isSecondTap } = present;
  present.isSecondTap = false;
  present.deed = answered.at(-1)?.deed ?? deed;
  present.isEcho = answered.some(turn => turn.answer === stem && turn.deed.isEcho);
  try {
    handle();
  } finally {
    Object.assign(present, { deed, isEcho, isSecondTap });
  }
  for (const turn of answered) {
    // It has asked for more.
    if (turns.get(turn.deed.whose) !== turn) continue;
    clearTimeout(turn.timer);
    const rest = turn.answer === stem || !turn.answer ? BURST : GRACE;
    turn.timer = setTimeout(end, rest, turn.deed.whose);
  }
}
