import { beforeEach, expect, test, vi } from 'vitest';
import { CallLater } from './CallLater';
import { addTick, callLater, onLayout, onPhase, removeTick, runFrame } from './frame';
import { GameLog } from './log';

let calls: string[] = [];
const note = (text: string) => calls.push(text);

/** What the next frame calls. */
function nextFrame(): string[] {
  calls = [];
  runFrame(0);
  return calls;
}

beforeEach(() => {
  nextFrame();
});

test('a frame runs its phases in order, whatever fails in between', () => {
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
  expect(nextFrame()).toEqual(['tick', 'tweens', 'deferred', 'layout', 'drawing']);
  expect(write).toHaveBeenCalledOnce();
  write.mockRestore();
  removeTick(tick);
  expect(nextFrame()).toEqual(['tweens', 'layout', 'drawing']);
});

test('callLater merges nothing, and what it adds itself waits for the next frame', () => {
  const again = () => {
    note('again');
    callLater(note, null, 'nested');
  };
  callLater(again);
  callLater(again);
  expect(nextFrame().slice(1, 3)).toEqual(['again', 'again']);
  expect(nextFrame().filter(call => call === 'nested')).toHaveLength(2);
});

test('CallLater runs once for a function and its owner, with the newest values, in a later frame', () => {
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
  expect(nextFrame().slice(1, 3)).toEqual(['a2', 'b']);

  addTick(burst);
  expect(nextFrame()).not.toContain('a2');
  removeTick(burst);
  expect(nextFrame()).toContain('a2');
  expect(nextFrame()).not.toContain('a2');
});
