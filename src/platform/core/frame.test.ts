/*
 * Runs frames by hand and checks, from the texts in `calls`, which functions ran and in what
 * order. The queues and listeners of `frame.ts` are shared by all tests here. The phase functions
 * added in the first test are never removed, so later tests skip their texts by slicing or
 * filtering.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { CallLater } from './CallLater';
import { addTick, callAhead, callLater, framePace, onLayout, onPhase, removeTick, runFrame } from './frame';
import { GameLog } from './log';

let calls: string[] = [];
const note = (text: string) => calls.push(text);

/** Runs a frame and returns the texts that its functions have passed to `note`. */
function nextFrame(): string[] {
  calls = [];
  runFrame(0);
  return calls;
}

beforeEach(() => {
  // Flushes functions that an earlier test left in the queues.
  nextFrame();
});

test('a frame runs its phases in order, even if a function throws', () => {
  const write = vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  onPhase('drawing', () => note('drawing'));
  onLayout(() => note('layout'));
  onPhase('tweens', () => note('tweens'));
  const tick = () => {
    note('tick');
    callLater(note, null, 'deferred');
    throw new Error('broken');
  };
  addTick(tick);
  // The phases were filled in a different order, so this order comes from `runFrame`. A function
  // deferred by a tick still runs in the same frame.
  expect(nextFrame()).toEqual(['tick', 'tweens', 'deferred', 'layout', 'drawing']);
  expect(write).toHaveBeenCalledOnce();
  write.mockRestore();
  removeTick(tick);
  expect(nextFrame()).toEqual(['tweens', 'layout', 'drawing']);
});

test('`callLater` calls a function as often as it was added, and nested calls run in the next frame', () => {
  const again = () => {
    note('again');
    callLater(note, null, 'nested');
  };
  callLater(again);
  callLater(again);
  expect(nextFrame().slice(1, 3)).toEqual(['again', 'again']);
  // `callLater` doesn't merge calls, so both runs of `again` add their own.
  expect(nextFrame().filter(call => call === 'nested')).toHaveLength(2);
});

test('CallLater runs once in the next frame for each function and owner, with the latest values', () => {
  class View {
    constructor(readonly name: string) {}
    refresh(...values: number[]) {
      note(this.name + values);
    }
  }
  const [a, b] = [new View('a'), new View('b')];
  const burst = () => {
    CallLater.add(a.refresh, a, [1]);
    CallLater.add(b.refresh, b);
    CallLater.add(a.refresh, a, [2]);
  };
  burst();
  // The second call for `a` replaces the values but keeps its place before `b`.
  expect(nextFrame().slice(1, 3)).toEqual(['a2', 'b']);

  addTick(burst);
  // Added during this frame, the calls aren't due until the frame number has risen.
  expect(nextFrame()).not.toContain('a2');
  removeTick(burst);
  expect(nextFrame()).toContain('a2');
  expect(nextFrame()).not.toContain('a2');
});

describe('callAhead', () => {
  const build = () => note('build');
  const planning = () => note('planning');
  const pause = async () => {
    calls = [];
    // `prepare` was queued before this timeout, as a microtask or an earlier timeout, so it has
    // already run.
    await new Promise(resolve => setTimeout(resolve));
    return calls.filter(call => call !== 'layout');
  };
  beforeEach(() => onPhase('planning', planning));

  test.each([
    ['between two frames', (ask: () => void) => ask()],
    [
      'during a frame',
      (ask: () => void) => {
        // Runs `ask` late in the frame, after the `callAhead` queue was processed.
        callLater(ask);
        expect(nextFrame()).not.toContain('build');
      },
    ],
  ])(
    'callAhead, called %s, runs each function once before the next frame, and then the planning phase',
    async (_, when) => {
      const first = () => callAhead(build);
      when(() => {
        callAhead(first);
        callAhead(first);
      });
      expect(await pause()).toEqual(['build', 'planning']);
      expect(nextFrame()).not.toContain('build');
    },
  );

  test('`callAhead` runs its functions at the start of the next frame if no time was left before the frame', async () => {
    callAhead(build);
    expect(nextFrame()[0]).toBe('build');
    // The frame has reset `willPrepare`, so the waiting `prepare` returns without doing anything.
    expect(await pause()).toEqual([]);
  });

  test('a function that calls `callAhead` for itself again and again does not block the frames', async () => {
    let goesOn = true;
    const again = () => (goesOn ? callAhead(again) : build());
    callAhead(again);
    // `prepare` stops after eight rounds. `again` stays queued for the next frame.
    expect(await pause()).toEqual(['planning']);
    goesOn = false;
    expect(nextFrame()).toContain('build');
  });
});

test.each([
  ['a single long frame', [17, 17, 900], false],
  ['a few long frames', [50, 17, 50, 17, 50], false],
  ['a second at half the frame rate', Array(30).fill(33), true],
])('`framePace` only rises above 25 ms if most frames are slow: %s', (_, intervals, isSlow) => {
  let now = 0;
  for (const interval of [...Array(200).fill(17), ...intervals]) runFrame((now += interval));
  // The average moves by a sixteenth of the difference. The 900 counts as 60 and lifts 17 to about
  // 19.7; the mixed frames reach about 22.5, and thirty frames of 33 about 30.7.
  expect(framePace() > 25).toBe(isSlow);
});
