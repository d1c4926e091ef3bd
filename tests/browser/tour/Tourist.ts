import type { Browser, Page } from 'playwright-core';
import type { Place } from '../../../sandbox/evening/sight';
import { openPage, until } from '../openPage';
import { sparePixels } from '../sparePixels';
import { noticed, placeOf, REACTION } from '../tap';

/** Milliseconds between two taps. */
const TAP = 350;
/** Milliseconds for which the game ignores taps after a payment. */
const ORDERING = 800;
/** Windows that can open for all players at any time. The tour closes them. */
const NEWS = ['ImperialExamResultView', 'FateWeddingBlessingWindowView', 'RankActivityResultTipView'];
const ROOM = `classes.find('SceneManager').in.room`;

/**
 * A simulated player in a browser. Finds each control by its path in a window, and taps it only if the tap reaches it.
 */
export class Tourist {
  readonly faults: string[] = [];
  /** Names of all windows that have been open. */
  readonly seen = new Set<string>();

  private constructor(
    readonly page: Page,
    private readonly address: string,
  ) {
    page.on('pageerror', error => this.faults.push(error.stack ?? error.message));
    page.on('console', message => {
      if (message.type() === 'error') this.faults.push(`${message.text()} ${message.location().url}`);
    });
  }

  /** Creates a player with a new account, a high level, all game features and a large amount of money. */
  static async arrive(browser: Browser, address: string, name: string): Promise<Tourist> {
    const context = await browser.newContext({ viewport: { width: 750, height: 1206 }, hasTouch: true });
    await sparePixels(context);
    const tourist = new Tourist(await openPage(context), address);
    const { page } = tourist;
    await page.goto(address);
    await tourist.tapNamed('accountIdTxt');
    await page.keyboard.type(name);
    await tourist.tapNamed('loginBtn');
    await tourist.#settle('loginBtn');
    return tourist;
  }

  /**
   * Creates a player that the platform logs in on the host page. The player gets the same level, game features and
   * money as in `arrive`.
   */
  static async visit(page: Page, address: string, platform: string): Promise<Tourist> {
    const tourist = new Tourist(page, address);
    await page.goto(`${address}host.html?platform=${platform}`);
    await tourist.#settle('startBtn');
    return tourist;
  }

  async #settle(enterBtn: string): Promise<void> {
    const { page } = this;
    await this.tapNamed('createBtn');
    await this.#comeIn();
    await this.ask('developer?on=1');
    await this.command('debug_veteran');
    await page.waitForTimeout(1000);
    // Logs in again. Otherwise the game would announce each game feature that was just unlocked.
    await this.comeBack(async () => {}, enterBtn);
  }

  /** Leaves the game, runs `meanwhile`, and logs in again. */
  async comeBack(meanwhile: () => Promise<void>, enterBtn = 'loginBtn'): Promise<void> {
    const address = this.page.url();
    await this.page.goto('about:blank');
    await meanwhile();
    await this.page.goto(address);
    await this.tapNamed(enterBtn);
    await this.#comeIn();
  }

  async #comeIn(): Promise<void> {
    await this.until('the game', `classes.find('UI')?.in.isOpen('HomeView') && ${ROOM}?.isReady`);
    // Prevents the question about the frame rate, which is low without a graphics card.
    await this.read(
      `classes.find('XingNengHelp').ins.stop(), classes.find('XingNengHelp').prototype.start = () => {}`,
    );
  }

  /** Sends a request to the sandbox's server, as the developer page does. */
  async ask(request: string): Promise<void> {
    const reply = await fetch(`${this.address}sandbox/${request}`, { method: 'POST' });
    const { fault } = (await reply.json()) as { fault?: string };
    if (!reply.ok || fault) throw new Error(`sandbox/${request}: ${fault ?? reply.status}`);
  }

  /** Runs a test command for this player. */
  async command(word: string, ...numbers: number[]): Promise<void> {
    const rid = await this.read(`classes.find('Player').in.rid`);
    await this.ask(`test?rid=${rid}&word=${word}&numbers=${JSON.stringify(numbers)}`);
  }

  /** Evaluates an expression in the page. In the expression, `classes` contains all registered classes. */
  read<T = unknown>(expression: string): Promise<T> {
    return this.page.evaluate<T>(expression);
  }

  /** Waits until an expression is true in the page. `what` describes the condition in error messages. */
  async until(what: string, expression: string): Promise<void> {
    await this.#wait(what, () => this.read(expression));
  }

  async sees(...windows: string[]): Promise<void> {
    for (const name of windows) await this.until(name, `classes.find('UI').in.isOpen('${name}')`);
  }

  /** Taps a control. `part` is the path of the control in the window, for example 'page.list.rendererAt(0).buyBtn'. */
  tap(window: string, part: string): Promise<void> {
    return this.#tapControl(`${window}, ${part}`, inWindow(window, part));
  }

  /** Returns whether a tap would reach the control. */
  async reaches(window: string, part: string): Promise<boolean> {
    return !!(await this.page.evaluate(reach, inWindow(window, part)));
  }

  close(window: string): Promise<void> {
    return this.tap(window, 'panelBottomView.closeBtn');
  }

  /** Opens a window with a button of the window `from`, and closes it again. */
  async visit(from: string, button: string, window: string): Promise<void> {
    await this.tap(from, button);
    await this.close(window);
  }

  /**
   * Taps a control that has no name. `kind` is its class. `which` is a condition in which `it` is the control. If
   * several controls match, taps the front one.
   */
  tapOne(kind: string, which = 'true'): Promise<void> {
    const control = `(function find(it) {
      if (!it.visible || (it instanceof classes.find('${kind}') && ${which})) return it.visible && it;
      for (const child of it.children.toReversed()) {
        const found = find(child);
        if (found) return found;
      }
    })(classes.find('core.App').stage)`;
    return this.#tapControl(`${kind}, ${which}`, control);
  }

  /** Taps the icon of a game feature in the city or at the edge of the fight. */
  tapIcon(funcId: number): Promise<void> {
    return this.tapOne('ActivityIconView', `it.funcId === ${funcId}`);
  }

  /** Opens an activity from the activity hall. */
  async joinActivity(funcId: number): Promise<void> {
    const [page, row] = await this.read<[number, number]>(`(hall => {
      const { pageType } = hall.getInfo_FuncId(${funcId});
      return [pageType, hall.getInfoArr_PageType(pageType).findIndex(info => info.funcId === ${funcId})];
    })(classes.find('ActivityHallCon').in)`);
    await this.toCity();
    await this.tapNamed('HDDTAN');
    await this.tap('ActivityHallView', `tabBar.rendererAt(${page - 1})`);
    await this.until('the activities', `!!${inWindow('ActivityHallView', 'page.itemList.rendererAt(0)')}`);
    const button = `page.itemList.rendererAt(${row}).linkBtn`;
    for (let pulls = 0; pulls < 10 && !(await this.reaches('ActivityHallView', button)); pulls++)
      await this.#pull();
    await this.tap('ActivityHallView', button);
  }

  /** Scrolls the list in the middle of the screen down by 300 pixels. */
  async #pull(): Promise<void> {
    const phone = await this.page.context().newCDPSession(this.page);
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Place[]) =>
      phone.send('Input.dispatchTouchEvent', { type, touchPoints });
    await touch('touchStart', { x: 200, y: 800 });
    for (let y = 780; y >= 500; y -= 20) await touch('touchMove', { x: 200, y });
    await this.page.waitForTimeout(TAP);
    await touch('touchEnd');
    await phone.detach();
  }

  async #tapControl(what: string, control: string): Promise<void> {
    const find = () => this.page.evaluate(reach, control);
    await this.#tapAt(await this.#wait(what, noticed(find)));
  }

  /** Confirms a payment in the dialog of the simulated phone. */
  async pay(): Promise<void> {
    await this.page.click('.sandbox button[value=yes]');
    await this.page.waitForTimeout(ORDERING);
  }

  /** Closes the browser context. */
  leave(): Promise<void> {
    return this.page.context().close();
  }

  /** Taps outside of a window, which closes windows without a button. */
  async tapOutside(): Promise<void> {
    // A window that has just opened ignores taps.
    await this.page.waitForTimeout(REACTION);
    await this.#tapAt({ x: 30, y: 1000 });
  }

  /** Taps a control. `name` is the control's own name, or the name that guides use for it. */
  async tapNamed(name: string): Promise<void> {
    await this.#tapAt(
      await this.#wait(
        name,
        noticed(() => placeOf(this.page, name)),
      ),
    );
  }

  /** Returns the visible texts of a window. */
  texts(window: string): Promise<string[]> {
    return this.read(`(function textsOf(node) {
      return !node?.visible ? [] : [...(node.text ? [node.text] : []), ...node.children.flatMap(textsOf)];
    })(classes.find('UI').in.getUI('${window}'))`);
  }

  /**
   * Waits for a victory, then returns to the main stage. `isChain` is true if the next fight would start automatically.
   */
  async wins(isChain = false): Promise<void> {
    await this.#sees('victory', false);
    if (isChain) await this.tapNamed('ZDJS-LQJLAN');
    await this.home();
  }

  async loses(): Promise<void> {
    await this.#sees('defeat', true);
    await this.home();
  }

  async #sees(result: string, isFail: boolean): Promise<void> {
    await this.sees('BattleResultView');
    if ((await this.read(`${ROOM}.isFail`)) !== isFail) throw new Error(`The fight did not end in ${result}`);
  }

  /** Waits until the player is back on the main stage. */
  home(): Promise<void> {
    return this.isIn('MainRoom');
  }

  toCity(): Promise<void> {
    return this.#turnTo(true);
  }

  toFight(): Promise<void> {
    return this.#turnTo(false);
  }

  /**
   * Enters the home city or returns to the main stage, unless the player is already there. The same button is used for
   * both directions.
   */
  async #turnTo(isCity: boolean): Promise<void> {
    await this.home();
    const isThere = await this.read(`classes.find('UI').in.isOpen('HomeCityView')`);
    if (isThere !== isCity) await this.tapNamed('ZCAN');
  }

  isIn(room: string): Promise<void> {
    return this.until(room, `(room => room?.$className === '${room}' && room.isReady)(${ROOM})`);
  }

  async #tapAt({ x, y }: Place): Promise<void> {
    await this.page.touchscreen.tap(x, y);
    await this.page.waitForTimeout(TAP);
    await this.windows();
  }

  allWindows(): Promise<string[]> {
    return this.read(`classes.find('UI')?.registeredNames ?? []`);
  }

  /** Returns the open windows, and adds them to `seen`. */
  async windows(): Promise<string[]> {
    const open = await this.read<string[]>(
      `(UI => (UI?.registeredNames ?? []).filter(name => UI.in.isOpen(name)))(classes.find('UI'))`,
    );
    for (const name of open) this.seen.add(name);
    return open;
  }

  async #wait<T>(what: string, look: () => Promise<T>): Promise<NonNullable<T>> {
    const news = NEWS.filter(name => !what.startsWith(name));
    let open: string[] = [];
    const find = async () => {
      const found = await look();
      if (found) return found;
      open = await this.windows();
      for (const name of news) await this.read(`classes.find('UI')?.in.closeUI('${name}')`);
      return undefined;
    };
    const explain = () => [`Open windows: ${open}`, ...this.faults];
    return until(this.page, what, find, explain);
  }
}

const inWindow = (window: string, part: string): string =>
  `classes.find('UI').in.getUI('${window}')?.${part.replaceAll('.', '?.')}`;

/** Returns the position of a control if a tap reaches it. Runs in the page, so it can't use anything of this module. */
function reach(expression: string): Place | undefined {
  const control = new Function('classes', `return ${expression}`)((window as any).classes);
  const { stage } = control ?? {};
  if (!stage) return undefined;
  const middle = control.toGlobal({ x: control.width / 2, y: control.height / 2 });
  let found = stage.touch.find(middle.x, middle.y);
  while (found && found !== control) found = found.parent;
  const { left, top } = document.querySelector('canvas')!.getBoundingClientRect();
  return found && { x: left + middle.x * stage.pageScale, y: top + middle.y * stage.pageScale };
}
