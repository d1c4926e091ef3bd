import { Data } from '#data/Data';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { Hashed } from '#platform/core/hash';
import type { Handler } from '#platform/core/Listeners';
import type { DisplayObject } from '#platform/engine/displayed';
import { DisplayObjectUtils } from '#platform/views/DisplayObjectUtils';

/** View with the buttons that start and stop a series of requests, and the feature that sends them. */
export class OneClickUpInfo {
  constructor(
    readonly thisView: DisplayObject,
    readonly thisGameCom: Hashed,
    readonly sureButton: DisplayObject,
    readonly stopButton: DisplayObject,
    readonly request: Handler,
  ) {}
}

interface Series {
  readonly info: OneClickUpInfo;
  readonly args: readonly unknown[];
}

/** Milliseconds between an answer and the next request, unless a system parameter sets another time. */
const DEFAULT_TIMEOUT = 500;

/**
 * Repeats a request after each successful answer, until the player or the feature ends the series, or until the view is
 * hidden. Only one series runs at a time. In all methods, `key` is the `hashCode` of a feature or of its view.
 */
export class OneClickUp {
  /** Registered views by their `hashCode`. If a feature has several views, its series uses the first one. */
  private static readonly _infos = new Map<number, OneClickUpInfo>();
  static #series: Series | undefined;
  /** ID of the timer that sends the next request of the running series. */
  private static _currentTaskId = 0;
  private static _timeout = DEFAULT_TIMEOUT;

  static init(): void {
    // The player couldn't see what the series spends while another app is in front.
    App.addL(App.APPEVENT_PAUSE, OneClickUp.closeOneClick);
    OneClickUp.setDelayTime(Data.getSystemParam('ONE_CLICK_UP_TIMEOUT') || DEFAULT_TIMEOUT);
  }

  static setDelayTime(ms: number): void {
    OneClickUp._timeout = ms;
  }

  static register(
    thisView: DisplayObject | undefined,
    sureButton: DisplayObject | undefined,
    stopButton: DisplayObject | undefined,
    thisGameCom: Hashed | undefined,
    request: Handler | undefined,
  ): void {
    if (!thisView || !sureButton || !stopButton || !thisGameCom || !request) return;
    if (OneClickUp._infos.has(thisView.hashCode)) return;
    const info = new OneClickUpInfo(thisView, thisGameCom, sureButton, stopButton, request);
    OneClickUp._infos.set(thisView.hashCode, info);
    stopButton.addListener('tap', OneClickUp.closeOneClick, OneClickUp);
    showButtons(info, false);
  }

  static unRegister(viewHash: number): void {
    const info = OneClickUp._infos.get(viewHash);
    if (!info) return;
    if (OneClickUp.#series?.info === info) OneClickUp.closeOneClick();
    info.stopButton.removeListener('tap', OneClickUp.closeOneClick, OneClickUp);
    OneClickUp._infos.delete(viewHash);
  }

  /** Ends the running series and starts a new one. Returns the result of its first request. */
  static openOneClick(key: number, ...args: unknown[]): unknown {
    const info = [...OneClickUp._infos.values()].find(each => answersTo(each, key));
    if (!info) return false;
    OneClickUp.closeOneClick();
    OneClickUp.#series = { info, args };
    showButtons(info, true);
    return info.request.call(info.thisGameCom, ...args);
  }

  /**
   * Called after each successful answer. Sends the next request after the delay, if the series still runs.
   */
  static request(key: number, ...args: unknown[]): void {
    const series = OneClickUp.#series;
    if (!series || !answersTo(series.info, key)) return;
    clearTimeout(OneClickUp._currentTaskId);
    const values = series.args.length ? series.args : args;
    const { request, thisGameCom, thisView } = series.info;
    OneClickUp._currentTaskId = Functor.delay(() => {
      // The menu hides a full-screen window without closing it. The player couldn't stop the series there.
      if (DisplayObjectUtils.isVisible(thisView)) request.call(thisGameCom, ...values);
      else OneClickUp.closeOneClick();
    }, OneClickUp._timeout);
  }

  static closeOneClick(): void {
    const series = OneClickUp.#series;
    if (!series) return;
    OneClickUp.#series = undefined;
    clearTimeout(OneClickUp._currentTaskId);
    showButtons(series.info, false);
  }

  static onDestroy(): void {
    for (const viewHash of [...OneClickUp._infos.keys()]) OneClickUp.unRegister(viewHash);
  }

  static onDisconnect(): void {
    OneClickUp.onDestroy();
  }
}

const answersTo = ({ thisView, thisGameCom }: OneClickUpInfo, key: number): boolean =>
  thisView.hashCode === key || thisGameCom.hashCode === key;

function showButtons({ sureButton, stopButton }: OneClickUpInfo, isRunning: boolean): void {
  sureButton.visible = !isRunning;
  stopButton.visible = isRunning;
}

classes.register('com.OneClickUpInfo', OneClickUpInfo);
classes.register('com.OneClickUp', OneClickUp);
