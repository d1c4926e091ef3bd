import { pageSetting } from './bridge';
import { classes } from './classes';
import { Listeners } from './Listeners';

/** New and old value of a changed property. */
export interface Change<T = number> {
  now: T;
  old: T;
}

/** Type of the data of each event, by the event's name. Other files add their events by declaration merging. */
export interface AppEvents {
  appPause: undefined;
  appResume: undefined;
  appResize: undefined;
  appUIShow: { className: string; params?: any };
  appUIHide: { className: string; params?: any };
}

export type EventCode = keyof AppEvents;

/** Accepts a literal string only if it is in `Known`. A variable of type `string` is always accepted. */
export type Named<N extends string, Known> = string extends N ? N : Known;

/** Data of an event as an argument list, which can be empty if the event has no data. */
export type EventData<C extends string> = C extends keyof AppEvents
  ? undefined extends AppEvents[C]
    ? [data?: AppEvents[C]]
    : [data: AppEvents[C]]
  : [data?: any];

export type DataHandler<C extends string> = (data: C extends keyof AppEvents ? AppEvents[C] : any) => unknown;

/** Members of the stage that the core needs. */
export interface StageLike {
  frameRate: number;
  addListener(type: string, fn: (event: any) => unknown, owner?: unknown): unknown;
  removeListener(type: string, fn: (event: any) => unknown, owner?: unknown): unknown;
}

/** Root of the display list, which contains all layers. */
// biome-ignore lint/suspicious/noEmptyInterface: the core uses no members of the root
export interface UiRoot {}

const NATIVE = ['android', 'ios'];
const MINI_GAMES = ['wxgame', 'qqgame', 'hortormini', 'oppogame', 'vivogame', 'bytedance'];
const hostName = (): string => pageSetting('platform')?.name ?? '';

/** The running application: its stage, size and host, and the event bus that connects all areas. */
export class App {
  /** Raised when the app goes to the background. */
  static readonly APPEVENT_PAUSE = 'appPause';
  /** Raised when the app comes back to the foreground. */
  static readonly APPEVENT_RESUME = 'appResume';
  /** Raised when the size of the stage has changed. */
  static readonly APPEVENT_RESIZE = 'appResize';
  static readonly APPEVENT_UI_SHOW = 'appUIShow';
  static readonly APPEVENT_UI_HIDE = 'appUIHide';

  static stage: StageLike;
  static uiRoot: UiRoot;
  /** Unused in this project, but kept for extensions. */
  static appName = '';
  static desginWidth = 750;
  static desginHeight = 1206;
  /** Address of the resource server. Empty if the page's own server provides the resources. */
  static RES_SVR = '';
  static isGameHide = false;

  private static readonly bus = new Map<string, Listeners>();

  /** True in the web view of a native app. The app handles login, resource updates and payments. */
  static get isMobileNative(): boolean {
    return NATIVE.includes(hostName());
  }

  /** True in an app that runs mini games. */
  static get isMiniGame(): boolean {
    return MINI_GAMES.includes(hostName());
  }

  /** True on an ordinary web page. */
  static get isWeb(): boolean {
    return !App.isMobileNative && !App.isMiniGame;
  }

  static get isWxGame(): boolean {
    return hostName() === 'wxgame';
  }

  static get isHortor(): boolean {
    return hostName() === 'hortormini';
  }

  static get isBytedance(): boolean {
    return hostName() === 'bytedance';
  }

  /** True for the hosts "wxgame" and "qqgame", which load the game's code in packages and have little memory. */
  static get isWxGameOrQQGame(): boolean {
    return App.isWxGame || hostName() === 'qqgame';
  }

  /** Calls every listener of the event in the order of adding, then returns. */
  static dispatch<C extends string>(code: Named<C, keyof AppEvents>, ...data: EventData<C>): void {
    App.bus.get(code)?.emit(data);
  }

  /**
   * Adds a listener, which receives the event's data. Adding the same handler and owner again has no effect.
   */
  static addL<C extends string>(code: Named<C, EventCode>, handler: DataHandler<C>, owner?: unknown): void {
    let listeners = App.bus.get(code);
    if (!listeners) {
      listeners = new Listeners();
      App.bus.set(code, listeners);
    }
    listeners.add(handler, owner);
  }

  static removeL<C extends string>(
    code: Named<C, EventCode>,
    handler: DataHandler<C>,
    owner?: unknown,
  ): void {
    const listeners = App.bus.get(code);
    listeners?.remove(handler, owner);
    if (listeners?.size === 0) App.bus.delete(code);
  }
}

classes.register('core.App', App);
