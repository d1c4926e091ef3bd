import type { Container } from 'pixi.js';
import { Random } from '#platform/core/Random';
import { isDisplayed } from '#platform/engine/displayed';
import { Button } from '#platform/kit/Button';
import { ToggleButton } from '#platform/kit/ToggleButton';
import { Player } from '#player/Player';
import { renew } from '#ui/renewWindows';
import { UI } from '#ui/UI';
import { StepNumView } from '#ui/widgets/StepNumView';
import { controlsOf, tapOn, textFaults } from '../inspect';
import { watchPayments } from '../payments.testing';
import type { Goods } from '../server/bag';
import { prompts, sayYes, type TroubledGame } from '../trouble/TroubledGame.testing';
import { watchEffects } from './effects.testing';
import { EVENTS } from './events.testing';
import { isExcepted } from './exceptions.testing';
import {
  type Changes,
  changesOf,
  goodsOf,
  INGOTS,
  isNamed,
  keptOf,
  limitGoods,
  powersOf,
} from './ledger.testing';
import { recheckRedPoints, watchLostPoints } from './redPoints.testing';
import { choicesOf, differences, isRed, type Says, saysOf } from './says.testing';
import { SEED, type View } from './setting.testing';
import { Visit } from './Visit.testing';

export interface Fault {
  readonly area: string;
  readonly window: string;
  readonly page: string;
  /** Path of the faulty part in the window. */
  readonly part: string;
  readonly says: string;
  readonly should: string;
  /** Last action before the fault was found. */
  readonly after: string;
}

export const lineOf = ({ area, window, page, part, says, should, after }: Fault): string =>
  `${area}: ${window} ${page}\n  ${part} says ${says}\n  and should say ${should}\n  after ${after}`;

/** Matches messages which say that the player is in a fight at another place. */
const BUSY = /你还在别处|请先回到主线关卡|战斗尚未结束/;
/** `wander` makes this many actions in a window before it checks the window. */
const ACTIONS = 10;
/** Probability that an action of `wander` is an event instead of a tap. */
const ELSEWHERE = 0.15;
/** At most this many faulty parts are reported for a page, because a single error can change the whole page. */
const MOST_PARTS = 4;

/**
 * Taps the controls of windows. After each tap, it closes the window, opens it again, and reports each part that looks
 * different. It also checks prices, prizes, the player's power and red points.
 */
export class Witness {
  readonly faults: Fault[] = [];
  readonly #chance = new Random(SEED);
  readonly #effects = watchEffects();
  readonly #lostPoints = watchLostPoints();
  /** Names of requests that cost ingots although the player wasn't asked. */
  readonly #unasked = new Set<string>();
  /** Number of ingots that the player has paid since the last tap, including bound ingots. */
  #ingots = 0;
  /** Description of the current player for the report. */
  player = '';
  #visit!: Visit;
  #page = '';
  #action = '';

  constructor(private readonly game: TroubledGame) {
    watchPayments((request, taken, { agreed }) => {
      const ingots = taken.get(INGOTS[0]) ?? 0;
      this.#ingots += ingots;
      if (ingots && !agreed) this.#unasked.add(request);
    });
  }

  /**
   * Taps all controls on each page of a window. `most` limits the number of pages, and the number of taps on each page.
   */
  async inspect(view: View, most = Number.POSITIVE_INFINITY): Promise<void> {
    this.#visit = new Visit(this.game, view);
    for (this.#page of this.#shuffled(await this.#visit.pages()).slice(0, most)) {
      const kept = this.#state();
      const prices = await this.#tapAll(most);
      // In a short run, skips the steps that need a new login.
      if (most < Number.POSITIVE_INFINITY) continue;
      if (this.#state() !== kept) await this.#compareLogins();
      for (const price of prices) await this.#tryPrice(price);
    }
    this.#visit.leave();
  }

  /**
   * Triggers events while a window is open. Then checks that the window shows the changes that the events have caused.
   */
  async wait(view: View, most = Number.POSITIVE_INFINITY): Promise<void> {
    this.#visit = new Visit(this.game, view);
    const pages = this.#shuffled(await this.#visit.pages()).slice(0, most);
    const saved = this.game.save();
    for (this.#page of pages) {
      for (const [what, trigger] of this.#shuffled(Object.entries(EVENTS)).slice(0, Math.min(most, 2))) {
        const window = await this.#visit.openPage(this.#page);
        if (!window) break;
        this.#action = `the event "${what}"`;
        trigger(this.game);
        await this.game.pass(4000);
        this.#visit.clear();
        await this.game.pass(300);
        if (this.#visit.isShowing(window)) await this.#compare(window);
      }
    }
    await this.#restore(saved);
  }

  /** Loads a saved state into the server, so that the next test starts with it. */
  async #restore(saved: string): Promise<void> {
    this.#visit.leave();
    this.game.restart(saved);
    await this.#comeBack();
  }

  /**
   * Makes several taps and triggers events while a window stays open. Then checks that the window's content is up to
   * date.
   */
  async wander(view: View, most = Number.POSITIVE_INFINITY): Promise<void> {
    this.#visit = new Visit(this.game, view);
    const saved = this.game.save();
    for (this.#page of this.#shuffled(await this.#visit.pages()).slice(0, most)) {
      const window = await this.#visit.openPage(this.#page);
      const actions: string[] = [];
      while (window && this.#visit.isShowing(window) && actions.length < ACTIONS) {
        const [next] = this.#shuffled([...controlsOf(window)].filter(([, control]) => !isChoice(control)));
        if (!next || this.#chance.random() < ELSEWHERE) {
          const [[what, trigger]] = this.#shuffled(Object.entries(EVENTS));
          trigger(this.game);
          actions.push(what);
        } else {
          await this.#press(...next, this.#chance.random() < 0.8);
          actions.push(this.#action);
        }
        await this.game.pass(500);
        this.#visit.clear();
      }
      // Waits, because windows show the data of a new day only after a moment.
      await this.game.pass(3000);
      // Then waits until the server's data stop changing. Otherwise the client could receive a change during the check.
      if (!window || !(await this.#isQuiet()) || !this.#visit.isShowing(window)) continue;
      this.#action = actions.join('; ');
      recheckRedPoints();
      await this.#compareRenewed(window);
    }
    await this.#restore(saved);
  }

  async #tapAll(most: number): Promise<Price[]> {
    const tapped = new Set<string>();
    const prices: Price[] = [];
    while (tapped.size < most) {
      const window = await this.#visit.openPage(this.#page);
      const left = window ? [...controlsOf(window)].filter(([key]) => !tapped.has(key)) : [];
      const next = most < left.length ? this.#shuffled(left)[0] : left[0];
      if (!next) break;
      const [key, control] = next;
      tapped.add(key);
      const kept = this.#state();
      const cost = await this.#tap(window!, key, control);
      if (cost) prices.push({ key, cost, kept });
    }
    return prices;
  }

  /** Taps a control and checks the effects. If the tap has only taken items or money from the player, returns them. */
  async #tap(window: Container, key: string, control: Container): Promise<Changes | undefined> {
    const { player } = this.game;
    const before = saysOf(window);
    const [state, goods, power] = [this.#state(), goodsOf(player), player.props.ability];
    for (const [carrier, point] of this.#lostPoints)
      if (isDisplayed(carrier) && carrier.stage)
        this.#tell(`red point ${point}`, 'nothing', 'its state: its row is missing in the table');
    this.#lostPoints.clear();
    // Updates the red points first. Otherwise, earlier changes would be reported as faults of this tap.
    recheckRedPoints();
    const wasRed = isRed(control);
    this.#ingots = 0;
    const asked = await this.#press(key, control);
    // The tap has ended the connection, for example because it reloads the page.
    if (!this.game.player) {
      await this.#comeBack();
      return undefined;
    }
    for (const request of this.#unasked)
      this.#tell(request, 'nothing', 'a question by pay(), because it costs ingots');
    this.#unasked.clear();
    const isSeen = this.#effects.size || differences(before, saysOf(window)).length;
    if (!isSeen && promises(control)) this.#tell(key, 'nothing', 'a message: the tap had no visible effect');
    const prizes = this.#visit.view.name === 'GetRewardView' ? [] : shownPrizes();
    this.#checkPrizes(prizes, changesOf(goods, goodsOf(player)));
    for (const { point, isRed } of recheckRedPoints())
      this.#tell(`red point ${point}`, isRed ? 'nothing' : 'red', isRed ? 'red' : 'nothing');
    if (this.#state() === state) {
      if (wasRed && this.#isRefused()) this.#tell(key, 'a red point', 'nothing: the action is refused');
      return undefined;
    }
    if (!(await this.#isQuiet())) return undefined;
    const changes = changesOf(goods, goodsOf(player));
    if (this.#ingots && !isNamed(this.#ingots, [...before.parts.values(), ...asked]))
      this.#tell(`${key} price`, 'no price', `a price of ${this.#ingots} ingots`);
    const isPaid = changes.size > 0 && [...changes.values()].every(num => num < 0);
    this.#checkPower(power, isPaid);
    this.#visit.clear();
    await this.game.pass(300);
    if (this.#visit.isShowing(window)) await this.#compare(window);
    return isPaid ? changes : undefined;
  }

  /**
   * Taps a control. If `agrees` is set, answers the questions that appear with yes. Returns the texts of the questions.
   */
  async #press(key: string, control: Container, agrees = true): Promise<string[]> {
    this.#effects.clear();
    const label = control instanceof Button ? control.label : '';
    tapOn(control);
    await this.game.pass(300);
    const asked = prompts().flatMap(prompt => [...saysOf(prompt).parts.values()]);
    if (prompts().length) this.#effects.add('asks');
    if (agrees) for (const prompt of prompts()) sayYes(prompt);
    await this.game.pass(300);
    this.#action = [`a tap on ${key} ${label}`.trim(), ...this.#effects].join(', ');
    return asked;
  }

  /**
   * Returns true if the tap had no other effect than a message that refuses the action. Messages about a fight at
   * another place don't count.
   */
  #isRefused(): boolean {
    const effects = [...this.#effects];
    return effects.length > 0 && effects.every(effect => effect.startsWith('"') && !BUSY.test(effect));
  }

  /**
   * Repeats a purchase twice. If the player has exactly the price, the purchase must succeed. If one item or coin is
   * missing, the game must show a message.
   */
  async #tryPrice({ key, cost, kept }: Price): Promise<void> {
    for (const lack of [0, 1]) {
      const control = await this.#findWith(kept, cost, lack, key);
      if (!control) return;
      const goods = goodsOf(this.game.player);
      const wasRed = isRed(control);
      await this.#press(key, control, !lack);
      const isDone = changesOf(goods, goodsOf(this.game.player)).size > 0;
      this.#action = `${this.#action}, with ${lack ? 'one less than the price' : 'exactly the price'} in ${[...cost.keys()]}`;
      if (!lack && !isDone) this.#tell(key, 'a refusal', 'success: the player can pay the price');
      if (lack && !isDone && wasRed)
        this.#tell(key, 'a red point', 'nothing: the player can not pay the price');
      if (lack && !this.#effects.size && promises(control))
        this.#tell(key, 'nothing', 'which item is missing');
    }
  }

  /**
   * Loads the player's earlier state, and sets the player's money and items to the cost minus `lack`. Returns the
   * control to tap.
   */
  async #findWith(kept: string, cost: Changes, lack: number, key: string) {
    this.#visit.leave();
    this.game.loseConnection();
    const character = JSON.parse(kept);
    limitGoods(character, cost, lack);
    this.game.world.characters.set(character.rid, character);
    await this.#comeBack();
    const window = await this.#visit.openPage(this.#page);
    return window && controlsOf(window).get(key);
  }

  /** Reports prizes that the game has shown, but that the player hasn't received. */
  #checkPrizes(prizes: readonly Goods[], changes: Changes): void {
    for (const { id, num } of prizes) {
      const come = changes.get(id) ?? 0;
      // If the player has less than before, this isn't reported: the player may have paid with the same kind of money.
      if (come < num && come >= 0) this.#tell(`GetRewardView item ${id}`, `${num}`, `${come}, as received`);
    }
  }

  #checkTexts(window: Container): void {
    for (const fault of textFaults(window)) this.#tell('a text', fault, 'a text without raw data');
  }

  #checkPower(before: number, isPaid: boolean): void {
    const [seen, kept, counted] = powersOf(this.game.player);
    if (kept !== counted) this.#tell('power on the server', `${kept}`, `${counted}`);
    if (seen !== kept) this.#tell('power', `${seen}`, `${kept}`);
    if (isPaid && kept < before) this.#tell('power after paying', `${kept}`, `no less than ${before}`);
  }

  readonly #state = () => keptOf(this.game.player);

  /** Waits until the player's data stop changing. Returns false if they still change after 20 attempts. */
  async #isQuiet(): Promise<boolean> {
    for (let tries = 0; tries < 20; tries++) {
      const state = this.#state();
      await this.game.pass(1200);
      if (this.#state() === state) return true;
    }
    return false;
  }

  async #comeBack(): Promise<void> {
    await this.game.pass(500);
    await this.game.comeBack();
    // Waits, because the client checks red points only some seconds after the login.
    await this.game.pass(4000);
  }

  /** Logs in again, and reports differences in the content of the page and in the player's power. */
  async #compareLogins(): Promise<void> {
    const said = await this.#visit.reopen(this.#page);
    const power = Player.in?.ability;
    this.#visit.leave();
    this.game.loseConnection();
    await this.#comeBack();
    this.#action = 'a new login';
    if (Player.in?.ability !== power) this.#tell('power', `${power}`, `${Player.in?.ability}`);
    const fresh = await this.#visit.reopen(this.#page);
    if (said && fresh) await this.#tellDifferences(said, fresh);
  }

  /** Opens the window again, and reports the parts that looked different before. */
  async #compare(window: Container): Promise<void> {
    this.#checkTexts(window);
    const said = saysOf(window);
    const choices = choicesOf(window);
    const fresh = await this.#visit.reopen(this.#page, choices);
    if (fresh) await this.#tellDifferences(said, fresh, choices);
  }

  /**
   * Updates the content of an open window, and reports the parts that were outdated. Parts that depend on what the
   * player has selected are ignored.
   */
  async #compareRenewed(window: Container): Promise<void> {
    this.#checkTexts(window);
    const [said, choices] = [saysOf(window), choicesOf(window)];
    renew(window);
    await this.game.pass(500);
    const renewed = saysOf(window);
    const fresh = await this.#visit.reopen(this.#page, choices);
    if (!fresh) return;
    const loose = differences(renewed, fresh);
    for (const part of differences(said, renewed)
      .filter(each => !loose.includes(each))
      .slice(0, MOST_PARTS))
      this.#tell(part, said.parts.get(part) ?? 'nothing', renewed.parts.get(part) ?? 'nothing');
  }

  async #tellDifferences(said: Says, fresh: Says, choices?: ReadonlyMap<string, string>): Promise<void> {
    const found = differences(said, fresh);
    if (!found.length) return;
    // Opens the page a third time, to ignore parts that look different each time.
    const again = await this.#visit.reopen(this.#page, choices);
    const loose = again ? differences(fresh, again) : [];
    const parts = found.filter(part => !loose.includes(part));
    for (const part of parts.slice(0, MOST_PARTS))
      this.#tell(part, said.parts.get(part) ?? 'nothing', fresh.parts.get(part) ?? 'nothing');
  }

  #tell(part: string, says: string, should: string): void {
    const { area, name: window } = this.#visit.view;
    const fault: Fault = {
      area,
      window,
      page: this.#page,
      part,
      says,
      should,
      after: `${this.#action}, by ${this.player}`,
    };
    if (!isExcepted(fault)) this.faults.push(fault);
  }

  #shuffled<T>(list: readonly T[]): T[] {
    return list
      .map(each => ({ each, place: this.#chance.random() }))
      .sort((one, other) => one.place - other.place)
      .map(({ each }) => each);
  }
}

/** Cost of a tap. `kept` contains the player's data before the tap. */
interface Price {
  readonly key: string;
  readonly cost: Changes;
  readonly kept: string;
}

/** Returns whether a control only changes what the window shows, as a toggle button or an arrow does. */
const isChoice = (control: Container): boolean =>
  control instanceof ToggleButton ||
  control.parent instanceof StepNumView ||
  (control instanceof Button && /^[‹›◀▶]$/.test(control.label));

/** Returns whether a tap on the control must have an effect. Grey buttons only show a state. */
const promises = (control: Container): boolean =>
  control instanceof Button && control.style !== 'grey' && !control.filters?.length;

const shownPrizes = (): readonly Goods[] => UI.in.getUI('GetRewardView')?.params?.items ?? [];
