import type { Container } from 'pixi.js';
import { expect, test } from 'vitest';
import { Dump } from '#calls';
import { GameService } from '#platform/core/remote/GameService';
import { isDisplayed } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import { Button } from '#platform/kit/Button';
import { ItemRenderer } from '#platform/kit/ItemRenderer';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { UIView } from '#ui/UIView';
import { middleOf, shown } from '../inspect';
import { openings } from '../openings';
import { moveClock } from '../server/clock';
import { ArgumentMaker } from './ArgumentMaker.testing';
import { knowledge } from './knowledge.testing';
import { LENGTH, RUN, SEED } from './setting.testing';
import { prompts, TroubledGame } from './TroubledGame.testing';

const TAPS = 800 * LENGTH;
/** Number of random taps between two returns to the home screen. */
const STROLL = 25;
const HOUR = 3_600_000;
/** Windows that are always open, and windows that a scene opens and closes by itself. */
const ALWAYS = ['MainView', 'HomeView', 'HomeCityView', 'SceneLoadingView'];
const WAY_OUT = /^(close|back|cancel|sure|return|exit|leave|quit|get)(Btn|$)/;

const ARENAS = [
  'DungeonView',
  'WorldBossView',
  'OutSideView',
  'ScrambleBossStackView',
  'SpecialBossView',
  'CrossServerBossStackView',
  'EncounterBattleStackView',
  'DuelKingMainView',
  'CrossServerHonorStackView',
  'GuildBossView',
  'MonsterNianView',
] as const;
const FIGHT = /^(chal|fight|enter|attack|start).*(Btn|Grp)$/;

const openWindows = () => UI.registeredNames.filter(name => UI.in.isOpen(name) && !ALWAYS.includes(name));

/** Simulates a finger that taps at random. Records all errors that the game logs. */
class Finger {
  readonly faults = new Set<string>();
  readonly #chance = new ArgumentMaker(SEED);
  readonly #visits = new Map<string, number>();
  #roomVisits = 0;

  constructor(readonly game: TroubledGame) {}

  async stroll(place: number): Promise<void> {
    if (place % 3 === 2) await this.#fight();
    else if (place % 2) await this.#visit();
    await this.#trouble(place % 10);
    for (let taps = 0; taps < STROLL; taps++) {
      const target = this.#chance.pick([true, true, true, true, false]) && this.#anyOf(screen.stage!);
      if (target) await this.#tap(target);
      else
        await this.#tapAt(
          this.#chance.pick([20, 130, 375, 620, 730]),
          this.#chance.pick([20, 300, 600, 900, 1180]),
        );
    }
    await this.goHome();
    await this.#leaveRoom();
    // `cultivateCount` may be negative: this happens if the player buys exchanges in advance.
    for (const [name, value] of Object.entries(this.game.player.character.props))
      if (typeof value === 'number' && value < 0 && name !== 'cultivateCount')
        this.faults.add(`${name} is ${value}`);
  }

  /** Opens a random window. Windows that were opened less often than others are preferred. */
  async #visit(): Promise<void> {
    const times = (name: string) => this.#visits.get(name) ?? 0;
    // Leaves out the windows in `openings`, because they only work with prepared data.
    const names = UI.registeredNames.filter(name => !openings[name]);
    const least = Math.min(...names.map(times));
    const name = this.#chance.pick(names.filter(each => times(each) === least));
    this.#visits.set(name, least + 1);
    UI.in.openUI(name);
    await this.#settle(`opening ${name}`);
    // Closes a window that has no close button: it is a page of another window, or the game closes it when a fight
    // ends.
    const window = UI.in.getUI(name) as UIView | undefined;
    if (window && !window.autoClose && !waysOut(window).length) UI.in.closeUI(name);
  }

  /** Starts a fight on purpose, because random taps rarely start one. */
  async #fight(): Promise<void> {
    const name = this.#chance.pick(ARENAS);
    UI.in.openUI(name);
    await this.#settle(`opening ${name}`);
    const window = UI.in.getUI(name) as UIView | undefined;
    const fights = window ? named(window, FIGHT) : [];
    if (fights.length) await this.#tap(this.#chance.pick(fights));
    const agree = prompts().flatMap(prompt => named(prompt, /^sureBtn$/));
    if (agree.length) await this.#tap(agree[0]);
    await this.#settle(`a fight from ${name}`, 2000);
  }

  async #trouble(kind: number): Promise<void> {
    const { game } = this;
    if (kind === 3) game.restart();
    else if (kind === 6) game.loseConnection();
    else if (kind === 9) moveClock(game, HOUR * this.#chance.pick([1, 9, 24, 40]));
    else return;
    await game.pass(1500);
  }

  /** Taps controls until all windows and questions are closed. */
  async goHome(): Promise<void> {
    const isHome = () => !openWindows().length && !prompts().length && GameService.connected && !!Player.in;
    for (let tries = 0; !isHome(); tries++) {
      // The home city can lie over a window that isn't modal.
      if (tries === 30) UI.in.closeUI('HomeCityView');
      if (tries > 60) {
        const texts = prompts().flatMap(prompt =>
          [...shown(prompt)].map(each => (each as { text?: string }).text ?? ''),
        );
        this.faults.add(`Not closed after ${tries} taps: ${openWindows()} ${texts.join(' ')}`);
        for (const name of openWindows()) UI.in.closeUI(name);
        return;
      }
      // New windows ignore quick taps, so that each window would need several of them.
      await this.#settle('a pause', 400);
      const fronts = [...prompts(), ...openWindows().map(name => UI.in.getUI(name)!)];
      const ways = fronts.flatMap(waysOut);
      if (tries % 4 === 3) {
        const other = this.#anyOf(screen.stage!);
        if (other) await this.#tap(other);
      } else if (ways.length) await this.#tap(this.#chance.pick(ways));
      else await this.#tapAt(this.#chance.pick([5, 375, 745]), this.#chance.pick([3, 600, 1200]));
    }
  }

  /** If a fight is running, waits for ten seconds. Gives up every third fight. */
  async #leaveRoom(): Promise<void> {
    const { room } = SceneManager.in;
    if (!room || room.$className === 'MainRoom') return;
    await this.#settle(`waiting in ${room.$className}`, 10_000);
    if (++this.#roomVisits % 3) return;
    SceneManager.in.room?.getAgentByRid(Player.in?.rid ?? 0)?.quit();
    await this.#settle(`leaving ${room.$className}`, 3000);
  }

  #anyOf(root: Container): Container | undefined {
    const controls = [...shown(root)].filter(
      each =>
        each instanceof Button ||
        each instanceof ItemRenderer ||
        (isDisplayed(each) && each.name && each.touchEnabled),
    );
    for (let tries = 0; tries < 15 && controls.length; tries++) {
      const control = this.#chance.pick(controls);
      if (isReached(control)) return control;
    }
    return undefined;
  }

  async #tap(control: Container): Promise<void> {
    const { x, y } = middleOf(control);
    await this.#tapAt(x, y, control);
  }

  async #tapAt(x: number, y: number, control?: Container): Promise<void> {
    const { touch } = screen.stage!;
    const path: string[] = [];
    for (let at: Container | null = control ?? touch.find(x, y); at; at = at.parent)
      path.unshift((isDisplayed(at) && at.name) || at.constructor.name);
    touch.begin(x, y);
    touch.end(x, y);
    await this.#settle(`a tap on ${path.slice(2).join('/')}`);
  }

  async #settle(action: string, ms = 200): Promise<void> {
    await this.game.pass(ms);
    for (const error of this.game.errors.splice(0)) this.faults.add(`After ${action}: ${error}`);
  }
}

function isReached(control: Container): boolean {
  const { x, y } = middleOf(control);
  const { stageWidth, stageHeight, touch } = screen.stage!;
  if (x < 0 || y < 0 || x > stageWidth || y > stageHeight) return false;
  for (let at: Container | null = touch.find(x, y); at; at = at.parent) if (at === control) return true;
  return false;
}

const named = (window: Container, name: RegExp): Container[] =>
  [...shown(window)].filter(each => isDisplayed(each) && name.test(each.name) && isReached(each));
const waysOut = (window: Container): Container[] => named(window, WAY_OUT);

/** Properties that only the client sets. On the server they keep other values. */
const OWN = ['prid', 'isTrans'];

test('causes no errors and loses no data despite random taps, lost connections and server restarts', async () => {
  const game = await TroubledGame.start(SEED);
  const finger = new Finger(game);
  const strolls = Math.ceil(TAPS / STROLL);
  for (let place = 0; place < strolls; place++) {
    // Makes the player rich and powerful for the second half of the test.
    if (place === Math.floor(strolls / 2)) await game.growRich();
    await finger.stroll(place);
  }
  await game.pass(3000);
  const { faults } = finger;

  const { props } = game.player;
  for (const { name } of Dump.instance.classOf('Player')!.props) {
    const [here, there] = [Player.in!, props].map(each => JSON.stringify((each as any)[name]));
    if (here !== there && !OWN.includes(name))
      faults.add(`${name} is ${here} on the client and ${there} on the server`);
  }

  const known = knowledge();
  game.loseConnection();
  await game.comeBack();
  const fresh = knowledge();
  const isHeld = (path: string) => path.startsWith('BagItems._items');
  for (const path of new Set([...known.keys(), ...fresh.keys()])) {
    const [before, after] = [known.get(path), fresh.get(path)];
    // Only compares values that are known before and after the login, because the client requests many values only when
    // a window opens. Items are always compared.
    const isComparable = (known.has(path) && fresh.has(path)) || isHeld(path);
    if (isComparable && before !== after)
      faults.add(`${path} was ${before}, and is ${after} after a new login`);
  }
  game.end();
  expect([...faults], RUN).toEqual([]);
}, 3_600_000);
