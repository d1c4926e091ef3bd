/*
 * Checks that `askServer` repeats its question after a pause of the page, but still calls the
 * callback once.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { stub } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { askServer } from './askServer';

afterEach(() => void vi.useRealTimers());

test('calls the function only once if the page was in the background before the server answered', () => {
  vi.useFakeTimers();
  vi.spyOn(GameService, 'connected', 'get').mockReturnValue(true);
  const reqEncounterAward = vi.fn();
  stub('Player', { in: { hall: { reqEncounterAward } } });
  const answered = vi.fn();
  askServer(answered);
  // Timers don't run while the page is in the background.
  vi.setSystemTime(Date.now() + 60_000);
  // The timer fires 60,000 ms after its deadline, more than `LATE`, so a second request is sent
  // instead of disconnecting. Its own callback does nothing, so the second answer adds no call.
  vi.advanceTimersByTime(8000);
  expect(reqEncounterAward).toHaveBeenCalledTimes(2);
  for (const _ of reqEncounterAward.mock.calls) App.dispatch(Events.ladderAwardKnown, { canGet: false });
  expect(answered).toHaveBeenCalledOnce();
});
