import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { PromptWindow } from '#framework/prompts/PromptWindow';
import { App } from '#platform/core/App';
import { callNative, callPage, onNative, pageHas, pageSetting, setPageSetting } from '#platform/core/bridge';
import { CallLater } from '#platform/core/CallLater';
import { type Classes, classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { GameConfig } from '#platform/core/GameConfig';
import { HttpManager } from '#platform/core/HttpManager';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import { SocketInterface } from '#platform/core/remote/SocketInterface';
import { SocketService } from '#platform/core/remote/SocketService';
import type { DisplayObject } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import { Texture } from '#platform/engine/Texture';
import { loadFonts } from '#platform/engine/text/fonts';
import type { Image } from '#platform/kit/Image';
import { Picture } from '#platform/resources/Picture';
import { ResManager } from '#platform/resources/ResManager';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { floatMsg } from './floatMsg';
import { initFramework } from './initFramework';
import { loginData, platformLogin } from './platformLogin';
import { FIGURES, preloadGame } from './preloadGame';
import { RpcStatic } from './RpcStatic';
import { type Report, report } from './report';
import { loadResVersion } from './resVersion';
import {
  findServer,
  pickPort,
  type RecentServer,
  type RecommendedServer,
  readServerList,
  type ServerList,
  type ServerRecord,
} from './serverList';
import { applyLoginData, applyPageParams, isOn, pageParams } from './settings';
import { VersionController } from './VersionController';

/** A login screen. `switchUI` creates screens by class name. Only one screen is open at a time. */
interface LoginUI {
  open(params?: unknown): void;
  close(): void;
}

const MISSING = '资源下载失败，请刷新后重试 :（';
const RETRY = '重试|刷新';
/** ID of the message that the account was used to log in elsewhere. */
const ELSEWHERE = 2;
/** Milliseconds between two requests for the server list. */
const LIST_PAUSE = 500;
const LIST_TRIES = 5;
/** Milliseconds after which an unanswered request of the login has failed. */
const PATIENCE = 15_000;

const mainLoading = () => use('MainLoadingView');

/**
 * Controls the start of the client: from the first frame until the player's character is in the game, and again after a
 * lost connection.
 */
export class Login {
  static serverList: ServerRecord[] = [];
  static recentList: RecentServer[] = [];
  static recommendsvr: RecommendedServer | undefined;
  /** True if the player has no recent server, so that the client chooses one. */
  static isAutoSelectServer = false;
  /** Channel of the chosen server. The client sends it when the player logs in with an account. */
  static platform: string | undefined;

  /** True if the player was in the game when the connection was lost. The next login then shows no screen. */
  static isAutoLogin = false;
  static isAutoCreateRole = false;
  /** True after the player's entity was created. */
  static hasLoginSucc = false;

  /** State of the game's resources: 0 not requested, 1 loading, 2 loaded. */
  static preLoadStatu = 0;
  /** True if `startGame` releases `FIGURES`. The screen for the character creation keeps these resources. */
  static needDestroyCreateRole = true;
  static game: InstanceType<Classes['Game']> | undefined;

  static noticeContent = '';
  /** True if the main loading screen is removed as soon as the next loading background is visible. */
  static closeMainLoading = false;

  // Steps before the client can connect. Each field is true when its step has ended.
  private static _hasLoginPlatform = false;
  private static _isResVersionLoaded = false;
  private static _isDefaultResLoaded = false;
  private static _isPreloadEnd = false;
  private static _isRequestServer = false;

  /** The open login screen. */
  static _lastUI: LoginUI | undefined;
  private static _smallLoading: DisplayObject | undefined;
  static #patienceId = 0;

  static get isDebug(): boolean {
    return isOn(pageSetting('$gameDebug'));
  }

  static get isWanBaGame(): boolean {
    return ['wanba', 'wanba_ts'].includes(loginData()?.platform ?? '');
  }

  static async start(): Promise<void> {
    // `askAgain` needs the layers that `initFramework` creates. The platform answers asynchronously, so these layers
    // exist when `askAgain` is called.
    const login = platformLogin(Login.askAgain);
    initFramework();
    // On the hosts "wxgame" and "qqgame", the first files are part of the app. So they can be loaded before the login
    // has ended.
    if (!App.isWxGameOrQQGame) await login;
    await Promise.all([login.then(Login.loginSucc), Login.#loadFirstResources(login)]);
  }

  /**
   * Connects to the server if all steps before the connection have ended. Called when the server list and the first
   * resources have been loaded.
   */
  private static async checkReady(): Promise<void> {
    const steps = [
      Login._hasLoginPlatform,
      Login._isResVersionLoaded,
      Login._isDefaultResLoaded,
      Login._isPreloadEnd,
      Login._isRequestServer,
    ];
    console.log('checkReady', ...steps);
    if (steps.includes(false)) return;
    await loadFonts();
    report('sdk_report_startFinish');
    report('sdk_report_enterGame');
    SocketInterface.onDisconnect = Login.onDisconnect;
    SocketService.instance.catchRecvErrors = false;
    // Removes the main loading screen when a scene opens without a loading background.
    App.addL(Events.sceneLoading, Login.#endMainLoading);
    await Login.connectServer();
  }

  /** Applies the settings of the platform or of the page, and loads the server list if there is one. */
  private static async loginSucc(): Promise<void> {
    Login._hasLoginPlatform = true;
    const data = loginData();
    if (data) {
      report('sdk_report_oath');
      // The page requires three callbacks, but the game doesn't need their results.
      const ignore = () => {};
      if (data.platform && data.platform !== 'kevo') callPage('sdk_config', ignore, ignore, ignore);
      applyLoginData(data);
      if (data.serverlist_new) await Login.#requestServerInfo(data.serverlist_new);
    } else {
      applyPageParams();
      Login.isAutoCreateRole = !!pageParams().account;
    }
    Login._isRequestServer = true;
    await Login.checkReady();
  }

  static async #requestServerInfo(address: string): Promise<void> {
    let question: Dialog | undefined;
    let isWaiting = true;
    // Also called when `Dialog.hide` closes the question, because the list has arrived.
    const leave = () => {
      if (isWaiting) Login.reload();
    };
    for (let tries = 1; ; tries++) {
      const answer = await new Promise(resolve => HttpManager.get(address, resolve));
      const list = readServerList(answer);
      if (list?.servers.length) {
        isWaiting = false;
        if (question) Dialog.hide(question);
        Login.onRequestServerInfo(list);
        return;
      }
      if (list) {
        await Login.askAgain('暂时没有可用的服务器');
        continue;
      }
      if (tries % LIST_TRIES === 0) {
        await Login.#getReadyToAsk();
        question = Login.#offerRetry('服务器列表获取失败，正在重试', Login.showSmallLoading, leave);
      }
      await new Promise(resolve => setTimeout(resolve, LIST_PAUSE));
    }
  }

  private static onRequestServerInfo({ servers, recent, recommended }: ServerList): void {
    Login.serverList = servers;
    Login.recentList = recent;
    Login.isAutoSelectServer = !recent.length;
    if (Login.isAutoSelectServer) {
      Login.recommendsvr = recommended;
      Login.isAutoCreateRole = !!recommended.auto_role;
      const server = Login.getRecommendData() ?? servers.at(-1)!;
      GameConfig.SVR_ID = Number(server.svr_id);
      GameConfig.REGION_ID = Number(server.region_id) || 1;
      GameConfig.SVR_HOST = server.ip;
      GameConfig.SVR_PORT = pickPort(server);
    }
    report('sdk_report_serverInfo');
  }

  static getRecommendData(): ServerRecord | undefined {
    return Login.recommendsvr && findServer(Login.serverList, Login.recommendsvr);
  }

  static async #loadFirstResources(login: Promise<void>): Promise<void> {
    // Reports contain the player's ID, which is only known after the login.
    const reportAfterLogin = (name: Report) => void login.then(() => report(name));
    const groups = ['preload', 'sound'];
    if (App.isWxGameOrQQGame) {
      App.RES_SVR = pageSetting('cdnUrl') ?? '';
      // All files are on the resource server, so there is only one list of published file names.
      setPageSetting('verStr2', pageSetting('verStr') ?? '');
    } else {
      groups.push('loadbg');
      const data = loginData();
      if (data) await loadResVersion(data);
    }
    await ResManager.setVersionController(new VersionController());
    Login._isResVersionLoaded = true;
    reportAfterLogin('sdk_reportGameVersion');
    await ResManager.loadConfig('default.res.json', GameConfig.RES);
    while (!ResManager.groups().length) {
      await Login.askAgain(MISSING);
      await ResManager.loadConfig('default.res.json', GameConfig.RES);
    }
    Login._isDefaultResLoaded = true;
    reportAfterLogin('sdk_report_defaultRes');
    for (const group of groups) await ResManager.loadGroup(group);
    Login._isPreloadEnd = true;
    reportAfterLogin('sdk_report_preloadRes');
    await Login.checkReady();
  }

  /**
   * Reports a failure that prevents the login, and asks the player to try again or leave. Resolves when the player
   * wants to try again.
   */
  static async askAgain(message: string): Promise<void> {
    await Login.#getReadyToAsk();
    await new Promise<void>(resolve => Login.#offerRetry(message, resolve, Login.reload));
    Login.showSmallLoading();
  }

  static async #getReadyToAsk(): Promise<void> {
    await loadFonts();
    closeLoadingDiv();
  }

  static #offerRetry(message: string, retry: () => void, leave: () => void): Dialog {
    return Prompt.confirm(message, '', RETRY, retry, leave, Login, false, Layer.PROMPT);
  }

  static async connectServer(): Promise<void> {
    if (App.isMobileNative) await Login.#updateResources();
    if (Login.isAutoLogin || !GameConfig.SELECT_SERVER || Login.isAutoSelectServer) {
      Login.showSmallLoading();
      // Players who skip the server list can read the notice in the game.
      Login.requestNotice(() => {});
      GameService.connect();
    } else {
      Login.hideSmallLoading();
      Login.switchUI('login.ServerListView');
    }
  }

  /** Lets the native app update the resources. If there is an update, the app asks the player first. */
  static async #updateResources(): Promise<void> {
    closeLoadingDiv();
    const loading = mainLoading();
    onNative('showUpdateDialog', () => {
      const answer = (choice: string) => () => callNative('startUpdate', choice);
      Prompt.confirm('您有新的游戏资源要下载', '', '', answer('1'), answer('0'), Login, false, Layer.LOADING);
    });
    onNative('downloadGameRes', text => {
      const [current, currentTotal, total, totalTotal] = text.split(':').map(Number);
      if (totalTotal) loading?.showNativeTwoProgress(current, currentTotal, total, totalTotal);
    });
    for (;;) {
      // The small loading screen would cover the progress of the update.
      Login.hideSmallLoading();
      if (loading) loading.visible = true;
      loading?.showNativeDialog();
      const result = await new Promise(resolve => {
        onNative('updateFinish', resolve);
        callNative('@onState', JSON.stringify({ state: 'enterGame' }));
        callNative('checkUpdate');
      });
      // "0" means that all resources are up to date.
      if (result === '0') return;
      await Login.askAgain('游戏资源更新未完成');
    }
  }

  /**
   * Starts loading the game if loading hasn't started yet. Starts the game if it is loaded and the player has a
   * character.
   */
  static checkPreload(showLoading: boolean): void {
    closeLoadingDiv();
    const loading = mainLoading();
    if (loading) loading.visible = showLoading;
    if (Login.preLoadStatu === 0) void Login.loadStart();
    else if (Login.preLoadStatu === 2 && Login.#hasCharacter) Login.startGame();
  }

  private static async loadStart(): Promise<void> {
    Login.preLoadStatu = 1;
    const loading = mainLoading();
    try {
      await preloadGame(!Login.isAutoCreateRole, (done, total) => {
        if (done) loading?.onTotalProgress(done, total);
        else loading?.showEnterProgress(total);
      });
    } catch (failure) {
      GameLog.error(failure);
      // Browsers don't request a module again after a failure, so the page has to be loaded again.
      Prompt.alert(MISSING, '', '刷新', Login.reload, Login, false, Layer.PROMPT);
      return;
    }
    Login.preLoadStatu = 2;
    if (Login.#hasCharacter) Login.checkPreload(true);
  }

  static get #hasCharacter(): boolean {
    const account = use('Account');
    // After a lost connection, `use` returns the previous account until the next one is created.
    return GameService.connected && !!account?.selectedRid && !account.$isRemoved;
  }

  static startGame(): void {
    if (Login.needDestroyCreateRole) {
      Login.needDestroyCreateRole = false;
      ResManager.releaseGroup(FIGURES);
    }
    const Game = classes.find('Game');
    Login.game ??= Game && new Game();
    Login.game?.startGame();
  }

  /**
   * Called when the connection is lost. Asks the player to connect again or leave. If the account was used to log in
   * elsewhere, the player can only load the page again.
   */
  static onDisconnect(): void {
    closeLoadingDiv();
    // `isAutoLogin` stays true after failed attempts to connect, so that the player doesn't have to enter the account
    // again.
    Login.isAutoLogin ||= Login.hasLoginSucc;
    Login.hasLoginSucc = false;
    const reason = RpcStatic.instance.lastConnectError;
    RpcStatic.instance.lastConnectError = 0;
    Login.hideSmallLoading();
    mainLoading()?.closeFakeProgress();
    // Removes open dialogs, because they would cover the dialog about the lost connection.
    for (const window of [...LayerManager.getLayer(Layer.FLOAT_PROMPT).children])
      if (window instanceof PromptWindow) window.removeFromParent();
    const text = Msg.getPHE(reason || 'sys_disconnection');
    const labels = Msg.getContent(
      App.isWxGameOrQQGame ? 'sys_disconnect_confirm_wx' : 'sys_disconnect_confirm_web',
    );
    if (reason === ELSEWHERE) {
      const [, leave] = labels.split('|');
      Prompt.alert(text, '', leave, Login.reload, Login, false, Layer.PROMPT);
    } else {
      Prompt.confirm(text, '', labels, Login.relogin, Login.reload, Login, false, Layer.PROMPT);
    }
  }

  static relogin(): void {
    Login.game?.onDisconnect();
    RpcStatic.instance.onDisconnect();
    GameService.removeEntities();
    mainLoading()?.showReloginProgress();
    void Login.connectServer();
    callPage('SDKOnLoginEvent');
  }

  /**
   * Disconnects, but keeps the login screen open, so that the player can choose another server. Returns false if no
   * login screen is open.
   */
  static leaveServer(): boolean {
    if (!Login._lastUI) return false;
    // Prevents that `onDisconnect` asks whether to connect again, because the player can choose another server.
    SocketInterface.onDisconnect = undefined;
    GameService.disconnect();
    SocketInterface.onDisconnect = Login.onDisconnect;
    RpcStatic.instance.onDisconnect();
    GameService.removeEntities();
    return true;
  }

  static reload(): void {
    if (pageHas('sdk_logout')) callPage('sdk_logout');
    else if (App.isWeb) location.reload();
  }

  /** Opens a login screen and closes the previous one. */
  static switchUI(className: string, params?: unknown): void {
    const View = classes.find<new () => LoginUI>(className);
    const view = View && new View();
    view?.open(params);
    Login.closeLastUI();
    Login._lastUI = view;
  }

  /** Closes the open login screen. */
  static closeLastUI(): void {
    Login.endExpecting();
    const last = Login._lastUI;
    Login._lastUI = undefined;
    last?.close();
  }

  /** Shows the small loading screen while the client waits for the server. */
  static showSmallLoading(): void {
    const View = classes.find('SmallLoadingView');
    Login._smallLoading ??= View && new View();
    if (Login._smallLoading) LayerManager.addLayer(Layer.LOADING, Login._smallLoading);
    Login.expectAnswer();
  }

  /**
   * Starts the timeout for an answer of the server. If no answer arrives in time, disconnects, and the player is asked
   * to connect again.
   */
  static expectAnswer(): void {
    Login.endExpecting();
    Login.#patienceId = Functor.delay(() => GameService.disconnect(), PATIENCE);
  }

  /** Called for each answer during the login. Restarts the timeout for the next answer. */
  static expectNext(): void {
    if (Login.#patienceId) Login.expectAnswer();
  }

  static endExpecting(): void {
    clearTimeout(Login.#patienceId);
    Login.#patienceId = 0;
  }

  static hideSmallLoading(): void {
    Login.endExpecting();
    Login._smallLoading?.parent?.removeChild(Login._smallLoading);
  }

  static readonly showMsg = floatMsg;

  static playPreloadSound(start = 0, loops = 1): void {
    ResManager.content('sound_button_press_mp3')?.play(start, loops);
  }

  /**
   * Shows the common background of the loading and login screens. The picture has 600 × 1299 pixels, and gets the width
   * of the stage.
   */
  static setLoadBgSource(image: Image): void {
    const { stageWidth } = screen.stage!;
    image.width = stageWidth;
    image.height = (1299 * stageWidth) / 600;
    image.horizontalCenter = 0;
    image.verticalCenter = 0;
    const show = (source: Image['source']) => {
      image.source = source;
      Login.#endMainLoading();
    };
    const standard = 'preload_bg_2_jpg';
    const picture = ResManager.content(standard)?.source;
    if (picture instanceof Picture) picture.neverUnload = true;
    if (App.isWxGameOrQQGame && pageHas('getXyxLoadBg')) {
      callPage('getXyxLoadBg', own => show(own ? Texture.fromImageData(own) : standard));
    } else show(standard);
  }

  static #endMainLoading(): void {
    if (!Login.closeMainLoading) return;
    Login.closeMainLoading = false;
    const loading = mainLoading();
    loading?.parent?.removeChild(loading);
    loading?.closeFakeProgress(true, true);
  }

  /** Requests the operator's notice. The callback receives true if the notice has to open immediately. */
  static requestNotice(callback: (popup: boolean) => void, owner?: unknown): void {
    const { channel, uid } = loginData() ?? {};
    callPage('getNotice', channel, uid, answer => {
      Login.noticeContent = answer?.data?.content ?? '';
      callback.call(owner, !!answer?.popup);
    });
  }
}

/** Hides the loading picture that is part of the page. */
function closeLoadingDiv(): void {
  const element = globalThis.document?.getElementById('loadingDiv');
  if (!element) return;
  // Waits until the client has drawn its first screen, because the page would be empty otherwise.
  CallLater.add(() => {
    element.hidden = true;
  });
}

classes.register('login.Login', Login);
