import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { addTick, removeTick } from '#platform/core/frame';
import { Timer } from '#platform/core/Timer';
import type { DisplayObject } from '#platform/engine/displayed';
import { Layer } from '#platform/views/LayerManager';
import { UI } from './UI';

const SAMPLE_TIME = 1000;
/** A timer may come a little early. */
const LEAST_TIME = 990;
/** Frames a second that each setting of the graphics needs, by the setting. */
const NEEDED: readonly [performance: number, frames: number][] = [
  [3, 24],
  [2, 12],
];
const LOW = 24;
/** More low seconds than good ones before the player is asked. */
const PATIENCE = 6;
/** Below this level he is still finding his way, and his device still meets everything for the first time. */
const SETTLED = 10;

/** Watches the frame rate in scenes. Where it stays low, it offers the way to a lower setting. */
export class XingNengHelp {
  static #ins: XingNengHelp | undefined;

  private _isStarting = false;
  private _startTime = 0;
  private _fpsCount = 0;
  /** The sum and the number of low samples, and how many more they are than good ones. */
  private _totleFPS = 0;
  private _tickCount = 0;
  private _checkCount = 0;

  /** The player wants to hear no more of it, until the connection ends. */
  private _noCheck = false;
  private _hasTip = false;
  #question: DisplayObject | undefined = undefined;
  /** Questions that are left for this run. */
  private _alertCount = 2;
  /** The setting of the first question. Who has chosen another one since then knows the way. */
  private _askedWith: number | undefined = undefined;
  private readonly _timer = new Timer(SAMPLE_TIME);

  static get ins(): XingNengHelp {
    XingNengHelp.#ins ??= new XingNengHelp();
    return XingNengHelp.#ins;
  }

  constructor() {
    this._timer.addListener('tick', this.onTick, this);
    App.addL(App.APPEVENT_PAUSE, this.onPause, this);
    App.addL(App.APPEVENT_RESUME, this.onResume, this);
  }

  start(): void {
    if (this._isStarting) return;
    this._isStarting = true;
    addTick(this.onFrame, this);
    this._timer.start();
    this._startTime = engineTime();
    this.forget();
  }

  stop(): void {
    if (!this._isStarting) return;
    this._isStarting = false;
    removeTick(this.onFrame, this);
    this._timer.reset();
  }

  /** With each scene, and with each change of the setting. The lowest one is not watched. */
  reset(): void {
    this.stop();
    const settings = use('SettingManager');
    if (settings && settings.performance !== 1) this.start();
  }

  onDisconnect(): void {
    this.#question?.removeFromParent();
    this._hasTip = false;
    this._noCheck = false;
    this.stop();
  }

  private onFrame(): void {
    this._fpsCount++;
  }

  private onTick(): void {
    const now = engineTime();
    if (now - this._startTime <= LEAST_TIME) return;
    this._startTime = now;
    const frames = this._fpsCount;
    this._fpsCount = 0;
    this.judge(frames);
  }

  private judge(frames: number): void {
    if (frames >= LOW) {
      if (this._checkCount && !--this._checkCount) this.forget();
      return;
    }
    this._totleFPS += frames;
    this._tickCount++;
    this._checkCount++;
    if (this._checkCount <= PATIENCE) return;
    const average = this._totleFPS / this._tickCount;
    const performance = use('SettingManager')?.performance ?? 1;
    if (!NEEDED.some(([setting, needed]) => performance >= setting && average < needed)) return;
    this.forget();
    this.ask();
  }

  private ask(): void {
    if (this._noCheck || this._hasTip || this._alertCount <= 0) return;
    if ((use('Player')?.level ?? SETTLED) < SETTLED) return;
    const { isInPlot, specialUICount } = use('GameStatic') ?? {};
    if (isInPlot || specialUICount) return;
    const performance = use('SettingManager')?.performance ?? 0;
    this._askedWith ??= performance;
    if (performance !== this._askedWith) return;
    this._hasTip = true;
    this._alertCount--;
    this.#question = Prompt.confirm(
      Msg.getPHE('sys_xing_neng_help'),
      null,
      Msg.getContent('common_confirm_shi_fou'),
      (noCheck: boolean) => {
        this.onAnswer(noCheck);
        UI.in.openUI('PlayerInfoWindowView');
        UI.in.openUI('PlayerSystemSetWindow');
      },
      this.onAnswer,
      this,
      true,
      // What is more urgent comes over it.
      Layer.PROMPT,
    );
  }

  /** Where the rate stays low, the next question waits for another scene. */
  private onAnswer(noCheck: boolean): void {
    this.stop();
    this._hasTip = false;
    this._noCheck = noCheck;
  }

  private forget(): void {
    this._totleFPS = this._tickCount = this._checkCount = 0;
  }

  /** Some hosts never tell of the return: then the next tap does. */
  private onPause(): void {
    App.stage?.addListener('tap', this.onResume, this);
    this.stop();
  }

  private onResume(): void {
    App.stage?.removeListener('tap', this.onResume, this);
    this.reset();
  }
}

classes.register('com.XingNengHelp', XingNengHelp);
