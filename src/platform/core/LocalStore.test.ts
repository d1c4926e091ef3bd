/*
 * Checks which copy of a text wins while the stubbed storage changes from refusing writes to
 * accepting them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { LocalStore } from './LocalStore';

afterEach(() => {
  vi.unstubAllGlobals();
});

test('LocalStore keeps texts in memory if the storage is missing or full', () => {
  LocalStore.set('a', 'run');
  expect([LocalStore.get('a'), LocalStore.get('b')]).toEqual(['run', undefined]);

  const kept = new Map([['b', 'kept']]);
  let isFull = true;
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => {
      if (isFull) throw new DOMException('', 'QuotaExceededError');
      kept.set(key, text);
    },
  });
  LocalStore.set('b', 'newer');
  // The copy in memory is read first, which hides the outdated text in the storage.
  expect([LocalStore.get('b'), kept.get('b')]).toEqual(['newer', 'kept']);
  isFull = false;
  // A successful write also drops the copy in memory; otherwise `get` would still return "newer".
  LocalStore.set('b', 'newest');
  expect([LocalStore.get('b'), kept.get('b')]).toEqual(['newest', 'newest']);
});
