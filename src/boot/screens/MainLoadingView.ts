import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { Rectangle } from '#platform/engine/geometry';
import { Component } from '#platform/kit/Component';
import type { PartsOf } from '#platform/kit/skin';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { Login } from '../Login';
import { MainLoadingSkin } from '../skins';
import './ProgressLight';

type Bar = 'cur' | 'total';

// Size of a bar in pixels.
const WIDTH = 728;
const HEIGHT = 30;
/** Distance in pixels from the end of a bar to the middle of its glow. */
const LIGHT_BEHIND = 5;

/**
 * Functions that return the next percentage of a bar if the real progress is unknown. The upper bar, `cur`, starts
 * again when it is full. The lower bar, `total`, stays full.
 */
const FAKES = {
  cur: (percent: number) => (percent >= 100 ? 0 : percent + 10),
  total: (percent: number) => Math.min(100, percent + 1),
} as const;
/** Milliseconds between two steps of `FAKES`. */
const FAKE_INTERVAL = 30;

export interface MainLoadingView extends PartsOf<typeof MainLoadingSkin> {}

/** Shows the progress while the game loads or logs in again. The client has a single instance. */
export class MainLoadingView extends Component {
  static #ins: MainLoadingView | undefined;
  /** Text above the bars. "{0}" is replaced by the percentage. */
  private msg = Msg.getContent('sys_login_in_the_game');
  readonly #timers: Partial<Record<Bar, ReturnType<typeof setInterval>>> = {};

  static get ins(): MainLoadingView {
    MainLoadingView.#ins ??= new MainLoadingView();
    return MainLoadingView.#ins;
  }

  constructor() {
    super();
    this.left = this.right = this.top = this.bottom = 0;
    this.touchChildren = false;
    this.buildSkin();
    Login.setLoadBgSource(this.bg);
    this.versionTxt.text = Msg.getVersionMsg();
    this.#show('cur', 0);
    this.#show('total', 0);
  }

  protected override defaultSkin() {
    return MainLoadingSkin;
  }

  /** Called for each loaded file. Does nothing, because the bars show completed steps. */
  onProgress(_current: number, _total: number): void {}

  onCurProgress(current: number, total: number): void {
    this.#show('cur', Math.floor((current / total) * 100));
  }

  onTotalProgress(current: number, total: number): void {
    this.#show('total', Math.floor((current / total) * 100));
  }

  fakeCurProgress(msg: string): void {
    this.closeFakeProgress(true, true);
    this.msg = msg;
    this.#fake('cur');
  }

  fakeAllProgress(msg: string): void {
    this.fakeCurProgress(msg);
    this.#fake('total');
  }

  closeFakeProgress(stopsCur = false, stopsTotal = true): void {
    if (stopsCur) clearInterval(this.#timers.cur);
    if (stopsTotal) clearInterval(this.#timers.total);
  }

  switchProgressVisible(visible: boolean): void {
    this.currentState = visible ? '' : 'waiting';
  }

  /** Hides the bars while the native app checks for updates. */
  showNativeDialog(): void {
    this.#appear();
    this.switchProgressVisible(false);
  }

  showNativeTwoProgress(current: number, currentTotal: number, total: number, totalTotal: number): void {
    this.msg = '游戏资源更新中{0}%';
    this.#appear();
    this.switchProgressVisible(true);
    this.onCurProgress(current, currentTotal);
    this.onTotalProgress(total, totalTotal);
  }

  showEnterProgress(steps: number): void {
    this.#showWord();
    this.fakeCurProgress(Msg.getContent('sys_wait_load_resource'));
    this.onTotalProgress(0, steps);
    this.#appear();
  }

  showReloginProgress(): void {
    this.#showWord();
    this.fakeAllProgress(Msg.getContent('sys_wait_load_resource'));
    this.#appear();
  }

  #showWord(): void {
    this.switchProgressVisible(true);
    this.word.source = 'preload_word';
  }

  #appear(): void {
    if (!this.stage) LayerManager.addLayer(Layer.LOADING, this);
  }

  #fake(bar: Bar): void {
    let percent = 0;
    this.#timers[bar] = setInterval(() => {
      percent = FAKES[bar](percent);
      this.#show(bar, percent);
    }, FAKE_INTERVAL);
  }

  #show(bar: Bar, percent: number): void {
    const length = (WIDTH * percent) / 100;
    this[`${bar}ProgressBar`].clipRect = new Rectangle(0, 0, length, HEIGHT);
    this[`${bar}ProgressLight`].horizontalCenter = length - WIDTH / 2 - LIGHT_BEHIND;
    if (bar === 'total') this.tipTxt.markup = Msg.getPHE(this.msg, percent);
  }
}

classes.register('login.MainLoadingView', MainLoadingView);
