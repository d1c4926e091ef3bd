/*
 * Checks which handlers run, and in which order, when the list of handlers or the proxy changes.
 * The center's state is static and is kept by target object, so each test works with new objects.
 */
import { expect, it } from 'vitest';
import { FrameEvent } from './FrameEvent';
import { FrameEventCenter as center } from './FrameEventCenter';

it('handlers can add and remove handlers while an event is raised', () => {
  const body = {};
  const calls: string[] = [];
  const later = () => calls.push('later');
  const dropped = () => calls.push('dropped');
  const first = () => {
    calls.push('first');
    center.removeEventHandler(body, FrameEvent.HIT, first);
    center.removeEventHandler(body, FrameEvent.HIT, dropped);
    center.addEventHandler(body, FrameEvent.HIT, later);
  };
  // `first` is added twice but runs once. `dropped` is removed before its turn, and `later`, which
  // is added during the first event, isn't called until the second one.
  for (const handler of [first, first, dropped]) center.addEventHandler(body, FrameEvent.HIT, handler);
  center.executeHandler(body, FrameEvent.HIT);
  expect(calls).toEqual(['first']);
  center.executeHandler(body, FrameEvent.HIT);
  expect(calls).toEqual(['first', 'later']);
});

it('`executeHandler` calls the handlers of the source, then those of its latest proxy', () => {
  const body = {};
  const guise = {};
  const other = {};
  const calls: string[] = [];
  for (const [name, target] of Object.entries({ body, guise, other })) {
    center.addEventHandler(target, FrameEvent.BULLET, text => calls.push(`${name} ${text}`));
  }
  center.addEventProxy(body, other);
  // A source has one proxy at a time, so `guise` replaces `other`, which receives no event.
  center.addEventProxy(body, guise);
  center.executeHandler(body, FrameEvent.BULLET, '3,0');
  center.removeEventProxy(body);
  center.executeHandler(body, FrameEvent.BULLET, '1,0');
  center.clearTargetEvent(body);
  center.executeHandler(body, FrameEvent.BULLET, '2,0');
  expect(calls).toEqual(['body 3,0', 'guise 3,0', 'body 1,0']);
  center.dispose();
  // `clearTargetEvent` only emptied `body`. The handler of `guise` is still there until `dispose`
  // removes it.
  center.executeHandler(guise, FrameEvent.BULLET, '4,0');
  expect(calls.length).toBe(3);
});
