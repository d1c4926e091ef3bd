import { engineTime } from './clock';
import { type Handler, Listeners } from './Listeners';
import { guarded } from './log';

/** What others hang into the frame, besides ticks and deferred calls. */
export type Phase = 'tweens' | 'layout' | 'drawing';

interface Call {
  fn: Handler;
  owner: unknown;
  values: unknown[];
}

const ticks = new Listeners();
const phases: Record<Phase, Listeners> = {
  tweens: new Listeners(),
  layout: new Listeners(),
  drawing: new Listeners(),
};
const time: [number] = [0];
let frame = 0;
let interval = 0;

let deferred: Call[] = [];
const merged: (Call & { since: number })[] = [];

/** Frames begun so far. */
export function frameNumber(): number {
  return frame;
}

/** Milliseconds since the last frame began: what can wait asks whether this one has had enough. */
export function frameAge(): number {
  return engineTime() - time[0];
}

/** Milliseconds between the beginnings of the last two frames. */
export function frameInterval(): number {
  return interval;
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

/** Calls `fn` at the end of this frame, before it is drawn; from inside such a call, at the end of the next. */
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

/** One frame, in the order on which all code relies. */
export function runFrame(now = engineTime()): void {
  frame++;
  interval = now - time[0];
  time[0] = now;
  ticks.emit(time);
  phases.tweens.emit(time);
  runMerged();
  runDeferred();
  phases.layout.emit(time);
  phases.drawing.emit(time);
}

function runMerged(): void {
  let due = 0;
  while (due < merged.length && merged[due].since < frame) due++;
  if (due) for (const call of merged.splice(0, due)) guarded(call.fn, call.owner, ...call.values);
}

function runDeferred(): void {
  if (!deferred.length) return;
  const calls = deferred;
  deferred = [];
  for (const call of calls) guarded(call.fn, call.owner, ...call.values);
}
