import { GameLog, guarded } from './log';

type Rec = Record<string, unknown>;
type Callback = (...answer: any[]) => unknown;

/** Reports a step of the login to the host page. */
type LoginReport = (channel?: unknown, uid?: unknown) => void;

/**
 * Functions that the host page may provide. Each host provides only some of them. Other files can add further
 * functions by declaration merging.
 */
export interface PageFunctions {
  getUrlString(query: Rec): string;
  getNotice(channel: unknown, uid: unknown, callback: Callback): void;
  getResolutionScale(pixelRatio: number): number;
  registerRebootApp(): void;
  /** Unused in this project, but kept for extensions. */
  loadScript(files: string[], callback: Callback): void;
  /** Unused in this project, but kept for extensions. */
  loadSingleScript(file: string, callback: Callback): void;
  sdk_logout(): void;

  cp_point(query: Rec): void;
  cp_download_log(kind: number): void;
  cp_consume_act_log(kind: number, goodsId: number): void;
  sdk_report_oath: LoginReport;
  sdk_report_serverInfo: LoginReport;
  sdk_report_startFinish: LoginReport;
  sdk_report_enterGame: LoginReport;
  sdk_report_roleRes: LoginReport;
  sdk_report_createroleResLoaded(): void;
  sdk_report_loadThemeRes: LoginReport;
  sdk_report_gameConfig: LoginReport;
  sdk_report_gameUIConfig: LoginReport;
  sdk_report_defaultRes: LoginReport;
  sdk_report_preloadRes: LoginReport;
  sdk_reportGameVersion: LoginReport;
  sdk_report_startGameLoad(): void;
  sdk_report_entercreate(channel: unknown, uid: unknown, serverId: unknown): void;
  sdk_report_createrole(channel: unknown, uid: unknown, serverId: unknown): void;
  sdk_report_enter(
    channel: unknown,
    rid: number,
    uid: unknown,
    serverId: unknown,
    level: number,
    power: number,
  ): void;
  sdk_report_levelup(
    channel: unknown,
    rid: number,
    uid: unknown,
    serverId: unknown,
    power: number,
    level: number,
    oldLevel: number,
  ): void;
  SDKRegister(role: Rec): void;
  SDKEnterGame(role: Rec): void;
  SDKRoleLevelUp(role: Rec): void;
  SDKEnterServer(server: Rec): void;
  reportUserInfo(user: Rec): void;
  postGameLog(kind: number, log: Rec): void;

  sdk_config(first: Callback, second: Callback, third: Callback): void;
  SDKOnLoginEvent(): void;
  loadThemePackage(callback: Callback): void;
  loadScriptPackage(callback: Callback): void;
  loadScripts(folder: string, files: string[], callback: Callback): void;
  getXyxLoadBg(callback: Callback): void;

  sdk_buyGoods(order: Rec, text: string): void;
  sdk_get_balance(callback: Callback): void;
  sdk_getStarBalance(callback: Callback): void;
  sdk_requestDeliverGoods(order: Rec): void;
  setCertification(name: string, identity: string, callback: Callback): void;
  showVerify(callback: Callback): void;
  tencentGetVip(callback: Callback): void;

  sdk_showShare(): void;
  sdk_showFocus(): void;
  sdk_desktop(): void;
  sdk_showService(): void;
  sdk_openBox(): void;
  canIShow(capability: string): unknown;
}

/** Global variables that the host page may set. */
export interface PageSettings {
  index_version: string;
  cdnUrl: string;
  manifest: { initial?: string[]; game?: string[]; theme?: string[] };
  /** The app or website that runs the game. Missing on developer pages. */
  platform: { name?: string; getSystemInfo?(): { model?: string } | undefined } & Rec;
  /** Result of the platform's login. Missing on developer pages, which set `$param` instead. */
  $serverData: Rec;
  $param: Rec;
  $gameDebug: string;
  loadResMode: number;
  verStr: string;
  verStr2: string;
  supportGM: boolean;
  contactGM: string;
  supportRefresh: boolean;
  userAgreement: string;
  userProvacy: string;
  [notice: `versionMsg_${string}`]: string;
  $share_callback: Callback;
}

const page = globalThis as unknown as Partial<PageFunctions & PageSettings & NativePart>;

export function pageSetting<K extends keyof PageSettings>(name: K): PageSettings[K] | undefined {
  return (page as Partial<PageSettings>)[name];
}

export function setPageSetting<K extends keyof PageSettings>(name: K, value: PageSettings[K]): void {
  (page as Partial<PageSettings>)[name] = value;
}

export function pageHas(name: keyof PageFunctions): boolean {
  return typeof page[name] === 'function';
}

/** Calls a function of the host page if it exists. Exceptions are logged and not thrown. */
export function callPage<K extends keyof PageFunctions>(
  name: K,
  ...values: Parameters<PageFunctions[K]>
): ReturnType<PageFunctions[K]> | undefined {
  return pageHas(name) ? guarded(page[name] as any, page, ...values) : undefined;
}

export type NativeCall =
  | 'getServerData'
  | '@onState'
  | 'checkUpdate'
  | 'startUpdate'
  | 'gamepay'
  | 'SDKLoginout'
  | 'SDKRegister'
  | 'SDKEnterGame'
  | 'SDKRoleLevelUp'
  | 'SDKEnterServer';

export type NativeCallback =
  'onGetServerData' | 'showUpdateDialog' | 'downloadGameRes' | 'updateFinish' | 'rebootApp';

/** Interface to a native app: the app provides `$nativeCall`, and answers by calling `$nativeAnswer`. */
interface NativePart {
  $nativeCall(name: string, text: string): void;
  $nativeAnswer(name: string, text: string): void;
}

const callbacks = new Map<string, (text: string) => unknown>();

function answer(name: string, text: string): void {
  const callback = callbacks.get(name);
  if (callback) guarded(callback, undefined, String(text));
  else GameLog.debug(`The native app called ${name}, which has no callback`);
}

/** Simulated answers of the native app, used in a browser. */
const STAND_IN: Partial<Record<NativeCall, () => void>> = {
  getServerData: () => answer('onGetServerData', JSON.stringify(pageSetting('$serverData') ?? {})),
  checkUpdate: () => answer('updateFinish', '0'),
};

/** Calls the native app. The text is never logged, because it may contain orders and accounts. */
export function callNative(name: NativeCall, text = ''): void {
  if (typeof page.$nativeCall === 'function') guarded(page.$nativeCall, page, name, text);
  else if (STAND_IN[name]) setTimeout(STAND_IN[name]);
}

/** Sets the function that handles a callback of the native app. Replaces the previous function. */
export function onNative(name: NativeCallback, callback: (text: string) => unknown): void {
  page.$nativeAnswer = answer;
  callbacks.set(name, callback);
}
