import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { PlotScript, type PlotStepRecord, type XmlElement } from '#platform/core/PlotScript';
import type { PlotStepBase } from '#platform/core/PlotStepBase';
import { StringUtils } from '#platform/core/StringUtils';
import { SceneManager } from '#scene/SceneManager';
import { attributesOf } from './attributesOf';
import type { Callback, TaskState } from './events';
import { BaseGuideStep } from './steps/bases';
import { CloseGuideStep } from './steps/instantSteps';
import { int, isSet, type StoryData, withParams } from './tables';

/** Steps with a type from `FIRST_MAP_STEP` to `LAST_MAP_STEP` only work in the scene `sceneMapId`. */
const FIRST_MAP_STEP = 200;
const LAST_MAP_STEP = 399;

/** Script of a plot. Most fields are columns of `StoryData`. */
export class PlotScriptEx extends PlotScript {
  plotId = 0;
  oldStyle = false;
  taskState: TaskState | undefined;
  /**
   * Called when the script ends. A script with a callback starts immediately, even if other scripts are
   * running.
   */
  callback: Callback | undefined;

  isOnce = false;
  forbidSkip = false;
  forceGuide = false;
  hideUI = false;
  hideRoles = false;
  /** Unused in this project, but kept for extensions. */
  updatePos = false;
  keepNpc: Record<number, true> | undefined;
  sceneMapId = 0;
  dropGroupId = 0;
  /** Set if the script contains a step that shows or closes a guide. */
  guide = false;

  /** Number of normal battle pauses that the script hasn't ended yet. */
  battleWait = 0;
  /** Number of special battle pauses that the script hasn't ended yet. */
  battleSpecialWait = 0;

  /** Returns whether the script is a story. Only one story runs at a time. */
  get solo(): boolean {
    return !this.callback && !this.guide && !this.forceGuide;
  }

  override parseJson(row: Omit<StoryData, 'id'>): void {
    this.#readFlags(row);
    super.parseJson({ steps: row.steps?.map(withParams) });
  }

  override parseXML(element: XmlElement): void {
    this.#readFlags(attributesOf(element));
    super.parseXML(element);
  }

  #readFlags(row: Omit<StoryData, 'id'>): void {
    this.isOnce = isSet(row.once);
    this.forbidSkip = isSet(row.forbidSkip);
    this.forceGuide = isSet(row.forceGuide);
    this.hideUI = isSet(row.hideUI);
    this.hideRoles = isSet(row.hideRoles);
    this.updatePos = isSet(row.updatePos);
    this.keepNpc = this.makeIdMap(row.keepNpc);
    // `sceneMap` can be a list. `int` returns the first number.
    this.sceneMapId = int(row.sceneMap);
    this.dropGroupId = int(row.dropGroupId);
  }

  override addStep(record: PlotStepRecord): PlotStepBase | undefined {
    const step = super.addStep(record);
    if (step instanceof BaseGuideStep || step instanceof CloseGuideStep) this.guide = true;
    return step;
  }

  override start(restart = false): void {
    super.start(restart);
    App.dispatch(Events.scriptStarted, { script: this });
  }

  needSameMap(): boolean {
    return this.stepList.some(({ type }) => int(type) >= FIRST_MAP_STEP && int(type) <= LAST_MAP_STEP);
  }

  makeIdMap(text: string | undefined): Record<number, true> | undefined {
    const ids = StringUtils.splitIntegers(String(text ?? ''));
    return ids.length ? Object.fromEntries(ids.map(id => [id, true])) : undefined;
  }

  beginBattleWait(): void {
    this.battleWait++;
    SceneManager.in.startBattleWait();
  }

  /** Ends one battle pause of the script. The battle continues when the script has no other pause. */
  stopBattleWait(count: 'battleWait' | 'battleSpecialWait' | undefined): void {
    if (count && this[count] > 0) this[count]--;
    if (!this.battleWait && !this.battleSpecialWait) SceneManager.in.stopBattleWait();
  }

  releaseAllPauses(): void {
    if (!this.battleWait && !this.battleSpecialWait) return;
    this.battleWait = this.battleSpecialWait = 0;
    SceneManager.in.stopBattleWait();
  }

  /** Returns the plot ID and the numbers of the current steps, such as "[20010](2,3)". */
  override toString(): string {
    const doing = this.getDoingSteps().map(({ index }) => index + 1);
    return `[${this.plotId}]${doing.length ? `(${doing})` : ''}`;
  }
}

classes.register('PlotScriptEx', PlotScriptEx);
