import type { Container } from 'pixi.js';
import { screen } from '#platform/engine/screen';
import { controlsOf, middleOf, tapAt, tapOn } from '../inspect';
import { dayNumber, moveClock, now, TIME_ZONE } from '../server/clock';
import { battleOf, goHome } from '../server/rooms/Battle';
import { prompts, sayYes, type TroubledGame, USUAL_LAG, yesOf } from '../trouble/TroubledGame.testing';
import { watchEffects } from './effects.testing';
import { isExcepted } from './exceptions.testing';
import { changesOf, goodsOf, ingotsTaken, isNamed } from './ledger.testing';
import { lossesIn, type Step, Steps } from './Steps.testing';
import { saysOf } from './says.testing';
import { isShort, type View } from './setting.testing';
import { differences, flat } from './state.testing';
import { Visit } from './Visit.testing';
import type { Fault } from './Witness.testing';

// Taps each control once and waits for the server's answer. Then loads the saved state and repeats the tap in three
// other ways: as two quick taps, with a question that is only answered after midnight, and with a lost connection.
// Reports differences in costs and results.

/** Milliseconds between two quick taps. */
const GAPS = [150, 250, 300];
/** Milliseconds that the server needs to answer two quick taps. */
const LAGS = [60, 400, 3000];
const PACES = LAGS.flatMap(lag => GAPS.map(gap => ({ gap, lag })));
type Pace = (typeof PACES)[number];
/**
 * Matches messages that report a success, ask for patience, or come from a city behind the window. They are no fault
 * after a second tap.
 */
const HARMLESS = /获得|成功|请稍候|经验|唯有队长/;
const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/**
 * Times of the day at which the game changes. `before` and `after` are the hours just before and just after the change.
 * For example, 23.97 is two minutes before midnight.
 */
const BOUNDARIES: Readonly<Record<string, readonly [before: number, after: number]>> = {
  midnight: [23.97, 24.05],
  'the evening hours end': [20.97, 22.05],
};

/** Result of a tap. */
interface Outcome {
  readonly said: readonly string[];
  readonly requests: readonly string[];
  /** Texts of the window, and of the questions that the tap has opened. */
  readonly read: readonly string[];
  readonly asked: number;
  readonly state: ReadonlyMap<string, string>;
  readonly isChanged: boolean;
  readonly ingots: number;
}

export class Motion {
  readonly faults: Fault[] = [];
  /** Description of the current player for the report. */
  player = '';
  /** Number of actions that were compared. */
  tried = 0;
  /**
   * Finished comparisons. Each entry contains the kind of comparison and the request to the server. The same comparison
   * isn't repeated in other windows.
   */
  readonly #known = new Set<string>();
  readonly #effects = watchEffects();
  readonly #steps = new Steps();
  #hurried = 0;
  #visit!: Visit;
  #page = '';

  constructor(private readonly game: TroubledGame) {}

  async inspect(view: View, most = Number.POSITIVE_INFINITY): Promise<void> {
    this.#visit = new Visit(this.game, view);
    const begun = this.game.save();
    let isChanged = false;
    for (this.#page of (await this.#visit.pages()).slice(0, most)) {
      const tapped = new Set<string>();
      for (let left = most; left > 0; left--) {
        const action = await this.#findAction(tapped, begun);
        if (!action) break;
        isChanged = true;
        await this.#tryOut(...action, begun);
      }
    }
    this.#visit.leave();
    if (isChanged) await this.#goBack(begun);
  }

  /**
   * Taps one control after another until a tap changes the player's data. Returns this control's key and the result.
   */
  async #findAction(
    tapped: Set<string>,
    begun: string,
  ): Promise<[key: string, patient: Outcome] | undefined> {
    let window: Container | undefined;
    for (;;) {
      const isFresh = !window || !this.#visit.isShowing(window);
      if (isFresh) window = await this.#visit.openPage(this.#page);
      const key = window && [...controlsOf(window).keys()].find(each => !tapped.has(each));
      // Opens the page again before giving up, because a tap may have led to another page.
      if (!key && isFresh) return undefined;
      if (!key) {
        this.#visit.leave();
        continue;
      }
      tapped.add(key);
      const outcome = await this.#does(key, control => this.#tap(control), window);
      if (outcome?.isChanged) return [key, outcome];
      if (outcome && !isShort) await this.#hurry(key, outcome, this.#nextPace, begun);
    }
  }

  async #tryOut(key: string, patient: Outcome, begun: string): Promise<void> {
    this.tried++;
    await this.#goBack(begun);
    // In a short run, only uses the shortest times, because most losses already happen there.
    const isNew = !isShort && this.#isNew(`two quick taps by ${this.player}`, patient);
    const paces = isNew ? PACES : [isShort ? PACES[0] : this.#nextPace];
    for (const pace of paces) await this.#hurry(key, patient, pace, begun);
    if (patient.ingots && this.#isNew('a late yes', patient)) {
      for (const [what, [from, to]] of Object.entries(BOUNDARIES)) {
        await this.#hesitate(key, what, from, to);
        await this.#goBack(begun);
      }
    }
    if (this.#isNew(`a lost answer to ${this.player}`, patient)) await this.#loseAnswer(key, patient, begun);
  }

  #isNew(what: string, { requests }: Outcome): boolean {
    const fresh = requests.map(request => `${what}, ${request}`).filter(each => !this.#known.has(each));
    for (const each of fresh) this.#known.add(each);
    return fresh.length > 0;
  }

  get #nextPace(): Pace {
    return PACES[this.#hurried++ % PACES.length];
  }

  /**
   * Taps twice in quick succession. Reports everything that the second tap has done, although the player couldn't have
   * seen the result of the first tap.
   */
  async #hurry(key: string, patient: Outcome, pace: Pace, begun: string): Promise<void> {
    const twice = await this.#effectsOf(key, patient, pace, begun, 2);
    if (!twice.some(effect => !patient.said.includes(effect))) return;
    // Ignores effects of a single tap, for example an automatic series, and of a second tap that waits for the answer.
    const once = await this.#effectsOf(key, patient, pace, begun, 1);
    const wrong = twice.filter(effect => !once.includes(effect));
    const when = `after ${pace.gap} ms, with answers after ${pace.lag} ms`;
    if (wrong.length)
      this.#tell(
        key,
        `${wrong.slice(0, 4).join(', ')} for a second tap ${when}`,
        'nothing that is still unseen',
      );
  }

  /** Returns the player's losses and the messages after one tap, or after two quick taps. */
  async #effectsOf(
    key: string,
    { asked, isChanged }: Outcome,
    pace: Pace,
    begun: string,
    taps: number,
  ): Promise<string[]> {
    let steps: Step[] = [];
    const outcome = await this.#does(key, async control => {
      steps = await this.#steps.record(() => this.#tapQuickly(control, taps, asked > 0, pace));
      // Compares the messages of two quick taps with those of two slow taps.
      this.#visit.clear();
      if (taps === 1) await this.#tap(control, false);
    });
    if (outcome?.isChanged) await this.#goBack(begun);
    const said = outcome?.said.filter(text => !HARMLESS.test(text)) ?? [];
    return [...lossesIn(steps, isChanged ? 1 : 0), ...said];
  }

  async #tapQuickly(control: Container, taps: number, agrees: boolean, { gap, lag }: Pace): Promise<void> {
    const tap = async (target: Container) => {
      const { x, y } = middleOf(target);
      tapOn(target);
      for (let left = taps - 1; left > 0; left--) {
        await this.game.pass(gap, 10);
        tapAt(screen.stage!, x, y);
      }
      // Uses short frames, as on a phone, because windows show an answer in the next frame.
      await this.game.pass(2 * lag + 600, 20);
    };
    this.game.lag = lag;
    await tap(control);
    const yes = agrees && prompts().map(yesOf).find(Boolean);
    if (yes) await tap(yes);
    this.game.lag = USUAL_LAG;
  }

  /** Opens a question at the hour `from`, and answers it with yes at the hour `to`. */
  async #hesitate(key: string, what: string, from: number, to: number): Promise<void> {
    this.#toHour(from);
    await this.game.pass(3000);
    const late = await this.#does(key, async control => {
      tapOn(control);
      await this.game.pass(300);
      this.#toHour(to);
      await this.game.pass(3500);
      await this.#agree(3);
    });
    if (late?.ingots && !isNamed(late.ingots, late.read))
      this.#tell(
        `${key} price`,
        'no price',
        `a price of ${late.ingots} ingots, which a yes after the change takes (${what})`,
      );
  }

  /**
   * Ends the connection before the server's answer arrives. After the next login, the player's data must be the same as
   * if the answer had arrived.
   */
  async #loseAnswer(key: string, patient: Outcome, begun: string): Promise<void> {
    const comeBackTo = async (isLost: boolean) => {
      const outcome = await this.#does(key, async control => {
        tapOn(control);
        await this.game.pass(patient.asked ? 300 : 0);
        if (isLost) this.game.lag = DAY;
        await this.#agree(3);
        await this.game.pass(1000);
        this.game.loseConnection();
        this.game.lag = USUAL_LAG;
        await this.game.comeBack();
      });
      await this.#goBack(begun);
      return outcome && tracesOf(outcome.state);
    };
    const [heard, lost] = [await comeBackTo(false), await comeBackTo(true)];
    if (!heard || !lost || !differences(heard, lost).length) return;
    // Repeats the tap with and without a lost answer, to find values that always differ. Such values depend on random
    // numbers or simulated players.
    const [heardAgain, lostAgain] = [await comeBackTo(false), await comeBackTo(true)];
    if (!heardAgain || !lostAgain) return;
    const loose = [...differences(heard, heardAgain), ...differences(lost, lostAgain)];
    const wrong = differences(heard, lost).filter(path => !loose.includes(path));
    for (const path of wrong.slice(0, 3))
      this.#tell(
        `${key} ${path}`,
        lost.get(path) ?? 'nothing',
        `${heard.get(path) ?? 'nothing'}, also when the answer is lost`,
      );
  }

  async #does(
    key: string,
    act: (control: Container) => Promise<void>,
    open?: Container,
  ): Promise<Outcome | undefined> {
    if (!this.game.player) await this.game.comeBack();
    const window = open ?? (await this.#visit.openPage(this.#page));
    const control = window && controlsOf(window).get(key);
    if (!control) return undefined;
    const [before, goods] = [this.#state(), goodsOf(this.game.player)];
    const battle = battleOf(this.game.player);
    this.#effects.clear();
    this.#asked = [];
    const read = [...saysOf(window).parts.values()];
    await act(control);
    // Some actions end the connection, so the player must log in again.
    if (!this.game.player) await this.game.comeBack();
    const changes = changesOf(goods, goodsOf(this.game.player));
    const state = this.#state();
    const isChanged = differences(before, state).length > 0;
    // Closes the windows in front twice, because the next window in the queue opens only after the first one has
    // closed.
    this.#visit.clear();
    if (isChanged) await this.game.pass(1000);
    this.#visit.clear();
    // Leaves the fight that the tap has started. Otherwise the game would refuse later taps, or the fight would end during
    // one of them.
    if (battleOf(this.game.player) !== battle) {
      goHome(this.game.player);
      await this.game.pass(1000);
    }
    return {
      said: [...this.#effects].filter(effect => effect.startsWith('"')),
      requests: [...this.#effects].filter(effect => /^\w+$/.test(effect)),
      read: [...read, ...this.#asked],
      asked: this.#asked.length,
      state,
      isChanged,
      ingots: ingotsTaken(changes),
    };
  }

  async #tap(control: Container, agrees = true): Promise<void> {
    tapOn(control);
    await this.game.pass(500);
    if (agrees) await this.#agree(3);
    await this.game.pass(600);
  }

  #asked: string[] = [];

  /** Answers up to `most` questions with yes. */
  async #agree(most: number): Promise<void> {
    for (let turn = 0; turn < most && prompts().length; turn++) {
      this.#asked.push(...prompts().flatMap(prompt => [...saysOf(prompt).parts.values()]));
      for (const prompt of prompts()) sayYes(prompt);
      // A second question can follow, for example because the offer has ended in the meantime.
      await this.game.pass(700);
    }
  }

  #toHour(hour: number): void {
    const time = now(this.game) + TIME_ZONE * HOUR;
    const to = dayNumber(this.game) * DAY + hour * HOUR;
    moveClock(this.game, (to < time ? to + DAY : to) - time);
  }

  readonly #state = () => flat(this.game.player?.character);

  async #goBack(saved: string): Promise<void> {
    this.#visit.leave();
    this.game.restart(saved);
    await this.game.pass(300);
    await this.game.comeBack();
  }

  #tell(part: string, says: string, should: string): void {
    const { area, name: window } = this.#visit.view;
    const fault = { area, window, page: this.#page, part, says, should, after: `haste, by ${this.player}` };
    if (!isExcepted(fault)) this.faults.push(fault);
  }
}

/** Returns the paths of all values that aren't empty. Indices and amounts are removed, because they may differ. */
function tracesOf(state: ReadonlyMap<string, string>): Map<string, string> {
  const filled = [...state].filter(([, value]) => !/^(0|false|-1|null|)$/.test(value));
  return new Map(filled.map(([path]) => [path.replace(/\.\d+\b/g, '.#'), 'something']));
}
