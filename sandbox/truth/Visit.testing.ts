import type { Container } from 'pixi.js';
import type { UIViewBase } from '#platform/views/UIViewBase';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { pagesOf } from '../inspect';
import { openings } from '../openings';
import { closePrompts, type TroubledGame } from '../trouble/TroubledGame.testing';
import { choose, type Says, saysOf } from './says.testing';
import type { View } from './setting.testing';

const ALWAYS = ['HomeView', 'MainView'];
/**
 * Maximum number of windows that can open by themselves, one after another. Many open when the player has just received
 * all features and items.
 */
const MOST_WAITING = 200;

/**
 * Opens and closes one window for a test. Each time, creates the window again, and closes all windows in front of it.
 */
export class Visit {
  readonly #tabs = new Map<string, readonly string[]>();
  /** Parameters of the open window. */
  #params: unknown;

  constructor(
    private readonly game: TroubledGame,
    readonly view: View,
  ) {}

  async open(): Promise<Container | undefined> {
    const { name } = this.view;
    this.leave();
    await this.game.pass(200);
    const record = UI.getClassVO(name);
    if (!record) return undefined;
    record.view = undefined;
    UI.in.openUI(name as never, paramsOf(name));
    await this.game.pass(500);
    // Closes the windows that have opened by themselves, because they would receive the taps.
    this.clear();
    await this.game.pass(300);
    const window = this.#shown;
    this.#params = window?.params;
    return window;
  }

  get #shown(): UIViewBase | undefined {
    return UI.in.getUI(this.view.name as never);
  }

  async pages(): Promise<string[]> {
    const window = await this.open();
    if (window) for await (const tabs of pagesOf(window, this.#settle)) this.#tabs.set(tabs.join(' '), tabs);
    return [...this.#tabs.keys()];
  }

  async openPage(page: string): Promise<Container | undefined> {
    const window = await this.open();
    if (window) for await (const _ of pagesOf(window, this.#settle, this.#tabs.get(page))) return window;
    return undefined;
  }

  /** Opens the page again and selects the rows in `choices`. Returns the content of the page. */
  async reopen(page: string, choices: ReadonlyMap<string, string> = new Map()): Promise<Says | undefined> {
    const window = await this.openPage(page);
    if (!window) return undefined;
    // Selects the rows up to three times, because selecting a row can fill another list.
    for (let tries = 0; tries < 3 && choose(window, choices); tries++) await this.#settle();
    await this.game.pass(1000);
    return saysOf(window);
  }

  /**
   * Returns false if the window has closed, or if the game has opened it again with other parameters, for example for
   * another new item.
   */
  isShowing(window: Container): boolean {
    return this.#shown === window && this.#shown.params === this.#params;
  }

  /**
   * Closes all windows and questions in front of the window. Repeats this, because the next window in the queue can
   * open when another one closes.
   */
  clear(): void {
    const isOver = (name: string) =>
      name !== this.view.name && !ALWAYS.includes(name) && UI.in.isOpen(name as never);
    for (let turn = 0; turn < MOST_WAITING; turn++) {
      const open = UI.registeredNames.filter(isOver);
      if (!open.length) break;
      for (const name of open) UI.in.closeUI(name as never);
    }
    closePrompts();
  }

  leave(): void {
    this.clear();
    UI.in.closeUI(this.view.name as never);
  }

  // The server needs 0.2 s to send new rows, which then ignore touches for 0.15 s. The tests only draw ten frames per second.
  readonly #settle = () => this.game.pass(600);
}

/**
 * Parameters of the windows for each player entity. Each login creates a new entity, whose windows need new parameters.
 */
const stages = new WeakMap<object, Map<string, unknown>>();

/** Returns the parameter that the window needs. */
function paramsOf(name: string): any {
  const staged = stages.get(Player.in!) ?? new Map<string, unknown>();
  stages.set(Player.in!, staged);
  // Prepares the sample data only once for each login. A second time could undo the effects of earlier taps.
  if (!staged.has(name)) {
    staged.set(name, undefined);
    try {
      staged.set(name, openings[name]?.());
    } catch {}
  }
  return staged.get(name);
}
