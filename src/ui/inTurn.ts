import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { guarded } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';

let waiting: (() => unknown)[] = [];
/** Class names of the windows that the current entry has opened. */
let opened: string[] = [];
let isOpening = false;

/**
 * Queue of windows that open without a tap, such as offline rewards: the next one opens when the previous one has closed.
 *
 *   inTurn(() => UI.in.openUI('OfflineRewardsView', rewards));
 */
export function inTurn(open: () => unknown): void {
  waiting.push(open);
  next();
}

function next(): void {
  while (!isOpening && waiting.length && !opened.some(name => use('UI')?.isOpen(name))) {
    opened = [];
    isOpening = true;
    guarded(waiting.shift()!, undefined);
    isOpening = false;
  }
}

App.addL(Events.windowOpened, ({ className }) => {
  if (isOpening) opened.push(className);
});
App.addL(Events.windowClosed, ({ className }) => {
  // After a lost connection all windows close, and none may reopen.
  if (!GameService.connected) waiting = [];
  opened = opened.filter(name => name !== className);
  next();
});
