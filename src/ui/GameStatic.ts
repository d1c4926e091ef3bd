import { CallQueue } from '#data/CallQueue';
import { Channel } from '#data/ChatConstD';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { callPage, pageSetting } from '#platform/core/bridge';
import { classes, type Of, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { TimerManager } from '#platform/core/TimerManager';
import { Utils } from '#platform/core/Utils';
import { screen } from '#platform/engine/screen';
import { ResManager } from '#platform/resources/ResManager';
import { ownRoomAgent } from './ownRoomAgent';
import { roleReport } from './roleReport';

declare module '#platform/core/bridge' {
  interface PageFunctions {
    /** Frees memory. Only defined by mini-game hosts. */
    triggerGC(): void;
  }
}

const GC_TASK = 'GameStatic.triggerGC';
/** Milliseconds between two calls of `triggerGC` while automatic calls are on. */
const GC_CYCLE = 60_000;
/** Milliseconds after a call of `triggerGC` in which further calls have no effect, unless they are forced. */
const GC_PAUSE = 180_000;

interface ShownBoss {
  readonly isShow: boolean;
  readonly target: Of<'Monster'> | undefined;
}

/** State and queues that several areas of the game share. */
export class GameStatic {
  /** Queue for stories (plots with dialogs), and for chat messages about new levels. */
  static readonly assistQueue = CallQueue.get('ASSIST_QUEUE');
  /** Queue for icons that appear or disappear in the main interface. */
  static readonly mainIconQueue = CallQueue.get('MAIN_ICON_QUEUE');
  /** Queue for icons that appear or disappear in the home city. */
  static readonly cityIconQueue = CallQueue.get('CITY_ICON_QUEUE');
  /** Queue for forced guides. Only one of them runs at a time. */
  static readonly guideQueue = CallQueue.get('GUIDE_QUEUE');
  /** Queue for the steps at the end of a battle. */
  static readonly battleWait = CallQueue.get('BATTLE_WAIT');
  /** Queue for calls that wait for the end of a battle. */
  static readonly customsWait = CallQueue.get('CUSTOMS_WAIT');
  /** Queue for notices about activities in the main interface. Continues in the next connection. */
  static readonly ActivityNoticeQueue = CallQueue.get('ACTIVITY_NOTICE_QUEUE');

  /** Address of the operator's page for identity checks. Empty if there is no such page. */
  static FCM_URL: string = import.meta.env.VITE_FCM_URL ?? '';

  /** ID of the activity to which the current scene belongs. 0 or undefined if the scene belongs to no activity. */
  static activityId: number | undefined;
  /** Set from the start of a connection until its first scene starts to load. */
  static isFirstEnterScene = true;
  /** True while the player is on the map of a scene. Unused in this project, but kept for extensions. */
  static enteredMap = false;

  /** Set while a story is running. Other stories then have to wait. */
  static isInPlot = false;

  // State of the running plots. Unused in this project, but kept for extensions.
  /** Number of running plots and plot steps that are shown without the interface. */
  static hideUI = 0;
  /** Number of running plots that are shown without the heroes. */
  static hideRoles = 0;
  /** IDs of the NPCs that stay visible in the latest plot without heroes. */
  static keepNpc: Readonly<Record<number, true>> | undefined;

  /** If set, stories have to wait. Unused in this project, but kept for extensions. */
  static isLoading = false;
  /** If set, plots use this ID instead of that of the current scene. Unused in this project, but kept for extensions. */
  static fakeMapId = 0;
  /** Engine time in milliseconds before which no plot starts. Unused in this project, but kept for extensions. */
  static forbidPlotTrigTime = 0;

  /** If set, links can't open windows. Unused in this project, but kept for extensions. */
  static isInFight = false;

  /**
   * Number of open windows that announce new game features or companions. Gains of money and power are only shown while
   * the number is 0.
   */
  static specialUICount = 0;

  /** Set until `firstEnterGame` has run. */
  static firstEnter = true;
  static isAutoGC = false;
  static lastGCTime = 0;

  static #bossInfo: ShownBoss | undefined;
  static #isAutoChallange = false;
  static #releaseLockTime = 0;
  static #releaseLockTimerId = 0;

  /** Blocks all touches for `ms` milliseconds. A shorter call doesn't end a longer one. */
  static lockControl(ms = 500): void {
    const end = engineTime() + ms;
    if (end <= GameStatic.#releaseLockTime) return;
    GameStatic.#releaseLockTime = end;
    clearTimeout(GameStatic.#releaseLockTimerId);
    GameStatic.#releaseLockTimerId = Functor.delay(GameStatic.releaseLock, ms);
    if (screen.stage) screen.stage.touchChildren = false;
  }

  static releaseLock(): void {
    clearTimeout(GameStatic.#releaseLockTimerId);
    GameStatic.#releaseLockTimerId = GameStatic.#releaseLockTime = 0;
    if (screen.stage) screen.stage.touchChildren = true;
  }

  /** Boss shown in the battle interface. */
  static get bossInfo(): ShownBoss | undefined {
    return GameStatic.#bossInfo;
  }

  static setBossInfo(isShow: boolean, target?: Of<'Monster'>): void {
    GameStatic.#bossInfo = { isShow, target };
    App.dispatch(Events.bossShown);
  }

  /** Whether the boss of the main stage is challenged automatically. Can't be set while the bag is full. */
  static get isAutoChallange(): boolean {
    return GameStatic.#isAutoChallange;
  }
  static set isAutoChallange(value: boolean) {
    const isOn = value && use('BagItems')?.checkAllCapability() !== false;
    const isNew = isOn !== GameStatic.#isAutoChallange;
    if (isNew) Prompt.msgId(isOn ? 'common_auto_battle_on' : 'common_auto_battle_off');
    if (isOn && isNew) ownRoomAgent()?.reqBoss(false);
    GameStatic.#isAutoChallange = isOn;
    App.dispatch(Events.autoChallengeChanged);
  }

  /**
   * Called each time a scene has loaded. The first call loads further files and sends the player's data to the
   * operator.
   */
  static firstEnterGame(): void {
    if (!GameStatic.firstEnter) return;
    GameStatic.firstEnter = false;
    // Loads the files of frequently used windows in advance.
    void ResManager.loadGroup('first_windows', -1);
    void ResManager.fetchFiles('next_windows');
    const login = pageSetting('$serverData');
    const player = use('Player');
    if (!login || !player) return;
    const { rid, svrId, level, ability } = player;
    callPage('sdk_report_enter', login.channel, rid, login.uid, svrId, level, ability);
    callPage('SDKEnterGame', roleReport(player));
  }

  static openAutoGC(): void {
    if (GameStatic.isAutoGC) return;
    GameStatic.isAutoGC = true;
    TimerManager.addCycleTask(GC_CYCLE, () => GameStatic.triggerGC(), null, 0, GC_TASK);
  }

  static closeAutoGC(): void {
    if (!GameStatic.isAutoGC) return;
    GameStatic.isAutoGC = false;
    TimerManager.removeTask(GC_TASK);
  }

  /**
   * Adds a message to the chat's system channel, but only on computers. Unused in this project, but kept for
   * extensions.
   */
  static sysLog(text: string): void {
    if (Utils.getOSInfo() === 'PC') use('ChatCon')?.onSendMsg(Channel.SYSTEM, '', text);
  }

  static triggerGC(force = false): void {
    const now = engineTime();
    if (!force && now - GameStatic.lastGCTime < GC_PAUSE) return;
    GameStatic.lastGCTime = now;
    callPage('triggerGC');
  }

  static onDisconnect(): void {
    GameStatic.isFirstEnterScene = true;
    const { assistQueue, cityIconQueue, mainIconQueue, guideQueue, battleWait, customsWait } = GameStatic;
    for (const queue of [assistQueue, cityIconQueue, mainIconQueue, guideQueue, battleWait, customsWait]) {
      queue.clear(true);
    }
    if (App.isWxGameOrQQGame) GameStatic.closeAutoGC();
  }
}

classes.register('com.GameStatic', GameStatic);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.autoChallengeChanged]: undefined;
    [Events.bossShown]: undefined;
  }
}
