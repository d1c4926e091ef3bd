/*
 * Tests series of repeated requests, in which each answer leads to the next request after a delay.
 * `openOneClick` starts a series and sends its first request at once, and `request` reports an
 * answer. The callbacks write to `sent`, while the two buttons of a view show whether its series
 * is running. `OneClickUp` keeps its state between calls, so each test starts with `init` and ends
 * with `onDisconnect`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useTables } from '#data/testing';
import { App } from '#platform/core/App';
import { Stage } from '#platform/engine/Stage';
import { Component } from '#platform/kit/index';
import { OneClickUp } from './OneClickUp';

const stage = new Stage();
let sent: string[];

/** Creates a feature. `bind` creates a view with two buttons for this feature. */
const feature = (name: string) => Object.assign(new Component(), { name, level: 1 });
const bind = (com: ReturnType<typeof feature>) => {
  const view = Object.assign(new Component(), { sure: new Component(), stop: new Component() });
  stage.addChild(view);
  // A `function` instead of an arrow function, because the callback gets the feature as its
  // `this`.
  OneClickUp.register(view, view.sure, view.stop, com, function (this: typeof com, item: string) {
    sent.push(`${this.name} ${item}`);
    return true;
  });
  return view;
};
const running = (view: ReturnType<typeof bind>) => !view.sure.visible && view.stop.visible;

beforeEach(() => {
  vi.useFakeTimers();
  sent = [];
  useTables({});
  OneClickUp.init();
});

afterEach(() => {
  OneClickUp.onDisconnect();
  vi.useRealTimers();
});

test('sends the next request after each answer until the player stops the series', () => {
  const pet = feature('pet');
  const view = bind(pet);
  expect(running(view)).toBe(false);
  expect(OneClickUp.openOneClick(pet.hashCode, 'meat')).toBe(true);
  expect([sent, running(view)]).toEqual([['pet meat'], true]);
  // Without an answer, no further request is sent, however much time passes.
  vi.advanceTimersByTime(5000);
  // The item given here doesn't replace that of the series: the next request is again for "meat".
  // It is sent after 500 ms, so nothing has happened at 499.
  OneClickUp.request(pet.hashCode, 'other');
  vi.advanceTimersByTime(499);
  expect(sent).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(sent).toEqual(['pet meat', 'pet meat']);
  OneClickUp.request(pet.hashCode);
  // The stop comes while the next request is already waiting, and has to cancel it. The answer
  // that arrives afterwards must not continue the series either.
  view.stop.dispatch('tap');
  OneClickUp.request(pet.hashCode);
  vi.advanceTimersByTime(5000);
  expect([sent.length, running(view)]).toEqual([2, false]);
});

test('a new series of requests ends the running one', () => {
  const [pet, rune] = [feature('pet'), feature('rune')];
  const petView = bind(pet);
  const runeView = bind(rune);
  OneClickUp.openOneClick(pet.hashCode, 'meat');
  // Leaves a request for the pet waiting. The series for the rune has to drop it, otherwise "pet
  // meat" would be sent twice.
  OneClickUp.request(pet.hashCode);
  OneClickUp.openOneClick(rune.hashCode, 'dust');
  vi.advanceTimersByTime(5000);
  expect([sent, running(petView), running(runeView)]).toEqual([['pet meat', 'rune dust'], false, true]);
  // An ID that isn't registered starts nothing and leaves the running series alone.
  expect(OneClickUp.openOneClick(-1)).toBe(false);
  expect(running(runeView)).toBe(true);
});

test('a feature with two views can start a series after the first view was removed', () => {
  const pet = feature('pet');
  const first = bind(pet);
  const second = bind(pet);
  OneClickUp.openOneClick(pet.hashCode, 'meat');
  // Views are removed by their own hash code, whereas a series is started with that of the
  // feature. The second view therefore stays registered for the same feature.
  OneClickUp.unRegister(first.hashCode);
  expect(running(first)).toBe(false);
  expect(OneClickUp.openOneClick(pet.hashCode, 'fish')).toBe(true);
  OneClickUp.request(pet.hashCode);
  vi.advanceTimersByTime(500);
  expect([sent, running(second)]).toEqual([['pet meat', 'pet fish', 'pet fish'], true]);
  OneClickUp.onDisconnect();
  // The disconnection ends the series and also removes the registrations, so the feature can't
  // start another one.
  expect([running(second), OneClickUp.openOneClick(pet.hashCode)]).toEqual([false, false]);
});

test('a series ends when another app is in front, because the player sees neither the price nor the button that stops it', () => {
  const pet = feature('pet');
  const view = bind(pet);
  OneClickUp.openOneClick(pet.hashCode, 'meat');
  App.dispatch(App.APPEVENT_PAUSE);
  expect(running(view)).toBe(false);
});
