import { beforeEach, expect, test, vi } from 'vitest';
import { runFrame } from './frame';
import { GameLog } from './log';
import { PlotEvent } from './PlotEvent';
import { PlotScript, type PlotStepRecord } from './PlotScript';
import { PlotStepBase } from './PlotStepBase';

let log: string[];

/** Ends at once, after its own work. */
class Say extends PlotStepBase {
  override operate(instant = true): void {
    super.operate(instant);
    log.push(`${this.tag}${this.operating ? '' : '!'}`);
  }
  override skip(breakOff = false): void {
    if (!this.operating) log.push(`skip ${this.tag}`);
    super.skip(breakOff);
  }
}
/** Waits for `finish`. */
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
  for (const type of [PlotEvent.PLOT_START, PlotEvent.PLOT_FINISH, PlotEvent.PLOT_ABORT]) {
    made.addListener(type, event => log.push(event.type));
  }
  return made;
}

beforeEach(() => {
  log = [];
});

test('steps follow each other once the last callback has returned', () => {
  const plot = script({ type: 'say' }, { type: 'wait' }, { type: 'say' });
  plot.start();
  expect(log).toEqual(['plotStart']);
  runFrame();
  expect(log).toEqual(['plotStart', '1', '2']);
  expect([plot.isStepDoing(1), plot.getDoingSteps().length]).toEqual([true, 1]);
  plot.stepList[1].finish();
  plot.stepList[1].finish();
  expect(log).toHaveLength(3);
  runFrame();
  expect(log.slice(3)).toEqual(['3', 'plotFinish']);
});

test('a step can follow an earlier one, beside others in progress', () => {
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
  expect(plot.getDoingSteps().map(step => step.index)).toEqual([1, 2]);
  plot.stepList[2].finish();
  runFrame();
  expect(log).toEqual(['plotStart', 'a', '2', '3', '4']);
});

test('steps that wait for each other start all the same', () => {
  const plot = script({ type: 'say', after: 'b' }, { type: 'say', tag: 'b' });
  plot.start();
  runFrame();
  expect(log).toEqual(['plotStart', '1', 'b', 'plotFinish']);
});

test('skip mode ends what may be skipped', () => {
  const plot = script({ type: 'wait' }, { type: 'say' }, { type: 'firm' }, { type: 'wait' });
  plot.start();
  runFrame();
  plot.skipMode = true;
  runFrame();
  expect(log).toEqual(['plotStart', '1', 'skip 2', '3']);
  plot.stepList[2].finish();
  runFrame();
  expect(log.slice(4)).toEqual(['skip 4', 'plotFinish']);
});

test('restarting goes back to the first step without a second start event; aborting ends for good', () => {
  const plot = script({ type: 'say' }, { type: 'wait' });
  plot.start();
  runFrame();
  plot.start();
  plot.start(true);
  runFrame();
  expect(log).toEqual(['plotStart', '1', '2', '1', '2']);
  plot.abort();
  runFrame();
  expect(log.slice(5)).toEqual(['plotAbort']);
});

test('unknown kinds are left out and broken steps passed over, with a line in the log', () => {
  const write = vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  const plot = script({ type: 402 }, { type: 'broken' }, { type: 'say' });
  expect(plot.stepCount).toBe(2);
  plot.start();
  runFrame();
  expect(log).toEqual(['plotStart', '2', 'plotFinish']);
  expect(write).toHaveBeenCalledTimes(3);
  write.mockRestore();
});

test('an emptied script finishes', () => {
  const plot = script({ type: 'wait' });
  plot.stepList.length = 0;
  plot.start();
  runFrame();
  expect(log).toEqual(['plotStart', 'plotFinish']);
});
