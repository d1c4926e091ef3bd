import { chromium } from 'playwright-core';
import { sparePixels } from '../tests/browser/sparePixels';
import { startGame } from '../tests/browser/startGame';
import { findChromium } from '../tools/chromium';
import { enterFight, FIGHT_BEGINS, loseToBoss, playRounds } from './playRounds';
import { visitWindows } from './visitWindows';

// Plays the built client from the first wave to the second map, opens some windows for the first time, and loses to a
// boss. This takes about four minutes. A trace records all frames and tasks of the page's main thread, starting when the
// loading screen closes.
//
// All times are CPU times of the main thread. They include garbage collection and page faults, but not the time of other
// programs. The results have three parts:
// - Script of a frame: animation frame callbacks and the promises that they resolve.
// - Other work: all other tasks (socket, timer, tap, loaded file, garbage collection) and the browser's own part of a
//   frame. Includes the work of the trace and of the benchmark itself.
// - From frame to frame: the sum of both. Also shows work that was only moved out of the frame.
//
// The benchmark doesn't measure other threads (decoding, sound) or the graphics card. The graphics card needs most time
// for new shaders, so the benchmark counts them. "New objects" are the objects on the script's heap, without the content
// of typed arrays and pictures.

const BUDGET = 8;
const NEW_SHADER = 'new shader';
const FIGHT_ENDS = 'fight ends';

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Start of the event in microseconds. */
  ts: number;
  /** Duration of the event in microseconds. */
  dur?: number;
  /** CPU time of the event in microseconds. */
  tdur?: number;
  args: { data?: { message?: string }; usedHeapSizeBefore: number; usedHeapSizeAfter: number };
}

export async function run() {
  const events = ofTheFight(await traceFight());
  const { scripts, others, wholes, collected } = timesOf(events);
  const seconds = (events.at(-1)!.ts - events[0].ts) / 1e6;
  const over = (times: number[]) => times.filter(time => time > BUDGET).length;
  return [
    { name: 'frames of a fight', value: scripts.length / 1000, unit: 'thousand' },
    { name: '  a second', value: scripts.length / seconds },
    { name: 'script of a frame, median', value: rank(scripts, 0.5), unit: 'ms' },
    { name: '  99th percentile', value: rank(scripts, 0.99), unit: 'ms' },
    { name: '  longest', value: rank(scripts, 1), budget: BUDGET, unit: 'ms' },
    {
      name: '    of that, garbage collection',
      value: collected[scripts.indexOf(rank(scripts, 1))],
      unit: 'ms',
    },
    { name: `  over ${BUDGET} ms`, value: over(scripts), unit: 'frames' },
    { name: 'other work, longest', value: rank(others, 1), unit: 'ms' },
    { name: `  over ${BUDGET} ms`, value: over(others), unit: 'tasks' },
    { name: 'from frame to frame, 99th percentile', value: rank(wholes, 0.99), unit: 'ms' },
    { name: '  longest', value: rank(wholes, 1), unit: 'ms' },
    { name: 'new objects a frame', value: bytesAFrame(events) / 1024, unit: 'KB' },
    { name: 'new shaders in the fight', value: events.filter(stamped(NEW_SHADER)).length, budget: 0 },
  ];
}

async function traceFight(): Promise<TraceEvent[]> {
  const executablePath = findChromium();
  if (!executablePath) throw new Error('Chromium not found: add it to the PATH or set CHROMIUM');
  const game = await startGame({ built: true });
  // Allows sounds before the first tap.
  const browser = await chromium.launch({
    executablePath,
    args: ['--autoplay-policy=no-user-gesture-required'],
  });
  try {
    const context = await browser.newContext({ viewport: { width: 750, height: 1206 }, hasTouch: true });
    await sparePixels(context);
    await context.addInitScript(`
      // Switches off the log of remote calls, which takes time. Only developers have this log.
      console.debug = () => {};
      const { linkProgram } = WebGL2RenderingContext.prototype;
      WebGL2RenderingContext.prototype.linkProgram = function (program) {
        console.timeStamp('${NEW_SHADER}');
        linkProgram.call(this, program);
      };`);
    const page = await context.newPage();
    const errors: string[] = [];
    page.on('pageerror', error => errors.push(error.message));
    page.on('console', message => message.type() === 'error' && errors.push(message.text()));
    await browser.startTracing(page, {
      categories: ['devtools.timeline', 'disabled-by-default-devtools.timeline'],
    });
    await enterFight(page, game.address);
    await playRounds(page, game.address);
    await visitWindows(page);
    await loseToBoss(page, game.address);
    await page.evaluate(`console.timeStamp('${FIGHT_ENDS}')`);
    if (errors.length) throw new Error(errors[0]);
    return JSON.parse(String(await browser.stopTracing())).traceEvents;
  } finally {
    await browser.close();
    await game.stop();
  }
}

function stamped(message: string): (event: TraceEvent) => boolean {
  return ({ name, args }) => name === 'TimeStamp' && args.data?.message === message;
}

/**
 * Returns the events of the main thread during the fight, sorted by time. A task comes before the events that it
 * contains.
 */
function ofTheFight(trace: TraceEvent[]): TraceEvent[] {
  const [first, last] = [FIGHT_BEGINS, FIGHT_ENDS].map(message => trace.find(stamped(message)));
  if (!first || !last) throw new Error('The trace lacks its first or last mark');
  const events = trace
    .filter(({ pid, tid, ts }) => pid === first.pid && tid === first.tid && ts <= last.ts)
    .sort((a, b) => a.ts - b.ts || (b.dur ?? 0) - (a.dur ?? 0));
  return events.slice(events.findLastIndex(({ name, ts }) => name === 'RunTask' && ts <= first.ts));
}

const isCollection = (name: string) => name === 'MinorGC' || name === 'MajorGC';

/** Returns the CPU times of the events in milliseconds. */
function timesOf(events: TraceEvent[]) {
  const tasks: { time: number; script?: number; collected: number }[] = [];
  for (const { name, tdur = 0 } of events) {
    const task = tasks.at(-1)!;
    if (name === 'RunTask') tasks.push({ time: tdur / 1000, collected: 0 });
    else if (isCollection(name)) task.collected += tdur / 1000;
    else if (name === 'FireAnimationFrame') task.script = (task.script ?? 0) + tdur / 1000;
  }
  const scripts = tasks.flatMap(({ script }) => script ?? []);
  if (!scripts.some(time => time > 0)) throw new Error('The trace contains no CPU times');
  const wholes = [0];
  for (const { time, script } of tasks) {
    if (script === undefined) wholes[wholes.length - 1] += time;
    else wholes.push(time);
  }
  const collected = tasks.flatMap(task => (task.script === undefined ? [] : task.collected));
  return { scripts, collected, others: tasks.map(({ time, script = 0 }) => time - script), wholes };
}

/**
 * Returns the average number of bytes that are allocated in a frame. Adds up the growth of the heap between garbage
 * collections.
 */
function bytesAFrame(events: TraceEvent[]): number {
  const collections = events.filter(({ name }) => isCollection(name));
  let bytes = 0;
  for (let i = 1; i < collections.length; i++)
    bytes += collections[i].args.usedHeapSizeBefore - collections[i - 1].args.usedHeapSizeAfter;
  const between = events.slice(events.indexOf(collections[0]), events.indexOf(collections.at(-1)!));
  return bytes / timesOf(between.slice(between.findIndex(({ name }) => name === 'RunTask'))).scripts.length;
}

function rank(times: number[], share: number): number {
  return times.toSorted((a, b) => a - b)[Math.ceil(share * times.length) - 1];
}
