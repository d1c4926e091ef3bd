/*
 * Checks how `App` runs and removes event handlers, how strictly the compiler types the events,
 * and which platform flags follow from the host's name.
 */
import { afterEach, expect, test } from 'vitest';
import * as Events from '#framework/events';
import { App } from './App';
import { setPageSetting } from './bridge';

// The setting outlives a test, so it is cleared here. The case without a name depends on this.
afterEach(() => {
  setPageSetting('platform', undefined as any);
});

test('`dispatch` calls a handler only once, even if it was added twice, and skips removed handlers', () => {
  const heard: unknown[] = [];
  const owner = {
    onLevel(this: unknown, { now }: { now: number }) {
      heard.push(this === owner, now);
      // Removes `later` while the event is still being dispatched and before its turn, so it must
      // not run.
      App.removeL(Events.levelChanged, later);
    },
  };
  const later = () => heard.push('later');
  App.addL(Events.levelChanged, owner.onLevel, owner);
  App.addL(Events.levelChanged, owner.onLevel, owner);
  App.addL(Events.levelChanged, later);
  App.dispatch(Events.levelChanged, { now: 2, old: 1 });
  expect(heard).toEqual([true, 2]);
  // One removal is enough although the handler was added twice. It names the same function and
  // owner as the addition.
  App.removeL(Events.levelChanged, owner.onLevel, owner);
  App.dispatch(Events.levelChanged, { now: 3, old: 2 });
  expect(heard).toEqual([true, 2]);
});

test('the compiler checks the data of declared events', () => {
  // @ts-expect-error the old level is missing
  App.dispatch(Events.levelChanged, { now: 2 });
  // @ts-expect-error the item's ID is a number
  App.dispatch('c75_63', '63');
  App.dispatch(Events.functionsSynced);
  App.dispatch(Events.fightHealthChanged);
  // @ts-expect-error the event isn't declared
  App.dispatch('c99999');
  // @ts-expect-error the event isn't declared, so its handler would never run
  App.addL('c99999', () => undefined);
  // The type `string` hides which event it is, so the compiler accepts any data.
  const sent: string = Events.shareTaskStateChanged;
  App.dispatch(sent, { anything: 1 });
});

// An unknown name such as `another` counts as web, just like a missing name.
test.each([
  [undefined, 'isWeb'],
  ['another', 'isWeb'],
  ['android', 'isMobileNative'],
  ['ios', 'isMobileNative'],
  ['wxgame', 'isMiniGame isWxGame isWxGameOrQQGame'],
  ['qqgame', 'isMiniGame isWxGameOrQQGame'],
  ['hortormini', 'isMiniGame'],
])('on the host %j, these properties of App are true: %s', (name, expected) => {
  if (name) setPageSetting('platform', { name });
  const kinds = ['isWeb', 'isMobileNative', 'isMiniGame', 'isWxGame', 'isWxGameOrQQGame'] as const;
  expect(kinds.filter(kind => App[kind]).join(' ')).toBe(expected);
});
