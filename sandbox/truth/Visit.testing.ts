import type { Container } from 'pixi.js';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { pagesOf } from '../inspect';
import { openings } from '../openings';
import { closePrompts, type TroubledGame } from '../trouble/TroubledGame.testing';
import { choose, type Says, saysOf } from './says.testing';
import type { View } from './setting.testing';

const ALWAYS = ['HomeView', 'MainView'];
/** Celebrations of a player who got everything at once. */
const MOST_WAITING = 200;

/** One window, alone on the screen and built anew as often as somebody asks. */
export class Visit {
  private readonly tabs = new Map<string, readonly string[]>();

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
    // What opens by itself would take the taps.
    this.clear();
    return UI.in.getUI(name as never);
  }

  async pages(): Promise<string[]> {
    const window = await this.open();
    if (window) for await (const tabs of pagesOf(window, this.settle)) this.tabs.set(tabs.join(' '), tabs);
    return [...this.tabs.keys()];
  }

  async openPage(page: string): Promise<Container | undefined> {
    const window = await this.open();
    if (window) for await (const _ of pagesOf(window, this.settle, this.tabs.get(page))) return window;
    return undefined;
  }

  /** What a page says when it is opened anew, with the same rows chosen. */
  async sayAnew(page: string, choices: ReadonlyMap<string, string> = new Map()): Promise<Says | undefined> {
    const window = await this.openPage(page);
    if (!window) return undefined;
    // One choice may fill the next list.
    for (let tries = 0; tries < 3 && choose(window, choices); tries++) await this.settle();
    await this.game.pass(1000);
    return saysOf(window);
  }

  isShowing(window: Container): boolean {
    return UI.in.getUI(this.view.name as never) === (window as unknown);
  }

  /** Leaves nothing over the window: where others wait for their turn, each closing opens the next. */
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

  private readonly settle = () => this.game.pass(500);
}

/** By player: a new login brings another one, with records of his own. */
const stages = new WeakMap<object, Map<string, unknown>>();

/** Some look at what only a certain player has. */
function paramsOf(name: string): any {
  const staged = stages.get(Player.in!) ?? new Map<string, unknown>();
  stages.set(Player.in!, staged);
  // It may set the stage, too: once, or each opening would undo the deeds before it.
  if (!staged.has(name)) {
    staged.set(name, undefined);
    try {
      staged.set(name, openings[name]?.());
    } catch {}
  }
  return staged.get(name);
}
