/*
 * Checks the functions that `definePageFunctions` puts on the global object, with the native
 * bridge, `fetch` and the document replaced.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { PageFunctions } from '#platform/core/bridge';
import { definePageFunctions } from './pageFunctions';

const page = globalThis as unknown as PageFunctions;

/**
 * Remembers the globals from before, so that the cleanup can delete what a test has added. A
 * leftover `sdk_buyGoods` could otherwise change what the next call defines.
 */
const names = Object.keys(page);

afterEach(() => {
  vi.unstubAllGlobals();
  for (const name of Object.keys(page)) if (!names.includes(name)) delete (page as any)[name];
});

test('`definePageFunctions` defines all functions in a native app, and only two on developer pages', () => {
  definePageFunctions();
  expect(Object.keys(page).filter(name => !names.includes(name))).toEqual(['getNotice', 'sdk_buyGoods']);

  const heard: unknown[] = [];
  vi.stubGlobal('platform', { name: 'ios' });
  vi.stubGlobal('$nativeCall', (name: string, text: string) => heard.push([name, text && JSON.parse(text)]));
  definePageFunctions();
  page.sdk_buyGoods({ wid: 7, userdata: '{}' }, '');
  // Unreadable `userdata` must not stop a payment, so it is replaced by an object with only `wid`.
  page.sdk_buyGoods({ wid: 8, userdata: 'broken' }, '');
  page.sdk_logout();
  expect(heard).toEqual([
    ['gamepay', { wid: 7, userdata: '{"wid":7}' }],
    ['gamepay', { wid: 8, userdata: '{"wid":8}' }],
    ['SDKLoginout', ''],
  ]);
});

test("the page's functions send reports and request notices", async () => {
  const fetch = vi.fn(async (_url: string) => new Response('no JSON'));
  vi.stubGlobal('fetch', fetch);
  vi.stubGlobal('platform', { name: 'ios' });
  // Removes login data that other tests may have set.
  vi.stubGlobal('$serverData', undefined);
  definePageFunctions();
  page.sdk_report_createrole('', 'a&b', 3);
  expect(fetch.mock.lastCall?.[0]).toMatch(
    /^\/api\/point\?uid=a%26b&svr_id=3&arrive=3&clienttype=0&platform=kq&t=\d+$/,
  );
  // The answer has status 200 but is not JSON, so the callback gets an empty object instead of an
  // error.
  const notice = await new Promise(resolve => page.getNotice('one', 5, resolve));
  expect(fetch.mock.lastCall?.[0]).toMatch(/^\/api\/notice\?channel=one&uid=5&t=\d+$/);
  expect(notice).toEqual({});
});

// Only the third screen is scaled: 640 / 360 is above 1.5, the width 360 × 2.5 = 900 is above 750,
// and the height 1600 is below 2000. The second is 2220 pixels high and keeps 1. For a size of
// zero, 0 / 0 gives NaN, which fails the comparison, so the scale stays 1.
test.each([
  [414, 896, 3, 1],
  [360, 740, 3, 1],
  [360, 640, 2.5, 750 / 900],
  [0, 0, 2, 1],
])(
  'getResolutionScale for a screen of %i × %i pixels with the pixel ratio %d returns the scale',
  (clientWidth, clientHeight, ratio, scale) => {
    vi.stubGlobal('document', { getElementById: () => ({ clientWidth, clientHeight }) });
    vi.stubGlobal('platform', { name: 'ios' });
    definePageFunctions();
    expect(page.getResolutionScale(ratio)).toBe(scale);
  },
);
