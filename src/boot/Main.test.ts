/*
 * Checks that `Main` keeps the scale mode while an input field has the focus, and chooses it again
 * after `focusout`.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Utils } from '#platform/core/Utils';
import { Stage } from '#platform/engine/Stage';
import { Login } from './Login';
import { Main } from './Main';

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('the whole game is visible after a phone was turned while its keyboard was open', () => {
  vi.useFakeTimers();
  vi.spyOn(Login, 'start').mockResolvedValue(undefined);
  vi.spyOn(Utils, 'getOSInfo').mockReturnValue('IOS');
  // `Main` needs only `activeElement` and `addEventListener` of the document for this, so an
  // `EventTarget` with one extra field is enough.
  const page = Object.assign(new EventTarget(), { activeElement: null as object | null });
  vi.stubGlobal('document', page);
  const stage = new Stage();
  stage.fit(390, 844);
  stage.addChild(new Main());
  page.activeElement = { matches: () => true };
  stage.fit(844, 390);
  expect(stage.scaleMode).toBe('fixedWidth');
  page.activeElement = null;
  page.dispatchEvent(new Event('focusout'));
  // `Main` waits 1000 ms after `focusout`, so the new choice has been made by then.
  vi.advanceTimersByTime(2000);
  expect(stage.scaleMode).toBe('showAll');
});
