import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { callAhead } from '#platform/core/frame';
import { GameService } from '#platform/core/remote/GameService';

// What asks for the player's eye by itself, one thing after the other: first his rising power, then windows that he
// hasn't opened (what the time away has brought, a new function, an offer at the login), then hints.
//
//   inTurn(() => UI.in.openUI('OfflineRewardsView', rewards));

interface Turn {
  readonly open: () => unknown;
  /** It doesn't come over a window in which the player is doing something. */
  readonly waitsForPlayer: boolean;
}

let waiting: Turn[] = [];
/** What the last of them has opened. */
let opened: string[] = [];
let isOpening = false;

/** However much the player gains at once, windows wait no longer for it: then the rest comes behind them. */
const LONGEST_SHOW = 8000;
/** Who closes a window often opens the next one. */
const PAUSE = 400;
let closedAt = 0;
/** When the show began that has the player's eye now, when it ends, and the timer for that. */
let show: { readonly since: number; readonly ends: number; readonly timer: number } | undefined;

/** Opens it now, or when those before it have closed and what shows by itself is over. */
export function inTurn(open: () => unknown, waitsForPlayer = false): void {
  waiting.push({ open, waitsForPlayer });
  next();
}

/**
 * For so long the player watches something that needs no tap, as his rising power: windows and hints wait. It tells
 * whether that may begin now; when windows have waited for long enough, they come first.
 */
export function beginShow(ms: number): boolean {
  const now = engineTime();
  const { since, ends: before } = show ?? { since: now, ends: now };
  if (waiting.length && now + ms > since + LONGEST_SHOW) return false;
  // A short one doesn't end what still runs.
  const ends = Math.max(before, now + ms);
  clearTimeout(show?.timer);
  show = { since, ends, timer: Functor.delay(endShow, ends - now) };
  return true;
}

export function endShow(): void {
  clearTimeout(show?.timer);
  show = undefined;
  if (waiting.length) callAhead(next);
}

/** The new level's title; several levels at once are one. */
const LEVEL_SHOWS = 1600;
let levelEnds = 0;

export const isLevelShowing = (): boolean => engineTime() < levelEnds;

export function beginLevel(): boolean {
  if (isLevelShowing()) return false;
  levelEnds = engineTime() + LEVEL_SHOWS;
  beginShow(LEVEL_SHOWS);
  return true;
}

export const isShowing = (): boolean => !!show;

function next(): void {
  while (!isOpening && !show && !opened.some(name => use('UI')?.isOpen(name))) {
    const isFree = use('UI')?.isFree !== false;
    const turn = waiting.find(({ waitsForPlayer }) => isFree || !waitsForPlayer);
    if (!turn || (turn.waitsForPlayer && Math.abs(engineTime() - closedAt) < PAUSE)) return;
    waiting = waiting.filter(each => each !== turn);
    opened = [];
    isOpening = true;
    try {
      turn.open();
    } finally {
      isOpening = false;
    }
  }
}

App.addL(Events.windowOpened, ({ className }) => {
  if (isOpening) opened.push(className);
});
App.addL(Events.windowClosed, ({ className }) => {
  // All windows close when a lost connection is made anew, and none of them may come back by itself.
  if (!GameService.connected) waiting = [];
  if (!opened.includes(className)) closedAt = engineTime();
  next();
  if (!waiting.length) return;
  // Timers may be a trifle early.
  Functor.delay(next, PAUSE + 50);
});
