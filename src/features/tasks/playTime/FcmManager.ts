import { Login } from '#boot/Login';
import { RpcStatic } from '#boot/RpcStatic';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import { HOUR_SECONDS, serverSeconds } from '#platform/core/DateUtils';
import type { Handles } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { PlayerCom } from '#player/PlayerCom';
import type { playTimeCalls } from './calls';

const HALF_HOUR = HOUR_SECONDS / 2;
const TASK = 'FcmManager.onFrameFcm';
/** Priority of the frame task. */
const PRIORITY = 1000;
/** ID of the message that the player sees if the connection was closed for a rest. */
const MUST_REST = 753;

/** Limits for the time that minors can play. Tells the player how long the game was played, and when to rest. */
export class FcmManager extends PlayerCom implements Handles<typeof playTimeCalls> {
  static in: FcmManager | undefined;

  /** Playing times in hours after which the prompt to rest opens. */
  static readonly PROMPT_HOURS: readonly number[] = [1, 2, 3, 3.5, 4, 4.5, 5];
  static readonly TIRED_HOUR = 3;
  /** Number of hours that the player must rest. This is also the longest playing time that is shown. */
  static readonly RECOVER_HOUR = 5;
  /** Seconds between the server's announcement and the end of the connection. */
  static readonly KICK_COUNT_DOWN = 10;

  needFcm = false;
  /** Whether the first prompt to rest waits for the main interface to open. */
  waitsToTell = false;
  /** Number of seconds that the player must still rest. */
  needOfflineTime = 0;
  /** Hours that the player has been online, rounded down to half hours. */
  #onlineHour = 0;
  /** Time from which the online time is counted, on the server's clock in seconds. */
  #onlineBase = 0;
  /**
   * Time when the server closes the connection, on the server's clock in seconds; 0 if the server hasn't announced
   * this.
   */
  #kickTime = 0;

  override onCreate(): void {
    super.onCreate();
    this.owner.hall.getAntiAddicStatus();
  }

  override onDestroy(): void {
    TimerManager.removeTask(TASK);
    super.onDestroy();
  }

  get onlineTime(): number {
    return Math.min(serverSeconds() - this.#onlineBase, FcmManager.RECOVER_HOUR * HOUR_SECONDS);
  }
  get inTiredHour(): boolean {
    return this.#onlineHour >= FcmManager.TIRED_HOUR;
  }
  /** Seconds until the server closes the connection; −1 if it hasn't announced this. */
  get kickTimeLeft(): number {
    return this.#kickTime ? Math.max(0, this.#kickTime - serverSeconds()) : -1;
  }

  /** Unused in this project, but kept for extensions. */
  validateFcm(): void {
    this.owner.hall.vertifyFcm();
  }
  /** Unused in this project, but kept for extensions. */
  tencentRealNameRegister(name: string, identity: string): void {
    this.owner.hall.tencentRealNameRegister(name, identity);
  }

  onGetAntiAddicStatus(status: number): void {
    this.needFcm = status === 0;
    const host = pageSetting('platform');
    if (!this.needFcm) App.dispatch(Events.playTimeFree);
    else if (App.isHortor && typeof host?.checkRest === 'function') host.checkRest(leave);
    else this.owner.hall.getTotalOnlineTime();
  }

  onGetTotalOnlineTime(seconds: number, counted: number): void {
    this.needOfflineTime = FcmManager.RECOVER_HOUR * HOUR_SECONDS - counted;
    this.#onlineBase = serverSeconds() - seconds;
    this.#onlineHour = this.#hourNow;
    TimerManager.addFrameTask(this.onFrameFcm, this, PRIORITY, true, TASK);
    this.waitsToTell = true;
    App.dispatch(Events.playTimeDue, { firstShow: true });
    App.dispatch(Events.playTimeChanged);
  }

  get #hourNow(): number {
    return Math.floor((serverSeconds() - this.#onlineBase) / HALF_HOUR) / 2;
  }

  onFrameFcm(): void {
    const hour = this.#hourNow;
    if (hour === this.#onlineHour) return;
    this.#onlineHour = hour;
    if (FcmManager.PROMPT_HOURS.includes(hour)) App.dispatch(Events.playTimeDue);
    if (hour === FcmManager.TIRED_HOUR) App.dispatch(Events.playTimeChanged);
  }

  onAntiAddictionKickOff(restSeconds: number): void {
    this.needOfflineTime = restSeconds;
    this.#kickTime = serverSeconds() + FcmManager.KICK_COUNT_DOWN;
    App.dispatch(Events.playTimeDue);
  }

  onTencentRealNameRegister(ret: number): void {
    if (isRefused(ret)) return;
    Prompt.alert('验证成功,请刷新重新登陆', '', '', Login.reload, Login);
  }
}

/** Called by the host page when the player must rest. Closes the connection. */
function leave(): void {
  RpcStatic.instance.lastConnectError = MUST_REST;
  GameService.disconnect();
}

classes.register('com.FcmManager', FcmManager);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.playTimeDue]: { firstShow: boolean } | undefined;
    [Events.playTimeFree]: undefined;
    [Events.playTimeTextsChanged]: undefined;
  }
}
