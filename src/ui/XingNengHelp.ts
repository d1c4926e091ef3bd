import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { addTick, removeTick } from '#platform/core/frame';
import { Timer } from '#platform/core/Timer';
import { UI } from './UI';

const SAMPLE_TIME = 1000;
/**
 * Minimum time between two samples in milliseconds. The timer can be slightly early, so this is less than a
 * second.
 */
const LEAST_TIME = 990;
/** Lowest performance setting. The frame rate isn't checked if the player has selected it. */
const LOWEST = 1;
/** Minimum frames per second for each of the other performance settings. */
const NEEDED = [
  { setting: 3, frames: 24 },
  { setting: 2, frames: 12 },
];
/** Frames per second below which a sample counts as low. */
const LOW = 24;
/**
 * The player is only asked after more than this number of seconds with a low frame rate. Each second with a good frame
 * rate reduces the count by one.
 */
const PATIENCE = 6;

/** Watches the frame rate in scenes. If it stays low, asks the player to open the settings. */
export class XingNengHelp {
  static #ins: XingNengHelp | undefined;

  private _isStarting = false;
  /** Time of the last sample, in milliseconds of the engine's clock. */
  private _startTime = 0;
  private _fpsCount = 0;
  /** Number of frames in the last sample. */
  private _currentFPS = 0;
  /** Sum of the frame rates in all samples with a low frame rate. */
  private _totleFPS = 0;
  /** Number of samples with a low frame rate. */
  private _tickCount = 0;
  /** Number of samples with a low frame rate minus the number of samples with a good one. Never negative. */
  private _checkCount = 0;

  /** Set if the player wants no further questions. Reset when the connection is lost. */
  private _noCheck = false;
  private _hasTip = false;
  /** Number of questions that may still be asked before the game is loaded again. */
  private _alertCount = 2;
  private readonly _timer = new Timer(SAMPLE_TIME);

  static get ins(): XingNengHelp {
    XingNengHelp.#ins ??= new XingNengHelp();
    return XingNengHelp.#ins;
  }

  constructor() {
    this._timer.addListener('tick', this.#onTick, this);
    App.addL(App.APPEVENT_PAUSE, this.#onPause, this);
    App.addL(App.APPEVENT_RESUME, this.#onResume, this);
  }

  start(): void {
    if (this._isStarting) return;
    this._isStarting = true;
    addTick(this.#onFrame, this);
    this._timer.start();
    this._startTime = engineTime();
    this.#forget();
  }

  stop(): void {
    if (!this._isStarting) return;
    this._isStarting = false;
    removeTick(this.#onFrame, this);
    this._timer.reset();
  }

  /**
   * Starts to watch the frame rate, unless the player has selected the lowest performance setting. Called for each
   * scene and after each change of the setting.
   */
  reset(): void {
    this.stop();
    const settings = use('SettingManager');
    if (settings && settings.performance !== LOWEST) this.start();
  }

  onDisconnect(): void {
    this._hasTip = false;
    this._noCheck = false;
    this.stop();
  }

  #onFrame(): void {
    this._fpsCount++;
  }

  #onTick(): void {
    const now = engineTime();
    if (now - this._startTime <= LEAST_TIME) return;
    this._startTime = now;
    this._currentFPS = this._fpsCount;
    this._fpsCount = 0;
    this.#judge();
  }

  #judge(): void {
    if (this._currentFPS >= LOW) {
      if (this._checkCount && !--this._checkCount) this.#forget();
      return;
    }
    this._totleFPS += this._currentFPS;
    this._tickCount++;
    this._checkCount++;
    if (this._checkCount <= PATIENCE) return;
    const average = this._totleFPS / this._tickCount;
    const performance = use('SettingManager')?.performance ?? LOWEST;
    if (!NEEDED.some(({ setting, frames }) => performance >= setting && average < frames)) return;
    this.#forget();
    this.#ask();
  }

  #ask(): void {
    if (this._noCheck || this._hasTip || this._alertCount <= 0) return;
    this._hasTip = true;
    this._alertCount--;
    Prompt.confirm(
      Msg.getPHE('sys_xing_neng_help'),
      null,
      Msg.getContent('common_confirm_shi_fou'),
      (noCheck: boolean) => {
        this.#onAnswer(noCheck);
        UI.in.openUI('PlayerInfoWindowView');
        UI.in.openUI('PlayerSystemSetWindow');
      },
      this.#onAnswer,
      this,
      true,
    );
  }

  #onAnswer(noCheck: boolean): void {
    this._hasTip = false;
    this._noCheck = noCheck;
  }

  #forget(): void {
    this._totleFPS = this._tickCount = this._checkCount = 0;
  }

  /**
   * Stops the check while the game is in the background. Some hosts don't report when the game returns, so the next tap
   * also restarts the check.
   */
  #onPause(): void {
    App.stage?.addListener('tap', this.#onResume, this);
    this.stop();
  }

  #onResume(): void {
    App.stage?.removeListener('tap', this.#onResume, this);
    this.reset();
  }
}

classes.register('com.XingNengHelp', XingNengHelp);
