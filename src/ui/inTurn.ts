import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { runFor } from '#platform/core/remote/answers';
import { GameService } from '#platform/core/remote/GameService';
import { UI } from './UI';

let waiting: (() => unknown)[] = [];
/** Names of the windows that the current entry of the queue has opened and that are still open. */
let opened: string[] = [];
let isOpening = false;

/**
 * Adds an entry to the queue of windows that open without a tap, such as offline rewards. `open` is called when the windows
 * of the previous entry have closed.
 *
 *   inTurn(() => UI.in.openUI('OfflineRewardsView', rewards));
 */
export function inTurn(open: () => unknown): void {
  waiting.push(open);
  next();
}

function next(): void {
  while (!isOpening && waiting.length && !opened.some(name => UI.in.isOpen(name))) {
    opened = [];
    isOpening = true;
    // If a tap has closed the previous window, the player still doesn't expect this one.
    runFor(undefined, waiting.shift()!);
    isOpening = false;
  }
}

App.addL(Events.windowOpened, ({ className }) => {
  if (isOpening) opened.push(className);
});
App.addL(Events.windowClosed, ({ className }) => {
  // All windows close when the connection is lost. The windows of the waiting entries must not open then.
  if (!GameService.connected) waiting = [];
  opened = opened.filter(name => name !== className);
  next();
});
