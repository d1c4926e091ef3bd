import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { GameService } from '#platform/core/remote/GameService';

// Windows that nobody asked for: what the time away has brought, a new function, an offer at the login.
//
//   inTurn(() => UI.in.openUI('OfflineRewardsView', rewards));

let waiting: (() => unknown)[] = [];
/** What the last of them has opened. */
let opened: string[] = [];
let isOpening = false;

/** Opens it now, or when those before it have closed. */
export function inTurn(open: () => unknown): void {
  waiting.push(open);
  next();
}

function next(): void {
  while (!isOpening && waiting.length && !opened.some(name => use('UI')?.isOpen(name))) {
    opened = [];
    isOpening = true;
    try {
      waiting.shift()!();
    } finally {
      isOpening = false;
    }
  }
}

App.addL(Events.windowOpened, ({ className }) => {
  if (isOpening) opened.push(className);
});
App.addL(Events.windowClosed, () => {
  // All windows close when a lost connection is made anew, and none of them may come back by itself.
  if (!GameService.connected) waiting = [];
  next();
});
