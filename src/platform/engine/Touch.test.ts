import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { pass } from '../core/testing';
import { Component } from '../kit';
import { Stage } from './Stage';

let stage: Stage;
let taps: string[];

beforeEach(async () => {
  vi.useFakeTimers();
  stage = new Stage();
  taps = [];
  // Replaces the frames of the previous test, which had another clock.
  await pass(2000);
});
afterEach(() => void vi.useRealTimers());

function add(name: string): Component {
  const control = Object.assign(new Component(), { width: 100, height: 100 });
  control.addListener('tap', () => taps.push(name));
  stage.addChild(control);
  return control;
}

/** Taps like a finger, which stays on the screen for a moment. */
async function tap(): Promise<void> {
  stage.touch.begin(50, 50);
  await pass(100);
  stage.touch.end(50, 50);
}

test('a control reacts if it was hidden between two slow frames and shown again', async () => {
  const control = add('button');
  await pass(1000);
  control.visible = false;
  await vi.advanceTimersByTimeAsync(200);
  control.visible = true;
  await pass(20);
  await tap();
  expect(taps).toEqual(['button']);
});
