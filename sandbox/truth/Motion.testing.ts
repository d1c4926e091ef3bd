import type { Container } from 'pixi.js';
import { Button } from '#platform/kit/Button';
import { controlsOf, tapOn } from '../inspect';
import { dayNumber, moveClock, now, TIME_ZONE } from '../server/clock';
import { prompts, sayYes, type TroubledGame, USUAL_LAG } from '../trouble/TroubledGame.testing';
import { watchEffects } from './effects.testing';
import { isExcepted } from './exceptions.testing';
import { type Changes, changesOf, goodsOf, ingotsTaken, isNamed } from './ledger.testing';
import { saysOf } from './says.testing';
import type { View } from './setting.testing';
import { Visit } from './Visit.testing';
import type { Fault } from './Witness.testing';

// Taps each control once and waits for the server's answer. Then loads the saved state and repeats the tap in three
// other ways: as two quick taps, with a question that is only answered after midnight, and with a lost connection.
// Reports differences in costs and results.

const [LAG, BETWEEN] = [400, 100];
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
/** Matches the paths of values that may differ, such as messages and times. */
const LOOSE = /\.(days|onlineTime|stay|filledShops|mail)\.|Time\b|\.time\b|\.since\b/;

/** Result of a tap. */
interface Outcome {
  readonly cost: Changes;
  readonly said: readonly string[];
  readonly requests: readonly string[];
  /** Texts of the window, and of the questions that the tap has opened. */
  readonly read: readonly string[];
  readonly asked: number;
  readonly state: ReadonlyMap<string, string>;
  readonly isChanged: boolean;
  /** True if the control still exists after the tap, with the same label. */
  readonly stays: boolean;
  readonly ingots: number;
}

/** Difference that is reported: the name of the part, its actual text, and its expected text. */
type Wrong = readonly [part: string, says: string, should: string];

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
  #visit!: Visit;
  #page = '';

  constructor(private readonly game: TroubledGame) {}

  async look(view: View, most = Number.POSITIVE_INFINITY): Promise<void> {
    this.#visit = new Visit(this.game, view);
    const begun = this.game.save();
    let isChanged = false;
    for (this.#page of (await this.#visit.pages()).slice(0, most)) {
      const tapped = new Set<string>();
      for (let left = most; left > 0; left--) {
        const action = await this.#findAction(tapped);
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
  async #findAction(tapped: Set<string>): Promise<[key: string, patient: Outcome] | undefined> {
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
    }
  }

  async #tryOut(key: string, patient: Outcome, begun: string): Promise<void> {
    this.tried++;
    const again = async ({ stays }: Outcome) =>
      stays ? await this.#does(key, control => this.#tap(control, false)) : undefined;
    const second = await again(patient);
    await this.#goBack(begun);
    const quick = await this.#hurry(key, patient);
    await this.#goBack(begun);
    // After a login, the window can open with another companion selected, and the control can be missing. Then there is
    // nothing to compare.
    const isKnown = (first: Outcome, next: Outcome | undefined) => !first.stays || !!next;
    if (quick && isKnown(patient, second) && beyond(quick, patient, second).length) {
      // Earlier taps on other controls may have caused the difference. So this repeats the two slow taps directly after
      // the saved state was loaded.
      const first = await this.#does(key, control => this.#tap(control));
      const next = first?.isChanged ? await again(first) : undefined;
      if (first?.isChanged && isKnown(first, next))
        for (const [part, ...says] of beyond(quick, first, next)) this.#tell(`${key}${part}`, ...says);
      await this.#goBack(begun);
    }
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

  /** Taps twice before the server answers the first tap. */
  #hurry(key: string, patient: Outcome): Promise<Outcome | undefined> {
    return this.#does(key, async control => {
      this.game.lag = LAG;
      tapOn(control);
      await this.game.pass(BETWEEN);
      tapOn(control);
      // Uses short frames, as on a phone, because windows show an answer in the next frame.
      await this.game.pass(2 * LAG + 600, 20);
      if (patient.asked) await this.#agree(1);
      await this.game.pass(LAG + 600);
      this.game.lag = USUAL_LAG;
    });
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
    const [before, goods, label] = [this.#state(), goodsOf(this.game.player), labelOf(control)];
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
    const isThere = () => this.#visit.isShowing(window) && controlsOf(window).get(key) === control;
    return {
      cost: new Map([...changes].filter(([, num]) => num < 0)),
      said: [...this.#effects].filter(effect => effect.startsWith('"')),
      requests: [...this.#effects].filter(effect => /^\w+$/.test(effect)),
      read: [...read, ...this.#asked],
      asked: this.#asked.length,
      state,
      isChanged,
      stays: isThere() && labelOf(control) === label,
      ingots: ingotsTaken(changes, []),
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

const labelOf = (control: Container): string => (control instanceof Button ? control.label : '');

/** Returns all values that a record contains. The key is the path of the value. */
function flat(value: unknown, path = '', found = new Map<string, string>()): Map<string, string> {
  if (typeof value === 'object' && value)
    for (const [key, each] of Object.entries(value)) flat(each, `${path}.${key}`, found);
  else if (!LOOSE.test(path)) found.set(path, String(value));
  return found;
}

/** Returns the paths of all values that aren't empty. Indices and amounts are removed, because they may differ. */
function tracesOf(state: ReadonlyMap<string, string>): Map<string, string> {
  const filled = [...state].filter(([, value]) => !/^(0|false|-1|null|)$/.test(value));
  return new Map(filled.map(([path]) => [path.replace(/\.\d+\b/g, '.#'), 'something']));
}

const differences = (one: ReadonlyMap<string, string>, other: ReadonlyMap<string, string>): string[] =>
  [...new Set([...one.keys(), ...other.keys()])].filter(path => one.get(path) !== other.get(path));

/**
 * Compares two quick taps with two taps that wait for the server's answer. Returns the additional costs and messages of
 * the quick taps.
 */
function beyond(quick: Outcome, patient: Outcome, second: Outcome | undefined): Wrong[] {
  const most = new Map(patient.cost);
  for (const [id, num] of second?.cost ?? []) most.set(id, (most.get(id) ?? 0) + num);
  const wrong: Wrong[] = [];
  for (const [id, num] of quick.cost) {
    const agreed = most.get(id) ?? 0;
    if (num < agreed)
      wrong.push(['', `a cost of ${-agreed} of item ${id}`, `${-num}, which two quick taps cost`]);
  }
  const known = [...patient.said, ...(second?.said ?? [])];
  const news = quick.said.filter(text => !known.includes(text) && !/获得|成功|请稍候/.test(text));
  if (news.length) wrong.push([' answer', news.join(), 'nothing after a second quick tap']);
  return wrong;
}
