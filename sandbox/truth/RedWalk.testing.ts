import type { Container } from 'pixi.js';
import { use } from '#platform/core/classes';
import { isDisplayed, isWithin } from '#platform/engine/displayed';
import { Button } from '#platform/kit/Button';
import { ItemRenderer } from '#platform/kit/ItemRenderer';
import { List } from '#platform/kit/List';
import { TabBar } from '#platform/kit/TabBar';
import { Player } from '#player/Player';
import { RedNode } from '#ui/red/RedNode';
import { UI } from '#ui/UI';
import { shown, tapAt, tapOn } from '../inspect';
import { closePrompts, prompts, sayYes, type TroubledGame } from '../trouble/TroubledGame.testing';
import { watchEffects } from './effects.testing';
import { isExcepted } from './exceptions.testing';
import { goodsOf, keptOf } from './ledger.testing';
import { lightsOf, nameOf, recheckRedPoints, redControls } from './redPoints.testing';
import { differences, pathOf, rowKey, saysOf } from './says.testing';

/** Windows that belong to the main interface. They are always open. */
const FRAME = ['HomeView', 'MainView'];
const HOME = 'home';
/** Name for the place "inside a city". There, the controls belong to the main interface instead of a window. */
const CITY = 'a city';
const MAIN_STAGE = 1;
/** After this number of successful taps, a control isn't tapped again. */
const MOST_ACTIONS = 3;
/**
 * A control may open the same window this many times. More than once is allowed, because each action in the window can
 * close it.
 */
const MOST_VISITS = 20;
/** Duration of the announcement of a new feature, in milliseconds. */
const CELEBRATION = 3500;
/** Maximum number of windows that can open by themselves, one after another. */
const MOST_WAITING = 200;
/** Matches the message that asks the player to wait for the end of an animation. */
const PATIENCE = /稍候/;
const TIP = /Tip(s?View)?\d?$/;

/** A control with a red point. */
interface Lit {
  /** Identifies the red point by its place, path and code. */
  readonly key: string;
  readonly control: Container;
  readonly point: RedNode | number;
  /** List that contains the control. Only set if selecting a row of this list changes the content of the window. */
  readonly list: List | undefined;
  readonly isChosen: boolean;
}

interface Step {
  readonly place: string;
  readonly by: Lit;
}

/**
 * Follows red points: taps the controls that have one, first on the home screen, then in the windows that open. Reports
 * each red point whose control does nothing.
 */
export class RedWalk {
  readonly faults: string[] = [];
  readonly #effects = watchEffects();
  #player = '';
  /** Windows that were opened to reach the current one, from first to last. */
  #path: Step[] = [];
  /** Red points that need no more taps. */
  readonly #passed = new Set<string>();
  readonly #taps = new Map<string, number>();
  /** Red points whose control did nothing at the first tap. */
  readonly #suspects = new Set<string>();
  /** Lists in which selecting a row changes the content of the window. */
  readonly #choosers = new Set<string>();

  constructor(private readonly game: TroubledGame) {}

  /** Follows all red points of a player. A path from the home screen leads through at most `depth` windows. */
  async follow(player: string, depth = Number.POSITIVE_INFINITY): Promise<void> {
    this.#player = player;
    for (const kept of [this.#passed, this.#taps, this.#suspects]) kept.clear();
    UI.in.closeOpenedUI();
    if (isThere(CITY)) await this.#leaveScene();
    await this.#leaveFight();
    recheckRedPoints();
    for (;;) {
      await this.#closeOthers();
      const lit = this.#litHere();
      const fresh = this.#path.length < depth ? lit.filter(({ key }) => !this.#passed.has(key)) : [];
      // Buttons come first, because one button can complete the actions of all rows. Tabs come last: first the tabs
      // inside a page, then the tabs of the whole window.
      const next =
        fresh.find(({ control }) => control instanceof Button) ??
        fresh.find(({ list }) => !list) ??
        fresh.at(-1);
      // A row that is already selected is tapped only once. This tap is needed, because it can open a window.
      if (next && !(next.isChosen && this.#taps.has(next.key))) await this.#tap(next);
      else if (next) this.#passed.add(next.key);
      else if (this.#path.length) await this.#leave();
      else break;
    }
  }

  get #place(): string {
    while (this.#path.length && !isThere(this.#path.at(-1)!.place)) this.#path.pop();
    return this.#path.at(-1)?.place ?? HOME;
  }

  get #roots(): Container[] {
    const names = { [HOME]: FRAME, [CITY]: [FRAME[1]] }[this.#place] ?? [this.#place];
    return names.map(name => UI.in.getUI(name as never) as unknown as Container);
  }

  /** Closes windows that have opened by themselves. */
  async #closeOthers(): Promise<void> {
    const place = this.#place;
    for (let turn = 0; turn < MOST_WAITING; turn++) {
      const others = openWindows().filter(name => !this.#path.some(way => way.place === name));
      if (!others.length) break;
      for (const name of others) UI.in.closeUI(name as never);
      // Gives the next window in the queue time to open.
      await this.game.pass(500);
    }
    if (place !== HOME) closePrompts();
  }

  #litHere(): Lit[] {
    const place = this.#place;
    const marked = redControls();
    const lit: Lit[] = [];
    for (const root of this.#roots) {
      /**
       * Lists that were found so far, with the key of their selected row. The keys distinguish pages whose controls
       * have the same names.
       */
      const choices: [List, string][] = [];
      for (const each of shown(root)) {
        if (each instanceof List) {
          // Creates the rows outside the visible area, because they can have red points, too.
          each.virtual = false;
          if (this.#isChooser(each, root)) choices.push([each, rowKey(each, each.selectedIndex)]);
        }
        const point = marked.get(each);
        if (point === undefined) continue;
        const row = rowOf(each);
        const list = choices.find(([other]) => other === row?.parent)?.[0];
        const page = choices.flatMap(([other, choice]) => (other === list ? [] : choice));
        const name = point instanceof RedNode ? nameOf(point) : point;
        lit.push({
          key: `${place} ${page.join('/')} ${pathOf(each, root)} ${name}`,
          control: each,
          point,
          list,
          isChosen: !!list && list.selectedIndex === row!.itemIndex,
        });
      }
    }
    return lit;
  }

  #isChooser(list: List, root: Container): boolean {
    const place = this.#place;
    return place !== HOME && (list instanceof TabBar || this.#choosers.has(`${place} ${pathOf(list, root)}`));
  }

  async #tap(lit: Lit): Promise<void> {
    const times = (this.#taps.get(lit.key) ?? 0) + 1;
    this.#taps.set(lit.key, times);
    const [state, open, said, wasInCity] = [this.#state(), openWindows(), this.#says(), isThere(CITY)];
    const owned = this.#owned();
    this.#effects.clear();
    await this.#bring(lit.control);
    const over = tapOnFree(lit.control);
    await this.game.pass(500);
    for (const prompt of prompts()) sayYes(prompt);
    await this.game.pass(700);
    const hasFought = await this.#leaveFight();
    const opened = openWindows().filter(name => !open.includes(name));
    const isDone = hasFought || this.#state() !== state;
    const place = isThere(CITY) && !wasInCity ? CITY : opened.at(-1);
    if (place && !isDone) {
      this.#path.push({ place, by: lit });
      if (times > MOST_VISITS) this.#tell(lit, `no end in ${place}`);
      return;
    }
    if (place === CITY) await this.#leaveScene();
    // Closes the windows that the tap has opened, because they only show the result of the action.
    for (const name of opened) UI.in.closeUI(name as never);
    if (hasFought) this.#passed.add(lit.key);
    else if (times >= MOST_ACTIONS) {
      const isForNothing = isDone && this.#owned() === owned;
      if (isForNothing) await this.#suspect(lit, 'changes without any gain');
      else this.#passed.add(lit.key);
    }
    if ([...this.#effects].some(effect => PATIENCE.test(effect))) return this.game.pass(10_000);
    // If the content of the window has changed, the tap had an effect. For example, an arrow can turn the page.
    if (isDone || this.#learn(lit) || differences(said, this.#says()).length) return;
    // If an announcement covers the control, waits until it closes by itself. The control is tapped again later.
    if (over && times === 1) return this.game.pass(CELEBRATION);
    await this.#suspect(
      lit,
      over ? `nothing, because ${over} covers it` : `nothing: ${[...this.#effects].join(', ')}`,
    );
  }

  /**
   * Returns whether the tap has selected a row of a list. If so, remembers that this list changes the window's content.
   */
  #learn({ control }: Lit): boolean {
    const row = rowOf(control);
    const list = row?.parent;
    if (!row || !(list instanceof List) || list.selectedIndex !== row.itemIndex || this.#place === HOME)
      return false;
    this.#choosers.add(`${this.#place} ${pathOf(list, this.#roots[0])}`);
    return true;
  }

  async #leave(): Promise<void> {
    const { place, by } = this.#path.pop()!;
    const isUsed = TIP.test(place) && (await this.#useTip(place));
    if (!isUsed || this.#taps.get(by.key)! >= MOST_ACTIONS) this.#passed.add(by.key);
    if (place === CITY) await this.#leaveScene();
    else UI.in.closeUI(place as never);
    await this.game.pass(300);
  }

  /**
   * Taps the buttons of a tip until a tap has an effect. This is needed, because buttons of tips have no red points.
   */
  async #useTip(name: string): Promise<boolean> {
    const [state, tip] = [this.#state(), UI.in.getUI(name as never) as unknown as Container];
    const open = openWindows();
    for (const each of [...shown(tip)]) {
      if (!(each instanceof Button) || /close/.test(each.name)) continue;
      tapOn(each);
      await this.game.pass(500);
      if (this.#state() !== state || openWindows().some(each => !open.includes(each))) return true;
    }
    return false;
  }

  /**
   * Called after a tap without an effect. Reports the red point after the second such tap, unless it has disappeared in
   * the meantime.
   */
  async #suspect(lit: Lit, says: string): Promise<void> {
    const { level } = Player.in!;
    await this.game.pass(1000);
    recheckRedPoints();
    // The player has reached a new level, which can add red points. So this tap doesn't count.
    if (Player.in!.level !== level) return;
    if (!this.#suspects.has(lit.key)) this.#suspects.add(lit.key);
    else if (this.#isBeside(lit)) this.#passed.add(lit.key);
    else if (!(lit.point instanceof RedNode) || lit.point.state) this.#tell(lit, says);
  }

  /** Returns whether another control of the window has the same red point. */
  #isBeside({ control, point }: Lit): boolean {
    const others = this.#litHere().filter(other => other.control !== control);
    const calls = point instanceof RedNode ? lightsOf(point) : [];
    return calls.some(light => others.some(other => other.point === light));
  }

  #tell({ key, point }: Lit, says: string): void {
    this.#passed.add(key);
    const [window, ...part] = key.split(' ');
    const fault = { area: '', window, page: '', part: part.join(' '), says, should: '', after: says };
    if (!isExcepted(fault)) {
      const light = point instanceof RedNode ? lightsOf(point).map(nameOf).join(', ') : point;
      this.faults.push(`${key}\n  leads to ${says}. Its red point comes from ${light} (${this.#player})`);
    }
  }

  async #bring(control: Container): Promise<void> {
    for (let at: Container | null = control; at?.parent; at = at.parent) {
      const list = at.parent;
      if (!(list instanceof List) || !list.clipContent) continue;
      const place = list.toLocal({ x: 0, y: 0 }, control);
      for (const [scroll, from, size] of [
        ['scrollH', place.x, 'width'],
        ['scrollV', place.y, 'height'],
      ] as const) {
        const most = Math.max(0, list.contentSize[size] - list.shownSize[size]);
        const middle = from + (control[size] - list.shownSize[size]) / 2;
        list[scroll] = Math.min(most, Math.max(0, middle));
      }
    }
    // Lists that have just moved and windows that have just closed ignore taps for a moment.
    await this.game.pass(400);
  }

  /** Leaves the current fight. Returns false if the player isn't in a fight. */
  async #leaveFight(): Promise<boolean> {
    const { room, sceneType } = use('SceneManager')!;
    const isFight = !!room && sceneType !== MAIN_STAGE;
    if (isFight) await this.#leaveScene();
    return isFight;
  }

  async #leaveScene(): Promise<void> {
    Player.in!.exitScene();
    await this.game.pass(2500);
  }

  /**
   * Returns the player's items and properties as a text. If the text is the same after an action, the player has gained
   * nothing.
   */
  readonly #owned = () => JSON.stringify([[...goodsOf(this.game.player)], this.game.player.props]);
  readonly #says = () => saysOf(this.#roots.at(-1)!);
  readonly #state = () => keptOf(this.game.player);
}

const openWindows = (): string[] =>
  UI.registeredNames.filter(name => !FRAME.includes(name) && UI.in.isOpen(name as never));

const isThere = (place: string): boolean =>
  place === CITY ? !!use('SceneManager')!.city : UI.in.isOpen(place as never);

/** Returns the control if it is a row of a list, and otherwise undefined. */
const rowOf = (control: Container): ItemRenderer | undefined =>
  control instanceof ItemRenderer && control.parent instanceof List ? control : undefined;

/**
 * Positions at which a control can be tapped, relative to its size. The first one is the middle. The others are used if
 * something covers the middle.
 */
const SPOTS = [
  [0.5, 0.5],
  [0.5, 0.25],
  [0.5, 0.75],
] as const;

/**
 * Taps the control at a position that isn't covered. If all positions are covered, taps the middle, and returns the
 * path of the object that covers it.
 */
function tapOnFree(control: Container): string {
  if (!isDisplayed(control) || !control.stage) return 'nothing';
  const { stage, width, height } = control;
  const spots = SPOTS.map(([right, down]) => control.toGlobal({ x: width * right, y: height * down }));
  const free = spots.find(({ x, y }) => isWithin(stage.touch.find(x, y), control));
  const { x, y } = free ?? spots[0];
  const over = free ? '' : pathOf(stage.touch.find(x, y), stage);
  tapAt(stage, x, y);
  return over;
}
