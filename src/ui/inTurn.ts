import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { callAhead } from '#platform/core/frame';
import { GameService } from '#platform/core/remote/GameService';
import { mainRoom } from './ownRoomAgent';

// What asks for the player's eye by itself, one thing after the other: first his rising power, then windows that he
// hasn't opened (what the time away has brought, a new function, an offer at the login), then hints.
//
//   inTurn(() => UI.in.openUI('OfflineRewardsView', rewards));

interface Turn {
  readonly open: () => unknown;
  /** It doesn't come over a window in which the player is doing something, nor over his fight with a boss. */
  readonly waitsForPlayer: boolean;
  /** Behind what waits with it, whoever came first. */
  readonly isLast: boolean;
  readonly since: number;
}

let waiting: Turn[] = [];
/** What the last of them has opened. */
let opened: string[] = [];
let isOpening = false;

/** However much the player gains at once, windows wait no longer for it: then the rest comes behind them. */
const LONGEST_SHOW = 8000;
/** Who closes a window often opens the next one. */
const PAUSE = 400;
let closedAt = Number.NEGATIVE_INFINITY;
let pause = 0;
/** When each show ends that has the player's eye now, and the timer for the last. */
const ends = new Map<string, number>();
let timer = 0;

/** The show of his rising power, which knows best when it is over. */
export const POWER = 'power';
/** From the call of a boss until his title has been read. */
export const BOSS = 'boss';
/** Lines that tell what he has won. */
export const GAINS = 'gains';

/** Opens it now, or when those before it have closed and what shows by itself is over. The same one waits only once. */
export function inTurn(open: () => unknown, waitsForPlayer = false, isLast = false): void {
  if (!waiting.some(turn => turn.open === open))
    waiting.push({ open, waitsForPlayer, isLast, since: engineTime() });
  next();
}

/** In the city or on the main road, with no boss there and nobody who tells a story, and not on the way elsewhere. */
function isOnRoad(): boolean {
  const { enteredMap = true, isInPlot } = use('GameStatic') ?? {};
  const isElsewhere = !!use('SceneManager')?.room && !mainRoom();
  return enteredMap && !isInPlot && !isElsewhere && !mainRoom()?.isBoss;
}

/** Those that nothing but a show keeps from opening. */
function ready(): Turn[] {
  const isFree = use('UI')?.isFree !== false && isOnRoad();
  const turns = waiting.filter(({ waitsForPlayer }) => isFree || !waitsForPlayer);
  return turns.sort((a, b) => Number(a.isLast) - Number(b.isLast));
}

/**
 * For so long the player watches something that needs no tap, as his rising power: windows and hints wait. It tells
 * whether that may begin now; when windows have waited for long enough, they come first.
 */
export function beginShow(ms: number, name = ''): boolean {
  const now = engineTime();
  const isTooLong = ready().some(
    ({ since, waitsForPlayer }) =>
      now + ms > Math.max(since, waitsForPlayer ? closedAt : since) + LONGEST_SHOW,
  );
  if (isTooLong) return false;
  // A short one doesn't end what still runs.
  ends.set(name, Math.max(ends.get(name) ?? 0, now + ms));
  waitForEnd();
  return true;
}

/** A show that is over before its time. */
export function endShow(name: string): void {
  ends.delete(name);
  waitForEnd();
}

function waitForEnd(): void {
  clearTimeout(timer);
  const rest = Math.max(0, ...ends.values()) - engineTime();
  if (rest > 0) {
    timer = Functor.delay(waitForEnd, rest);
    return;
  }
  ends.clear();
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

/** Nothing shows by itself beside this, nor is it about to. */
export const isQuiet = (but = ''): boolean =>
  [...ends.keys()].every(name => but && name === but) && !ready().length;

/** One that is over may still be listed beside a longer one. */
export const isShowing = (name?: string): boolean =>
  name ? (ends.get(name) ?? 0) > engineTime() : ends.size > 0;

function next(): void {
  clearTimeout(pause);
  while (!isOpening && !ends.size && !opened.some(name => use('UI')?.isOpen(name))) {
    const [turn] = ready();
    if (!turn || (turn.waitsForPlayer && Math.abs(engineTime() - closedAt) < PAUSE)) break;
    waiting = waiting.filter(each => each !== turn);
    opened = [];
    isOpening = true;
    try {
      turn.open();
    } finally {
      isOpening = false;
    }
  }
  // Much can end what they wait for: a boss, a loading screen, a window.
  if (waiting.length && GameService.connected) pause = Functor.delay(() => callAhead(next), PAUSE);
}

App.addL(Events.windowOpened, ({ className }) => {
  if (isOpening) opened.push(className);
});
App.addL(Events.windowClosed, ({ className }) => {
  // All windows close when a lost connection is made anew, and none of them may come back by itself.
  if (!GameService.connected) waiting = [];
  if (!opened.includes(className)) closedAt = engineTime();
  next();
});
