import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { guarded } from '#platform/core/log';
import type { XmlElement } from '#platform/core/PlotScript';
import { PlotStepBase } from '#platform/core/PlotStepBase';
import { StringUtils } from '#platform/core/StringUtils';
import { attributesOf } from '../attributesOf';
import { GuideManager } from '../GuideManager';
import { holdHideUI, releaseHideUI } from '../hideUI';
import type { PlotScriptEx } from '../PlotScriptEx';
import { isSet, type StoryStep } from '../tables';

/** Attributes hold lists and records as texts. */
const parsed = <T>(value: T | string | undefined) =>
  typeof value === 'string' ? StringUtils.parseJson<T>(value) : value;

/** What every step can do besides its work: hide and move parts of the interface, and call a screen at its end. */
export class BasePlotStep extends PlotStepBase {
  declare readonly script: PlotScriptEx;
  /** As the table has it; each kind reads its own parameters. */
  protected record: StoryStep = { type: '' };
  #hidesUI = false;

  override parseXML(element: XmlElement): void {
    this.parseJson(attributesOf(element));
  }

  override parseJson(record: StoryStep): void {
    super.parseJson(record);
    this.record = record;
  }

  override get params(): Record<string, unknown> {
    const own = Object.entries(this.record).map(([name, value]) => [
      name === 'p_type' ? 'kind' : name.replace(/^p_/, ''),
      typeof value === 'object' ? JSON.stringify(value) : value,
    ]);
    return { ...Object.fromEntries(own), ...super.params };
  }

  override operate(instant = true): void {
    super.operate(instant);
    this.#hidesUI = isSet(this.record.p_hideUI);
    if (this.#hidesUI) holdHideUI();
    this.updatePlotUI(false);
  }

  /** A window that its function opens is there before the next step starts. */
  override finish(): void {
    if (!this.operating) return;
    // What the function sets off may be the very thing that the step waits for.
    this.operating = false;
    guarded(this.executeGuideCallback, this);
    this.#leave();
    super.finish();
  }

  override canSkip(): boolean {
    return !isSet(this.record.p_unskin) && super.canSkip();
  }

  override skip(breakOff = false): void {
    if (this.ended) return;
    const wasOperating = this.operating;
    this.#leave();
    super.skip(breakOff);
    if (wasOperating) this.undo();
    else if (!breakOff) this.makeUp();
  }

  /** Skipped while in progress: takes back what it shows or listens to. */
  protected undo(): void {}

  /** Skipped before it began: does what the rest of the script relies on. */
  protected makeUp(): void {}

  #leave(): void {
    if (this.#hidesUI) releaseHideUI();
    this.#hidesUI = false;
    this.updatePlotUI(true);
  }

  private updatePlotUI(atEnd: boolean): void {
    const records = parsed(this.record.p_updateUI);
    const known = use('Plot')?.plotStepUIParam;
    if (!records || !known) return;
    for (const [key, record] of Object.entries(records)) {
      // A copy: the main interface takes the movement out once it has shown it.
      if (!!record.onFinish === atEnd) known[key] = { ...record };
    }
    App.dispatch(Events.plotUIUpdated);
  }

  /** The function of a screen that is closed is no longer known, and nothing is called. */
  private executeGuideCallback(): void {
    const offered = GuideManager.getGuide(this.record.p_cbname ?? '');
    if (!offered) return;
    const { callback, thisObject, args, thisArg } = offered;
    const given = parsed(this.record.p_cbargs) ?? [];
    const values = typeof args === 'function' ? args.apply(thisArg, given) : (args ?? given);
    callback.call(thisObject, ...values);
  }
}

classes.register('BasePlotStep', BasePlotStep);
