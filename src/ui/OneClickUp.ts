import { Data } from '#data/Data';
import { isQuestioned } from '#framework/prompts/PromptWindow';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { Hashed } from '#platform/core/hash';
import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';
import type { DisplayObject } from '#platform/engine/displayed';

/** A screen whose buttons start and stop a series, and the feature that asks the server each time. */
export class OneClickUpInfo {
  constructor(
    readonly thisView: Hashed,
    readonly thisGameCom: Hashed,
    readonly sureButton: DisplayObject,
    readonly stopButton: DisplayObject,
    readonly request: Handler,
  ) {}
}

interface Series {
  readonly info: OneClickUpInfo;
  readonly args: readonly unknown[];
  taskId: number;
}

const DEFAULT_TIMEOUT = 500;

/**
 * Sends the same request again after each good answer, until the player or the feature ends it. One series runs at
 * a time. Features name themselves by their own number.
 */
export class OneClickUp {
  /** By the view's number, in the order of binding: a feature's series is that of its first view. */
  private static readonly _infos = new Map<number, OneClickUpInfo>();
  private static _series: Series | undefined;
  private static _timeout = DEFAULT_TIMEOUT;
  /** Asks once more for what is being asked for just now, if the series still runs by then. */
  static step: (() => void) | undefined = undefined;

  static init(): void {
    OneClickUp.setDelayTime(Data.getSystemParam('ONE_CLICK_UP_TIMEOUT') || DEFAULT_TIMEOUT);
  }

  static setDelayTime(ms: number): void {
    OneClickUp._timeout = ms;
  }

  static register(
    thisView: Hashed | undefined,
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
    if (OneClickUp._series?.info === info) OneClickUp.closeOneClick();
    info.stopButton.removeListener('tap', OneClickUp.closeOneClick, OneClickUp);
    OneClickUp._infos.delete(viewHash);
  }

  /** Ends the series that runs, sends the first request of the new one, and gives what that gave. */
  static openOneClick(key: number, ...args: unknown[]): unknown {
    const info = [...OneClickUp._infos.values()].find(each => answersTo(each, key));
    if (!info) return false;
    OneClickUp.closeOneClick();
    const series = { info, args, taskId: 0 };
    OneClickUp._series = series;
    showButtons(info, true);
    return OneClickUp.ask(series, args);
  }

  private static ask(series: Series, args: readonly unknown[]): unknown {
    const { request, thisGameCom } = series.info;
    OneClickUp.step = () => void (OneClickUp._series === series && OneClickUp.ask(series, args));
    try {
      return request.call(thisGameCom, ...args);
    } finally {
      OneClickUp.step = undefined;
    }
  }

  /** After a good answer. One that comes when the series has ended asks for nothing. */
  static request(key: number, ...args: unknown[]): void {
    const series = OneClickUp._series;
    if (!series || !answersTo(series.info, key)) return;
    const { stopButton } = series.info;
    clearTimeout(series.taskId);
    const values = series.args.length ? series.args : args;
    const ask = () => {
      // Nothing is spent behind a window, a question or another page, where he can't stop it.
      if (App.isGameHide || use('UI')?.isCovered(stopButton) || isQuestioned()) wait();
      else guarded(() => OneClickUp.ask(series, values), undefined);
    };
    const wait = () => {
      series.taskId = Functor.delay(ask, OneClickUp._timeout);
    };
    wait();
  }

  static closeOneClick(): void {
    const series = OneClickUp._series;
    if (!series) return;
    OneClickUp._series = undefined;
    clearTimeout(series.taskId);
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
