/*
 * Runs plot scripts made of stub steps and compares the order of events. Steps and listeners write
 * to one shared log, which is emptied before each test. Frames don't pass by themselves:
 * `runFrame` advances the script, so a test can check what happens before and after a frame.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { runFrame } from './frame';
import { GameLog } from './log';
import { PlotEvent } from './PlotEvent';
import { PlotScript, type PlotStepRecord } from './PlotScript';
import { PlotStepBase } from './PlotStepBase';

let log: string[];

/** A step that ends as soon as `operate` returns. */
class Say extends PlotStepBase {
  override operate(instant = true): void {
    super.operate(instant);
    // The "!" would reveal a step that had already ended inside `super.operate`. No expected log
    // contains it, so even an instant step must still be operating here.
    log.push(`${this.tag}${this.operating ? '' : '!'}`);
  }
  override skip(breakOff = false): void {
    // Logs only steps that are skipped without having started. Skipping a step in progress leaves
    // no entry.
    if (!this.operating) log.push(`skip ${this.tag}`);
    super.skip(breakOff);
  }
}
/** A step that ends when `finish` is called. */
class Wait extends Say {
  override operate(): void {
    super.operate(false);
  }
}
class Unskippable extends Wait {
  override canSkip(): boolean {
    return false;
  }
}
/**
 * Fails in `skip` too, so the script must get past a step that can't even be skipped.
 */
class Broken extends PlotStepBase {
  override operate(): void {
    throw new Error('broken');
  }
  override skip(): void {
    throw new Error('broken too');
  }
}
for (const [code, type] of Object.entries({ say: Say, wait: Wait, firm: Unskippable, broken: Broken })) {
  PlotScript.registerStepType(code, type);
}

function script(...steps: PlotStepRecord[]): PlotScript {
  const made = new PlotScript();
  made.parseJson({ steps });
  // The listeners are added before the caller can start the script, so the log also catches
  // `plotStart`.
  for (const type of [PlotEvent.PLOT_START, PlotEvent.PLOT_FINISH, PlotEvent.PLOT_ABORT]) {
    made.addListener(type, event => log.push(event.type));
  }
  return made;
}

beforeEach(() => {
  log = [];
});

test('the next step never starts inside the finish method of the previous step', () => {
  const plot = script({ type: 'say' }, { type: 'wait' }, { type: 'say' });
  plot.start();
  expect(log).toEqual(['plotStart']);
  runFrame();
  // One frame is enough for the instant step 1 to end and step 2 to start.
  expect(log).toEqual(['plotStart', '1', '2']);
  expect([plot.isStepDoing(1), plot.getDoingSteps().length]).toEqual([true, 1]);
  plot.stepList[1].finish();
  // Finishing a step twice must not advance the script twice. The log stays at three entries until
  // the next frame.
  plot.stepList[1].finish();
  expect(log).toHaveLength(3);
  runFrame();
  expect(log.slice(3)).toEqual(['3', 'plotFinish']);
});

test('a step starts when the step named by its "after" has ended, even if other steps are still in progress', () => {
  const plot = script(
    { type: 'wait', tag: 'a' },
    { type: 'wait' },
    { type: 'wait', after: 'a' },
    { type: 'say' },
  );
  plot.start();
  runFrame();
  plot.getStepByTag('a')!.finish();
  runFrame();
  // Indexes count from 0, whereas the default tags in the log count from 1: indexes 1 and 2 are
  // the steps logged as "2" and "3".
  expect(plot.getDoingSteps().map(step => step.index)).toEqual([1, 2]);
  plot.stepList[2].finish();
  runFrame();
  // Step 4 has no `after` and follows step 3, although step 2 is still in progress. That open step
  // is also why `plotFinish` is missing.
  expect(log).toEqual(['plotStart', 'a', '2', '3', '4']);
});

test('if all remaining steps wait for each other, the first of them starts', () => {
  // Step "b" follows the step before it by default, while that step waits for "b", so neither
  // could start.
  const plot = script({ type: 'say', after: 'b' }, { type: 'say', tag: 'b' });
  plot.start();
  runFrame();
  expect(log).toEqual(['plotStart', '1', 'b', 'plotFinish']);
});

test('`skipMode` skips all steps that can be skipped', () => {
  const plot = script({ type: 'wait' }, { type: 'say' }, { type: 'firm' }, { type: 'wait' });
  plot.start();
  runFrame();
  plot.skipMode = true;
  runFrame();
  // Step 1 was in progress and is skipped without an entry, step 2 is skipped before it starts,
  // and step 3 refuses to be skipped and holds up step 4 until it finishes.
  expect(log).toEqual(['plotStart', '1', 'skip 2', '3']);
  plot.stepList[2].finish();
  runFrame();
  expect(log.slice(4)).toEqual(['skip 4', 'plotFinish']);
});

test('start(true) returns to the first step without a second start event, and abort ends the script', () => {
  const plot = script({ type: 'say' }, { type: 'wait' });
  plot.start();
  runFrame();
  plot.start();
  plot.start(true);
  runFrame();
  expect(log).toEqual(['plotStart', '1', '2', '1', '2']);
  plot.abort();
  runFrame();
  // The frame after `abort` adds neither another step nor `plotFinish`.
  expect(log.slice(5)).toEqual(['plotAbort']);
});

test('steps of unknown types and steps that throw are skipped and logged', () => {
  const write = vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  const plot = script({ type: 402 }, { type: 'broken' }, { type: 'say' });
  // The record of unknown type 402 is already dropped during parsing. The remaining steps are
  // numbered without it, so the last one is logged as "2".
  expect(plot.stepCount).toBe(2);
  plot.start();
  runFrame();
  expect(log).toEqual(['plotStart', '2', 'plotFinish']);
  expect(write).toHaveBeenCalledTimes(3);
  write.mockRestore();
});

test('a script without steps finishes immediately', () => {
  const plot = script({ type: 'wait' });
  // Empties the list after parsing; the `wait` step would otherwise keep the script from
  // finishing.
  plot.stepList.length = 0;
  plot.start();
  runFrame();
  expect(log).toEqual(['plotStart', 'plotFinish']);
});
