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
import { askRedAnew, lightsOf, nameOf, redControls } from './askRedAnew.testing';
import { watchEffects } from './effects.testing';
import { isExcepted } from './exceptions.testing';
import { goodsOf, keptOf } from './ledger.testing';
import { differences, pathOf, rowKey, saysOf } from './says.testing';

/** The main interface; what is opened lies over it. */
const FRAME = ['HomeView', 'MainView'];
const HOME = 'home';
/** Some lead to another city, where controls lie on the main interface. */
const CITY = 'a city';
const MAIN_STAGE = 1;
/** What can be done again and again was done often enough. */
const MOST_DEEDS = 3;
/** Each deed may close the window, and a way is taken anew for the next one. */
const MOST_VISITS = 20;
/** Milliseconds for which a new function is shown. */
const CELEBRATION = 3500;
/** Of those that open one after the other. */
const MOST_WAITING = 200;
/** A wheel still turns. */
const PATIENCE = /稍候/;
const TIP = /Tip(s?View)?\d?$/;

/** A control with a red point. */
interface Lit {
  /** Where it is, and its code. */
  readonly key: string;
  readonly control: Container;
  readonly point: RedNode | number;
  /** Of rows that choose what their window shows, and whether it is the chosen one. */
  readonly list: List | undefined;
  readonly isChosen: boolean;
}

interface Way {
  readonly place: string;
  readonly by: Lit;
}

/**
 * Taps red points, beginning on the home screen, then those in the windows that open. Reports each tap that opens and
 * changes nothing.
 */
export class RedWalk {
  readonly faults: string[] = [];
  private readonly effects = watchEffects();
  private player = '';
  /** The windows that were opened on the way here. */
  private way: Way[] = [];
  /** What has no more to give, how often each was tapped, and which led to nothing at least once. */
  private readonly passed = new Set<string>();
  private readonly taps = new Map<string, number>();
  private readonly suspects = new Set<string>();
  /** Lists whose rows choose what their window shows, as taps have taught. */
  private readonly choosers = new Set<string>();

  constructor(private readonly game: TroubledGame) {}

  /** As far as so many windows deep. */
  async follow(player: string, depth = Number.POSITIVE_INFINITY): Promise<void> {
    this.player = player;
    for (const kept of [this.passed, this.taps, this.suspects]) kept.clear();
    UI.in.closeOpenedUI();
    if (isThere(CITY)) await this.leaveScene();
    await this.leaveFight();
    askRedAnew();
    for (;;) {
      await this.closeOthers();
      const lit = this.litHere();
      const fresh = this.way.length < depth ? lit.filter(({ key }) => !this.passed.has(key)) : [];
      // A button may do what the rows beside it call for. Tabs come last, the inner before the outer ones.
      const next =
        fresh.find(({ control }) => control instanceof Button) ??
        fresh.find(({ list }) => !list) ??
        fresh.at(-1);
      // One that is chosen already may lead on, too.
      if (next && !(next.isChosen && this.taps.has(next.key))) await this.tap(next);
      else if (next) this.passed.add(next.key);
      else if (this.way.length) await this.leave();
      else break;
    }
  }

  // Where he is

  private get place(): string {
    while (this.way.length && !isThere(this.way.at(-1)!.place)) this.way.pop();
    return this.way.at(-1)?.place ?? HOME;
  }

  private get roots(): Container[] {
    const names = { [HOME]: FRAME, [CITY]: [FRAME[1]] }[this.place] ?? [this.place];
    return names.map(name => UI.in.getUI(name as never) as unknown as Container);
  }

  /** What opens by itself lies over the way. */
  private async closeOthers(): Promise<void> {
    const { place } = this;
    for (let turn = 0; turn < MOST_WAITING; turn++) {
      const others = openWindows().filter(name => !this.way.some(way => way.place === name));
      if (!others.length) break;
      for (const name of others) UI.in.closeUI(name as never);
      // The next one follows in a moment.
      await this.game.pass(500);
    }
    if (place !== HOME) closePrompts();
  }

  private litHere(): Lit[] {
    const { place } = this;
    const marked = redControls();
    const lit: Lit[] = [];
    for (const root of this.roots) {
      /** What is chosen above: pages have controls of the same names. */
      const choices: [List, string][] = [];
      for (const each of shown(root)) {
        if (each instanceof List) {
          // Rows out of sight have points, too.
          each.virtual = false;
          if (this.isChooser(each, root)) choices.push([each, rowKey(each, each.selectedIndex)]);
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

  private isChooser(list: List, root: Container): boolean {
    const { place } = this;
    return place !== HOME && (list instanceof TabBar || this.choosers.has(`${place} ${pathOf(list, root)}`));
  }

  // What he does

  private async tap(lit: Lit): Promise<void> {
    const times = (this.taps.get(lit.key) ?? 0) + 1;
    this.taps.set(lit.key, times);
    const [state, open, said, wasInCity] = [this.state(), openWindows(), this.says(), isThere(CITY)];
    const owned = this.owned();
    this.effects.clear();
    await this.bring(lit.control);
    const over = tapOnFree(lit.control);
    await this.game.pass(500);
    for (const prompt of prompts()) sayYes(prompt);
    await this.game.pass(700);
    const hasFought = await this.leaveFight();
    const opened = openWindows().filter(name => !open.includes(name));
    const isDone = hasFought || this.state() !== state;
    const place = isThere(CITY) && !wasInCity ? CITY : opened.at(-1);
    if (place && !isDone) {
      this.way.push({ place, by: lit });
      if (times > MOST_VISITS) this.tell(lit, `no end in ${place}`);
      return;
    }
    // It celebrates.
    for (const name of opened) UI.in.closeUI(name as never);
    if (hasFought) this.passed.add(lit.key);
    else if (times >= MOST_DEEDS) {
      const isForNothing = isDone && this.owned() === owned;
      if (isForNothing) await this.suspect(lit, 'the same again and again, for nothing');
      else this.passed.add(lit.key);
    }
    // Arrows turn pages.
    if ([...this.effects].some(effect => PATIENCE.test(effect))) return this.game.pass(10_000);
    if (isDone || this.learn(lit) || differences(said, this.says()).length) return;
    // What is celebrated goes by itself, and he taps again.
    if (over && times === 1) return this.game.pass(CELEBRATION);
    await this.suspect(
      lit,
      over ? `nothing, for ${over} lies over it` : `nothing: ${[...this.effects].join(', ')}`,
    );
  }

  /** The tap has only chosen a row, and with it what the window shows. */
  private learn({ control }: Lit): boolean {
    const row = rowOf(control);
    const list = row?.parent;
    if (!row || !(list instanceof List) || list.selectedIndex !== row.itemIndex || this.place === HOME)
      return false;
    this.choosers.add(`${this.place} ${pathOf(list, this.roots[0])}`);
    return true;
  }

  private async leave(): Promise<void> {
    const { place, by } = this.way.pop()!;
    const isUsed = TIP.test(place) && (await this.useTip(place));
    if (!isUsed || this.taps.get(by.key)! >= MOST_DEEDS) this.passed.add(by.key);
    if (place === CITY) await this.leaveScene();
    else UI.in.closeUI(place as never);
    await this.game.pass(300);
  }

  /** The buttons of a tip have no points: they are all that it is for. */
  private async useTip(name: string): Promise<boolean> {
    const [state, tip] = [this.state(), UI.in.getUI(name as never) as unknown as Container];
    const open = openWindows();
    for (const each of [...shown(tip)]) {
      if (!(each instanceof Button) || /close/.test(each.name)) continue;
      tapOn(each);
      await this.game.pass(500);
      if (this.state() !== state || openWindows().some(each => !open.includes(each))) return true;
    }
    return false;
  }

  /** Some go out a moment later, or when they are looked at. */
  private async suspect(lit: Lit, says: string): Promise<void> {
    const { level } = Player.in!;
    await this.game.pass(1000);
    askRedAnew();
    // A level that has come by itself brings new things to do.
    if (Player.in!.level !== level) return;
    if (!this.suspects.has(lit.key)) this.suspects.add(lit.key);
    else if (this.isBeside(lit)) this.passed.add(lit.key);
    else if (!(lit.point instanceof RedNode) || lit.point.state) this.tell(lit, says);
  }

  /** Another control here does what it calls for. */
  private isBeside({ control, point }: Lit): boolean {
    const others = this.litHere().filter(other => other.control !== control);
    const calls = point instanceof RedNode ? lightsOf(point) : [];
    return calls.some(light => others.some(other => other.point === light));
  }

  private tell({ key, point }: Lit, says: string): void {
    this.passed.add(key);
    const [window, ...part] = key.split(' ');
    const fault = { area: '', window, page: '', part: part.join(' '), says, should: '', after: says };
    if (!isExcepted(fault)) {
      const light = point instanceof RedNode ? lightsOf(point).map(nameOf).join(', ') : point;
      this.faults.push(`${key}\n  leads to ${says}, and is lit by ${light} (${this.player})`);
    }
  }

  private async bring(control: Container): Promise<void> {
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
    await this.game.pass(100);
  }

  /** Fights are left at once. */
  private async leaveFight(): Promise<boolean> {
    const { room, sceneType } = use('SceneManager')!;
    const isFight = !!room && sceneType !== MAIN_STAGE;
    if (isFight) await this.leaveScene();
    return isFight;
  }

  private async leaveScene(): Promise<void> {
    Player.in!.exitScene();
    await this.game.pass(2500);
  }

  /** Goods, money, experience and all that grows with them. */
  private readonly owned = () => JSON.stringify([[...goodsOf(this.game.player)], this.game.player.props]);
  private readonly says = () => saysOf(this.roots.at(-1)!);
  private readonly state = () => keptOf(this.game.player);
}

const openWindows = (): string[] =>
  UI.registeredNames.filter(name => !FRAME.includes(name) && UI.in.isOpen(name as never));

const isThere = (place: string): boolean =>
  place === CITY ? !!use('SceneManager')!.city : UI.in.isOpen(place as never);

/** The row that the control is. What lies in a row has points of its own. */
const rowOf = (control: Container): ItemRenderer | undefined =>
  control instanceof ItemRenderer && control.parent instanceof List ? control : undefined;

/** Shares of a control's size: its middle, and where else a finger may find it. */
const SPOTS = [
  [0.5, 0.5],
  [0.5, 0.25],
  [0.5, 0.75],
] as const;

/** A tap where nothing lies over a control. Gives what has got it instead, if there is no such place. */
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
