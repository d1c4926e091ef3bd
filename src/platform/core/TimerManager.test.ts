/*
 * Tests `TimerManager` on a simulated clock and stage, so no test waits for real time.
 * `beforeEach` resets the clock, the call list and the static state that all tests share. Tests
 * then add tasks, and `updateAt` moves the clock and triggers one update per given time. Tasks
 * made with `note` append their text to `calls`, which shows both what ran and in which order. The
 * expected times include the 10 ms by which a task may run early.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { GameLog } from './log';
import { TimerManager } from './TimerManager';

/**
 * Vitest moves `vi.mock` above the imports, so the object that its factory uses has to be hoisted
 * as well.
 */
const clock = vi.hoisted(() => ({ now: 0 }));
vi.mock('./clock', () => ({ engineTime: () => clock.now }));

class FakeStage {
  frameRate = 60;
  readonly handlers: Record<string, () => void> = {};
  addListener(type: string, fn: (event: any) => unknown, owner?: unknown) {
    // Keeps one handler per event type, already bound to its owner, so that a test can fire the
    // event with a plain call.
    this.handlers[type] = () => fn.call(owner, undefined);
  }
  removeListener() {}
}

let stage: FakeStage;
let calls: string[];
const note = (text: string) => () => calls.push(text);

/** Runs an update at each of these engine times. Returns the times at which a task was called. */
function updateAt(...times: number[]): number[] {
  // The filter callback does the work: it moves the clock and runs the update. A time is listed
  // once even if several calls happen in that update.
  return times.filter(time => {
    const before = calls.length;
    clock.now = time;
    TimerManager.onFrame();
    return calls.length > before;
  });
}

beforeEach(() => {
  clock.now = 0;
  calls = [];
  stage = new FakeStage();
  TimerManager.initialize(stage);
  TimerManager.deactiveFrameRate = 0;
  TimerManager.activateCallback = undefined;
  // `initialize` doesn't reset the active flag, so a test that ended in the background would
  // affect the next one. The callback is cleared first so that this event can't call it.
  stage.handlers.activate();
});

describe('TimerManager with cycle tasks', () => {
  // A task runs once the time plus 10 reaches its due time. After the pause, 3500 + 10 is rounded
  // down to 3000, so the next call is due at 4000 and runs from 3990. With 41 ms, the due times
  // 41, 82 and 123 are first reached at 33, 83 and 117.
  test.each([
    ['run up to 10 ms early', 1000, [984, 989, 990, 1989, 1990, 2100, 2990], [990, 1990, 2990]],
    ['run once after a long pause, then at the usual times', 1000, [3500, 3600, 3989, 3990], [3500, 3990]],
    ['run at the next update if the interval is 10 ms or less', 10, [0, 1, 10, 20], [0, 10, 20]],
    ['run every 41 ms at 60 frames a second', 41, [17, 33, 50, 67, 83, 100, 117], [33, 83, 117]],
  ])('cycle tasks %s', (_name, interval, updates, expected) => {
    TimerManager.addCycleTask(interval, note('x'), null, 0, 'task');
    expect(updateAt(...updates)).toEqual(expected);
  });

  test('a task keeps its due time when it is added again unchanged', () => {
    // The same function object has to be passed again, because a new closure would count as a
    // changed task.
    const tick = note('x');
    TimerManager.addCycleTask(1000, tick, null, 0, 'task');
    updateAt(995);
    expect(TimerManager.getLastCycleTime('task')).toBe(1000);
    clock.now = 1300;
    expect(TimerManager.addCycleTask(1000, tick, null, 0, 'task')).toBe('task');
    expect(TimerManager.getLastCycleTime('task')).toBe(1000);
    TimerManager.addCycleTask(1000, tick, null, 1, 'task');
    expect(TimerManager.getLastCycleTime('task')).toBe(1300);
  });

  test('tasks with the same interval are due at different times if they were added at different times', () => {
    TimerManager.addCycleTask(1000, note('a'), null, 0, 'a');
    clock.now = 500;
    TimerManager.addCycleTask(1000, note('b'), null, 0, 'b');
    // Both tasks share one group, whose next time follows its earliest task: after `a` runs at
    // 1000, `b` still counts from 500, so the group is due at 1500.
    updateAt(1000, 1500, 2000, 2500);
    expect(calls).toEqual(['a', 'b', 'a', 'b']);
  });

  test('a new task is first due after a full interval, even if it replaces a removed task', () => {
    TimerManager.addCycleTask(1000, note('old'), null, 0, 'task');
    TimerManager.removeTask('task');
    clock.now = 900;
    TimerManager.addCycleTask(1000, note('new'), null, 0, 'task');
    expect(updateAt(1000, 1889, 1890)).toEqual([1890]);
  });
});

describe('TimerManager with frame tasks', () => {
  // Due frames are (gap + 10) / 16.67, at most 6. For 45 ms that is 3.3, and the started fourth
  // frame counts too, so the task runs 4 times.
  test.each([
    [17, 1, 1],
    [100, 1, 6],
    [1000, 1, 6],
    [45, 1, 4],
  ])(
    'after a pause of %i ms, a task runs %i time, and a task with `keepFps` %i times',
    (gap, plain, kept) => {
      TimerManager.addFrameTask(note('plain'), null, 0, false, 'plain');
      TimerManager.addFrameTask(note('kept'), null, 0, true, 'kept');
      updateAt(gap);
      expect(calls.filter(name => name === 'plain')).toHaveLength(plain);
      expect(calls.filter(name => name === 'kept')).toHaveLength(kept);
    },
  );

  test('`lastActiveFrameCost` is the real frame time in the first call, and 0 in calls for missed frames', () => {
    const costs: number[] = [];
    TimerManager.addFrameTask(() => costs.push(TimerManager.lastActiveFrameCost), null, 0, true, 'task');
    updateAt(45);
    expect(costs).toEqual([45, 0, 0, 0]);
  });

  test('a task with `keepFps` also runs for missed frames while the app is in the background', () => {
    TimerManager.deactiveFrameRate = 10;
    stage.handlers.deactivate();
    expect(stage.frameRate).toBe(10);
    TimerManager.addFrameTask(note('plain'), null, 0, false, 'plain');
    TimerManager.addFrameTask(note('kept'), null, 0, true, 'kept');
    // At 10 frames a second the stage needs 100 ms, and 60 + 10 is too early for `plain`. At the
    // normal rate 70 / 16.67 = 4.2 frames are due, which gives 5 calls.
    updateAt(60);
    expect(calls).toEqual(['kept', 'kept', 'kept', 'kept', 'kept']);
  });

  test('tasks run in descending order of priority', () => {
    for (const priority of [1, 3, 2])
      TimerManager.addFrameTask(note(`${priority}`), null, priority, false, `p${priority}`);
    updateAt(17);
    expect(calls).toEqual(['3', '2', '1']);
  });
});

describe('TimerManager during an update', () => {
  test('a removed task is not called, and a new one is called in the next update', () => {
    TimerManager.addFrameTask(note('gone'), null, 0, false, 'gone');
    TimerManager.addFrameTask(note('old'), null, 0, false, 'swapped');
    TimerManager.addFrameTask(
      () => {
        TimerManager.removeTask('first');
        TimerManager.removeTask('gone');
        // The new task reuses the object of a removed task.
        TimerManager.addFrameTask(note('new'), null, 0, false, 'swapped');
        // Due at 17 + 5 = 22, which is within the tolerance of the current update. Only the check
        // for tasks born in this update holds it back.
        TimerManager.addCycleTask(5, note('cycle'), null, 0, 'cycle');
      },
      null,
      1,
      false,
      'first',
    );
    updateAt(17);
    expect(calls).toEqual([]);
    updateAt(34);
    expect(calls).toEqual(['new', 'cycle']);
  });

  test('a task that throws is logged, and the other tasks still run', () => {
    const write = vi.spyOn(GameLog, 'write').mockImplementation(() => {});
    const fail = () => {
      throw new Error('broken');
    };
    TimerManager.addFrameTask(fail, null, 9, false, 'frame');
    TimerManager.addCycleTask(10, fail, null, 9, 'cycle');
    TimerManager.addCycleTask(1000, fail, null, 9, 'slow');
    TimerManager.addCycleTask(1000, note('x'), null, 0, 'x');
    expect(updateAt(1000, 1020, 2000)).toEqual([1000, 2000]);
    expect(TimerManager.getLastCycleTime('slow')).toBe(2000);
    // `frame` and `cycle` fail in all three updates and `slow` in two, so 3 + 3 + 2 = 8. The due
    // time of `slow` moves on despite the exception.
    expect(write).toHaveBeenCalledTimes(8);
    write.mockRestore();
  });
});

test('a cycle task replaces the frame task with the same ID', () => {
  const owner = { hashCode: 7 };
  expect(TimerManager.addFrameTask(note('frame'), owner)).toBe(7);
  TimerManager.addCycleTask(10, note('cycle'), owner);
  updateAt(17);
  expect(calls).toEqual(['cycle']);
  TimerManager.removeTask(7);
  expect([TimerManager.hasTask(7), TimerManager.getLastCycleTime(7)]).toEqual([false, -1]);
});

// The arguments have to be checked before the previous task is removed, otherwise a failed call
// would lose it.
test('adding a task with invalid arguments throws an error, and keeps the existing task with the same ID', () => {
  TimerManager.addCycleTask(10, note('x'), null, 0, 'task');
  expect(() => TimerManager.addCycleTask(0, note('x'), null, 0, 'task')).toThrow('Interval should be > 0');
  expect(() => TimerManager.addCycleTask(Number.NaN, note('x'), null, 0, 'task')).toThrow('Interval');
  expect(() => TimerManager.addFrameTask(null as any, null, 0, false, 'task')).toThrow('Callback is null');
  expect(() => TimerManager.addFrameTask(note('x'))).toThrow('without an ID');
  expect(TimerManager.hasTask('task')).toBe(true);
});

describe('TimerManager.stageFrameRate', () => {
  test('the frame rate stays the same in the background if `deactiveFrameRate` is 0', () => {
    const told: boolean[] = [];
    TimerManager.activateCallback = () => told.push(TimerManager.isActive);
    // The second `deactivate` changes nothing, so the callback is told of only two changes.
    for (const type of ['deactivate', 'deactivate', 'activate']) stage.handlers[type]();
    expect([told, stage.frameRate]).toEqual([[false, true], 60]);
  });

  test('a frame rate that is set in the background applies when the focus returns', () => {
    TimerManager.deactiveFrameRate = 15;
    stage.handlers.deactivate();
    TimerManager.stageFrameRate = 30;
    // Rates that aren't positive are ignored, so 30 remains the rate to restore.
    TimerManager.stageFrameRate = -1;
    expect(stage.frameRate).toBe(15);
    stage.handlers.activate();
    expect(stage.frameRate).toBe(30);
  });
});
