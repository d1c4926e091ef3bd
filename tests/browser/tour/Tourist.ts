import type { Browser, BrowserContext, Page } from 'playwright-core';
import { look, type Place } from '../../../sandbox/evening/sight';
import { photograph, sparePixels } from '../sparePixels';

/** Milliseconds that a player needs from one tap to the next. */
const TAP = 350;
/** Some controls never rest, but float by a few pixels. */
const DRIFT = 8;
/** Milliseconds that he needs to see what has come over his last tap. Sooner the game takes no tap there. */
const LOOK = 800;
/** Loading a fight takes long when a busy machine draws its pictures first. */
const PATIENCE = 120_000;
/** Windows that open for everybody, whatever he is doing: an exam has ended, a couple marries. */
const NEWS = ['ImperialExamResultView', 'FateWeddingBlessingWindowView'];
const HAS_LOOKED = `!(performance.now() - classes.find('core.App')?.stage?.touch.coveredAt < ${LOOK})`;
const ROOM = `classes.find('SceneManager').in.room`;

/** A player who knows his way: he taps controls by their places in their windows, and only where a finger reaches. */
export class Tourist {
  readonly faults: string[] = [];
  /** Every window that he has seen. */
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

  /** A new account, which the developer's page makes a veteran: everything is open, and can be paid for. */
  static async arrive(browser: Browser, address: string, name: string): Promise<Tourist> {
    const context = await browser.newContext({ viewport: { width: 750, height: 1206 }, hasTouch: true });
    await sparePixels(context);
    const tourist = new Tourist(await context.newPage(), address);
    const { page } = tourist;
    await page.goto(address);
    await tourist.tapNamed('accountIdTxt');
    await page.keyboard.type(name);
    await tourist.tapNamed('loginBtn');
    await tourist.#settle('loginBtn');
    return tourist;
  }

  /** The same for a player whom a platform logs in. */
  static async visit(context: BrowserContext, address: string, platform: string): Promise<Tourist> {
    const tourist = new Tourist(await context.newPage(), address);
    const page = `${address}host.html?platform=${platform}`;
    await tourist.page.goto(page);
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
    // Whoever logs in is shown no function that has opened.
    await this.comeBack(async () => {}, enterBtn);
  }

  /** Leaves the game, and logs in again. */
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
    // On a machine without a graphics card it would ask to draw less.
    await this.read(
      `classes.find('XingNengHelp').ins.stop(), classes.find('XingNengHelp').prototype.start = () => {}`,
    );
  }

  /** Asks the sandbox's server for what the developer's page has buttons for. */
  async ask(request: string): Promise<void> {
    const reply = await fetch(`${this.address}sandbox/${request}`, { method: 'POST' });
    const { fault } = (await reply.json()) as { fault?: string };
    if (!reply.ok || fault) throw new Error(`sandbox/${request}: ${fault ?? reply.status}`);
  }

  /** One of the developer's test commands, for this player. */
  async command(word: string, ...numbers: number[]): Promise<void> {
    const rid = await this.read(`classes.find('Player').in.rid`);
    await this.ask(`test?rid=${rid}&word=${word}&numbers=${JSON.stringify(numbers)}`);
  }

  /** A value of the page, which holds all classes in `classes`. */
  read<T = unknown>(expression: string): Promise<T> {
    return this.page.evaluate<T>(expression);
  }

  /** Waits for what holds in the page. */
  async until(what: string, expression: string): Promise<void> {
    await this.#wait(what, () => this.read(expression));
  }

  async sees(...windows: string[]): Promise<void> {
    for (const name of windows) await this.until(name, `classes.find('UI').in.isOpen('${name}')`);
  }

  /** `part` is where the control stands in the window: 'page.list.rendererAt(0).buyBtn'. */
  tap(window: string, part: string): Promise<void> {
    return this.#tapControl(`${window}, ${part}`, inWindow(window, part));
  }

  /** Whether a finger reaches the control now. */
  async reaches(window: string, part: string): Promise<boolean> {
    return !!(await this.page.evaluate(reach, inWindow(window, part)));
  }

  close(window: string): Promise<void> {
    return this.tap(window, 'panelBottomView.closeBtn');
  }

  /** Opens a window, and closes it again. */
  async visit(from: string, button: string, window: string): Promise<void> {
    await this.tap(from, button);
    await this.close(window);
  }

  /** The foremost control of a class, for those without a name. `which` is about `it`. */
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

  /** The icon of a function, in the city or beside the fight. */
  tapIcon(funcId: number): Promise<void> {
    return this.tapOne('ActivityIconView', `it.funcId === ${funcId}`);
  }

  /** To an activity of the hall in the city, from wherever he is. */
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

  /** Moves what scrolls in the middle of the screen up by a hand's breadth. */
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

  #tapControl(what: string, control: string): Promise<void> {
    return this.#tapWhatRests(what, () => this.page.evaluate(reach, control));
  }

  /** What has just opened still moves. */
  async #tapWhatRests(what: string, find: () => Promise<Place | undefined>): Promise<void> {
    let last: Place | undefined;
    const place = await this.#wait(what, async () => {
      const found = await find();
      const rests = found && last && Math.hypot(found.x - last.x, found.y - last.y) < DRIFT;
      last = found;
      return rests && (await this.read(HAS_LOOKED)) ? found : undefined;
    });
    await this.#tapAt(place);
  }

  /** He agrees to a payment on its own page, and then looks at the game again. */
  async pay(): Promise<void> {
    await this.page.locator('.sandbox button[value=yes]').click();
    await this.page.waitForTimeout(LOOK);
  }

  /** Puts his phone away. */
  leave(): Promise<void> {
    return this.page.context().close();
  }

  /** Closes a window that has no other way out. */
  tapOutside(): Promise<void> {
    return this.#tapAt({ x: 30, y: 1000 });
  }

  /** A control by its own name, or by the one that guides know. */
  tapNamed(name: string): Promise<void> {
    return this.#tapWhatRests(name, async () => (await this.page.evaluate(look))?.controls[name]);
  }

  /** What a window shows in words. */
  texts(window: string): Promise<string[]> {
    return this.read(`(function textsOf(node) {
      return !node?.visible ? [] : [...(node.text ? [node.text] : []), ...node.children.flatMap(textsOf)];
    })(classes.find('UI').in.getUI('${window}'))`);
  }

  /** Fights to the end, and comes back with what it has brought. In a chain the next fight would begin by itself. */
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

  /** Waits until he is back from a fight. */
  home(): Promise<void> {
    return this.isIn('MainRoom');
  }

  toCity(): Promise<void> {
    return this.#turnTo(true);
  }

  toFight(): Promise<void> {
    return this.#turnTo(false);
  }

  /** The same tap leads into the home city and out. Some windows lead back to it. */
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

  /** Those that are open. */
  async windows(): Promise<string[]> {
    const open = await this.read<string[]>(
      `(UI => (UI?.registeredNames ?? []).filter(name => UI.in.isOpen(name)))(classes.find('UI'))`,
    );
    for (const name of open) this.seen.add(name);
    return open;
  }

  async #wait<T>(what: string, look: () => Promise<T>): Promise<NonNullable<T>> {
    for (const end = Date.now() + PATIENCE; Date.now() < end; ) {
      const found = await look().catch(() => undefined);
      if (found) return found;
      await this.page.waitForTimeout(150);
      await this.windows().catch(() => undefined);
      for (const name of NEWS.filter(name => !what.startsWith(name)))
        await this.read(`classes.find('UI')?.in.closeUI('${name}')`).catch(() => undefined);
    }
    await photograph(this.page, '.sandbox/screens/tour, lost.png');
    const windows = await this.windows().catch(() => []);
    throw new Error([`Waited in vain for ${what}, with ${windows} open`, ...this.faults].join('\n'));
  }
}

const inWindow = (window: string, part: string): string =>
  `classes.find('UI').in.getUI('${window}')?.${part.replaceAll('.', '?.')}`;

/** Where a finger reaches a control, if it does. It runs in the page, so it may use nothing outside itself. */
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
