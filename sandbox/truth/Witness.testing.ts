import type { Container } from 'pixi.js';
import { vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { Random } from '#platform/core/Random';
import { Mailbox } from '#platform/core/remote/Mailbox';
import { isDisplayed } from '#platform/engine/displayed';
import { Button } from '#platform/kit/Button';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { controlsOf, pagesOf, shown, tapOn } from '../inspect';
import { openings } from '../openings';
import type { Goods } from '../server/bag';
import { prompts, type TroubledGame } from '../trouble/TroubledGame.testing';
import { askRedAnew } from './askRedAnew.testing';
import { isExcepted } from './exceptions.testing';
import { changesOf, goodsOf, ingotsTaken, isNamed, powersOf } from './ledger.testing';
import { choicesOf, choose, differences, type Says, saysOf } from './says.testing';
import { SEED, type View } from './setting.testing';

export interface Fault {
  readonly area: string;
  readonly window: string;
  readonly page: string;
  /** The way to it in the window. */
  readonly part: string;
  readonly says: string;
  readonly should: string;
  /** The deed before. */
  readonly after: string;
}

const ALWAYS = ['HomeView', 'MainView'];
/** One fault can change a whole page. */
const MOST_PARTS = 4;
const BACKGROUND = ['heartBeat'];
const NO_CHOICES: ReadonlyMap<string, string> = new Map();

/** Taps what windows have, and compares what they show with what is true. */
export class Witness {
  readonly faults: Fault[] = [];
  private readonly chance = new Random(SEED);
  private view!: View;
  private page = '';
  private deed = '';
  /** Whether a deed on this page has changed what is kept of the player. */
  private hasChanged = false;
  private prizes: readonly Goods[] = [];
  /** What has come of the last deed: requests, messages, windows that opened or closed. */
  private readonly effects = new Set<string>();

  constructor(private readonly game: TroubledGame) {
    const { effects } = this;
    const { callRpcMethod } = Mailbox.prototype;
    vi.spyOn(Mailbox.prototype, 'callRpcMethod').mockImplementation(function (this: Mailbox, entry, ...rest) {
      if (!BACKGROUND.includes(entry.name)) effects.add(entry.name);
      callRpcMethod.call(this, entry, ...rest);
    });
    const { msg } = Prompt;
    vi.spyOn(Prompt, 'msg').mockImplementation(text => {
      effects.add(`"${text}"`);
      msg(text);
    });
    App.addL('c443', ({ className }) => effects.add(`opens ${className}`));
    App.addL('c444', ({ className }) => effects.add(`closes ${className}`));
  }

  /** Makes each tap that there is in a window, or so many. */
  async visit(view: View, most = Number.POSITIVE_INFINITY): Promise<void> {
    this.view = view;
    const window = await this.open();
    if (!window) return;
    const pages: string[] = [];
    for await (const tabs of pagesOf(window, this.settle)) pages.push(tabs.join(' '));
    for (this.page of this.shuffled(pages).slice(0, most)) {
      this.hasChanged = false;
      await this.tapAll(most);
      if (this.hasChanged) await this.compareLogins();
    }
    this.clear();
  }

  private async tapAll(most: number): Promise<void> {
    const tapped = new Set<string>();
    while (tapped.size < most) {
      const window = await this.openPage();
      const left = window ? [...controlsOf(window)].filter(([key]) => !tapped.has(key)) : [];
      const next = most < left.length ? this.shuffled(left)[0] : left[0];
      if (!next) return;
      tapped.add(next[0]);
      await this.tap(window!, ...next);
    }
  }

  private async tap(window: Container, key: string, control: Container): Promise<void> {
    const { player } = this.game;
    const before = saysOf(window);
    const label = control instanceof Button ? control.label : '';
    this.deed = `a tap on ${key} ${label}`;
    this.effects.clear();
    const [state, goods, power] = [this.state(), goodsOf(player), player.props.ability];
    tapOn(control);
    await this.game.pass(300);
    const told = [
      ...before.parts.values(),
      ...prompts().flatMap(prompt => [...saysOf(prompt).parts.values()]),
    ];
    if (prompts().length) this.effects.add('asks');
    this.agree();
    await this.game.pass(300);
    this.deed = [this.deed.trim(), ...this.effects].join(', ');
    const isSeen = this.effects.size || differences(before, saysOf(window)).length;
    if (!isSeen && control instanceof Button && promises(control))
      this.tell(key, `"${label}" and does nothing`, 'send, open or say something');
    this.prizes = this.view.name === 'GetRewardView' ? [] : shownPrizes();
    this.checkPrizes(changesOf(goods, goodsOf(player)));
    for (const { point, isRed } of askRedAnew())
      this.tell(`red point ${point}`, isRed ? 'nothing' : 'red', isRed ? 'red' : 'nothing');
    if (this.state() === state) return;
    this.hasChanged = true;
    if (!(await this.isQuiet())) return;
    const changes = changesOf(goods, goodsOf(player));
    this.checkPrice(key, changes, told);
    this.checkPower(
      power,
      [...changes.values()].some(num => num < 0),
    );
    this.clear();
    await this.game.pass(300);
    if (UI.in.getUI(this.view.name) === (window as unknown)) await this.compare(window);
  }

  private checkPrice(key: string, changes: ReadonlyMap<number, number>, told: readonly string[]): void {
    const ingots = ingotsTaken(changes, this.prizes);
    if (ingots && !isNamed(ingots, told))
      this.tell(`${key} price`, 'nothing of it', `that it takes ${ingots} ingots`);
  }

  /** What it promises must have come. */
  private checkPrizes(changes: ReadonlyMap<number, number>): void {
    for (const { id, num } of this.prizes) {
      const come = changes.get(id) ?? 0;
      // Something else may have been paid with the same money.
      if (come < num && come >= 0)
        this.tell(`GetRewardView item ${id}`, `${num}`, `${come}, which is what has come`);
    }
  }

  private checkPower(before: number, isPaid: boolean): void {
    const [shown, kept, counted] = powersOf(this.game.player);
    if (kept !== counted) this.tell('power at the server', `${kept}`, `${counted}`);
    if (shown !== kept) this.tell('power', `${shown}`, `${kept}`);
    if (isPaid && kept < before)
      this.tell('power', `${kept}`, `no less than ${before}: it has cost something`);
  }

  private agree(): void {
    for (const prompt of prompts()) {
      const yes = [...shown(prompt)].find(each => isDisplayed(each) && each.name === 'sureBtn');
      if (yes) tapOn(yes);
    }
  }

  /** All that is kept of the player. */
  private readonly state = () => JSON.stringify(this.game.player.character);

  /** What goes on by itself has to end first. */
  private async isQuiet(): Promise<boolean> {
    for (let tries = 0; tries < 20; tries++) {
      const state = this.state();
      await this.game.pass(1200);
      if (this.state() === state) return true;
    }
    return false;
  }

  /** A new login changes nothing. */
  private async compareLogins(): Promise<void> {
    const said = await this.sayAnew(NO_CHOICES);
    const power = Player.in?.ability;
    this.clear();
    UI.in.closeUI(this.view.name);
    this.game.loseConnection();
    await this.game.comeBack();
    this.deed = 'a new login';
    if (Player.in?.ability !== power) this.tell('power', `${power}`, `${Player.in?.ability}`);
    const anew = await this.sayAnew(NO_CHOICES);
    if (said && anew) await this.tellDifferences(said, anew, NO_CHOICES);
  }

  /** An open window says the same as when it is opened anew. */
  private async compare(window: Container): Promise<void> {
    const said = saysOf(window);
    const choices = choicesOf(window);
    const anew = await this.sayAnew(choices);
    if (anew) await this.tellDifferences(said, anew, choices);
  }

  private async tellDifferences(said: Says, anew: Says, choices: ReadonlyMap<string, string>): Promise<void> {
    const found = differences(said, anew);
    if (!found.length) return;
    // What is another each time proves nothing.
    const again = await this.sayAnew(choices);
    const loose = again ? differences(anew, again) : [];
    const parts = found.filter(part => !loose.includes(part));
    for (const part of parts.slice(0, MOST_PARTS))
      this.tell(part, said.parts.get(part) ?? 'nothing', anew.parts.get(part) ?? 'nothing');
  }

  private async sayAnew(choices: ReadonlyMap<string, string>): Promise<Says | undefined> {
    const window = await this.openPage();
    if (!window) return undefined;
    // One choice may fill the next list.
    for (let tries = 0; tries < 3 && choose(window, choices); tries++) await this.settle();
    await this.game.pass(1000);
    return saysOf(window);
  }

  private tell(part: string, says: string, should: string): void {
    const { area, name: window } = this.view;
    const fault: Fault = { area, window, page: this.page, part, says, should, after: this.deed };
    if (!isExcepted(fault)) this.faults.push(fault);
  }

  private readonly settle = () => this.game.pass(500);

  private async openPage(): Promise<Container | undefined> {
    const window = await this.open();
    if (window)
      for await (const tabs of pagesOf(window, this.settle)) if (tabs.join(' ') === this.page) return window;
    return undefined;
  }

  /** Alone, and built anew. */
  private async open(): Promise<Container | undefined> {
    const { name } = this.view;
    this.clear();
    UI.in.closeUI(name);
    await this.game.pass(200);
    const record = UI.getClassVO(name);
    if (!record) return undefined;
    record.view = undefined;
    UI.in.openUI(name, paramsOf(name));
    await this.game.pass(500);
    return UI.in.getUI(name);
  }

  /** Leaves nothing over the window: where others wait for their turn, each closing opens the next. */
  private clear(): void {
    const isOver = (name: string) => name !== this.view.name && !ALWAYS.includes(name) && UI.in.isOpen(name);
    for (let turn = 0; turn < 200; turn++) {
      const open = UI.registeredNames.filter(isOver);
      if (!open.length) break;
      for (const name of open) UI.in.closeUI(name);
    }
    for (const prompt of prompts()) (prompt as { close?(): void }).close?.();
  }

  private shuffled<T>(list: readonly T[]): T[] {
    return list
      .map(each => ({ each, place: this.chance.random() }))
      .sort((one, other) => one.place - other.place)
      .map(({ each }) => each);
  }
}

function shownPrizes(): readonly Goods[] {
  return UI.in.getUI('GetRewardView')?.params?.items ?? [];
}

/** A grey button tells a state. */
const promises = ({ style, filters }: Button): boolean => style !== 'grey' && !filters?.length;

/** Some look at what only a certain player has. */
function paramsOf(name: string): any {
  // It may set the stage, too: once, or each opening would undo the deeds before it.
  if (!staged.has(name)) {
    staged.set(name, undefined);
    try {
      staged.set(name, openings[name]?.());
    } catch {}
  }
  return staged.get(name);
}
const staged = new Map<string, unknown>();
