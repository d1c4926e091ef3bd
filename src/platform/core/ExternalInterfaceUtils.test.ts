/*
 * Checks the fallback in which a touch on the stage ends a pause.
 */
import { expect, test, vi } from 'vitest';
import { Stage } from '../engine/Stage';
import { App } from './App';
import { ExternalInterfaceUtils } from './ExternalInterfaceUtils';

test('a touch resumes the game if the host does not report that the app is in the foreground again', () => {
  const stage = new Stage();
  App.stage = stage;
  const resumed = vi.fn();
  App.addL(App.APPEVENT_RESUME, resumed);
  ExternalInterfaceUtils.onPause();
  // Touches twice, because the first touch must also remove the listener; otherwise `resumed`
  // would run again.
  for (const _ of 'ab') {
    stage.touch.begin(5, 5);
    stage.touch.end(5, 5);
  }
  expect([App.isGameHide, resumed.mock.calls.length]).toEqual([false, 1]);
});
