import { engineTime } from './clock';
import { type Handler, Listeners } from './Listeners';
import { guarded } from './log';

/** What others hang into the frame, besides ticks and deferred calls. Only `prepareFrame` has "planning" by itself. */
export type Phase = 'tweens' | 'layout' | 'planning' | 'drawing';

/** About so many frames make the pace, and none counts as longer than so many milliseconds. */
const PACE_FRAMES = 16;
const LONGEST_COUNTED = 60;
/** Calls ahead that ask for further ones: so many follow each other in one pause, the rest begin the next frame. */
const LONGEST_CHAIN = 8;

interface Call {
  fn: Handler;
  owner: unknown;
  values: unknown[];
}

const ticks = new Listeners();
const phases: Record<Phase, Listeners> = {
  tweens: new Listeners(),
  layout: new Listeners(),
  planning: new Listeners(),
  drawing: new Listeners(),
};
const time: [number] = [0];
let frame = 0;
let pace = 1000 / 60;
let isInFrame = false;
let willPrepare = false;

const deferred: Call[] = [];
const ahead: Call[] = [];
const merged: (Call & { since: number })[] = [];

/** Milliseconds since the last frame began: what can wait asks whether this one has had enough. */
export function frameAge(): number {
  return engineTime() - time[0];
}

/** Milliseconds from frame to frame of late. A single stall hardly moves it. */
export function framePace(): number {
  return pace;
}

/** Calls `fn` at each engine update with the engine time: timers, scene steps, anything that moves by itself. */
export function addTick(fn: (now: number) => unknown, owner?: unknown): void {
  ticks.add(fn, owner);
}

export function removeTick(fn: (now: number) => unknown, owner?: unknown): void {
  ticks.remove(fn, owner);
}

export function onPhase(phase: Phase, fn: (now: number) => unknown, owner?: unknown): void {
  phases[phase].add(fn, owner);
}

export function onLayout(fn: (now: number) => unknown, owner?: unknown): void {
  onPhase('layout', fn, owner);
}

/**
 * Calls `fn` at the end of this frame, before it is drawn; from inside such a call, at the end of the next. For
 * scenes, figures and loads, which must be right in the frame that shows them.
 */
export function callLater<A extends unknown[]>(
  fn: (...values: A) => unknown,
  owner?: unknown,
  ...values: A
): void {
  deferred.push({ fn: fn as Handler, owner, values });
}

/** Calls `fn` in the next frame, once for the same function and owner; the values given last count. */
export function callNextFrame(fn: Handler, owner: unknown, values: unknown[]): void {
  const waiting = merged.find(call => call.fn === fn && call.owner === owner);
  if (waiting) waiting.values = values;
  else merged.push({ fn, owner, values, since: frame });
}

/**
 * Calls `fn` between two frames, once for the same function and owner, and prepares the frame: for building what is
 * to show in it. A frame that comes before the pause does begins with the call.
 */
export function callAhead(fn: () => unknown, owner?: unknown): void {
  if (!ahead.some(call => call.fn === fn && call.owner === owner)) ahead.push({ fn, owner, values: [] });
  prepareFrame();
}

/**
 * For whatever may bring a whole screen. It is laid out, and its drawing planned, as soon as the running code and
 * its frame have ended: the rest of the pause serves for its texts, and the next frame has only to draw it.
 */
export function prepareFrame(): void {
  if (willPrepare) return;
  willPrepare = true;
  if (isInFrame) setTimeout(prepare);
  else queueMicrotask(prepare);
}

function prepare(): void {
  if (!willPrepare) return;
  for (let link = 0; link < LONGEST_CHAIN; link++) runCalls(ahead);
  phases.layout.emit(time);
  phases.planning.emit(time);
  willPrepare = false;
}

/** One frame, in the order on which all code relies. */
export function runFrame(now = engineTime()): void {
  frame++;
  pace += (Math.min(now - time[0], LONGEST_COUNTED) - pace) / PACE_FRAMES;
  time[0] = now;
  willPrepare = false;
  isInFrame = true;
  runCalls(ahead);
  ticks.emit(time);
  phases.tweens.emit(time);
  runMerged();
  runCalls(deferred);
  phases.layout.emit(time);
  phases.drawing.emit(time);
  isInFrame = false;
}

function runMerged(): void {
  let due = 0;
  while (due < merged.length && merged[due].since < frame) due++;
  if (due) for (const call of merged.splice(0, due)) guarded(call.fn, call.owner, ...call.values);
}

/** What they add waits for the next time. */
function runCalls(calls: Call[]): void {
  if (calls.length) for (const call of calls.splice(0)) guarded(call.fn, call.owner, ...call.values);
}
