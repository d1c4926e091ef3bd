import { engineTime } from './clock';
import { type Handler, Listeners } from './Listeners';
import { guarded } from './log';

/** Phases of a frame to which other code can add functions. "planning" only runs in `prepareFrame`. */
export type Phase = 'tweens' | 'layout' | 'planning' | 'drawing';

/** Number of frames over which `framePace` is averaged. */
const PACE_FRAMES = 16;
/** Maximum duration in milliseconds that `framePace` counts for a frame, so that a single pause has little effect. */
const LONGEST_COUNTED = 60;
/**
 * Maximum number of rounds of `callAhead` functions between two frames. A function that is added during a round runs in
 * the next round.
 */
const LONGEST_CHAIN = 8;
/** Number of frames whose time is kept for `seenAt`. This is enough for more than a second. */
const KEPT_FRAMES = 80;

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
/** Engine time at which the current frame has started. An array, because `emit` takes a list of arguments. */
const time: [number] = [0];
let frame = 0;
let pace = 1000 / 60;
let isInFrame = false;
/** Engine times at which the latest frames were drawn. */
const drawnAt: number[] = [];
let willPrepare = false;

/** Functions from `callLater`. */
const deferred: Call[] = [];
/** Functions from `callAhead`. */
const ahead: Call[] = [];
/** Functions from `callNextFrame`. `since` is the number of the frame in which the function was added. */
const merged: (Call & { since: number })[] = [];

/** Milliseconds since the current frame began. Less urgent work can check this value and wait. */
export function frameAge(): number {
  return engineTime() - time[0];
}

/**
 * Returns when a change that was made at this time has become visible. On a busy phone, this can be much later. Returns
 * infinity if the change isn't visible yet.
 */
export function seenAt(time: number): number {
  if (!drawnAt.length || time < drawnAt[0]) return time;
  return drawnAt.find(end => end > time) ?? Number.POSITIVE_INFINITY;
}

/** Average duration of the latest frames in milliseconds. A single long frame has little effect. */
export function framePace(): number {
  return pace;
}

/**
 * Calls `fn` in each frame with the engine time. Used by timers, scenes and everything that moves by itself.
 */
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
 * Calls `fn` at the end of the current frame, before the frame is drawn. If `fn` calls `callLater` again, the new
 * function runs at the end of the next frame. Scenes, characters and loaded files use this function to be up to date in
 * the current frame. The class `CallLater` is different: it calls functions in the next frame.
 */
export function callLater<A extends unknown[]>(
  fn: (...values: A) => unknown,
  owner?: unknown,
  ...values: A
): void {
  deferred.push({ fn: fn as Handler, owner, values });
}

/**
 * Calls `fn` in the next frame. Several calls with the same function and owner are merged into one, which gets the
 * latest values.
 */
export function callNextFrame(fn: Handler, owner: unknown, values: unknown[]): void {
  const waiting = merged.find(call => call.fn === fn && call.owner === owner);
  if (waiting) waiting.values = values;
  else merged.push({ fn, owner, values, since: frame });
}

/**
 * Calls `fn` before the next frame, and then prepares the next frame like `prepareFrame`. Several calls with the same
 * function and owner are merged into one. Used to create the views that the next frame shows.
 */
export function callAhead(fn: () => unknown, owner?: unknown): void {
  if (!ahead.some(call => call.fn === fn && call.owner === owner)) ahead.push({ fn, owner, values: [] });
  prepareFrame();
}

/**
 * Updates the layout and prepares the drawing immediately after the current task or frame, instead of in the next
 * frame. Call this function after adding many objects, such as a window: the next frame then only has to draw them.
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

/** Runs a frame. All code relies on the order of its phases. */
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
  drawnAt.push(engineTime());
  if (drawnAt.length > KEPT_FRAMES) drawnAt.shift();
}

function runMerged(): void {
  let due = 0;
  while (due < merged.length && merged[due].since < frame) due++;
  if (due) for (const call of merged.splice(0, due)) guarded(call.fn, call.owner, ...call.values);
}

/** Runs and removes all calls. Calls added meanwhile stay in the list. */
function runCalls(calls: Call[]): void {
  if (calls.length) for (const call of calls.splice(0)) guarded(call.fn, call.owner, ...call.values);
}
