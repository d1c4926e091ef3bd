/*
 * Checks when a view passes its bindings on to the registries, which are replaced by stubs. Each
 * stub call appends `+` for a registration or `-` for a removal, so one string shows both the
 * number and the order of calls. The last test looks at the arguments instead.
 */
import { beforeEach, expect, test } from 'vitest';
import { stub } from '#data/testing';
import { Stage } from '#platform/engine/Stage';
import { Component } from '#platform/kit/index';
import { ItemView } from './ItemView';
import { View } from './View';

const REGISTRIES = {
  UIName: ['regUI', 'unRegUI'],
  NewFunctionAdapter: ['register', 'unregister'],
  RedPrompt: ['register', 'unregister'],
  GuideManager: ['regGuide', 'unregGuide'],
  Tips: ['attachTip', 'detachTip'],
  UISound: ['bindBtn', 'unbindBtn'],
  RedManager: ['bindItem', 'unbindItem'],
};

let calls: string;

beforeEach(() => {
  calls = '';
});

const button = new Component();
/**
 * Callbacks are compared by identity, so repeating a binding needs the same function object. A new
 * arrow function in each call would count as a change.
 */
const callbacks = [() => {}, () => {}];

test.each<[registry: keyof typeof REGISTRIES, bind: (view: View, value: number) => void, expected: string]>([
  ['UIName', (view, value) => view.regUI(button, `name ${value}`), '+ - + - +'],
  ['NewFunctionAdapter', (view, value) => view.regFunc(button, value), '+ - + - +'],
  ['GuideManager', (view, value) => view.regGuide('key', callbacks[value]), '+ - + - +'],
  ['Tips', (view, value) => view.attachTip(button, 1, value), '+ - + - +'],
  ['UISound', (view, value) => view.bindSound(button, `sound ${value}`), '+ - + - +'],
  // `RedPrompt` and `RedManager` receive each call, because they replace the previous red point themselves.
  ['RedPrompt', (view, value) => view.regRed(button, value), '+ + + - +'],
  ['RedManager', (view, value) => view.bindItem(button, value), '+ + + - +'],
])(
  '%s receives each new binding of a control, and its removal when the view leaves the stage',
  (name, bind, expected) => {
    const [tie, untie] = REGISTRIES[name];
    stub(name, { [tie]: () => (calls += ' +'), [untie]: () => (calls += ' -') });
    const stage = new Stage();
    const view = stage.addChild(new View());
    // The second 0 repeats the stored values and adds nothing. The 1 differs, so the old binding
    // is removed first: `+ - +`. Red points store no values to compare, which gives `+ + +`.
    for (const value of [0, 0, 1]) bind(view, value);
    stage.removeChild(view);
    // Leaving the stage deleted the stored binding, so the value 1 registers again although it was
    // also the last one before.
    bind(stage.addChild(view), 1);
    expect(calls.trim()).toBe(expected);
  },
);

test('`regFunc` passes `autoDestroy` to the lock, but not in rows', () => {
  const passed: unknown[] = [];
  stub('NewFunctionAdapter', { register: (...values: unknown[]) => passed.push(values[2]) });
  for (const view of [new View(), new ItemView()])
    Object.assign(view, { autoDestroy: true }).regFunc(button, 1);
  expect(passed).toEqual([true, false]);
});
