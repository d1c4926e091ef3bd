import * as Events from '#framework/events';
import { PromptWindow } from '#framework/prompts/PromptWindow';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { callAhead, callNextFrame, frameNumber } from '#platform/core/frame';
import { guarded } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import type { DisplayObject } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import { DisplayObjectUtils } from '#platform/views/DisplayObjectUtils';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { mainRoom } from './ownRoomAgent';

// What asks for the player's eye by itself, one thing after the other, in the order of their weight. Hints show only
// while there is nothing else.
//
//   inTurn(() => UI.in.openUI('OfflineRewardsView', rewards));

/** When something may come. Whatever waits together comes in this order. */
export const When = {
  /** Over his windows, too. */
  SOON: 0,
  /** The name of the place that he has come to. Like all that follows it is never over a window, a question or a boss. */
  PLACE: 1,
  /** A new level. It comes before the power that it brings. */
  LEVEL: 2,
  FREE: 3,
  /** Where he sees his heroes fight: not in the city. */
  FIGHT: 4,
  /** What others do. */
  LAST: 5,
} as const;
type Moment = (typeof When)[keyof typeof When];
const IN_FIGHT: readonly Moment[] = [When.PLACE, When.FIGHT];

interface Turn {
  readonly open: () => unknown;
  readonly when: Moment;
  readonly place: DisplayObject | undefined;
  readonly since: number;
  /** Then it is no news any more. */
  until: number;
}

interface Show {
  readonly since: number;
  readonly end: number;
  /** It began in the fight or in the city, not in a window. */
  readonly isFree: boolean;
  readonly leave: Leave | undefined;
  /** What has brought it. */
  readonly turn: Turn | undefined;
}
/** Takes it away for a boss, or for a window that the player has opened. It hears whether he has hardly seen it. */
type Leave = (isUnseen: boolean) => unknown;

let waiting: Turn[] = [];
/** What the last of them has opened. */
let opened: string[] = [];
let isOpening = false;
let present: Turn | undefined;

/** However much the player gains at once, windows wait no longer for it: then the rest comes behind them. */
const LONGEST_WAIT = 8000;
/** Who closes a window often opens the next one. */
const PAUSE = 400;
/** Milliseconds in which no finger that was on its way to something else sends away what has come under it. */
const FRESH = 1000;
/** So long the player has for his buttons, and for reading a hint and following it, before a boss comes that he hasn't called. */
const [REST, HINT_REST] = [4000, 8000];
/** Whatever was gained so long ago is no news. */
export const NEWS = 15_000;
/** Who has touched nothing for so long has gone, and his heroes go on without him. */
const STAYS = 30_000;
/** In which the next of several things comes. */
const SETTLES = 700;
/** When windows last came or went, or what showed by itself was over; when a hint came up, a task was paid, a prize was told. */
let stirredAt = Number.NEGATIVE_INFINITY;
let hintedAt = Number.NEGATIVE_INFINITY;
let paidAt = Number.NEGATIVE_INFINITY;
let toldAt = Number.NEGATIVE_INFINITY;
let hintFrame = Number.NEGATIVE_INFINITY;
let closedAt = Number.NEGATIVE_INFINITY;
/** When his rising power was over: the attributes that it comes from follow. */
let poweredAt = Number.NEGATIVE_INFINITY;
let pause = 0;
/** What has the player's eye now, and the timer for the last of it. */
const shows = new Map<string, Show>();
let timer = 0;
/** Whoever has seen less of it, and not even half, may see it again. */
const GLANCE = 1500;

const CITY = 'HomeCityView';
/** Any tap closes it, and it lies over nothing: but who has opened it is about to choose. */
const COMPANIONS = 'AssitBattleEntryView';

/** The show of his rising power, which knows best when it is over. */
export const POWER = 'power';
/** The title of a new level. */
export const LEVEL = 'level';
/** Better equipment that he is offered, until its power has arrived. */
export const CARD = 'card';
/** A new skill of the hero. */
export const SKILL = 'skill';
/** From the call of a boss until his title has been read. */
export const BOSS = 'boss';
/** From the end of a fight until its result can be read. */
export const RESULT = 'result';
/** Lines that tell what he has won. */
export const GAINS = 'gains';
/** Gold that falls into his purse. */
export const COINS = 'coins';
/** What he has won flies to where he will find it, or is still being drawn before his eyes. */
export const PRIZES = 'prizes';
/** Monsters leave some all the time. */
export const FLOWING: readonly string[] = [GAINS, COINS];

/**
 * Opens it now, or when those before it have closed and what shows by itself is over. The same one waits only once, and
 * no longer than so many milliseconds. What happens at some place of the screen waits until nothing covers that.
 */
export function inTurn(
  open: () => unknown,
  when: Moment = When.SOON,
  lasts = Number.POSITIVE_INFINITY,
  place?: DisplayObject,
): void {
  const since = engineTime();
  const until = since + lasts;
  wait({ open, when, place, since, until });
  next();
}

function wait(turn: Turn): void {
  const former = waiting.find(({ open }) => open === turn.open);
  if (former) former.until = turn.until;
  else waiting.push(turn);
}

/** In the city or on the main road, with no boss and no result there, and not on the way to somewhere else. */
export function isOnRoad(): boolean {
  const isHidden = (['BattleResultView', 'SceneLoadingView'] as const).some(name => use('UI')?.isOpen(name));
  if (isHidden || use('GameStatic')?.enteredMap === false) return false;
  const { room, city } = use('SceneManager') ?? {};
  // The loading screen of a story's fight, for one, is still coming when its place has gone.
  if ((room ?? city)?.isReady === false) return false;
  const road = mainRoom();
  return road ? !road.isBoss : !room;
}

/** No window covers his heroes, and he isn't in the city. */
export const seesFight = (): boolean => use('UI')?.isFree !== false && !use('UI')?.isOpen(CITY);

/** He has done something of late, and hasn't gone. */
export const isPresent = (): boolean =>
  engineTime() - Math.max(stirredAt, screen.stage?.touch.beganAt ?? 0) < STAYS;

/** He uses a window, thinks about an answer or looks around the city, and so misses what happens in the fight. */
export const isElsewhere = (): boolean => (!seesFight() || isQuestioned()) && isPresent();

/** What happens now is most likely his own deed. */
export const isAsked = (): boolean => !!screen.stage?.touch.isRecent;

const stir = () => (stirredAt = engineTime());

/** He has something to read; that it still stands is told in each frame. */
export function noteHint(isNew = true): void {
  hintFrame = frameNumber();
  if (isNew) hintedAt = engineTime();
}

/** He reads what a deed of his has brought: a boss would wipe it away. */
export const noteNews = () => (toldAt = engineTime());

export const isHintThere = (): boolean => frameNumber() - hintFrame <= 1;

/** He has only just seen it: lines leave him a moment for it. */
export const isHintNew = (): boolean => engineTime() - hintedAt < SETTLES;

/** Time for a hint: nothing has asked for his eye just now, nor is it about to. */
export const isSettled = (): boolean =>
  isQuiet() &&
  engineTime() - Math.max(stirredAt, poweredAt) > SETTLES &&
  !use('UI')?.isOpen('SceneLoadingView');

/** Time for a boss. Gains keep nobody away. */
export const isCalm = (rest = REST): boolean =>
  !use('GameStatic')?.isInPlot &&
  isQuiet(...FLOWING) &&
  engineTime() - Math.max(stirredAt, paidAt, toldAt) > rest &&
  engineTime() - hintedAt > HINT_REST;

/** Neither hidden nor in the dark behind a window. */
export const isSeen = (place: DisplayObject): boolean =>
  DisplayObjectUtils.isVisible(place) && !use('UI')?.isCovered(place);

/** An answer is asked for. */
export const isQuestioned = (): boolean =>
  [Layer.PROMPT, Layer.FLOAT_PROMPT].some(layer =>
    LayerManager.getLayer(layer)?.children.some(window => window instanceof PromptWindow),
  );

/** Those that nothing but a show keeps from opening. */
function ready(): Turn[] {
  if (App.isGameHide) return [];
  if (use('GameStatic')?.isInPlot || opened.some(name => use('UI')?.isOpen(name))) return [];
  const isChoosing = isQuestioned() || use('UI')?.isOpen(COMPANIONS);
  const isFree = use('UI')?.isFree !== false && isOnRoad() && !isChoosing;
  // Where players walk among one another, somebody may be upon him at any moment.
  const isAmongOthers = !!use('SceneManager')?.city;
  waiting = waiting.filter(({ until }) => engineTime() < until);
  const turns = waiting.filter(
    ({ when, place }) =>
      (!place || isSeen(place)) &&
      (when === When.SOON || (isFree && (!IN_FIGHT.includes(when) || seesFight()))) &&
      !(when >= When.FREE && isAmongOthers),
  );
  return turns.sort((a, b) => a.when - b.when);
}

/**
 * For so long the player watches something that needs no tap, as his rising power: all else waits. What has had its turn
 * and gives way before he has seen it gets another one.
 */
export function beginShow(ms: number, name: string, leave?: Leave): void {
  const now = engineTime();
  if (name === BOSS) makeWay(true);
  const former = isShowing(name) ? shows.get(name) : undefined;
  shows.set(name, {
    // Until something comes that can be taken away, he only waits for it.
    since: former?.leave ? former.since : now,
    // A short one doesn't end what still runs.
    end: Math.max(former?.end ?? 0, now + ms),
    isFree: use('UI')?.isFree !== false,
    leave: leave ?? former?.leave,
    turn: present ?? former?.turn,
  });
  waitForEnd();
}

/** What was still on its way is there, and has so long from now on. */
export function restartShow(ms: number, name: string): void {
  const since = engineTime();
  const show = shows.get(name);
  if (show) shows.set(name, { ...show, since, end: since + ms });
  waitForEnd();
}

/** Windows have waited for long enough: they come before his power rises once more. */
export const isOverdue = (): boolean =>
  ready().some(({ since, when }) => engineTime() > Math.max(since, when ? closedAt : since) + LONGEST_WAIT);

function makeWay(isForBoss = false): void {
  for (const [name, { since, end, isFree, leave, turn }] of [...shows]) {
    if (!leave || !(isFree || (isForBoss && use('UI')?.isFree !== false))) continue;
    shows.delete(name);
    const isUnseen = engineTime() - since < Math.min(GLANCE, (end - since) / 2);
    leave(isUnseen);
    if (!isUnseen || !turn) continue;
    const now = engineTime();
    wait({ ...turn, since: now, until: now + turn.until - turn.since });
  }
}

/** A show that is over before its time. */
export function endShow(name: string): void {
  if (shows.delete(name) && name === POWER) poweredAt = engineTime();
  waitForEnd();
}

function waitForEnd(): void {
  clearTimeout(timer);
  const rest = Math.max(0, ...[...shows.values()].map(({ end }) => end)) - engineTime();
  if (rest > 0) {
    timer = Functor.delay(waitForEnd, rest);
    return;
  }
  // Hints about a boss come right behind his title: he may fall soon.
  if ([...shows.keys()].some(name => name !== BOSS && !FLOWING.includes(name))) stir();
  shows.clear();
  if (waiting.length) callAhead(next);
}

export const isLevelDue = (): boolean => ready().some(({ when }) => when === When.LEVEL);

/** Nothing shows by itself beside these, nor is it about to. */
export const isQuiet = (...but: readonly string[]): boolean => !isShowingBeside(...but) && !ready().length;
/** One that is over may still be listed beside a longer one. */
export const isShowingBeside = (...names: readonly string[]): boolean =>
  [...shows].some(([name, { end }]) => !names.includes(name) && end > engineTime());

/** Milliseconds until it is over. */
export const restOf = (name: string): number => Math.max(0, (shows.get(name)?.end ?? 0) - engineTime());

export const isShowing = (name?: string): boolean =>
  name ? (shows.get(name)?.end ?? 0) > engineTime() : shows.size > 0;

function next(): void {
  clearTimeout(pause);
  while (!isOpening && !shows.size) {
    const [turn] = ready();
    if (!turn || (turn.when && Math.abs(engineTime() - closedAt) < PAUSE)) break;
    waiting = waiting.filter(each => each !== turn);
    opened = [];
    isOpening = true;
    present = turn;
    const since = engineTime();
    guarded(turn.open, undefined);
    isOpening = false;
    present = undefined;
    // A window is there a frame later.
    if (!opened.length) continue;
    beginShow(PAUSE, 'turn');
    use('GameStatic')?.lockControl(FRESH, since);
  }
  // Much can end what they wait for: a boss, a loading screen, a window.
  if (waiting.length && GameService.connected) pause = Functor.delay(() => callAhead(next), PAUSE);
}

/** The last dialog that has come. */
let covering = '';

function cover(): void {
  if (screen.stage) screen.stage.touch.coveredAt = engineTime();
}

/** The frame that draws a dialog may be the next one. */
function coverAgain(className: string, frames: number): void {
  if (covering !== className || !use('UI')?.isOpen(className)) return;
  cover();
  if (frames) callNextFrame(coverAgain, undefined, [className, frames - 1]);
}

// What it has brought, and what comes next.
App.addL(Events.taskReported, () => (paidAt = engineTime()));
App.addL(Events.windowOpened, ({ className }) => {
  const isDialog = (use('UI')?.getUI<string>(className)?.layerIndex ?? 0) >= Layer.DIALOG;
  if (isDialog) {
    covering = className;
    cover();
    // Where frames are slow, he sees it much later.
    callNextFrame(coverAgain, undefined, [className, 1]);
  }
  stir();
  if (isOpening) opened.push(className);
  else if (use('UI')?.isFree === false || className === CITY || !isOnRoad()) makeWay();
});
App.addL(Events.windowClosed, ({ className }) => {
  stir();
  // All windows close when a lost connection is made anew, and none of them may come back by itself.
  if (!GameService.connected) {
    waiting = [];
    shows.clear();
  }
  // What has been there before the dialog came is there again.
  if (screen.stage && className === covering) screen.stage.touch.coveredAt = Number.NEGATIVE_INFINITY;
  if (opened.includes(className)) opened = opened.filter(name => name !== className);
  else closedAt = engineTime();
  next();
});
