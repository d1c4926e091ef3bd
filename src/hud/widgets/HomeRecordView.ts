import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { Functor } from '#platform/core/Functor';
import { guarded } from '#platform/core/log';
import { TimerManager } from '#platform/core/TimerManager';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import { showPresses } from './pressing';
import type { HomeRecordViewSkin } from './skins';

/** Screen recorder of the Bytedance app. Other hosts have no recorder. */
interface Recorder {
  readonly mark?: { readonly width: number; readonly height: number };
  onStart(started: () => void): void;
  onStop(stopped: (result: { readonly videoPath?: string }) => void): void;
  start(film: { duration: number; hasMark: boolean; x: number; y: number }): void;
  stop(): void;
}
interface Host {
  readonly recorder?: Recorder;
  getSystemInfo(): { readonly screenWidth: number; readonly screenHeight: number } | undefined;
  showToast(text: string, ms: number): void;
  /** Shares a video. Calls `done` at least once, even if sharing fails. */
  share(film: { channel: 'video'; extra: object; done(): void } & Record<string, unknown>): void;
}

const IDLE = 1;
const RECORDING = 2;
const RECORDED = 3;
/** Minimum length of a video in seconds. */
const MIN_SECONDS = 10;
/** Milliseconds after a tap in which further taps are ignored. */
const TAP_PAUSE = 800;
/**
 * Milliseconds until a recording that hasn't started counts as failed. The host may first ask the player for
 * permission.
 */
const START_TIMEOUT = 15_000;
/** Key of the timer that counts the seconds of a recording. */
const TICK = 'HomeRecordView.tick';
const GAME_NAME = 'Varnak';

const host = (): Host | undefined =>
  App.isBytedance ? (pageSetting('platform') as unknown as Host) : undefined;

export interface HomeRecordView extends PartsOf<typeof HomeRecordViewSkin> {}

/**
 * Button that records the screen and then shares the video. All buttons of this class show the state of the
 * same recording.
 */
export class HomeRecordView extends View {
  static override skin = 'HomeRecordViewSkin';
  static readonly RECORD_TIME = 30;
  static state = IDLE;
  static recordTick = 0;
  static recording = false;
  static videoUrl = '';
  static recordTime = 0;
  static isStop = false;
  /** Set if the recording has ended because of `RECORD_TIME`. Unused in this project, but kept for extensions. */
  static timeStop = false;
  static isEnoughTime = false;
  static recorder: Recorder | undefined;
  static readonly #shown = new Set<HomeRecordView>();
  static #lastTap = Number.NEGATIVE_INFINITY;

  protected override addUI(): void {
    super.addUI();
    if (!host()) return;
    HomeRecordView.#shown.add(this);
    HomeRecordView.recorder ??= host()?.recorder;
    showPresses(this, this.icon);
    this.addL(this.icon, 'tap', HomeRecordView.record);
    this.#show();
  }

  protected override removeUI(): void {
    HomeRecordView.#shown.delete(this);
  }

  #show(): void {
    const { state, recordTick } = HomeRecordView;
    this.icon.source = state === RECORDED ? 'zc_share' : 'zc_record';
    this.record.visible = this.timeTxt.visible = state === RECORDING;
    this.timeTxt.text = DateUtils.formatShortDigitTimespan(recordTick);
  }

  static #setState(state: number): void {
    HomeRecordView.state = state;
    for (const view of HomeRecordView.#shown) view.#show();
  }

  static record(): void {
    const now = Date.now();
    if (now - HomeRecordView.#lastTap < TAP_PAUSE) return;
    HomeRecordView.#lastTap = now;
    if (HomeRecordView.state === IDLE) HomeRecordView.#start();
    else if (HomeRecordView.state === RECORDING) HomeRecordView.#end();
    else HomeRecordView.#share();
  }

  static #start(): void {
    const { recorder } = HomeRecordView;
    if (HomeRecordView.recording || !recorder) return;
    const screen = host()?.getSystemInfo();
    if (!screen) {
      HomeRecordView.#discard();
      return;
    }
    HomeRecordView.recording = true;
    HomeRecordView.videoUrl = '';
    HomeRecordView.isStop = false;
    HomeRecordView.timeStop = false;
    const { width, height } = recorder.mark ?? { width: 0, height: 0 };
    const timeout = Functor.delay(() => {
      host()?.showToast('录屏失败，请重试', 2000);
      HomeRecordView.#discard();
    }, START_TIMEOUT);
    recorder.onStart(() => {
      clearTimeout(timeout);
      HomeRecordView.recording = true;
      HomeRecordView.recordTime = Date.now();
      HomeRecordView.recordTick = 0;
      HomeRecordView.isEnoughTime = false;
      HomeRecordView.#setState(RECORDING);
      // Counts the first second immediately. Otherwise, a video of ten seconds could count as too short.
      HomeRecordView.#tick();
      TimerManager.addCycleTask(1000, HomeRecordView.#tick, HomeRecordView, 0, TICK);
    });
    recorder.onStop(({ videoPath = '' }) => {
      clearTimeout(timeout);
      // `onStop` can be called twice, or after the recording was discarded.
      if (!HomeRecordView.recording) return;
      HomeRecordView.recording = false;
      HomeRecordView.videoUrl = videoPath;
      HomeRecordView.isStop = true;
      TimerManager.removeTask(TICK);
      HomeRecordView.#checkStop();
    });
    recorder.start({
      duration: HomeRecordView.RECORD_TIME,
      hasMark: true,
      x: (screen.screenWidth - width) / 2,
      y: (screen.screenHeight - height) / 2,
    });
  }

  static #tick(): void {
    if (HomeRecordView.state !== RECORDING) return;
    HomeRecordView.recordTick++;
    HomeRecordView.isEnoughTime = HomeRecordView.recordTick >= MIN_SECONDS;
    for (const view of HomeRecordView.#shown) view.#show();
    if (HomeRecordView.recordTick < HomeRecordView.RECORD_TIME) return;
    HomeRecordView.timeStop = true;
    if (!HomeRecordView.isStop) HomeRecordView.#stop();
  }

  static #end(): void {
    if (Date.now() - HomeRecordView.recordTime < MIN_SECONDS * 1000) {
      TimerManager.removeTask(TICK);
      host()?.showToast('录屏至少10秒', 2000);
      HomeRecordView.recordTime = Date.now();
      HomeRecordView.#discard();
    }
    HomeRecordView.#stop();
  }

  static #stop(): void {
    const { recorder } = HomeRecordView;
    if (recorder) guarded(recorder.stop, recorder);
  }

  static #checkStop(): void {
    const isWhole = HomeRecordView.isEnoughTime && !!HomeRecordView.videoUrl;
    HomeRecordView.recordTick = 0;
    HomeRecordView.isEnoughTime = false;
    HomeRecordView.#setState(isWhole ? RECORDED : IDLE);
  }

  static #discard(): void {
    HomeRecordView.recording = false;
    HomeRecordView.videoUrl = '';
    HomeRecordView.recordTick = 0;
    HomeRecordView.isEnoughTime = false;
    HomeRecordView.#setState(IDLE);
  }

  static #share(): void {
    const { videoUrl } = HomeRecordView;
    const done = () => {
      HomeRecordView.recordTime = Date.now();
      HomeRecordView.#discard();
    };
    if (!videoUrl) {
      HomeRecordView.#discard();
      return;
    }
    const topics = [GAME_NAME, '超燃动作游戏'];
    host()?.share({
      channel: 'video',
      title: GAME_NAME,
      desc: GAME_NAME,
      imageUrl: '',
      templateId: '',
      query: '',
      extra: {
        videoPath: videoUrl,
        videoTopics: topics,
        hashtag_list: topics,
        video_title: `快来加入${GAME_NAME}`,
      },
      done,
    });
  }
}

classes.register('HomeRecordView', HomeRecordView);
