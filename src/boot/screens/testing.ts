/*
 * Builds the surroundings that tests of login screens need and returns handles to operate them:
 * `press` taps a control, `passSeconds` moves the clock, and `asked` collects the calls to the
 * fake account. `performance.now` is frozen, so time passes only through `passSeconds`. Tests have
 * to restore the mocks afterwards.
 */
import { vi } from 'vitest';
import { App } from '#platform/core/App';
import { TimerManager } from '#platform/core/TimerManager';
import { Stage } from '#platform/engine/Stage';
import { screen } from '#platform/engine/screen';
import { type Component, RootLayer } from '#platform/kit/index';
import { LayerManager } from '#platform/views/LayerManager';
import { Account } from '../Account';
import { Login } from '../Login';

/** Creates a stage with layers, a `Login` that loads nothing, and an account that records the calls it receives. */
export function setUpLogin() {
  const stage = new Stage();
  screen.stage = stage;
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  Object.assign(App, { stage, uiRoot: root });
  let now = performance.now();
  // Has to come before `TimerManager.initialize`, so that the timers start on the frozen clock.
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  TimerManager.initialize(stage);
  vi.spyOn(Login, 'checkPreload').mockImplementation(() => {});

  const asked: unknown[][] = [];
  const note =
    (name: string) =>
    (...values: unknown[]) => {
      asked.push([name, ...values]);
    };
  Account.instance = {
    accountLogin: note('login'),
    getName: (sex: number) => note('name')(sex),
    createRole(name: string, ...values: unknown[]): boolean {
      asked.push(['create', name, ...values]);
      return name !== '';
    },
  } as unknown as Account;

  return {
    asked,
    press(control: Component) {
      const { x, y } = control.toGlobal({ x: control.width / 2, y: control.height / 2 });
      // The player has already seen the screen.
      stage.touch.ignoredSince = Number.NEGATIVE_INFINITY;
      // The clock stands still between presses, so the last tap is cleared to keep them apart.
      stage.touch.lastTap = undefined;
      stage.touch.begin(x, y);
      stage.touch.end(x, y);
    },
    passSeconds(count: number) {
      // Runs one frame per second, so the timers don't see a jump of several seconds.
      for (let second = 0; second < count; second++) {
        now += 1000;
        TimerManager.onFrame();
      }
    },
  };
}
