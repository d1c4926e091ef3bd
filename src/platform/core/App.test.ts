import { afterEach, expect, test } from 'vitest';
import { App } from './App';
import { setPageSetting } from './bridge';

afterEach(() => {
  setPageSetting('platform', undefined as any);
});

test('handlers get the data, in the order of adding, each once', () => {
  const heard: unknown[] = [];
  const owner = {
    onLevel(this: unknown, { now }: { now: number }) {
      heard.push(this === owner, now);
      App.removeL('c6', later);
    },
  };
  const later = () => heard.push('later');
  App.addL('c6', owner.onLevel, owner);
  App.addL('c6', owner.onLevel, owner);
  App.addL('c6', later);
  App.dispatch('c6', { now: 2, old: 1 });
  expect(heard).toEqual([true, 2]);
  App.removeL('c6', owner.onLevel, owner);
  App.dispatch('c6', { now: 3, old: 2 });
  expect(heard).toEqual([true, 2]);
});

test('payloads are checked where they are known', () => {
  // @ts-expect-error a level change tells both levels
  App.dispatch('c6', { now: 2 });
  // @ts-expect-error an item's event tells its id
  App.dispatch('c75_63', '63');
  App.dispatch('c45');
  App.dispatch('c147');
  // @ts-expect-error nobody declares it
  App.dispatch('c99999');
  // @ts-expect-error nobody raises it
  App.addL('c99999', () => undefined);
  const sent: string = 'c101';
  App.dispatch(sent, { anything: 1 });
});

test.each([
  [undefined, 'isWeb'],
  ['another', 'isWeb'],
  ['android', 'isMobileNative'],
  ['ios', 'isMobileNative'],
  ['wxgame', 'isMiniGame isWxGame isWxGameOrQQGame'],
  ['qqgame', 'isMiniGame isWxGameOrQQGame'],
  ['hortormini', 'isMiniGame'],
])('the host %j is told by its name: %s', (name, expected) => {
  if (name) setPageSetting('platform', { name });
  const kinds = ['isWeb', 'isMobileNative', 'isMiniGame', 'isWxGame', 'isWxGameOrQQGame'] as const;
  expect(kinds.filter(kind => App[kind]).join(' ')).toBe(expected);
});
