import { Data } from '#data/Data';
import { Outcome } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App, type AppEvents, type EventCode } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Heard } from '#platform/core/heard';
import { guarded } from '#platform/core/log';
import { PlotEvent } from '#platform/core/PlotEvent';
import type { PlotStepBase } from '#platform/core/PlotStepBase';
import type { Handles } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom } from '#player/PlayerCom';
import { TaskCon } from '#player/tasks/TaskCon';
import { SceneManager } from '#scene/SceneManager';
import { GameStatic } from '#ui/GameStatic';
import { plotRoom } from '#ui/ownRoomAgent';
import { UI } from '#ui/UI';
import type { PlotUI } from '../homeItems';
import type { plotCalls } from './calls';
import { PlotChat } from './dialogs/PlotChat';
import { PlotDialogView } from './dialogs/PlotDialogView';
import type { Callback, TaskState } from './events';
import { GuideManager } from './GuideManager';
import { GuideView } from './guides/GuideView';
import { holdHideUI, releaseHideUI } from './hideUI';
import { PlotScriptEx } from './PlotScriptEx';
import { PlotView } from './PlotView';
import type { WaitConditionStep } from './steps/WaitConditionStep';
import { FIRST_PLOT, int, isSet, type StoryData, WAIT_STEP } from './tables';
import { conditionsHold, type Trigger, TriggerIndex } from './triggers';

/**
 * Priority of stories in `assistQueue`. The queue collects calls until none was added for `GATHER_MS`
 * milliseconds. Then it starts them, highest priority first.
 */
const STORY_PRIORITY = 100_000;
const GATHER_MS = 200;
/**
 * Milliseconds in which touches are ignored after a plot. Otherwise the last tap could also hit a control
 * behind the dialog.
 */
const LOCK_MS = 100;
const IDS_IN_A_LINE = 20;
/** Trigger that is checked after a battle, by the result of the battle. */
const RESULTS: Readonly<Record<number, Trigger>> = {
  [Outcome.VICTORY]: 'win',
  [Outcome.DEFEAT]: 'defeat',
};

// Commands that a plot step can send as an event. The first two have an ID, such as "TZJQWC:20047".
const FINISH_PLOT = 'TZJQWC';
const ENTER_ROOM = 'QQJRJQFJ';
const LEAVE_ROOM = 'TCZD';
const RELEASE_CAMERA = 'HFSXJ';

const WINDOW_FUNCTIONS = { 'UIManager.openUI': 'openUI', 'UIManager.closeUI': 'closeUI' } as const;

const ascending = (ids: Iterable<number>) => [...ids].sort((a, b) => a - b);

/**
 * Starts plots when their conditions are met. A plot is either a story with dialogs, or a guide that shows
 * the player what to tap. Only one story and one forced guide run at a time.
 */
export class Plot extends PlayerCom implements Handles<typeof plotCalls> {
  static instance: Plot | undefined;

  /** Changes that plots have made to the main interface, by the key of the changed part. */
  readonly plotStepUIParam: Record<string, PlotUI> = {};

  private _donePlotMap = new Set<number>();
  /**
   * Scripts that are running. Contains two scripts of the same plot if the second one was started with a
   * callback.
   */
  private readonly _runningScripts = new Set<PlotScriptEx>();
  private readonly _queueingScripts = new Set<PlotScriptEx>();
  private _waitingScripts: PlotScriptEx[] = [];
  /** Set after the server has sent the IDs of all finished plots. No plot starts earlier. */
  private _isReady = false;
  #triggers = new TriggerIndex([]);

  readonly #handlers: Readonly<Record<string, (data: any) => unknown>> = {
    [Events.plotWanted]: ({ plotId, oldStyle, taskState, callback }) =>
      this.playPlot(plotId, oldStyle, taskState, callback),
    [Events.plotSkipped]: ({ plotId }) => this.skipPlot(plotId),
    [Events.plotStateAsked]: data => (data?.callback ?? Prompt.msg)(this.#describeState()),
    [Events.plotLeftStage]: () => this.playNextWaitingPlot(),
    [Events.plotsSynced]: () => this.#onFirstList(),
    [Events.levelChanged]: () => this.#check('level', 0),
    [Events.sceneEntered]: ({ sceneId }) => this.#onEnteredMap(sceneId),
    [Events.functionsSynced]: () => this.#checkFunctions(),
    [Events.functionOpened]: ({ id }) => this.#check('func', id),
    [Events.tasksKnown]: () => this.#onTasks(...this.#knownTasks),
    [Events.taskChanged]: ({ data }) => this.#onTasks(data.taskId),
    [Events.taskReported]: ({ data }) => this.#check('doneTask', data),
    [Events.plotFinished]: ({ plotId }) => this.#check('donePlot', plotId),
    [Events.plotEventRaised]: ({ event }) => this.#onSpecificEvent(event),
    [Events.taskMet]: ({ data }) => this.#onTasks(data),
    [Events.taskAccepted]: ({ taskId }) => this.#check('task', taskId),
    [Events.battleOver]: ({ result, battleId }) => {
      if (RESULTS[result]) this.#check(RESULTS[result], battleId);
    },
    [Events.stoicActivated]: () => this.#onCompanion(),
    [Events.soldierActivated]: () => this.#onCompanion(),
    [Events.periActivated]: () => this.#onCompanion(),
    [Events.petActivated]: () => this.#onCompanion(),
  } satisfies { [C in EventCode]?: (data: AppEvents[C]) => unknown };

  override commands = Object.keys(this.#handlers);

  override onCreate(): void {
    super.onCreate();
    for (const type of [PlotView, PlotDialogView, GuideView, PlotChat]) {
      GameService.createGameCom(type, this.owner, true);
    }
    for (const [key, method] of Object.entries(WINDOW_FUNCTIONS))
      GuideManager.regGuide(key, UI.in[method], UI.in);
    this.#triggers = new TriggerIndex(Data.getData('StoryData'));
  }

  override command(...[code, data]: Heard<this>): void {
    this.#handlers[code](data);
  }

  /** Aborts all scripts and reverts what they have changed. The plots don't count as finished. */
  override onDestroy(): void {
    super.onDestroy();
    for (const key of Object.keys(WINDOW_FUNCTIONS)) GuideManager.unregGuide(key);
    this._waitingScripts.length = 0;
    this._queueingScripts.clear();
    for (const script of this._runningScripts) {
      this.#removeListeners(script);
      script.abort();
      this.#release(script);
    }
  }

  get donePlotIds(): number[] {
    return ascending(this._donePlotMap);
  }

  isPlotDone(plotId: number): boolean {
    return this._donePlotMap.has(plotId);
  }

  isPlotActive(plotId: number): boolean {
    const scripts = [...this._runningScripts, ...this._queueingScripts, ...this._waitingScripts];
    return scripts.some(script => script.plotId === plotId);
  }

  /** Only used by tests, but kept for extensions. */
  isPlotPlaying(): boolean {
    return this._runningScripts.size > 0;
  }

  /** Returns the running script with the lowest plot ID. */
  getPlotPlaying(): PlotScriptEx | undefined {
    return byId(this._runningScripts)[0];
  }

  /** Returns whether a running script has paused the fight. */
  get holdsFight(): boolean {
    return [...this._runningScripts].some(script => script.battleWait + script.battleSpecialWait > 0);
  }

  getRunningScript(plotId: number): PlotScriptEx | undefined {
    return [...this._runningScripts].find(script => script.plotId === plotId);
  }

  filterDoingSteps(...codes: string[]): PlotStepBase[] {
    const steps = byId(this._runningScripts).flatMap(script => script.getDoingSteps());
    return steps.filter(({ type }) => codes.includes(type));
  }

  canTrigPlot(row: StoryData): boolean {
    const { forbidPlotTrigTime: until } = GameStatic;
    if ((until && engineTime() < until) || this.isPlotActive(row.id)) return false;
    if (isSet(row.once) && this.isPlotDone(row.id)) return false;
    return conditionsHold(row, this.owner) && (row.needDonePlot ?? []).every(id => this.isPlotDone(id));
  }

  #describeState(): string {
    const { donePlotIds: done } = this;
    const doneLines = Array.from({ length: Math.ceil(done.length / IDS_IN_A_LINE) }, (_, line) =>
      done.slice(line * IDS_IN_A_LINE, (line + 1) * IDS_IN_A_LINE).join(','),
    );
    return [
      ['【运行中剧情】', ...byId(this._runningScripts)],
      ['【队列中剧情】', ...byId(this._queueingScripts)],
      ['【等待中剧情】', ...this._waitingScripts],
      ['【已完成剧情】', ...doneLines],
      ['【强引导队列】', GameStatic.guideQueue.length],
      ['【辅助队列】', GameStatic.assistQueue.length],
      ['【战斗等待队列】', GameStatic.battleWait.length],
      ['【副本等待队列】', GameStatic.customsWait.length],
    ]
      .flat()
      .join('\n');
  }

  finishPlot(plotId: number): void {
    this._donePlotMap.add(plotId);
    this.owner.hall.finishPlot(plotId);
    App.dispatch(Events.plotFinished, { plotId });
  }

  /** Unused in this project, but kept for extensions. */
  finishStep(value: number): void {
    this.owner.hall.finishStep(value);
  }

  /** Unused in this project, but kept for extensions. */
  clearDonePlotIds(): void {
    this.owner.hall.clearDonePlotIds();
  }

  onSyncPolt(plotIds: readonly number[]): void {
    this._donePlotMap = new Set(plotIds);
    App.dispatch(Events.plotsSynced);
  }

  /**
   * Called when the server confirms a finished plot. Does nothing, because `finishPlot` has already stored
   * the ID.
   */
  onFinishPlot(): void {}

  #check(trigger: Trigger, ...keys: unknown[]): void {
    if (!this._isReady) return;
    for (const key of keys) {
      for (const row of this.#triggers.rowsOf(trigger, int(key)))
        if (this.canTrigPlot(row)) this.playPlot(row.id);
    }
  }

  /**
   * Called when the server has sent the finished plots for the first time. Checks the triggers of all events
   * that were sent earlier.
   */
  #onFirstList(): void {
    if (this._isReady) return;
    this._isReady = true;
    this.#check('level', 0);
    this.#check('map', SceneManager.in.sceneId);
    this.#checkFunctions();
    this.#check('task', ...this.#knownTasks);
    this.#check('donePlot', ...this.donePlotIds);
  }

  #checkFunctions(): void {
    this.#check('func', ...NewFunction.openFuncMap.keys());
  }

  get #knownTasks(): number[] {
    const tasks = TaskCon.in;
    return tasks ? [...tasks.acceptTaskIds, ...tasks.doneTaskIds] : [];
  }

  get #waits(): WaitConditionStep[] {
    return this.filterDoingSteps(WAIT_STEP) as WaitConditionStep[];
  }

  /**
   * Aborts the stories of a battle that the player has left. Otherwise they would continue in the next
   * battle.
   */
  #endLeftFights(): void {
    const battleId = SceneManager.in.room?.battleId;
    const isLeft = ({ plotId }: PlotScriptEx) => {
      const fight = int(Data.getItem('StoryData', plotId)?.battleTrig);
      return fight > 0 && fight !== battleId;
    };
    this._waitingScripts = this._waitingScripts.filter(script => !isLeft(script));
    for (const script of this._queueingScripts) if (isLeft(script)) this._queueingScripts.delete(script);
    for (const script of this._runningScripts) if (isLeft(script)) script.abort();
  }

  #onEnteredMap(sceneId: number): void {
    this.#endLeftFights();
    this.playNextWaitingPlot();
    this.#check('map', sceneId);
    this.addOnceTimer(0, () => {
      for (const step of this.#waits) step.onEnterBattleScene();
    });
  }

  #onTasks(...taskIds: number[]): void {
    this.#check('task', ...taskIds);
    for (const step of this.#waits) step.onTaskCanSumbit();
  }

  #onCompanion(): void {
    for (const step of this.#waits) step.isAnyActive();
  }

  #onSpecificEvent(event: string): void {
    for (const step of this.#waits) step.onSpecificEvent(event);
    const [command, parameter] = event.split(':');
    const id = int(parameter);
    const room = plotRoom();
    if (command === FINISH_PLOT && id) this.finishPlot(id);
    else if (command === ENTER_ROOM && id) this.owner.hall.reqEnterPlotRoom(id);
    else if (command === LEAVE_ROOM) room?.getAgentByRid(this.owner.rid)?.quit();
    else if (command === RELEASE_CAMERA && room) room.inMoveCamera = false;
  }

  playPlot(plotId: number, oldStyle = false, taskState?: TaskState, callback?: Callback): void {
    const row = plotId ? Data.getItem('StoryData', plotId) : undefined;
    if (!row) callback?.();
    if (!row || (!callback && this.isPlotActive(plotId))) return;
    const script = Object.assign(new PlotScriptEx(), { plotId, oldStyle, taskState, callback });
    script.parseJson(row);
    this.initPlotScript(script);
  }

  /** Skips the plot with this ID. Without an ID, skips the running plot with the lowest ID. */
  skipPlot(plotId = 0): void {
    const script = plotId ? this.getRunningScript(plotId) : this.getPlotPlaying();
    if (script) script.skipMode = true;
  }

  private initPlotScript(script: PlotScriptEx): void {
    const sceneId = GameStatic.fakeMapId || SceneManager.in.sceneId;
    if (script.needSameMap() && script.sceneMapId !== sceneId) script.stepList.length = 0;
    if (!script.stepCount) script.callback?.();
    else if (script.solo && this.#isBusy) this._waitingScripts.push(script);
    else this.startPlotScript(script);
  }

  /**
   * Returns whether a new story has to wait. This is the case while the scene is loading, and while another
   * story or a forced guide is running or queued.
   */
  get #isBusy(): boolean {
    const { isInPlot, isLoading, guideQueue } = GameStatic;
    const { room, city } = SceneManager.in;
    if (isLoading || !(room ?? city)?.isReady) return true;
    return isInPlot || this._queueingScripts.size > 0 || guideQueue.length > 0;
  }

  private playNextWaitingPlot(): void {
    const script = this.#isBusy ? undefined : this._waitingScripts.shift();
    if (script) this.startPlotScript(script);
  }

  private startPlotScript(script: PlotScriptEx): void {
    const queue = queueOf(script);
    if (!queue) {
      this.#run(script);
      return;
    }
    // `_queueingScripts` doesn't contain the script if the player has logged out or left the battle. The
    // script must not start then.
    const takeTurn = () => {
      if (this._queueingScripts.delete(script)) this.#run(script);
      else queue.next();
    };
    this._queueingScripts.add(script);
    if (script.solo) queue.priorAddAsync(STORY_PRIORITY, GATHER_MS, takeTurn);
    else {
      if (!queue.length) App.dispatch(Events.guideQueueStarted);
      queue.addAsync(takeTurn);
    }
  }

  #run(script: PlotScriptEx): void {
    this.#addListeners(script);
    script.start();
  }

  #addListeners(script: PlotScriptEx): void {
    script.addListener(PlotEvent.PLOT_START, this.#onStart, this);
    script.addListener(PlotEvent.PLOT_STEP_START, this.#onStepStart, this);
    script.addListener(PlotEvent.PLOT_FINISH, this.#onEnd, this);
    script.addListener(PlotEvent.PLOT_ABORT, this.#onEnd, this);
  }

  #removeListeners(script: PlotScriptEx): void {
    script.removeListener(PlotEvent.PLOT_START, this.#onStart, this);
    script.removeListener(PlotEvent.PLOT_STEP_START, this.#onStepStart, this);
    script.removeListener(PlotEvent.PLOT_FINISH, this.#onEnd, this);
    script.removeListener(PlotEvent.PLOT_ABORT, this.#onEnd, this);
  }

  #onStart({ target }: PlotEvent): void {
    const script = target as PlotScriptEx;
    if (script.solo && !GameStatic.isInPlot) {
      GameStatic.isInPlot = true;
      App.dispatch(Events.plotTookStage);
    }
    this._runningScripts.add(script);
    if (script.oldStyle) App.dispatch(Events.plotStyleChanged, { style: 'old' });
    if (script.hideRoles) {
      GameStatic.hideRoles++;
      GameStatic.keepNpc = script.keepNpc;
      App.dispatch(Events.plotHidHeroes);
    }
    if (script.hideUI) holdHideUI();
    if (script.plotId === FIRST_PLOT) UI.in.openUI('StartGameView');
  }

  #onStepStart({ target, step }: PlotEvent): void {
    const { plotId, taskState, forbidSkip } = target as PlotScriptEx;
    App.dispatch(Events.plotSkippable, taskState || forbidSkip || !step?.canSkip() ? {} : { plotId });
  }

  #onEnd({ type, target }: PlotEvent): void {
    const script = target as PlotScriptEx;
    this.#release(script);
    script.releaseAllPauses();
    if (type === PlotEvent.PLOT_FINISH && (script.isOnce || script.dropGroupId) && script.plotId > 0) {
      this.finishPlot(script.plotId);
      GameStatic.lockControl(LOCK_MS);
    }
    if (script.callback) guarded(script.callback, undefined);
    const queue = queueOf(script);
    queue?.next();
    if (queue === GameStatic.guideQueue) {
      if (!queue.length) App.dispatch(Events.guideQueueEnded);
      this.playNextWaitingPlot();
    }
    this.#removeListeners(script);
    App.dispatch(Events.plotScriptReleased);
  }

  /** Reverts the changes that `#onStart` has made for this script. */
  #release(script: PlotScriptEx): void {
    this._runningScripts.delete(script);
    if (GameStatic.isInPlot && ![...this._runningScripts].some(({ solo }) => solo)) {
      GameStatic.isInPlot = false;
      App.dispatch(Events.plotLeftStage);
    }
    App.dispatch(Events.plotSkippable, {});
    if (script.hideUI) releaseHideUI();
    if (script.hideRoles) {
      GameStatic.hideRoles--;
      App.dispatch(Events.plotHidHeroes);
    }
    if (script.oldStyle) App.dispatch(Events.plotStyleChanged);
  }
}

const byId = (scripts: Iterable<PlotScriptEx>) => [...scripts].sort((a, b) => a.plotId - b.plotId);

/**
 * Returns the queue in which the script waits before it starts. Undefined if the script starts immediately.
 */
function queueOf({ solo, forceGuide, callback }: PlotScriptEx) {
  if (solo) return GameStatic.assistQueue;
  return forceGuide && !callback ? GameStatic.guideQueue : undefined;
}

classes.register('com.Plot', Plot);
