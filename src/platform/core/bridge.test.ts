/*
 * Tests both directions of the bridge by stubbing globals, which is where it looks up functions of
 * the page and the app at each call. The stubs are removed after each test, so that later tests
 * see a plain page again.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { callNative, callPage, onNative, pageHas } from './bridge';
import { GameLog } from './log';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('`callPage` only calls functions that exist, and logs exceptions', () => {
  expect([pageHas('sdk_logout'), callPage('sdk_logout')]).toEqual([false, undefined]);
  vi.stubGlobal('getUrlString', (query: object) => JSON.stringify(query));
  expect(callPage('getUrlString', { a: 1 })).toBe('{"a":1}');
  const write = vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  vi.stubGlobal('sdk_logout', () => {
    throw new Error('broken');
  });
  callPage('sdk_logout');
  expect(write).toHaveBeenCalledOnce();
});

test('`callNative` is answered asynchronously in a browser, and by `$nativeAnswer` in an app', async () => {
  const heard: string[] = [];
  callNative('checkUpdate');
  // Registered after the call on purpose: the simulated answer comes from a timer, so it still
  // finds this callback.
  onNative('updateFinish', text => heard.push(text));
  expect(heard).toEqual([]);
  await new Promise(resolve => setTimeout(resolve, 5));
  expect(heard).toEqual(['0']);

  const call = vi.fn();
  vi.stubGlobal('$nativeCall', call);
  callNative('startUpdate', '1');
  expect(call).toHaveBeenCalledWith('startUpdate', '1');
  // `onNative` has installed this global function. It converts the number to text.
  (globalThis as any).$nativeAnswer('updateFinish', 3);
  expect(heard).toEqual(['0', '3']);
});
